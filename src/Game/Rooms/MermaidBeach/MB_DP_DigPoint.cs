using Mossmere.Stage;

namespace Mossmere.Game;

/// A wet spot in the damp sand. It squirts, dries within a few seconds, and stays as long as somebody digs.
[NeedsChild("shadow"), NeedsChild("hole"), NeedsComponent(typeof(Particles))]
public sealed class MB_DP_DigPoint : BasicEntity, IDragHitTar
{
    const float Standing = 0.6f, DryAfter = 3, DryTime = 1, RiseTime = 0.5f;

    Sprite shadowSR = null!;
    Node hole = null!;
    Particles ps = null!;
    Tween? fadeTween;
    MB_DigPlace digPlace = null!;
    MB_ShovelStuffData? stuff;
    Goods? stuffGoods;
    Unfinished? _rising;
    int leftShovelTimes;

    public Collider? this_Coll2D => field ??= Node.Get<Collider>();
    public bool IsDugOut => stuff is not null && leftShovelTimes == 0;
    /// By one shovel at a time.
    public bool IsBeingDug { get; private set; }

    public override void InitAll()
    {
        base.InitAll();
        (shadowSR, hole, ps) = (Node.Part<Sprite>("shadow"), Node.Child("hole")!, Node.GetBelow<Particles>()!);
    }

    public override void InitCycle()
    {
        base.InitCycle();
        (stuff, stuffGoods, IsBeingDug) = (null, null, false);
        hole.IsOn = false;
        this_Coll2D!.IsOn = true;
    }

    public override void OnCollect()
    {
        base.OnCollect();
        fadeTween?.Kill();
        _rising?.End();
    }

    public void SprayWater(MB_DigPlace digPlace)
    {
        this.digPlace = digPlace;
        AudioManager.Instance.PlaySound_3D(SoundType.digPointWater, pos.Flat(), false);
        ps.Node.LocalTurn = Chance.Between(10, 20) * (Chance.Toss() ? 1 : -1);
        ps.Play();
        Dry();
    }

    /// It is gone when it is dry.
    void Dry()
    {
        shadowSR.Alpha = 1;
        fadeTween = shadowSR.FadeTo(0, DryTime).With(Ease.InOutSine).After(DryAfter).OnComplete(() => SpawnManager.Instance.MyDestory(this, false));
    }

    /// A shovel stands in it, or has left it. What has only begun to come up keeps it open.
    public void SetDigging(bool isDigging)
    {
        IsBeingDug = isDigging;
        fadeTween?.Kill();
        shadowSR.Alpha = 1;
        if (!isDigging && (stuffGoods is null || IsDugOut)) Dry();
    }

    /// One stroke of the shovel.
    public void Dig()
    {
        AudioManager.Instance.PlaySound(SoundType.shovelDigSand);
        SpawnManager.Instance.CreateObject_Temp(MyConst.MB_shovelSandEffect, null, pos);
        if (IsDugOut || stuffGoods is null && !Find()) return;
        leftShovelTimes--;
        var height = stuffGoods!.size.Y;
        var risen = Standing * height * (stuff!.shovelTimes - leftShovelTimes) / stuff.shovelTimes;
        stuffGoods.moveY_Tween = stuffGoods.Node.LocalMoveYTo(digPlace.digPlaceVessel!.Node.ToLocal(pos).Y - height + risen, RiseTime);
        if (leftShovelTimes > 0) return;
        this_Coll2D!.IsOn = false;
        _rising?.End();
    }

    /// Whoever leaves in the middle of digging finds it standing in the sand.
    bool Find()
    {
        stuff = digPlace.ChooseStuff();
        if (stuff is null || digPlace.digPlaceVessel!.TakeOut(stuff.tarBaseId, pos) is not { } found) return false;
        MyAnalytics.LogEvent("挖沙子的次数");
        if (found is MB_TreasureBox) MyAnalytics.LogEvent("海滩挖出宝箱的人数");
        digPlace.MinusCanCreatTimes(stuff.tarBaseId, 1);
        leftShovelTimes = Math.Max(1, stuff.shovelTimes);
        stuffGoods = found;
        found.SetCanTouch(false);
        _rising = FinishNow.Register(() => found.SetCanTouch(true));
        hole.IsOn = true;
        return true;
    }
}
