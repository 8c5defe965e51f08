using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Pours as long as it is held: whatever stays under its stream is filled.
[NeedsChild("kettle"), NeedsChild("waterdrops"), NeedsChild("waterColl")]
public class Kettle : Toys
{
    const float TiltTime = 0.2f, Pause = 0.5f, Reach = 2, Stream = 0.9f, Swing = 0.2f;

    public string waterName = "cupWater";
    /// Sounds while it pours.
    public SoundType dragSoundType = SoundType.none;
    protected List<Type> tarType = [typeof(Cup)];

    /// The body, which tilts.
    protected Node kettleTf { get; private set; } = null!;
    Node effect = null!;
    Collider water_Coll2D = null!;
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

    /// Quick hands let go over a cup before it has poured. Put down beside one, or on a shelf above it, it pours nothing.
    public override void TouchUp()
    {
        var finger = touchPos_W.Flat();
        var cups = IsTapped ? [] : HitSth.Instance.HitSthOnDrag(new Bounds(finger with { Y = this_Coll2D!.Bounds.Min.Y }, finger), tarType);
        base.TouchUp();
        var foot = Node.Parent!.ToWorld(endlocalPos).Y;
        cups.FindAll(cup => cup.this_Coll2D!.Bounds.Centre.Y > foot).ForEach(PourInto);
        AudioManager.Instance.StopSound(audioId);
        Pour(false);
        _pouring?.Stop();
    }

    /// Who holds it right above a cup means that cup: the body swings aside, so that the stream falls into it.
    public override void OnTouchDrag()
    {
        base.OnTouchDrag();
        kettleTf.LocalPosition = Vector3.Lerp(kettleTf.LocalPosition, Below() is { } cup ? Aside(cup.this_Coll2D!.Bounds) : default, Swing);
    }

    /// Where its stream ends in the cup, neither above it nor before its face.
    Vector3 Aside(Bounds cup) =>
        kettleTf.LocalPosition + (Node.ToLocal(new Vector3(cup.Centre.X, cup.Max.Y + Stream, 0)) - Node.ToLocal(water_Coll2D.Node.Position)).Flat().At(0);

    /// The nearest one that its body is over.
    IDragHitTar? Below()
    {
        var body = this_Coll2D!.Bounds;
        float Distance(IDragHitTar cup) => MathF.Abs(cup.this_Coll2D!.Bounds.Centre.X - body.Centre.X);
        return HitSth.Instance.HitSthOnDrag(new Bounds(body.Min - new Vector2(0, Reach), body.Max), tarType)
            .Where(cup => Distance(cup) < body.Extents.X).MinBy(Distance);
    }

    void Pour(bool isPouring)
    {
        water_Coll2D.IsOn = effect.IsOn = isPouring;
        kettleRotateTween?.Kill();
        kettleRotateTween = kettleTf.LocalTurnTo(isPouring ? dragRotateZ : 0, TiltTime);
        if (!isPouring) kettleTf.LocalMoveTo(default, TiltTime);
    }

    /// From now on it pours another drink.
    public void Fill(string waterName, string picture, Color drops)
    {
        this.waterName = waterName;
        kettleTf.Get<Sprite>()!.Picture = picture;
        effect.GetBelow<Particles>(inactiveToo: true)!.StartColor = drops;
    }

    public IEnumerator AddWater() => HitSth.Instance.WhileOver(water_Coll2D, tarType, Pause, PourInto);

    protected virtual void PourInto(IDragHitTar target)
    {
        if (target is Cup { isEmpty: true } cup && cup.CanAddWater(waterName)) cup.Fill(waterName);
    }
}
