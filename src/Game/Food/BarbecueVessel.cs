using Mossmere.Stage;

namespace Mossmere.Game;

/// A grill: sizzles as long as food lies over its fire, and food smokes from then on.
public class BarbecueVessel : Vessel
{
    public SoundType soundType = SoundType.none;
    /// Seconds food smokes on when it was taken off or the fire is out; below 0 for good.
    public float smokesOn = -1;
    /// None = it always burns.
    public OpenLight? fire;
    public string outVessel_analyticsStr = "";

    int audioId = -1;

    public BarbecueVessel() => Mytitle = _MyTitleEnum.food;

    bool Burns => fire is null or { isLighting: true };

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        onChildAdded += OnChildAdded;
        onChildRemoved_B += OnChildRemoved;
        fire?.onSwitch += () => childGoodss.ForEach(Burns ? OnChildAdded : Cool);
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        childGoodss.ForEach(OnChildAdded);
    }

    void OnChildAdded(Goods goods)
    {
        if (!Burns || goods is not Food food) return;
        if (HotSmoke.Of(food) is null) food.onFoodRebuild += static food => { if (HotSmoke.Of(food) is { } smoke) SpawnManager.Instance.MyDestory(smoke, false); };
        HotSmoke.On(food, -1);
        if (!AudioManager.Instance.IsPlaying(audioId)) audioId = AudioManager.Instance.PlaySound_3D(soundType, Node.Position.Flat(), true);
    }

    /// It is still listed.
    void OnChildRemoved(Goods goods)
    {
        if (goods is not Food) return;
        if (outVessel_analyticsStr != "") MyAnalytics.LogEvent(outVessel_analyticsStr);
        if (Burns) Cool(goods);
    }

    void Cool(Goods goods)
    {
        if (goods is Food) HotSmoke.On(goods, smokesOn);
        if (!Burns || childGoodss.Count <= 1) AudioManager.Instance.StopSound(audioId);
    }
}
