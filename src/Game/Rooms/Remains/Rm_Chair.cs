using Mossmere.Stage;

namespace Mossmere.Game;

/// A bench for one person, or for two small things.
public sealed class Rm_Chair : Chair
{
    const int SmallOnes = 2;

    public Rm_Chair() => maxCount = SmallOnes;

    public override bool IsFull() => childGoodss is [IHumanSize, ..] || childGoodss.Count >= SmallOnes;

    /// Who must leave for a new one: everybody for a person; for a small thing whoever is a person, and the second small one.
    public List<Goods> GetLastGoods(Goods inGoods)
    {
        if (inGoods is IHumanSize) return [.. childGoodss];
        var small = 0;
        return childGoodss.FindAll(sitter => sitter is IHumanSize || ++small >= SmallOnes);
    }

    public override Goods? PutInSth(Goods goods)
    {
        var leaving = GetLastGoods(goods);
        onChildAdded_B.Raise(goods);
        leaving.ForEach(OutVessel);
        goods.wasInVessels.Add(this);
        childGoodss.Add(goods);
        goods.HangBelow(Node);
        goods.parentVessel = this;
        goods.onInVessel.Raise(this);
        onChildAdded.Raise(goods);
        leaving.ForEach(OutGoodsMove);
        return null;
    }
}
