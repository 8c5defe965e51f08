/*
 * Shows the film that the game plays itself and ends it in four ways. Begin asks for it and waits
 * until its figure moves; then the test plays on, closes it, presses back or leaves the room. In
 * the end the sound is back, nothing is busy and only the watched film has paid.
 */
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

/// The film that the game itself shows.
public sealed class RewardFilmTests : IDisposable
{
    readonly Visit _visit = new();
    int _paid;

    public void Dispose() => _visit.Dispose();

    void Begin()
    {
        _visit.Start("Castle");
        RewardedAds.Instance.ShowAds(() => _paid++);
        while (Scene.Find<RewardFilm>()?.Node.GetBelow<Rig>()?.Now is null)
        {
            Theatre.Step();
            // Steps move only the game's time; the pause gives real time to whatever still has to
            // be made ready.
            Thread.Sleep(1);
        }
    }

    [Theory]
    [InlineData("watched", 1), InlineData("closed", 0), InlineData("back key", 0), InlineData("room left", 0)]
    public void It_always_ends_and_pays_only_at_its_end(string how, int paid)
    {
        Begin();
        Theatre.Play(3);
        Assert.Equal((0, 0f), (_paid, AudioManager.soundVolume));
        if (how == "closed") RoomFinger.Tap(Aim.PointOn(Scene.Find<RewardFilm>()!.Node.FindChild("closeBtn")!));
        if (how == "back key") Fingers.PressBack();
        // The else belongs to this line alone: closed and back key also play one more second.
        if (how == "room left") _visit.Go("MagicLane");
        else Theatre.Play(how == "watched" ? 4 : 1);
        Assert.Equal((paid, 1f), (_paid, AudioManager.soundVolume));
        Assert.Null(Scene.Find<RewardFilm>());
        // The back key closes the film and must not leave the room as well.
        Assert.Equal(how == "room left" ? RoomNameType.MagicLane : RoomNameType.Castle, MyGlobal.Instance.activeRoomType);
        Assert.False(DontDestory.Instance.IsSwitching || RewardedAds.Instance.IsBusy);
        Assert.Empty(_visit.Errors);
    }
}
