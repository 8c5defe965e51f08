using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

/// The family puts the game away in the middle of play.
public sealed class PutAwayTests : IDisposable
{
    readonly Visit _visit = new();

    public PutAwayTests()
    {
        _visit.Start("Home");
        MyGlobal.Instance.makesOffers = true;
    }

    public void Dispose() => _visit.Dispose();

    static Goods Apple => Scene.FindAll<Goods>().First(thing => thing.Node.Name == "apple");

    [Fact]
    public void Nothing_is_lost_when_the_program_is_cut_off_then_and_who_comes_back_finds_the_room_as_it_was()
    {
        MoveCam.Instance.GoTo(Apple.pos.X + 2);
        Apple.OutVessel(true);
        Apple.pos += new System.Numerics.Vector3(1, 0, 0);
        Apple.HitVessel();
        Theatre.Play(2);
        var (place, view) = (Apple.pos, Camera.Main.Node.Position);
        _visit.PutAway();
        Theatre.Play(1);
        Assert.Equal((place, view, false), (Apple.pos, Camera.Main.Node.Position, GameUI.Instance.IsAnyUIShowed));
        _visit.Kill();
        Assert.Equal((place, view), (Apple.pos, Camera.Main.Node.Position));
        Assert.Empty(_visit.Errors);
    }

    [Fact]
    public void What_the_child_was_asked_is_still_asked_afterwards()
    {
        GameUI.Instance.ShowUI(UIPanelEnum.UI_AdsRewardDiamond);
        _visit.PutAway();
        Assert.True(GameUI.Instance.IsUIShowed(UIPanelEnum.UI_AdsRewardDiamond));
    }
}
