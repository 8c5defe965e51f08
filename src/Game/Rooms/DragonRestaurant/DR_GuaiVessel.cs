using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Little monsters hide in it. Now and then one looks out, and only then it can be caught.
public sealed class DR_GuaiVessel : Vessel
{
    const float Height = 1, MoveTime = 0.5f;

    /// Those that look out, and where they hide.
    readonly Dictionary<Goods, Vector3> goodsDefLPosDic = [];
    Routine? guaiStandUpCoro;

    public override bool HidesThings => true;

    public override void InitAll()
    {
        base.InitAll();
        onChildRemoved += monster => goodsDefLPosDic.Remove(monster);
        EventManager.Instance.Register(EventID.SaveRoomData_Before, SaveRoomData_Before);
        EventManager.Instance.Register(EventID.Init_Done, Init_Done);
    }

    /// Who looks out of it anyway hides nowhere, and can always be taken.
    List<Goods> Hidden => childGoodss.FindAll(inside => inside.this_Coll2D!.Bounds.Max.Y < Node.Parent!.Get<Collider>()!.Bounds.Max.Y);

    /// One friend at a time: another would stand before the first one's face.
    public override bool CanInVessel(Goods goods) => (goods is not IHumanSize || !childGoodss.Exists(inside => inside is IHumanSize)) && base.CanInVessel(goods);

    public void Init_Done()
    {
        foreach (var monster in Hidden) monster.SetCanTouch(false);
        guaiStandUpCoro = Run(GuaiStandUpIE());
    }

    IEnumerator GuaiStandUpIE()
    {
        yield return Wait.Seconds(Chance.Between(3, 5));
        for (; ; )
        {
            if (Hidden is { Count: > 0 } hidden) StandUp(Chance.AnyOf(hidden));
            yield return Wait.Seconds(Chance.Between(6, 10));
        }
    }

    void StandUp(Goods monster)
    {
        var hidden = goodsDefLPosDic[monster] = monster.localPos;
        monster.SetCanTouch(true);
        monster.moveY_Tween = monster.Node.LocalMoveYTo(hidden.Y + Height, MoveTime).OnComplete(() =>
        {
            AudioManager.Instance.PlaySound_3D(monster.touchDownSoundType, pos.Flat(), false);
            RoutineUtils.ThisDelayCall(this, Chance.Between(2, 4), () => Hide(monster));
        });
    }

    /// Unless somebody has caught it meanwhile.
    void Hide(Goods monster)
    {
        if (!goodsDefLPosDic.TryGetValue(monster, out var hidden)) return;
        monster.SetCanTouch(false);
        monster.moveY_Tween = monster.Node.LocalMoveYTo(hidden.Y, MoveTime).OnComplete(() => goodsDefLPosDic.Remove(monster));
    }

    public void SaveRoomData_Before()
    {
        guaiStandUpCoro?.Stop();
        foreach (var (monster, hidden) in goodsDefLPosDic)
        {
            monster.moveY_Tween = null;
            monster.SetCanTouch(false);
            monster.localPos = hidden;
        }
        goodsDefLPosDic.Clear();
    }
}
