using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The big pot. What falls in sinks and is gone; two foods come out again as the dish they make, or as something nobody wants.
public sealed class DR_CompFoodPotVessel : Vessel
{
    const float SinkTime = 0.5f, SinkDepth = 0.2f;

    /// Where a finished dish is shown before it drops.
    public Vessel? createdVessel;
    public Particles? failSmokePs, winStarPs;
    public DR_DragonHeadFire? dragonHead;

    /// What the foods that are still sinking will be, oldest first.
    readonly List<int> compFoodBaseIds = [];

    public override void InitAll()
    {
        base.InitAll();
        EventManager.Instance.Register(EventID.SaveRoomData_BeforeB, SaveRoomData_BeforeB);
    }

    public override bool CanInVessel(Goods goods) => goods is Food && goods.CanInTrash() && base.CanInVessel(goods);

    /// What waited here when the room was left is still under the soup.
    public override bool InitInVessel(Goods goods)
    {
        goods.localScale = default;
        return base.InitInVessel(goods);
    }

    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        goods.SetCanTouch(false);
        var isSecond = DecCompFood() >= 0;
        if (isSecond)
        {
            SetVesselCanUse(false);
            if (dragonHead is null) SetVesselCanUse(true);
            else dragonHead.FireUp(() => SetVesselCanUse(true));
        }
        Sink(goods, HitSth.SortingGoods(this, HitSth.Instance._HitRock_EndLPos(goods, dropPos, this), goods), isSecond ? CreateFood : null);
    }

    void Sink(Goods goods, Vector3 end, Action? then)
    {
        HitSth.Plunge(goods, end).OnComplete(() =>
        {
            AudioManager.Instance.PlaySound(SoundType.foodInPot);
            onChildAddedFin.Raise(goods);
            goods.scaleTween = goods.Node.ScaleTo(0, SinkTime);
            goods.moveY_Tween = goods.Node.LocalMoveYTo(end.Y - SinkDepth, SinkTime).OnComplete(() => then.Raise());
        });
    }

    /// Judges the two oldest foods: -1 = there is only one, 0 = they do not go together, 1 = they make a dish.
    public int DecCompFood()
    {
        if (childGoodss is not [Food first, Food second, ..]) return -1;
        MyAnalytics.LogEvent("食物合成锅合成的次数");
        var dish = FoodCompose.CanComFood(first, second);
        MyAnalytics.LogEvent(dish is null ? "合成失败的次数" : "合成成功的次数");
        compFoodBaseIds.Add(dish?.baseId ?? MyConst.DR_failFood);
        return dish is null ? 0 : 1;
    }

    public void CreateFood()
    {
        while (compFoodBaseIds is [var baseId, ..])
        {
            compFoodBaseIds.RemoveAt(0);
            if (childGoodss.Count >= 2)
                foreach (var used in childGoodss.Take(2).ToList()) used.InTrash();
            if (createdVessel is not null && SpawnManager.Instance.CreateObject(baseId, Node, pos)?.entityBase is Goods dish) Present(dish);
        }
    }

    void Present(Goods dish)
    {
        createdVessel!.InVessel_Rebuild(dish);
        dish.endlocalPos = default;
        dish.move_Tween = Tweens.Sequence(dish.Node).Append(dish.Node.LocalMoveTo(default, 1).With(Ease.OutSine)).Pause(1).OnComplete(() =>
        {
            if (Serve(dish)) GameUI.Instance.ShowUI_DisallowMultiple(UIPanelEnum.UI_DisplayHandBookPiecePanel, dish.saveEntity.id.baseId);
        });
        if (dish is DR_FailFood) failSmokePs?.Play();
        else Celebrate();
    }

    /// Gives the dish to the child. True = it is the first of its kind.
    bool Serve(Goods dish)
    {
        dish.DropInGroundLine(pos.Flat());
        return UI_HandBook.UnlockTar(dish.saveEntity.id.baseId);
    }

    void Celebrate()
    {
        winStarPs?.Play();
        if (SpawnManager.Instance.CreateObject_Temp(MyConst.ML_potLightAnim, createdVessel!.Node, pos)?.entityBase is not Effect light) return;
        light.Node.GetBelow<Particles>(inactiveToo: true)?.StopAndClear();
        // Behind the dish.
        (light.localPos, light.localScale) = (new(0, 0.4f, 0.1f), new(0.51f));
        light.onCollect += () => light.localScale = Vector3.One;
    }

    /// Whoever leaves finds the dish before the pot; a food that waits for another stays in it.
    public void SaveRoomData_BeforeB()
    {
        foreach (var food in childGoodss)
        {
            food.KillTweens();
            food.localScale = default;
        }
        CreateFood();
        foreach (var dish in createdVessel?.childGoodss.ToList() ?? []) Serve(dish);
    }
}
