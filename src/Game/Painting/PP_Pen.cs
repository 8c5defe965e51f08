using Mossmere.Stage;

namespace Mossmere.Game;

/// A pen behind its bar. When it is chosen it leans over, but is still touched where it stands: beside it is the next one.
[NeedsComponent(typeof(TouchArea)), NeedsChild("look/colorImg"), NeedsChild("look/seleImg")]
public sealed class PP_Pen : Component
{
    /// Takes the colour of the wheel. Others keep their own; a clear one is a rubber.
    public bool isPen = true;
    /// Half its width, in pixels.
    public int brushSize = 5;
    public Color penColor = Color.White;
    public Action<PP_Pen>? onPenClick;

    Sprite colorImage = null!;
    Node _look = null!, seleTf = null!;
    Tween? rotateTween, seleTfScaleTween;

    public void Init()
    {
        _look = Node.Child("look")!;
        (colorImage, seleTf) = (_look.Part<Sprite>("colorImg"), _look.Child("seleImg")!);
        seleTf.LocalScale = default;
        Node.Get<TouchArea>()!.Down += _ => onPenClick.Raise(this);
    }

    public void SetPenColor(Color color)
    {
        if (isPen) colorImage.Tint = penColor = color;
    }

    /// Stirs, so that it is found.
    public void Stir(float delay)
    {
        rotateTween?.Kill();
        rotateTween = Tweens.Sequence(Node).Pause(delay).Append(_look.LocalTurnTo(14, 0.14f)).Append(_look.LocalTurnTo(-10, 0.18f)).Append(_look.LocalTurnTo(0, 0.14f));
    }

    public void SetPenSele(bool isSele)
    {
        rotateTween?.Kill();
        seleTfScaleTween?.Kill();
        rotateTween = _look.LocalTurnTo(isSele ? 45 : 0, 0.2f);
        seleTfScaleTween = isSele ? seleTf.ScaleTo(1, 0.5f).With(Ease.OutBack) : seleTf.ScaleTo(0, 0.2f);
    }
}
