using Mossmere.Stage;

namespace Mossmere.Game;

/// Waters plants as long as it is held over them.
[NeedsComponent(typeof(Topple))]
public class Aut_FlowerKettle : Toys
{
    public override void InitAll()
    {
        base.InitAll();
        Node.Get<Topple>()!.onHitIn += target => (target as Aut_Flower)?.tarFlowerLand?.Water();
    }
}

/// A cloud to water plants with. It stays where it is let go.
public sealed class FI_Cloud : Aut_FlowerKettle
{
    const float Depth = -5.6f, Swollen = 1.1f;

    /// Nobody reaches for it.
    public FI_Cloud() => hitCharaTitles = [];

    public override void TouchDown()
    {
        KillTweens();
        HangBelow(MyGlobal.Instance.activeRoom_Tf);
        ThisSortingOrder = 1;
        Node.SetPosZ(Depth);
        scaleTween = Node.ScaleTo(defScale * Swollen, 0.2f);
        offset = pos.Flat() - startTouchPos_W.Flat();
        AudioManager.Instance.PlayVoice_limitTimes(SoundType.c_clickCloud);
    }

    public override void TouchUp()
    {
        scaleTween = Node.ScaleTo(defScale, 0.3f);
        var place = MyGlobal.Instance.Fit_InScene(this, pos);
        var lowest = MyGlobal.Instance.rightDownRange?.Position.Y ?? place.Y;
        move_Tween = Node.MoveTo((place with { Y = MathF.Max(place.Y, lowest) }).At(0), 1);
    }
}
