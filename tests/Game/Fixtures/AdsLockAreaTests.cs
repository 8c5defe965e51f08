/*
 * Checks the locks in the Home room that open when a rewarded film is watched to its end or
 * UnlockArea is called. An opened lock survives leaving the room but closes again after Restart,
 * and what was put behind it in the meantime has to come out in front. The tests drive the real
 * room through the helpers of ShippedRoom and compare the lock's node with the vessel or wardrobe
 * behind it.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

public sealed class AdsLockAreaTests() : ShippedRoom("Home")
{
    static Node Lock => Room.FindChild("house/kettle_lock")!;
    static Vessel Branch => Room.Part<Vessel>("house/plum_tree/kettleVessel");

    /// <summary>
    /// Taps the ad button, then either closes the film after 1.6 seconds or lets it run, and waits
    /// until the ads are no longer busy.
    /// </summary>
    static void Watch(bool toItsEnd)
    {
        Tap(Lock.Child("adsBtn")!);
        Theatre.Play(1.6f);
        if (!toItsEnd) Scene.Find<RewardFilm>()!.Node.FindInChild<Button>("closeBtn")!.Clicked.Raise();
        // The limit of 3000 steps keeps a film that never ends from hanging the run; the caller's
        // checks then fail instead. The short sleeps give real time to work that Theatre.Step does
        // not drive.
        for (var left = 3000; left > 0 && RewardedAds.Instance.IsBusy; left--)
        {
            Theatre.Step();
            Thread.Sleep(left % 4 == 0 ? 1 : 0);
        }
        Theatre.Play(0.5f);
    }

    [Fact]
    public void A_film_opens_it_until_the_game_ends()
    {
        var kettle = Branch.childGoodss[0];
        Tap(Lock);
        // A tap on the lock itself starts no film and leaves the kettle on its branch; the film
        // needs the button.
        Assert.Equal((false, Branch), (RewardedAds.Instance.IsBusy, kettle.parentVessel));
        Watch(toItsEnd: false);
        Assert.Equal((true, false), (Lock.IsOn, Branch.canUseVessel));
        Watch(toItsEnd: true);
        Assert.Equal((false, true), (Lock.IsOn, Branch.canUseVessel));
        LeaveAndComeBack();
        Assert.Equal((false, true), (Lock.IsOn, Branch.canUseVessel));
    }

    [Theory, InlineData("blue_ore"), InlineData("moth_cat")]
    public void What_lay_there_comes_out_before_it_when_it_closes_again(string inPlace)
    {
        Lock.Get<Ho_AdsLockArea>()!.UnlockArea();
        Drop(Named("leaf_fox"), Lock.Position + new Vector3(0.7f, 0, 0));
        Branch.InVessel(Named(inPlace));
        Theatre.Play(2);
        Restart();
        Theatre.Play(1);
        Show(Named("leaf_fox").Node);
        Show(Named(inPlace).Node);
        Assert.Empty(Branch.childGoodss);
    }

    [Fact]
    public void What_a_child_hung_on_a_mannequin_lies_before_the_wardrobe_when_it_closes_again()
    {
        Room.Part<Ho_AdsLockArea>("house/wardrobe_lock").UnlockArea();
        // The models are recorded before the first mannequin is dressed. It is the one that
        // changes, so the comparison at the end skips it and asks that the others are as before.
        var (first, mannequin) = (Worn(), The<Ho_Wardrobe>().models[0].Node);
        mannequin.GetBelow<CharaTouVessel>(inactiveToo: true)!.InVessel(Named("frog_hood"));
        mannequin.GetBelow<CharaBodyVessel>(inactiveToo: true)!.InVessel(Named("loose"));
        Theatre.Play(1);
        Assert.Equal("raincoat", Worn()[0].clothesName);
        Restart();
        Theatre.Play(1);
        Show(Named("frog_hood").Node);
        // Single fails if the raincoat was lost and also if it came back twice.
        Show(Scene.FindAll<UndressedClothes>().Single(garment => garment.clothesName == "raincoat").Node);
        Assert.Equivalent(first.Skip(1), Worn().Skip(1));

        static List<Ho_Wardrobe.modelData> Worn() => The<Ho_Wardrobe>().models.ConvertAll(mannequin => mannequin.GetModelData());
    }

    /// Also when it was open when the game ended.
    [Theory, InlineData(false), InlineData(true)]
    public void No_touch_opens_the_locked_wardrobe(bool wasOpen)
    {
        if (wasOpen)
        {
            Room.Part<Ho_AdsLockArea>("house/wardrobe_lock").UnlockArea();
            Tap(The<Ho_Wardrobe>().Node.Child("Closed")!);
            Assert.True(The<Ho_Wardrobe>().isOpened);
            Restart();
        }
        // The camera must have arrived before WorldToScreen is asked, or the taps would land
        // beside the doors.
        MoveCam.Instance.GoTo(The<Ho_Wardrobe>().pos.X);
        Theatre.Step();
        var doors = The<Ho_Wardrobe>().Node.Child("Closed")!.Get<Collider>()!.Bounds;
        // Taps a grid over the doors, in fractions of their extents, and leaves out the middle:
        // (0, 0) is skipped, (0, 0.38) is tapped. None of these taps may open the doors or start a
        // film.
        for (var x = -0.9f; x < 1; x += 0.3f)
            for (var y = -0.95f; y < 1; y += 0.19f)
                if (MathF.Abs(x) > 0.3f || MathF.Abs(y) > 0.3f) RoomFinger.Tap(Camera.Main.WorldToScreen(doors.Centre + doors.Extents * new Vector2(x, y)));
        Assert.Equal((false, false), (The<Ho_Wardrobe>().isOpened, RewardedAds.Instance.IsBusy));
    }
}
