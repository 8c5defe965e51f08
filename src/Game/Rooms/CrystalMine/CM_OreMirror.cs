/*
 * Turns a mirror under the finger and passes light on to its goal, an ITarMirror. Being lit and
 * holding a stone together switch the beam on in ShowBeam; OnFrame then casts along it, fits its
 * length and tells the goal when the beam newly meets or leaves it. A goal that is itself such a
 * mirror lights up by the same path, and so a chain forms. Init has to run before the first
 * OnFrame, since it finds the parts and the goal. The subclass at the end adds a skylight that
 * drops when the stone is put in.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A flower of silver that turns to the finger. When light falls on it and it holds a stone, it shines in the stone's colour.
[NeedsChild("oreRo/laser"), NeedsChild("oreRo/oreVessel")]
public class CM_OreMirror : TouchItem, ITarMirror
{
    /// Across the cave, and never up to the ground above it.
    const float Farthest = 27;

    readonly List<Hit> _hits = [];

    /// How far it turns; equal = all the way round.
    public float leftRotate, rightRotate;
    /// <summary>
    /// SetLit changes this and redraws. Written directly, it shows only when ShowBeam runs next,
    /// for instance when the room is done.
    /// </summary>
    public bool beLaserShoot;
    /// Where its beam is to go.
    public Node? tarMirrorTf;

    Node oreRoTf = null!;
    Sprite laserSR = null!;
    ITarMirror? tarMirror;
    /// <summary>
    /// What the goal was last told; enter and exit go out only when this flips, so they alternate.
    /// </summary>
    bool isHitTarMirror;
    int audioId = -1;

    public CM_OreMirror() => (canMove, touchDownSoundType) = (true, SoundType.none);

    public Action? OnDragRotate;

    public Collider? hitTarColl { get; private set; }
    public bool isLimitLaserLenth { get; set; } = true;
    public Vessel oreVessel { get; private set; } = null!;
    public float Angle { get => oreRoTf.LocalTurn; set => oreRoTf.LocalTurn = value; }

    protected IOreStone? Stone => oreVessel.childGoodss.FirstOrDefault() as IOreStone;

    public void Init()
    {
        oreRoTf = Node.Child("oreRo")!;
        (laserSR, hitTarColl) = (oreRoTf.Part<Sprite>("laser"), oreRoTf.Child("laser")!.Get<Collider>());
        oreVessel = oreRoTf.Part<Vessel>("oreVessel");
        tarMirror = tarMirrorTf?.Get<ITarMirror>();
        if (tarMirror is null) Log.Error("tarMirrorTf 没有实现 ITarMirror 的脚本", Node.Path);
        MyOnTouchDown += Speak;
        MyOnTouchUp += StopSound;
        oreVessel.onChildAdded += OnOreAdded;
        oreVessel.onChildAddedFin += OnOreAddFin;
        oreVessel.onChildRemoved += _ => ShowBeam();
        EventManager.Instance.Register(EventID.CreatRoomEntity_Done, CreatRoomEntity_Done);
    }

    protected virtual void CreatRoomEntity_Done()
    {
        OnDragRotate.Raise();
        ShowBeam();
    }

    /// The stone stays for good.
    protected virtual void OnOreAdded(Goods stone) => stone.SetCanTouch(false);

    void OnOreAddFin(Goods stone)
    {
        MyAnalytics.LogEvent("安装折射水晶的次数");
        stone.CountUse();
        ShowBeam();
    }

    void ShowBeam()
    {
        laserSR.IsOn = beLaserShoot && Stone is not null;
        if (Stone is { } stone) laserSR.Tint = CM_OreColorShift.GetOreColor(stone.oreColorType, 0).Fade(laserSR.Alpha);
    }

    public void OnEnterLaser() => SetLit(true);
    public void OnExitLaser() => SetLit(false);

    void SetLit(bool isLit)
    {
        beLaserShoot = isLit;
        ShowBeam();
    }

    protected override void OnFrame()
    {
        var reached = laserSR.IsOn ? Reach() : null;
        var length = reached is { } distance && tarMirror!.isLimitLaserLenth ? distance : Farthest;
        // The laser node's own Y scale is divided out, so that the beam keeps its length in the
        // world: a distance of 9 at a scale of 1.5 gives 9 * 100 / 1.5 = 600.
        laserSR.Size = laserSR.Size!.Value with { Y = length * 100 / laserSR.Node.LocalScale.Y };
        // Reads as (reached is not null) == isHitTarMirror: no change, nothing to tell. A beam
        // that is switched off leaves reached null, so its goal still gets OnExitLaser.
        if (reached is not null == isHitTarMirror) return;
        isHitTarMirror = !isHitTarMirror;
        if (isHitTarMirror) tarMirror!.OnEnterLaser();
        else tarMirror!.OnExitLaser();
    }

    /// How far away the beam meets its goal.
    float? Reach()
    {
        var from = oreRoTf.Position;
        Hits.Along(from.Flat(), (laserSR.Node.ToWorld(new(0, 10, 0)) - from).Flat(), _hits, Farthest);
        // Other colliders on the way neither stop nor shorten the beam.
        foreach (var hit in _hits)
            if (hit.Collider == tarMirror?.hitTarColl) return hit.Distance;
        return null;
    }

    void Speak()
    {
        if (Stone is null) AudioManager.Instance.PlayVoice(AudioManager.RandomSoundType(SoundType.c_hintPutOreStone1, SoundType.c_hintPutOreStone2));
        else AudioManager.Instance.PlayVoice_limitTimes(SoundType.c_clickOreMirror);
    }

    public override void OnTouchDragMoving(Vector3 posW)
    {
        // The angle follows from where the finger is around the pivot, measured from straight up,
        // and not from summed drag steps. The old turn is kept to see whether the mirror really
        // moved.
        var (way, before) = ((touchPos_W - oreRoTf.Position).Flat(), oreRoTf.Turn);
        var angle = Angles.Between(Vector2.UnitY, way);
        oreRoTf.Turn = leftRotate == rightRotate ? angle : DragRotate.ClampAngle(angle, leftRotate, rightRotate);
        // A turn under 0.01 counts as standing still, also when the clamp holds the mirror at its
        // limit while the finger goes on. The IsPlaying test keeps a steady turn from starting a
        // second loop.
        if (MathF.Abs(Angles.Difference(before, oreRoTf.Turn)) < 0.01f) StopSound();
        else if (!AudioManager.Instance.IsPlaying(audioId)) audioId = AudioManager.Instance.PlaySound(SoundType.movingLight, loop: true);
        OnDragRotate.Raise();
    }

    void StopSound() => AudioManager.Instance.StopSound(audioId);
}

/// The first of them: daylight falls on it as soon as it holds a stone.
public sealed class CM_OreMirror_FIrst : CM_OreMirror
{
    const float FallTime = 0.2f;

    public Node skyLightTf = null!;

    protected override void CreatRoomEntity_Done()
    {
        base.CreatRoomEntity_Done();
        skyLightTf.IsOn = Stone is not null;
    }

    protected override void OnOreAdded(Goods stone)
    {
        base.OnOreAdded(stone);
        AudioManager.Instance.PlaySound(SoundType.skyLightDown);
        skyLightTf.IsOn = true;
        // Read before Y is set to 0, or the tween would grow from 0 to 0.
        var height = skyLightTf.LocalScale.Y;
        skyLightTf.LocalScale = skyLightTf.LocalScale with { Y = 0 };
        skyLightTf.ScaleYTo(height, FallTime);
    }
}
