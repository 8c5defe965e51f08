using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Turns day into night and back, for the whole game: by its sun and moon, or where a room has none, by a button on its own object.
public class ChangeWeather : BasicEntity
{
    /// Where the sun leaves the room and where the moon comes in, seen from the object they travel in.
    const float SunDownX = -14, SunUpX = 12;
    const float FadeTime = 1, DownTime = 1.2f;

    /// Pictures by day, and at the same places those by night.
    public Sprite[] day = [], night = [];
    public Node[] day_Objs = [], night_Objs = [];
    public bool haveSunMoon = true;
    public Node? sun_Obj, moon_Obj;
    /// What carries the sun and the moon, with their button.
    public Node? sun_Tf;

    /// Whether it is day now, and whether that is only shown because the room was built.
    public Action<bool, bool>? onChangeDayNight;

    public Vector3 sunStartPos { get; private set; }
    /// Taps count again.
    public bool isFinished { get; private set; } = true;

    static bool IsDay
    {
        get => SaveManager.Instance.DataInfo_Room.isDay;
        set => SaveManager.Instance.DataInfo_Room.isDay = value;
    }

    public override void InitAll()
    {
        base.InitAll();
        EventManager.Instance.Register(EventID.Init_Done, InitDay);
        if (haveSunMoon && sun_Tf is not null)
        {
            sunStartPos = sun_Tf.LocalPosition;
            sun_Tf.Get<Sun_Btn>()?.onClickSun += ChangeDay;
        }
        else Node.Get<MyCollButton>()?.OnMouseClick += ChangeDay;
    }

    /// Shows at once what time it is.
    public virtual void InitDay()
    {
        if (haveSunMoon) ChangeSunMoon(IsDay);
        for (var i = 0; i < day.Length; i++) (day[i].Alpha, night[i].Alpha) = IsDay ? (1, 0) : (0, 1);
        ChangeDayNightObj(IsDay);
        onChangeDayNight.Raise(IsDay, true);
    }

    public virtual void ChangeDay()
    {
        if (!isFinished) return;
        isFinished = false;
        AudioManager.Instance.PlaySound(SoundType.changeWeather);
        var isDay = IsDay = !IsDay;
        if (haveSunMoon) SunDown(isDay);
        Run(Show(isDay));
    }

    /// The new time begins when its pictures are on the graphics card, so that nothing stutters.
    IEnumerator Show(bool isDay)
    {
        var pictures = Pictures.Bring([.. (isDay ? day : night).Select(static back => back.Picture), .. Pictures.Of(isDay ? day_Objs : night_Objs)]);
        if (!pictures.IsCompleted) yield return Wait.Until(() => pictures.IsCompleted);
        for (var i = 0; i < day.Length; i++)
        {
            day[i].FadeTo(isDay ? 1 : 0, FadeTime);
            night[i].FadeTo(isDay ? 0 : 1, FadeTime).OnComplete(() => isFinished = true);
        }
        ChangeDayNightObj(isDay);
        onChangeDayNight.Raise(isDay, false);
        MyGlobalLight.Instance.ChangeSunLight(!isDay);
    }

    public virtual void ChangeDayNightObj(bool isDay)
    {
        foreach (var node in day_Objs) node.IsOn = isDay;
        foreach (var node in night_Objs) node.IsOn = !isDay;
    }

    public virtual void ChangeSunMoon(bool isSun)
    {
        sun_Obj?.IsOn = isSun;
        moon_Obj?.IsOn = !isSun;
    }

    /// The one that stands in the sky goes down on the left, the other comes up on the right. Nobody can tap it on its way.
    public virtual void SunDown(bool isSun)
    {
        if (sun_Tf is not { } sun) return;
        sun.Get<Collider>()?.IsOn = false;
        sun.LocalMoveXTo(SunDownX, DownTime).With(Ease.Linear);
        sun.LocalMoveYTo(0, DownTime).With(Ease.InQuad).OnComplete(() =>
        {
            sun.LocalPosition = new(SunUpX, 0, sun.LocalPosition.Z);
            ChangeSunMoon(isSun);
            sun.LocalMoveXTo(sunStartPos.X, FadeTime).With(Ease.Linear);
            sun.LocalMoveYTo(sunStartPos.Y, FadeTime).OnComplete(() => sun.Get<Collider>()?.IsOn = true);
        });
    }
}
