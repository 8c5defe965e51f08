using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Lets a present hang from a balloon and cross the screen, now and then.
public sealed class FlyGiftModule : IModule
{
    /// In minutes.
    public const float FirstBalloon = 2;
    const float NextBalloon = 5;
    const float CrossingSeconds = 15, Beyond = 3, Depth = -6;

    readonly CountDown cd = new();
    /// Those on the screen.
    readonly List<FlyGiftBtn> nowFlyGifts = [];
    /// After each comes the next.
    bool isLoopCreat = true;
    Routine? _watch;

    public void Start()
    {
        cd.onCDFin += CreatGift;
        _watch = RoutineUtils.StartRoutine_z(FlyOrWait());
    }

    public void Delete() => _watch?.Stop();

    /// Nobody can take them while something lies over the room.
    IEnumerator FlyOrWait()
    {
        for (; ; )
        {
            foreach (var balloon in nowFlyGifts) balloon.Halt(!cd.IsCding || QuitTime.IsSomethingInFront);
            yield return null;
        }
    }

    public void StartCdGift(float delayMin) => cd.StartCD(TimeSpan.FromSeconds((int)(delayMin * 60)));

    /// Those on the screen wait, too, or are gone.
    public void PauseCdGift(bool isPause, bool isDelNowGift)
    {
        cd.PauseCD(isPause);
        if (isDelNowGift) nowFlyGifts.ToList().ForEach(balloon => balloon.CollectGift());
    }

    /// For good.
    public void StopAndDelNowGift()
    {
        isLoopCreat = false;
        cd.StopCD();
        PauseCdGift(true, true);
    }

    /// Comes in at the right and stays with the camera.
    public void CreatGift()
    {
        if (isLoopCreat) StartCdGift(NextBalloon);
        var scene = SceneProperty.Instance;
        var way = scene.HalfScreenWidth_World + Beyond;
        var place = scene.camPos + new Vector3(way, 0, 0);
        if (SpawnManager.Instance.CreateObject_Temp(MyConst.flyGift, scene.MainCam.Node, place with { Z = Depth })?.entityBase is not FlyGiftBtn balloon) return;
        nowFlyGifts.Add(balloon);
        balloon.FlyToTar(-way, CrossingSeconds, null, () => nowFlyGifts.Remove(balloon));
    }
}
