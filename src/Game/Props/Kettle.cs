using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Pours as long as it is held: whatever stays under its stream is filled.
[NeedsChild("kettle"), NeedsChild("waterdrops"), NeedsChild("waterColl")]
public class Kettle : Toys
{
    const float TiltTime = 0.2f, Pause = 0.5f;

    public string waterName = "cupWater";
    /// Sounds while it pours.
    public SoundType dragSoundType = SoundType.none;
    protected List<Type> tarType = [typeof(Cup)];

    /// The body, which tilts.
    protected Node kettleTf { get; private set; } = null!;
    Node effect = null!;
    protected Collider water_Coll2D { get; private set; } = null!;
    Tween? kettleRotateTween;
    Routine? _pouring;
    int audioId;

    public Kettle() => touchDownSoundType = SoundType.clickEmptyDish1;

    public override void InitAll()
    {
        base.InitAll();
        (kettleTf, effect, water_Coll2D) = (Node.FindChild("kettle")!, Node.FindChild("waterdrops")!, Node.Part<Collider>("waterColl"));
        water_Coll2D.IsOn = false;
    }

    public override void TouchDown()
    {
        base.TouchDown();
        rotateTween?.Kill();
        audioId = AudioManager.Instance.PlaySound(dragSoundType, true);
        Pour(true);
        _pouring = Run(AddWater());
    }

    public override void TouchUp()
    {
        base.TouchUp();
        AudioManager.Instance.StopSound(audioId);
        Pour(false);
        _pouring?.Stop();
    }

    void Pour(bool isPouring)
    {
        water_Coll2D.IsOn = effect.IsOn = isPouring;
        kettleRotateTween?.Kill();
        kettleRotateTween = kettleTf.LocalTurnTo(isPouring ? dragRotateZ : 0, TiltTime);
    }

    /// From now on it pours another drink.
    public void Fill(string waterName, string picture, Color drops)
    {
        this.waterName = waterName;
        kettleTf.Get<Sprite>()!.Picture = picture;
        effect.GetBelow<Particles>(inactiveToo: true)!.StartColor = drops;
    }

    public virtual IEnumerator AddWater() => HitSth.Instance.WhileOver(water_Coll2D, tarType, Pause, target =>
    {
        if (target is Cup { isEmpty: true } cup && cup.CanAddWater(waterName)) cup.Fill(waterName);
    });
}
