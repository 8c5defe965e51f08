using Mossmere.Stage;

namespace Mossmere.Game;

/// Keeps its own ball in its cup until somebody has watched a short film; then it stays open until the game ends. Another ball that the child has put there is free.
public sealed class Rm_AdsLockArea_WeatherBall : MyCollButton
{
    public Ho_AdsLockArea.AreaType areaType;
    public Vessel weatherBallVessel = null!;
    /// That of its own ball.
    public WeatherType weatherType;

    public override void InitAll()
    {
        base.InitAll();
        EventManager.Instance.Register(EventID.Init_Done, Init_Done);
        EventManager.Instance.Register(EventID.SaveRoomData_BeforeB, SaveRoomData_BeforeB);
        OnMouseClick += OnClick;
    }

    void Init_Done()
    {
        Node.IsOn = weatherBallVessel.childGoodss.OfType<Rm_WeatherBall>().Any(ball => ball.weatherType == weatherType) && !Ho_AdsLockArea.unlockedAreaList.Contains(areaType);
        if (Node.IsOn) weatherBallVessel.SetFree(false);
    }

    void OnClick() => RewardedAds.Instance.ShowAds(UnlockArea);

    void UnlockArea()
    {
        Ho_AdsLockArea.unlockedAreaList.Add(areaType);
        if (Node.IsGone) return;
        weatherBallVessel.SetFree(true);
        Node.IsOn = false;
        AudioManager.Instance.PlaySound(SoundType.unlockFurniture);
        if (weatherBallVessel.childGoodss is [var ball, ..])
            SpawnManager.Instance.CreatEffect(EffectBaseIdType.unlockStar, weatherBallVessel.Node.Parent, ball.this_Coll2D!.Bounds.Centre.At(pos.Z));
    }

    /// The lock is not a matter of the balls' records.
    void SaveRoomData_BeforeB() => weatherBallVessel.SetFree(true);
}
