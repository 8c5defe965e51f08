/*
 * Turns the ball in the vessel into the room's weather. A ball that has settled, or the vessel
 * being left empty, leads to ChangeWeather, which raises onChangeeWeather for the room and, for a
 * real weather, runs the machine and locks the vessel for LockTime. Before the room is saved, its
 * weather is read from the ball once more.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// The weather of the ball in its window rules over the whole room; without a ball it is a plain day.
[NeedsChild("vessel"), NeedsChild("ps"), NeedsAnimation("gongzuo"), NeedsAnimation("moren")]
public sealed class Rm_SwitchWeatherMachine : BasicEntity, IAwaits
{
    const float LockTime = 1;

    static readonly Dictionary<WeatherType, string> _events = new()
    {
        [WeatherType.clearDay] = "安装晴天球的次数", [WeatherType.rain] = "安装雨天球的次数", [WeatherType.snow] = "安装雪天球的次数",
        [WeatherType.auroraNight] = "安装极光球的次数", [WeatherType.rainbow] = "安装彩虹球的次数", [WeatherType.fireworkNight] = "安装烟花球的次数",
        [WeatherType.magicNotes] = "安装音符球的次数", [WeatherType.fantasticBeasts] = "安装毛毛球的次数",
    };

    Vessel weatherBallVessel = null!;
    Particles ps = null!;
    Rig skAnim = null!;
    Routine? _unlock;

    static RemainsCtrl? Remains => RoomBase.Instance as RemainsCtrl;

    /// <summary>
    /// Only the first child counts; an empty vessel gives none.
    /// </summary>
    WeatherType Weather => weatherBallVessel.childGoodss is [Rm_WeatherBall ball, ..] ? ball.weatherType : WeatherType.none;

    public override void InitAll()
    {
        base.InitAll();
        weatherBallVessel = Node.Part<Vessel>("vessel");
        ps = Node.Part<Particles>("ps");
        skAnim = Node.GetBelow<Rig>()!;
        weatherBallVessel.onChildAddedFin += AddWeatherBallFin;
        weatherBallVessel.onChildRemoved += RemoveWeatherBall;
        EventManager.Instance.Register(EventID.SaveRoomData_BeforeB, SaveRoomData_BeforeB);
    }

    public Vessel? PlaceFor(Goods goods) => weatherBallVessel;

    void AddWeatherBallFin(Goods goods)
    {
        // A ball put back while its weather still rules ends here, so there is no second sound,
        // change or logged event.
        if (goods is not Rm_WeatherBall ball || ball.weatherType == Remains?.weatherType) return;
        AudioManager.Instance.PlaySound(SoundType.installWeatherBall);
        ChangeWeather(ball.weatherType);
        if (_events.TryGetValue(ball.weatherType, out var name)) MyAnalytics.LogEvent(name);
    }

    /// One that is only tapped lies there again, as does one that takes the place of another.
    void RemoveWeatherBall(Goods ball) => RoutineUtils.ThisDelayWhileCall(this, () => ball.IsJustPressed, () =>
    {
        // Counted only after the press has ended. At the moment of removal the vessel would look
        // empty even for a mere tap.
        if (weatherBallVessel.childGoodss.Count == 0) ChangeWeather(WeatherType.none);
    });

    public void ChangeWeather(WeatherType weatherType)
    {
        Remains?.onChangeeWeather.Raise(false, weatherType);
        // An older timer would otherwise free the vessel in the middle of the new lock.
        _unlock?.Stop();
        // None frees the vessel at once, while a weather locks it until the timer below has run.
        weatherBallVessel.SetFree(weatherType == WeatherType.none);
        if (weatherType == WeatherType.none) return;
        ps.Play();
        skAnim.PlayOnce("gongzuo", "moren");
        _unlock = RoutineUtils.ThisDelayCall(this, LockTime, () => weatherBallVessel.SetFree(true));
    }

    /// Whoever leaves while a ball is on its way finds its weather.
    void SaveRoomData_BeforeB()
    {
        weatherBallVessel.SetFree(true);
        Remains?.weatherType = Weather;
    }
}
