using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The diamond counter, in all rooms that are played in. What is won belongs to the child at once; the number follows as the diamonds arrive.
[NeedsChild("diamondIcon"), NeedsChild("addDiamondBtn"), NeedsChild("diamondText")]
public sealed class DiamondPanel : Component
{
    /// In front of every panel.
    const int FlyingOrder = 400;
    const int PixelsAUnit = 100;
    /// A burst comes out in so many steps at most.
    const int MostSteps = 20;

    Node diamondIcon = null!;
    Text diamondText = null!;
    Tween? collectScaleTween;
    /// Won, but not shown yet.
    int _onTheWay;

    static MyDataInfo_Room Purse => SaveManager.Instance.DataInfo_Room;

    protected override void OnFirstFrame()
    {
        (diamondIcon, diamondText) = (Node.Child("diamondIcon")!, Node.Part<Text>("diamondText"));
        Node.Part<Button>("addDiamondBtn").Clicked += AdsAddDiamond;
        collectScaleTween = diamondIcon.ScaleTo(1.12f, 0.1f).Loop(2, LoopKind.ThereAndBack).Keep();
        collectScaleTween.Pause();
        EventManager.Instance.Register(EventID.DoneLoading, DoneLoading);
        UpdateShowDiamond(0);
    }

    void DoneLoading()
    {
        Node.IsOn = DontDestory.Instance.nextSceneName is not (RoomNameType.StartRoom or RoomNameType.SelectRoom);
        UpdateShowDiamond(0);
    }

    static void AdsAddDiamond()
    {
        DontDestory.Instance.PlayClickSound();
        MyAnalytics.LogEvent("钻石板式加号的点击次数");
        GameUI.Instance.ShowUI_DisallowMultiple(UIPanelEnum.UI_AdsRewardDiamond);
    }

    /// Adds to the stored balance and shows it, without any flight.
    public void UpdateShowDiamond(int addCount)
    {
        Purse.diamond += addCount;
        diamondText.Words = $"{Purse.diamond - _onTheWay}";
    }

    /// Diamonds spray out of a point of the world and fly to the counter one after the other.
    public void CollectDiamond_Eff(Vector3 effectPos, int addCount)
    {
        if (addCount <= 0) return;
        Win(addCount);
        AudioManager.Instance.PlaySound(SoundType.rewardDiamondEff);
        if (SpawnManager.Instance.CreateObject_Temp(MyConst.diamondPs, Node, effectPos) is { } sparkle) PutInFront(sparkle.obj, 0);
        RoutineUtils.StartRoutine_z(Spray(effectPos, addCount));
    }

    IEnumerator Spray(Vector3 from, int count)
    {
        var together = (count + MostSteps - 1) / MostSteps;
        for (var i = 0; i < count; i++)
        {
            if (i > 0 && i % together == 0) yield return Wait.Seconds(0.05f);
            var wait = 0.2f + 0.3f * i / count;
            Fly(from, i, 0.5f, (diamond, flight) => flight
                .Append(diamond.ScaleTo(PixelsAUnit, 0.3f)).Join(diamond.LocalMoveTo(diamond.LocalPosition + Aside(), 0.4f)).Pause(wait))
                ?.OnComplete(() => ModuleManager.Instance.vibrationModule?.TriggerLightImpact());
        }
    }

    static Vector3 Aside()
    {
        var (sin, cos) = MathF.SinCos(Chance.Between(0, MathF.Tau));
        return new Vector3(cos, sin, 0) * Chance.Between(80, 220);
    }

    /// One diamond grows at a point of the world, and flies to the counter.
    public void CollectDiamond_One(Vector3 creatPos)
    {
        Win(1);
        Fly(creatPos, 0, 1, (diamond, flight) => flight.Append(diamond.ScaleTo(PixelsAUnit, 0.5f)).Pause(0.5f));
    }

    void Win(int count)
    {
        Purse.diamond += count;
        _onTheWay += count;
        SaveManager.Instance.FrameSaveWinnings();
    }

    /// The way begins with whatever the diamond does first.
    Tween? Fly(Vector3 from, int place, float seconds, Action<Node, Sequence> first)
    {
        if (SpawnManager.Instance.CreateObject_Temp(MyConst.diamond, Node, from) is not { } made)
        {
            Count();
            return null;
        }
        PutInFront(made.obj, place);
        made.obj.LocalScale = default;
        var flight = Tweens.Sequence(made.obj);
        first(made.obj, flight);
        return flight.Append(made.obj.LocalMoveTo(diamondIcon.LocalPosition, seconds).With(Ease.InCubic)).OnEnded(() =>
        {
            Count();
            SpawnManager.Instance.MyDestory(made.entityBase, false);
        });
    }

    void PutInFront(Node thing, int place)
    {
        thing.LocalScale = new(PixelsAUnit);
        thing.SetLayerOfAll(Node.Layer);
        thing.AddOrGetComponent<SortGroup>().Order = FlyingOrder + place;
    }

    /// A diamond has arrived.
    void Count()
    {
        _onTheWay--;
        if (IsGone) return;
        collectScaleTween?.Restart();
        UpdateShowDiamond(0);
    }
}
