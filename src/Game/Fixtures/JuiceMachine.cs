using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Presses the fruits that have juice. A jug that stands in the jug place gets the same juice.
public sealed class JuiceMachine : Vessel
{
    /// A member's name is also that of the drink.
    public enum JuiceFruitType { orange, mango_green, grape_Purple }

    public Sprite? juiceSR;
    public Vessel? juiceKettleVessel;
    /// Shown whenever the room is entered.
    public JuiceFruitType nowJuiceType;
    public List<JuiceInfo> juiceInfos = [];
    /// Runs while a fruit is pressed.
    public PlayAnimRandomReturn_Click? works;

    JuiceInfo? nowJuiceInfo;

    public JuiceMachine() => Mytitle = _MyTitleEnum.juiceFruit;

    public override void InitAll()
    {
        base.InitAll();
        EventManager.Instance.Register(EventID.Init_Done, () => ChangeJuice(nowJuiceType, true));
        juiceKettleVessel?.onChildAddedFin += goods => ChangeJuiceKettle(goods, nowJuiceInfo);
    }

    public override bool CanInVessel(Goods goods) => goods.Node.Get<JuiceFruit>() is not null && base.CanInVessel(goods);

    /// The fruit is used up.
    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        var type = goods.Node.Get<JuiceFruit>()!.juiceFruitType;
        Effect.Puff(pos);
        goods.onInTrash.Raise();
        works?.PlayDBAmin();
        ChangeJuice(type, false);
    }

    public void ChangeJuice(JuiceFruitType type, bool isInit)
    {
        if (!isInit) Effect.Puff(pos);
        if (juiceInfos.Find(info => info.juiceFruitType == type) is not { } juice) return;
        (nowJuiceType, nowJuiceInfo) = (type, juice);
        juiceSR?.Picture = juice.mechineJuiceSpr;
        if (juiceKettleVessel is { childGoodss: [var jug, ..] }) ChangeJuiceKettle(jug, juice);
    }

    static void ChangeJuiceKettle(Goods goods, JuiceInfo? juice)
    {
        if (goods is Kettle jug && juice is not null) jug.Fill($"{juice.juiceFruitType}", juice.kettleJuiceSpr, juice.juiceColor);
    }
}

/// What one juice looks like.
public sealed class JuiceInfo : Component
{
    public JuiceMachine.JuiceFruitType juiceFruitType;
    /// In the machine, and with the jug around it.
    [Names(AssetKind.Picture)] public string mechineJuiceSpr = "", kettleJuiceSpr = "";
    /// Of the drops that the jug pours.
    public Color juiceColor = Color.White;
}

/// A food that has juice.
public sealed class JuiceFruit : Component
{
    public JuiceMachine.JuiceFruitType juiceFruitType;
}
