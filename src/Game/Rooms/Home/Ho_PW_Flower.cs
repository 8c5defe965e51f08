using Mossmere.Stage;

namespace Mossmere.Game;

/// A flower before the portal that stands for a place. Its purple cover goes when the portal opens.
[NeedsChild("purpleFlower"), NeedsChild("ps")]
public sealed class Ho_PW_Flower : MyCollButton
{
    /// None = wherever the portal likes.
    public RoomNameType tarRoomType;
    public SoundType soundType = SoundType.none;

    Sprite purpleFlower = null!;
    Tween? fadeTween;

    public Particles ps { get; private set; } = null!;

    public override void InitAll()
    {
        base.InitAll();
        (purpleFlower, ps) = (Node.Part<Sprite>("purpleFlower"), Node.Part<Particles>("ps"));
        ps.StopAndClear();
        canClick = false;
        OnMouseClick += () => AudioManager.Instance.PlaySound(soundType);
    }

    public void AllowPortal()
    {
        fadeTween?.Kill();
        fadeTween = purpleFlower.FadeTo(0, 1).OnComplete(() =>
        {
            purpleFlower.Node.IsOn = false;
            purpleFlower.Alpha = 1;
            canClick = true;
        });
    }
}
