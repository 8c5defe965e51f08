using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A house that turns over on its axle, with all that is in it. Whoever comes back finds it upright.
public sealed class ML_InvertRoom : MulEntity
{
    const float TurnTime = 0.5f;

    public ML_GearCtrl gearCtrl = null!;

    bool canIntervRoom = true;

    public bool isInvert { get; private set; }

    public override void InitAll()
    {
        base.InitAll();
        EventManager.Instance.Register(EventID.Init_Done, Init_Done);
    }

    void Init_Done() => gearCtrl.Init(this);

    public void SwitchInvert(bool isInvert)
    {
        if (!canIntervRoom) return;
        MyAnalytics.LogEvent("颠倒屋颠倒开关的点击次数");
        AudioManager.Instance.PlaySound(SoundType.activeInvertRoom);
        (canIntervRoom, this.isInvert) = (false, isInvert);
        SpawnManager.Instance.CreateObject_Temp(MyConst.ML_switchInvertEffect, Node.Parent, pos);
        Node.ScaleYTo(isInvert ? -1 : 1, TurnTime).With(Ease.InOutSine).OnComplete(() => canIntervRoom = true);
    }
}

/// Its floor. How high a thing is let go tells how deep it stands.
public sealed class ML_InvertGroundVessel : Vessel
{
    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        var end = GetEndPosInVessel(goods, dropPos);
        end.Z = end.Y;
        goods.SetLocalPosZ(end.Z);
        // Who was there from the start sorts as on any board.
        goods.ThisSortingOrder = childGoodss.Max(other => other.ThisSortingOrder);
        HitSth.LayInFront(goods, end.X);
        end.Z = goods.localPos.Z;
        if (putInEase != Ease.Unset) HitSth.Instance.DropAnim_Nomal(goods, end, this);
    }
}
