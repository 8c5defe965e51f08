using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A rope, from its first point down to its second. A person holds on to it with the hand that is nearer.
public class Vessel_Rope : Vessel, IVessel_LoadScene
{
    const float Lean = 22, ArmUp = 80, Beside = 0.15f;

    public float duration = 0.3f;

    public Vessel_Rope() => (Mytitle, onlyInclude, pointCount, putInEase) = (_MyTitleEnum.justCharacter, true, 2, Ease.Unset);

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        onChildRemoved_B += LetGo;
    }

    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        if (goods is Character character) Hang(character, duration);
    }

    public override bool InitInVessel(Goods goods)
    {
        if (!base.InitInVessel(goods)) return false;
        if (goods is Character character) Hang(character, 0);
        return true;
    }

    void Hang(Character character, float seconds)
    {
        var (top, foot) = (Node.Children[0].LocalPosition, Node.Children[1].LocalPosition);
        var isLeft = top.X > character.localPos.X;
        var side = isLeft ? 1 : -1;
        var hand = isLeft ? character.rHandVessel : character.lHandVessel;
        hand?.isHang = true;
        character.rotateTween = character.Node.LocalAnglesTo(new(0, 0, side * Lean), seconds);
        character.move_Tween = character.Node.LocalMoveTo(new(-side * Beside, MathF.Max(foot.Y, MathF.Min(top.Y, character.localPos.Y)), top.Z), seconds)
            .OnComplete(() => onChildAddedFin.Raise(character));
        var arm = hand?.Node.LocalTurnTo(side * ArmUp, seconds);
        if (isLeft) character.rArm_Tween = arm;
        else character.lArm_Tween = arm;
    }

    static void LetGo(Goods goods)
    {
        if (goods is not Character character) return;
        character.lHandVessel?.isHang = false;
        character.rHandVessel?.isHang = false;
    }

    public void BackBan(Goods goods) => LetGo(goods);
    public void BackScene(Goods goods) => HowDoInVessel(goods, goods.pos);
}
