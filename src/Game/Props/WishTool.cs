using System.Collections;
using System.Numerics;
using Mossmere.Stage;
using static Mossmere.Game._MyTitleEnum;

namespace Mossmere.Game;

/// A tool that figures wish for. Rubbed over them it pleases, grants the wish for it, or annoys whoever wishes for something else.
public abstract class WishTool : BagBanGoods_Back
{
    const float Pause = 0.1f, LeastRub = 0.1f;

    /// Begins anew as long as it rubs.
    public SoundType rubSound = SoundType.none;

    /// Those who still show what they think of it.
    readonly List<IBasicAnim> changedAnimList = [];
    Collider _touching = null!;
    Routine? _rubbing;
    int audioId = -1;

    protected WishTool() => hitTitles = [ground, groundVessel, rock, chair, shelf, bagBan];

    protected override bool IsCounted => true;

    /// The child that must touch a figure.
    protected abstract string TouchingPart { get; }
    protected abstract WanderTarType Grants { get; }
    protected virtual EffectBaseIdType? RubEffect => null;

    protected virtual void BeginRubbing() { }
    protected virtual void EndRubbing() { }

    public override void InitAll()
    {
        base.InitAll();
        _touching = Node.FindChild(TouchingPart)!.Get<Collider>()!;
        onDragOutBan += OnDragOutBan;
    }

    public void OnDragOutBan() => StartDetectiveTarWander();

    public void StartDetectiveTarWander()
    {
        BeginRubbing();
        _rubbing?.Stop();
        _rubbing = Run(DragHitTarWander());
    }

    public override void TouchDown()
    {
        base.TouchDown();
        if (parentVessel is not IBagBanContentVessel) StartDetectiveTarWander();
    }

    /// Who brings it quickly and holds it still has rubbed nobody yet.
    public override void TouchUp()
    {
        if (!IsTapped)
            foreach (var figure in Touched.Where(figure => figure.wanderProp.wanderType == Grants)) Rub(figure);
        base.TouchUp();
        _rubbing?.Stop();
        EndRubbing();
        changedAnimList.Clear();
    }

    List<IWanderProp> Touched => HitSth.Instance.HitSthOnDrag<IWanderProp>(_touching);

    public virtual IEnumerator DragHitTarWander()
    {
        while (true)
        {
            var (before, place) = (Touched, touchPos_W.Flat());
            yield return Wait.Seconds(Pause);
            if (before.Count == 0 || Vector2.Distance(place, touchPos_W.Flat()) <= LeastRub) continue;
            foreach (var figure in before.Intersect(Touched)) Rub(figure);
        }
    }

    void Rub(IWanderProp figure)
    {
        if (!AudioManager.Instance.IsPlaying(audioId)) audioId = AudioManager.Instance.PlaySound(rubSound);
        if (RubEffect is { } effect) SpawnManager.Instance.CreatEffect(effect, ((Component)figure).Node, _touching.Node.Position);
        var wish = figure.wanderProp.wanderType;
        if (wish == WanderTarType.none || wish == Grants) CountUse();
        if (wish == Grants) Grant(figure);
        if (figure is not IBasicAnim face || changedAnimList.Contains(face)) return;
        changedAnimList.Add(face);
        face.ChangeFaceAnimCommon(wish == WanderTarType.none || wish == Grants ? CommonAnimType.kaixin : CommonAnimType.bukaixin, () => changedAnimList.Remove(face));
    }

    protected virtual void Grant(IWanderProp figure) => figure.wanderProp.Fulfil(Grants);
}

public sealed class PropBrush : WishTool
{
    /// How it is held.
    public float dragRotateZ;

    protected override string TouchingPart => "brushHead";
    protected override WanderTarType Grants => WanderTarType.propBrush;
    protected override EffectBaseIdType? RubEffect => EffectBaseIdType.combHair;

    protected override void BeginRubbing() => rotateTween = Node.LocalAnglesTo(localAngle with { Z = dragRotateZ }, 0.2f);

    /// Whoever hears of it still finds the wish.
    protected override void Grant(IWanderProp figure)
    {
        figure.wanderProp.RewardDimond(figure);
        figure.wanderProp.RemoveWander(false);
    }
}

public sealed class PropSponge : WishTool
{
    protected override string TouchingPart => "spongeCenter";
    protected override WanderTarType Grants => WanderTarType.propSponge;
    protected override EffectBaseIdType? RubEffect => EffectBaseIdType.pointBubble;

    Particles? bubblePs => field ??= Node.FindChild("DragBubble")?.Get<Particles>();

    protected override void BeginRubbing() => bubblePs?.Play();
    protected override void EndRubbing() => bubblePs?.StopEmitting();
}

/// A soft toy. Given into the hand of whoever wishes for it, it grants the wish as well.
public sealed class PropToy : WishTool
{
    protected override string TouchingPart => "toyCenter";
    protected override WanderTarType Grants => WanderTarType.propToy;

    public override void InitAll()
    {
        base.InitAll();
        onInVessel += place => place.Node.GetAbove<IWanderProp>()?.wanderProp.Fulfil(Grants);
    }
}
