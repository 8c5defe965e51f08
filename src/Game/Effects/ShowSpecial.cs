/*
 * Takes a thing under its own node, lets it grow there in front of a turning glow, and hands it to
 * its own parent when the time is over. Show starts the tweens, a timer and an entry with
 * FinishNow; the timer and any early end both go through Finished to GiveBack, which runs the
 * caller's callback, releases the thing and returns the effect for reuse. OnCollect then undoes
 * what the next use must not inherit.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Presents a thing in a turning glow, and then gives it back.
[NeedsChild("guang"), NeedsChild("tarPar"), NeedsChild("ps_1")]
public sealed class ShowSpecial : BasicEntity
{
    const float PresentTime = 2;

    Node guang_Tf = null!, tarPar = null!;
    Sprite guangSR = null!;
    List<Particles> pss = [];
    Tween? scaleTween, rotateTween, growTween;
    Routine? _end;
    Unfinished? _pending;
    Action? onFin;
    int _order;

    public override void InitAll()
    {
        base.InitAll();
        (guang_Tf, tarPar) = (Node.Child("guang")!, Node.Child("tarPar")!);
        guangSR = guang_Tf.Get<Sprite>()!;
        pss = Node.Child("ps_1")!.GetAllBelow<Particles>(inactiveToo: true);
        guang_Tf.LocalScale = default;
        _order = Node.GetSortingOrder() ?? 0;
    }

    /// Presents something at a place of the room for a moment, and then does this with it.
    public static ShowSpecial? Present(Goods goods, Vector3 place, Action then)
    {
        var show = SpawnManager.Instance.CreatEffect(EffectBaseIdType.showSpecial, MyGlobal.Instance.activeRoom_Tf, place)?.entityBase as ShowSpecial;
        // Without an effect the follow-up still runs, at once, so the caller's sequence does not
        // stall.
        if (show is null) then();
        else show.Show(goods, null, PresentTime, then);
        return show;
    }

    public void Show(Goods showGoods, Color? mainColor, float duration, Action? onFin)
    {
        showGoods.SetCanTouch(false);
        // Hangs the thing half its scaled height below tarPar: with height 2 and scale 0.5 that is
        // 0.5 down.
        var half = showGoods.size.Y * showGoods.localScale.Y / 2;
        Show(showGoods.Node, new(0, -half, 0), mainColor, duration, () =>
        {
            showGoods.SetCanTouch(true);
            onFin.Raise();
        });
    }

    public void Show(Node obj, Vector3 localPos, Color? mainColor, float duration, Action? onFin)
    {
        if (mainColor is { } color)
        {
            guangSR.Tint = color;
            foreach (var particles in pss) particles.StartColor = color;
        }
        this.onFin = onFin;
        obj.SetParent(tarPar);
        obj.LocalPosition = localPos;
        tarPar.LocalScale = default;
        scaleTween = guang_Tf.ScaleTo(1, 0.5f);
        rotateTween = guang_Tf.LocalTurnBy(90, 1).With(Ease.Linear).Loop(-1, LoopKind.AddUp);
        growTween = tarPar.ScaleTo(1, 0.3f).After(0.1f);
        _end = RoutineUtils.ThisDelayCall(this, duration, Finished);
        // Registered last, when the callback, the thing and the tweens that GiveBack deals with
        // are all in place.
        _pending = FinishNow.Register(GiveBack);
    }

    /// Gives the thing back at once. Does nothing when none is shown.
    public void Finished() => _pending?.End();

    void GiveBack()
    {
        _end?.Stop();
        growTween?.Kill();
        // An early end may cut the growth short; full scale is set before the thing leaves, or it
        // would keep the shrunken size.
        tarPar.LocalScale = Vector3.One;
        // Nothing finds a place to lie behind a glow.
        guang_Tf.IsOn = false;
        var call = onFin;
        onFin = null;
        call.Raise();
        // Looks only after the callback, which may already have moved the thing elsewhere; then
        // tarPar is empty and nothing is rehung.
        if (tarPar.Children is [var shown, ..])
        {
            if (shown.Get<Goods>() is { } goods) goods.HangBelow(Node.Parent);
            else shown.SetParent(Node.Parent);
        }
        SpawnManager.Instance.MyDestory(this, false);
    }

    public override void OnCollect()
    {
        base.OnCollect();
        scaleTween?.Kill();
        rotateTween?.Kill();
        guang_Tf.LocalScale = guang_Tf.LocalAngles = default;
        guang_Tf.IsOn = true;
        Node.SetSortingOrder(_order);
    }
}
