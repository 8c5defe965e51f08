using Mossmere.Stage;

namespace Mossmere.Game;

/// How dark the room is: night, and lamps that are off. Pictures with an order above Order shine through.
public sealed class MyGlobalLight : SceneSingleton<MyGlobalLight>
{
    public const int Order = 20;
    const float FadeTime = 0.2f;

    /// The darkest a room gets, one step of darkness, and how many steps the night is.
    public float maxDark = 0.75f, stepA = 0.05f, dayNightMultiple = 6;

    Wash darkSR = null!;
    Tween? fadeTwen;

    /// How dark it will be when the present change has ended.
    public float endFade { get; private set; }

    protected override void OnCreated()
    {
        darkSR = Node.Add<Wash>();
        (darkSR.Order, darkSR.Tint, darkSR.IsOn) = (Order, new(0.26f, 0.06f, 0.42f, 0), false);
    }

    protected override void OnFirstFrame()
    {
        EventManager.Instance.Register(EventID.ApplyRoomData_Done, EnterRoom);
        EventManager.Instance.Register(EventID.SaveRoomData_Done, LeaveRoom);
    }

    void EnterRoom()
    {
        ShowHideDarkImg(RoomPropertyConfigModel.Of(DontDestory.Instance.nextSceneName)?.haveDayLight == true);
        InitLight(!SaveManager.Instance.DataInfo_Room.isDay);
    }

    void LeaveRoom()
    {
        fadeTwen?.Kill();
        darkSR.Alpha = endFade = 0;
    }

    public void ShowHideDarkImg(bool isShow) => darkSR.IsOn = isShow;

    public void InitLight(bool toNight)
    {
        if (toNight) endFade += stepA * dayNightMultiple;
        Fade();
    }

    /// Lamps: so many steps darker or lighter.
    public void ChangeLight(bool addDark, float multiple)
    {
        var step = stepA * multiple;
        endFade = addDark ? MathF.Min(maxDark, endFade + step) : MathF.Max(0, endFade - step);
        Fade();
    }

    /// The sun goes down or comes up.
    public void ChangeSunLight(bool toNight) => ChangeLight(toNight, dayNightMultiple);

    void Fade()
    {
        fadeTwen?.Kill();
        fadeTwen = darkSR.FadeTo(endFade, FadeTime);
    }
}
