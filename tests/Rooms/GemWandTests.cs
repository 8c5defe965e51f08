/*
 * Tries the wands on a friend in an empty playroom: what they do to him, when that ends, and what
 * is left of wand and hand afterwards. The constructor builds the room and the friend anew for
 * each test, and Give drags a wand to an arm, which starts its work. Each test ends by asking that
 * the room has noted no errors.
 */
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

public sealed class GemWandTests : IDisposable
{
    const int Mao = 1012;

    readonly Playroom _room = new();
    readonly Character _mao;

    public GemWandTests() => _mao = _room.Person("human_mao", 0, "jumper");
    public void Dispose() => _room.Dispose();

    CM_Wand Give(string kind, string arm = "LArm")
    {
        var wand = _room.Make<CM_Wand>($"things/{kind}_wand", arm == "LArm" ? -7 : 7);
        // Dragged to the hit point of the arm, then checked to lie in that arm's own vessel, so a
        // missed drag fails here and not later as a missing effect.
        _room.Drag(wand, _mao.Node.FindChild(arm)!.Child("HitArmPoint")!);
        Assert.Same(_mao.Node.FindChild(arm)!.Get<Vessel>(), wand.parentVessel);
        return wand;
    }

    /// <summary>
    /// The spawn manager may answer with null or an empty list; both count as gone.
    /// </summary>
    static bool IsThere(CM_Wand wand) => SpawnManager.Instance.GetUsingCacheBaseId(wand.wandData.baseId) is { Count: > 0 };

    [Fact]
    public void The_second_wand_ends_what_the_first_one_did()
    {
        var huge = Give("huge");
        Theatre.Play(1);
        Assert.Equal((2f, false), (_mao.Node.LocalScale.Y, huge.canTouch));
        // The second wand goes to the other arm, as the first still fills its own and cannot be
        // touched.
        var tiny = Give("tiny", "RArm");
        Theatre.Play(1);
        Assert.Equal((0.5f, false, true), (_mao.Node.LocalScale.Y, IsThere(huge), IsThere(tiny)));
        Theatre.Play(5);
        Assert.Equal((1f, false), (_mao.Node.LocalScale.Y, IsThere(tiny)));
        Assert.True(_mao.lHandVessel!.canUseVessel && _mao.rHandVessel!.canUseVessel);
        Assert.Empty(_room.Errors);
    }

    [Theory]
    [InlineData("yellow_light"), InlineData("red_light"), InlineData("pink_light"), InlineData("green_light"), InlineData("blue_light"), InlineData("purple_light")]
    public void A_light_fills_the_view_and_the_wand_is_used_up(string kind)
    {
        var wand = Give(kind);
        Theatre.Play(0.5f);
        var light = Assert.Single(SpawnManager.Instance.GetUsingCacheBaseId(wand.wandData.effectBaseId)!);
        Assert.Equal((4f, 0f), (light.obj.LocalScale.X, light.obj.Position.Y));
        Theatre.Play(3.5f);
        Assert.False(IsThere(wand));
        Assert.Empty(_room.Errors);
    }

    [Theory]
    [InlineData("huge", 0.1f), InlineData("huge", 3), InlineData("hidden", 3), InlineData("tiny", 5.3f), InlineData("red_light", 1), InlineData("red_light", 3.2f)]
    public void Leaving_the_room_uses_it_up_and_frees_the_hand(string kind, float seconds)
    {
        var wand = Give(kind);
        Theatre.Play(seconds);
        _room.LeaveAndReturn();
        // Looked up by id, since _mao belongs to the visit before.
        var again = Playroom.Only<Character>(Mao);
        Theatre.Play(1);
        Assert.Equal((1f, true, false), (again.Node.LocalScale.Y, again.lHandVessel!.canUseVessel, IsThere(wand)));
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void Whoever_changes_his_shape_goes_on_with_it()
    {
        var wand = Give("huge");
        Theatre.Play(1);
        // The shape is changed while the wand works, so the new body must take over double size
        // and also its end.
        var orc = CharaShapeCtrl.SwitchShape(_mao, CharaShapeType.orc, null)!;
        Theatre.Play(1);
        Assert.Equal(2, orc.Node.LocalScale.Y);
        Theatre.Play(5);
        Assert.Equal((1f, false), (orc.Node.LocalScale.Y, IsThere(wand)));
        Assert.Empty(_room.Errors);
    }
}
