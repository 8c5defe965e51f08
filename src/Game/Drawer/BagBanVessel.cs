using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The drawer as a place to drop things: each goes on into the tab it belongs to.
public sealed class BagBanVessel : Vessel
{
    static readonly BagBanTitleType[] _tabs = [BagBanTitleType.chara, BagBanTitleType.fairy, BagBanTitleType.magicProp, BagBanTitleType.food, BagBanTitleType.clothes];

    public BagBanVessel() => Mytitle = _MyTitleEnum.bagBan;

    public Frame rTf => field ??= Node.Get<Frame>()!;

    public void Init() => onChildRemoved_B += goods => PutOutBagBan(goods);

    /// Friends are held by their middle: who has only his feet over the drawer is meant for the room.
    public override bool CanInVessel(Goods goods) => (!goods.IsLetGo || this_Coll2D!.Contains(goods.touchPos_W.Flat())) && base.CanInVessel(goods);

    public override bool InitInVessel(Goods goods)
    {
        if (!base.InitInVessel(goods)) return false;
        PutInBagBan(goods);
        return true;
    }

    /// The tab a thing belongs to; 0 = it has none.
    public static BagBanTitleType TabOf(Goods goods) => goods is IInBagBanStuff stuff ? Array.Find(_tabs, tab => stuff.stuffData.belongTitle.HasFlag(tab)) : 0;

    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        if (TabOf(goods) is not 0 and var tab)
        {
            PutInRightBagBan(goods, tab);
            return;
        }
        Log.Error($"{goods.Node.Name} 这个东西没配置板式标签");
        BackToRoom(goods);
    }

    void BackToRoom(Goods goods)
    {
        if (goods.parentVessel == this) OutVessel(goods);
        goods.HitVessel();
    }

    /// Into its tab, or first in a little flight to the tab's button when another is open.
    public void PutInRightBagBan(Goods inGoods, BagBanTitleType titleType)
    {
        var drawer = BanShi.Instance;
        if (drawer.selectTitle.titleType == titleType) Arrive(inGoods);
        else Fly(inGoods, drawer.GetTitleItem(titleType));
    }

    void Arrive(Goods goods)
    {
        AudioManager.Instance.PlaySound(SoundType.enterBanshi);
        PutInBagBan(goods);
    }

    void Fly(Goods goods, BagBanTitleItem tab)
    {
        var drawer = BanShi.Instance;
        void SetInUse(bool canUse)
        {
            drawer.SetScrollRectCanUse(canUse);
            drawer.SetTitleCanUse(canUse);
            goods.SetCanTouch(canUse);
        }
        SetInUse(false);
        goods.HangBelow(drawer.contentPar);
        goods.scaleTween?.Complete();
        var flight = goods.Node.LocalMoveTo(drawer.contentPar.ToLocal(tab.Node.Position), 0.5f);
        var pending = FinishNow.Register(flight.Complete);
        goods.move_Tween = flight.OnComplete(() =>
        {
            drawer.SwitchTitleItem(tab);
            SetInUse(true);
            Arrive(goods);
        }).OnEnded(() =>
        {
            pending.Dispose();
            SetInUse(true);
        });
    }

    /// Straight into the tab of each.
    public void PutInBagBan(params Goods[] inGoodss)
    {
        foreach (var goods in inGoodss)
        {
            childGoodss.Remove(goods);
            if (goods.parentVessel == this) goods.parentVessel = null;
            if (goods is IInBagBanStuff stuff && BanShi.Instance.titleItems.Find(tab => (tab.titleType & stuff.stuffData.belongTitle) != 0) is { } tab) tab.tarContent.InVessel(goods);
            else
            {
                Log.Error("这个没实现 IInBagBan：" + goods.Node.Name);
                BackToRoom(goods);
            }
        }
    }

    /// Out of whatever tab holds them.
    public void PutOutBagBan(params Goods[] outGoodss)
    {
        foreach (var goods in outGoodss)
        {
            goods.scaleTween = goods.Node.ScaleTo(goods.defScale, 0.5f);
            if (goods is not IInBagBanStuff stuff) continue;
            foreach (var tab in BanShi.Instance.titleItems)
                if (tab.tarContent.GetChildStuff().Contains(stuff)) tab.tarContent.RemoveChildStuffs(stuff);
        }
    }
}
