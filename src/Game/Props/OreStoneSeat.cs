using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A rock. Some knocks of the pickaxe open it: a stone of some colour falls out, and the rock is gone until the room is entered again.
[NeedsChild("knockPoint")]
public sealed class OreStoneSeat : BasicEntity, IDragHitTar
{
    static readonly TimeSpan _shortest = TimeSpan.FromSeconds(5);

    public int defKnockTimes = 3;
    /// Seconds until it grows back, once somebody starts to count.
    public int delayReCreatSec = 300;

    Tween? scaleTween;

    /// 0 = open, and gone for now.
    public int leftKnockTimes { get; internal set; }
    /// Its size when it is whole.
    public Vector3 defLocalScale { get; private set; }
    public CountDown cd { get; } = new();
    /// Where the pickaxe hits it.
    public Node knockPoint { get; private set; } = null!;
    public Collider? this_Coll2D => Node.Get<Collider>();

    public override void InitAll()
    {
        base.InitAll();
        knockPoint = Node.Child("knockPoint")!;
        (leftKnockTimes, defLocalScale) = (defKnockTimes, Node.LocalScale);
        cd.onCDFin += () => ResetStoneSeat(false);
        EventManager.Instance.Register(EventID.SaveRoomData_Before, SaveRoomData_Before);
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        if (leftKnockTimes <= 0) (localScale, Node.IsOn) = (default, false);
    }

    public void SaveRoomData_Before() => scaleTween?.Complete();

    public void OnKnock()
    {
        AudioManager.Instance.PlaySound(SoundType.knockOreStone);
        leftKnockTimes--;
        SpawnManager.Instance.CreatEffect(EffectBaseIdType.hit_light, MyGlobal.Instance.activeRoom_Tf, knockPoint.Position);
        if (leftKnockTimes <= 0) KnockOpen();
    }

    public void KnockOpen()
    {
        MyAnalytics.LogEvent("挖水晶的次数");
        var kind = Chance.AnyOf(MyConst.oreStoneList);
        (SpawnManager.Instance.CreateObject(kind, MyGlobal.Instance.activeRoom_Tf, pos)?.entityBase as Goods)?.HitVessel();
        localScale = default;
        Node.IsOn = false;
    }

    /// It grows back. Those that are whole may be left alone.
    public void ResetStoneSeat(bool onlyKnockOpend)
    {
        if (onlyKnockOpend && leftKnockTimes > 0) return;
        Node.IsOn = true;
        leftKnockTimes = defKnockTimes;
        scaleTween?.Kill();
        scaleTween = Node.ScaleTo(defLocalScale, 1).OnComplete(() => localScale = defLocalScale);
    }

    public void CdReset() => cd.StartCD(TimeSpan.FromSeconds(delayReCreatSec));

    /// It was open when the room was left.
    internal void GrowBack(TimeSpan left) => cd.StartCD(TimeSpan.FromTicks(Math.Clamp(left.Ticks, _shortest.Ticks, TimeSpan.FromSeconds(delayReCreatSec).Ticks)));
}

public class OreStoneSeatSaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner);

public class OreStoneSeatSaveData : BasicSaveData
{
    public int leftKnockTimes;
    public Vector3 defLocalScale;
    public long cdLeftTicks;

    public override void GenerateSaveDataFromEntity(BaseSaveEntity saveEntity)
    {
        base.GenerateSaveDataFromEntity(saveEntity);
        var seat = (OreStoneSeat)saveEntity.entityBase;
        (leftKnockTimes, defLocalScale, cdLeftTicks) = (seat.leftKnockTimes, seat.defLocalScale, seat.cd.GetLeftCD().Ticks);
    }

    public override void ApplySaveDataToEntity(BaseSaveEntity saveEntity)
    {
        base.ApplySaveDataToEntity(saveEntity);
        var seat = (OreStoneSeat)saveEntity.entityBase;
        seat.leftKnockTimes = Math.Min(leftKnockTimes, seat.defKnockTimes);
        if (leftKnockTimes <= 0) seat.GrowBack(TimeSpan.FromTicks(cdLeftTicks));
    }
}
