using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A thought bubble: shows what somebody wants, for a while, again and again, until it is hidden.
[NeedsChild("hintSR"), NeedsComponent(typeof(SortGroup))]
public sealed class HintBubble : BasicEntity
{
    /// Seconds it stays up, and seconds between; each time a random one between the two.
    public Vector2 duration = new(6, 8), spacing = new(2, 3);
    public Vector2 defMinMaxScale = new(0.9f, 1.1f), minMaxScale = new(0.9f, 1.1f);
    /// Each time it has come up, and each time it has gone.
    public Action? onShowHint, onHideHint;

    HintBubbleType nowHintBubbleType;
    Sprite hintSR = null!;
    SortGroup group = null!;
    Routine? bubbleCoro;
    Tween? bubbleScaleTween;

    public bool isHitting { get; private set; }
    /// The thing it shows, if it is not a picture.
    public IEntityBase? hintTarEntityBase { get; private set; }

    /// The bubble of whoever has one. Nobody keeps it: a holder that is thrown away loses it to the next.
    public static HintBubble? Below(Node holder) => holder.GetOfChildren<HintBubble>().FirstOrDefault();

    /// A part of a thought: it comes and goes, and makes way by itself.
    public static bool Shows(Node picture) => picture.GetAbove<HintBubble>() is not null;

    /// The holder's bubble, made when first needed; a new one shows nothing yet.
    public static HintBubble? Of(Node holder, Vector3 localPos, int order = (int)Character.InsideOrder.hintBubble) =>
        Below(holder) ?? Attach(holder, localPos, order);

    static HintBubble? Attach(Node par, Vector3 localPos, int order)
    {
        if (SpawnManager.Instance.CreateObject_Temp(MyConst.hintBubbleBaseId, par)?.entityBase is not HintBubble bubble) return null;
        (bubble.localPos, bubble.localAngle) = (localPos, default);
        bubble.Node.SetSortingOrder(order);
        return bubble;
    }

    public override void InitAll()
    {
        base.InitAll();
        (hintSR, group) = (Node.Part<Sprite>("hintSR"), Node.Get<SortGroup>()!);
        Node.LocalScale = default;
    }

    public override void OnCollect()
    {
        base.OnCollect();
        isHitting = false;
        bubbleCoro?.Stop();
        bubbleScaleTween?.Kill();
        Node.LocalScale = default;
        DestroyNowHint();
    }

    public void ShowHint(HintBubbleType hintBubbleType, float delayHint)
    {
        ShowHint(delayHint);
        if (hintBubbleType != HintBubbleType.none && hintBubbleType != nowHintBubbleType)
        {
            DestroyNowHint();
            nowHintBubbleType = hintBubbleType;
            if (ItemOf(hintBubbleType) is { } item) Hang(item.BaseId, item.Scale);
            else hintSR.Picture = "ui/hint/" + hintBubbleType;
        }
        // Never mirrored, whichever way its holder looks.
        hintSR.Node.SetLocalScaleX(Node.Parent is { WorldScale.X: < 0 } ? -1 : 1);
    }

    public void ShowHint(float delayHint)
    {
        isHitting = true;
        Node.IsOn = true;
        bubbleCoro?.Stop();
        bubbleCoro = RoutineUtils.StartRoutine_z(HintAnim(delayHint));
    }

    static (int BaseId, float Scale)? ItemOf(HintBubbleType kind) => kind switch
    {
        >= HintBubbleType.key_flower and <= HintBubbleType.oreStone_red => (MyConst.key_flower + (kind - HintBubbleType.key_flower), 1),
        HintBubbleType.propSponge => (MyConst.prop_Sponge, 0.7f),
        HintBubbleType.prop_scissor => (MyConst.prop_scissor, 0.82f),
        HintBubbleType.prop_vacuum => (MyConst.prop_vacuum, 0.55f),
        HintBubbleType.lemon => (MyConst.food_lemon, 1),
        HintBubbleType.propBrush => (MyConst.prop_brush, 0.8f),
        HintBubbleType.propToy => (MyConst.prop_toy, 0.6f),
        _ => null,
    };

    IEnumerator HintAnim(float delayHint)
    {
        yield return Wait.Seconds(delayHint);
        while (!IsGone)
        {
            // Thoughts shine in the dark, and before the front of a cage.
            group.IsFree = RoomBase.Instance?.IsDarkAt(pos.Flat()) == true || IsBehindAFront();
            ScaleTo(minMaxScale.Y, 0.4f).OnComplete(() => ScaleTo(minMaxScale.X, 1).Sway());
            onShowHint.Raise();
            yield return Wait.Seconds(Chance.Within(duration));
            ScaleTo(0, 0.3f).With(Ease.InBack).OnComplete(() => onHideHint.Raise());
            yield return Wait.Seconds(Chance.Within(spacing));
        }
    }

    /// Of the one thing of the room, drawn as a whole, in which its thinker is.
    bool IsBehindAFront()
    {
        const float middle = 1.4f;
        if (Node.GetAbove<Goods>() is not { parentVessel: { } place and not CharaInsideVessel } thinker || place.Node.Parent is not { } around || around.Get<SortGroup>() is null) return false;
        var cloud = pos.Flat() + new Vector2(0, middle);
        return around.GetAllBelow<Drawable>().Exists(front => !front.Node.IsInside(place.Node) && front.Bounds.Contains(cloud) && DrawOrder.Compare(front.Node, thinker.Node) > 0);
    }

    Tween ScaleTo(float scale, float seconds)
    {
        bubbleScaleTween?.Kill();
        return bubbleScaleTween = Node.ScaleTo(scale, seconds);
    }

    public void HideHint(bool isHideObj = false, CallBack? onFin = null)
    {
        isHitting = false;
        Hide(isHideObj, onFin);
    }

    void Hide(bool isHideObj, CallBack? onFin)
    {
        bubbleCoro?.Stop();
        ScaleTo(0, 0.3f).With(Ease.InBack).OnComplete(() =>
        {
            if (isHideObj) Node.IsOn = false;
            onFin?.Invoke();
        });
    }

    /// Goes on by itself when its holder is shown again.
    protected override void OnEnabled()
    {
        if (isHitting) ShowHint(0);
    }

    protected override void OnDisabled()
    {
        if (!IsGone && isHitting) Hide(false, null);
    }

    /// Shows a thing, made as large as the bubble allows.
    public void CreateHint(int tarHintBaseId)
    {
        if (Make(tarHintBaseId) is not { } thing) return;
        var size = (thing as Goods)?.size ?? thing.Node.Get<Collider>()?.Bounds.Size ?? default;
        var own = (thing as Goods)?.defScale.X ?? thing.localScale.X;
        if (size == default || own == 0)
        {
            Log.Error("提示内容没有collider2D，不知道大小", thing.Node.Path);
            return;
        }
        size /= own;
        var larger = MathF.Max(size.X, size.Y);
        var scale = Math.Clamp(larger, 0.85f, 1) / larger;
        Place(thing, scale, new(0, -size.Y * scale / 2, 0));
    }

    public void CreateHint(int tarHintBaseId, float lScale, Vector3 lPos)
    {
        if (Make(tarHintBaseId) is { } thing) Place(thing, lScale, lPos);
    }

    /// Shows a thing in this size, below the middle of the bubble by half its height.
    public void Hang(int baseId, float scale)
    {
        var kind = nowHintBubbleType;
        if (Make(baseId) is not { } thing) return;
        nowHintBubbleType = kind;
        Place(thing, scale, new(0, -((thing as Goods)?.size.Y ?? 0) * scale / 2, 0));
    }

    IEntityBase? Make(int baseId)
    {
        DestroyNowHint();
        return hintTarEntityBase = SpawnManager.Instance.CreateObject_Temp(baseId)?.entityBase;
    }

    /// Only a picture: it cannot be touched, and nothing can be put into it.
    void Place(IEntityBase thing, float scale, Vector3 place)
    {
        thing.Node.SetParent(hintSR.Node);
        (thing.localScale, thing.localAngle, thing.localPos) = (new(scale), default, place);
        (thing as TouchItem)?.SetCanTouch(false);
        foreach (var collider in thing.Node.GetAllBelow<Collider>(inactiveToo: true)) collider.IsOn = false;
    }

    public void DestroyNowHint()
    {
        if (hintTarEntityBase is { IsGone: false } thing) SpawnManager.Instance.MyDestory(thing, true);
        hintTarEntityBase = null;
        hintSR.Picture = "";
        nowHintBubbleType = HintBubbleType.none;
    }
}
