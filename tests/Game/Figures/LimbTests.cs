/*
 * Checks the angles of arms and legs while a person is carried, holds something or sits, and the
 * breathing of the body. Limbs move by tweens, so a test either completes these or plays enough
 * time before it reads the angles. Limbs gives them in the order left arm, right arm, left leg,
 * right leg.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

public sealed class LimbTests : IDisposable
{
    readonly Playroom _room = new();
    public void Dispose() => _room.Dispose();

    /// <summary>
    /// The signed turn away from 0, rounded to a tenth so that angles can be compared exactly.
    /// </summary>
    static float AngleOf(Node? limb) => MathF.Round(Angles.Difference(0, limb!.LocalTurn), 1);
    static (float, float, float, float) Limbs(Character person) => (AngleOf(person.lArmTf), AngleOf(person.rArmTf), AngleOf(person.lLegTf), AngleOf(person.rLegTf));

    /// One step of the finger, and time enough for the limbs to follow. A dress keeps the legs still.
    [Theory]
    [InlineData("dungarees", 0, 0.1f, 20, -20, 13, -13)]
    [InlineData("dungarees", 0.1f, 0, -10, -10, -8, -8)]
    [InlineData("dungarees", 2, 0, -90, -45, -80, -80)]
    [InlineData("sunny_dress", 0, 0.1f, 20, -20, 0, 0)]
    public void Limbs_trail_behind(string garment, float dx, float dy, float lArm, float rArm, float lLeg, float rLeg)
    {
        // A step of 0.1 upwards spreads the limbs, 20 and -20 for the arms. One to the side turns
        // them all the same way, -10 and -8. A step of 2 is twenty times as long but stops at -90,
        // -45 and -80, so the angles have limits.
        var person = _room.Person("human_mao", 0, garment);
        _room.Press(person);
        _room.Carry(new(0, 0));
        // Tweens left from picking it up would mix with those of the one step that is measured.
        person.lArm_Tween = person.rArm_Tween = person.lLeg_Tween = person.rLeg_Tween = null;
        // Called before and after the move, so that just dx and dy lie between the two calls.
        person.OnTouchDrag();
        person.Node.Position += new Vector3(dx, dy, 0);
        person.OnTouchDrag();
        // Jumps to the final angles. A limb that was sent nowhere has no tween, as with the legs
        // in a dress.
        foreach (var tween in new[] { person.lArm_Tween, person.rArm_Tween, person.lLeg_Tween, person.rLeg_Tween }) tween?.Complete();
        Assert.Equal((lArm, rArm, lLeg, rLeg), Limbs(person));
    }

    /// Decided by where the arm was sent, not by where it happens to be.
    [Fact]
    public void Arms_go_up_and_down_from_any_angle()
    {
        var person = _room.Person("human_mao", 0);
        // The arm now rests at -10 without having been raised. Raising it must still bring it to
        // 15.
        person.rArm_Tween = person.rArmTf!.LocalTurnTo(-10, 0.1f);
        Theatre.Play(0.2f);
        person.RArmHoldRotate(true);
        Theatre.Play(0.3f);
        Assert.Equal(15, AngleOf(person.rArmTf));
        person.LArmHoldRotate(true);
        // Lowered when only part of the way up, the arm must still turn round and end at 0.
        Theatre.Play(0.1f);
        person.LArmHoldRotate(false);
        Theatre.Play(0.3f);
        Assert.Equal(0, AngleOf(person.lArmTf));
    }

    [Fact]
    public void A_hand_that_holds_stays_up_and_a_free_one_comes_down()
    {
        var person = _room.Person("human_mao", 0);
        var apple = _room.Make<Goods>("food/apple", 5);
        _room.Drag(apple, person.lHandVessel!.HitPointTf!);
        _room.Press(person);
        _room.Carry(new(2, 1));
        _room.LetGo();
        Theatre.Play(1.5f);
        // Only the left arm, which holds the apple, stays up after the drag.
        Assert.Equal((-15, 0, 0, 0), Limbs(person));
        _room.Drag(apple, new Vector2(-6, -4));
        Theatre.Play(1);
        Assert.Equal((0, 0, 0, 0), Limbs(person));
    }

    /// Picked up again at once, over and over, a body must not grow.
    [Fact]
    public void Breathing_never_adds_up()
    {
        var person = _room.Person("human_mao", 0);
        var body = person.Node.Child("base")!;
        // No time passes between these, so each breath is cut off at its start. If one took the
        // present height as its base, ten of them would add up.
        for (var i = 0; i < 10; i++)
        {
            _room.Press(person);
            _room.LetGo();
        }
        for (var i = 0; i < 300; i++)
        {
            Theatre.Step();
            // One breath goes from 1 to about 1.03, with 0.001 to spare on both sides.
            Assert.InRange(body.LocalScale.Y, 0.999f, 1.031f);
        }
    }

    [Fact]
    public void People_sit_with_bent_legs_unless_they_wear_a_dress()
    {
        var seat = _room.Stool(3);
        foreach (var (garment, leg) in new[] { ("dungarees", -20), ("sunny_dress", 0) })
        {
            var person = _room.Person("human_mao", -3, garment);
            // Taken before sitting down, as the height the legs must come back to exactly.
            var standing = person.lLegTf!.LocalPosition.Y;
            _room.Drag(person, new Vector2(3, -1.5f));
            Theatre.Play(1);
            Assert.Same(seat, person.parentVessel);
            Assert.Equal((0, 0, leg, -leg), Limbs(person));
            Assert.Equal(0.1f, person.localPos.Y, 3);
            // The legs are lifted with either garment; only the bend is left out for a dress.
            Assert.True(person.lLegTf!.LocalPosition.Y > standing);
            _room.Drag(person, new Vector2(-4, -1));
            Theatre.Play(1);
            Assert.Equal(((0, 0, 0, 0), standing), (Limbs(person), person.lLegTf!.LocalPosition.Y));
            // Really destroyed, not pooled, so that the next garment is tried on a new person.
            SpawnManager.Instance.MyDestory(person, isReal: true);
        }
    }
}
