namespace Mossmere.Game;

/// Wipes the drawing board that it belongs to.
public sealed class BoardSponge : MyCollButton
{
    protected override void OnFirstFrame()
    {
        var surface = Node.GetAbove<MyPainter>()!.Paint;
        clickPlaySound = false;
        OnMouseClick += surface.Clean;
        Node.Add(new SpongeGrip(this, surface));
    }
}

/// Wipes once each time it is taken.
sealed class SpongeGrip : ToolGrip
{
    bool _hasWiped;

    public SpongeGrip(BoardSponge sponge, IPainter surface) : base(sponge, surface) => MyOnTouchDown += () => _hasWiped = false;

    public override void OnTouchDrag()
    {
        if (_hasWiped || !IsOverSurface) return;
        _hasWiped = true;
        Surface.Clean();
    }
}
