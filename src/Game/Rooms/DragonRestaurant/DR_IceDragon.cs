/*
 * Lets water drip from the fridge in a cycle. When the countdown of delayDrip seconds ends,
 * StartDrip raises the rate of the water particles to 20 within 10 seconds. A tap starts the
 * countdown again and, 0.3 seconds later, blows ice and brings the rate down to 0.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// The fridge thaws little by little, until its dragon is tapped.
[NeedsAnimation("tuqi"), NeedsAnimation("shuohua")]
public sealed class DR_IceDragon : MyCollButton
{
    const float FullRate = 20, ThawTime = 10, FreezeTime = 3;

    public Rig? dragonSkAnim;
    public Particles? icePs;
    public List<Particles> waterPsList = [];
    /// Seconds until it drips again.
    public int delayDrip = 10;

    readonly CountDown cd = new();
    readonly List<Tween> dripTweeners = [];

    public override void InitAll()
    {
        base.InitAll();
        foreach (var drips in waterPsList) drips.Rate = 0;
        cd.onCDFin += StartDrip;
        OnMouseClick += OnClick;
        cd.StartCD(TimeSpan.FromSeconds(delayDrip));
    }

    public void StartDrip() => ChangeDrips(FullRate, ThawTime);

    void ChangeDrips(float rate, float seconds)
    {
        // Thawing and freezing write the same rates, so the tweens of one must end before the
        // other begins.
        dripTweeners.ForEach(tween => tween.Kill());
        dripTweeners.Clear();
        foreach (var drips in waterPsList)
        {
            dripTweeners.Add(Tweens.Value(drips.Node, () => drips.Rate, value => drips.Rate = value, rate, seconds));
            drips.Play();
        }
    }

    public void OnClick()
    {
        MyAnalytics.LogEvent("冰箱龙的点击次数");
        // Counted from the tap, not from the last drop: with 10 seconds, freezing is over after
        // about 3.3 and dripping returns at 10.
        cd.StartCD(TimeSpan.FromSeconds(delayDrip));
        this.BreatheOut(dragonSkAnim);
        AudioManager.Instance.PlaySound(SoundType.iceDragon);
        RoutineUtils.ThisDelayCall(this, 0.3f, () =>
        {
            icePs?.Play();
            ChangeDrips(0, FreezeTime);
        });
    }
}
