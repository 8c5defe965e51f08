using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// How it moves: one motion a channel. A new one ends the old, and where it will end is what is saved.
public partial class Goods
{
    public virtual Tween? moveX_Tween
    {
        get;
        set { field?.Kill(); if (EndOf(field = value) is { } end) endlocalPos = endlocalPos with { X = end.X }; }
    }

    public virtual Tween? moveY_Tween
    {
        get;
        set { field?.Kill(); if (EndOf(field = value) is { } end) endlocalPos = endlocalPos with { Y = end.X }; }
    }

    public virtual Tween? move_Tween
    {
        get;
        set { field?.Kill(); if (EndOf(field = value) is { } end) endlocalPos = end; }
    }

    public virtual Tween? rotateTween
    {
        get;
        set { field?.Kill(); if (EndOf(field = value) is { } end) endlocalAngle = end; }
    }

    public virtual Tween? scaleTween
    {
        get;
        set { field?.Kill(); if (EndOf(field = value) is { } end) endlocalScale = end; }
    }

    /// A sequence has no one end: whoever starts it says where the thing will be.
    static Vector3? EndOf(Tween? tween) => tween is null or Sequence ? null : tween.End;

    public virtual void KillTweens() => moveX_Tween = moveY_Tween = move_Tween = rotateTween = scaleTween = null;

    /// Hangs it elsewhere without moving it; where it is going moves over with it.
    public void HangBelow(Node? parent)
    {
        if (Node.Parent == parent) return;
        var (goal, angle, scale) = (Node.Parent?.ToWorld(endlocalPos) ?? endlocalPos, Node.LocalTurn, Node.LocalScale);
        Node.SetParent(parent);
        endlocalPos = parent?.ToLocal(goal) ?? goal;
        // What turns or grows on ends at the same number here as there.
        if (rotateTween is not { HasEnded: false }) endlocalAngle = endlocalAngle with { Z = Angles.Full(endlocalAngle.Z + Node.LocalTurn - angle) };
        if (scaleTween is not { HasEnded: false }) endlocalScale *= new Vector3(Share(Node.LocalScale.X, scale.X), Share(Node.LocalScale.Y, scale.Y), Share(Node.LocalScale.Z, scale.Z));
    }

    /// Nobody has carried it elsewhere in the room it was shipped in.
    public bool LiesAsAtFirst(DataMap? shipped) =>
        shipped?.Find(saveEntity.id.baseId, saveEntity.id.insId) is GoodsSaveData first && Vector2.Distance(first.lPos.Flat(), endlocalPos.Flat()) < 0.01f;

    static float Share(float now, float before) => before == 0 ? 1 : now / before;
}
