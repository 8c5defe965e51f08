using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The arms and legs of a figure that is carried, sits and holds things.
public sealed class Limbs(Limb? lArm = null, Limb? rArm = null, Limb? lLeg = null, Limb? rLeg = null)
{
    const float SwingTime = 0.2f, RestTime = 0.5f;
    /// How far a leg is turned aside on a seat.
    const float Seated = 20;
    /// So far the legs are drawn up on a seat.
    public const float DrawnUp = 0.22f;

    public Limb? LArm => lArm;
    public Limb? RArm => rArm;
    public Limb? LLeg => lLeg;
    public Limb? RLeg => rLeg;

    /// Of a figure that is drawn by one rig: each drives its bone.
    public static Limbs OfRig(Rig rig, Node? lArm, Node? rArm, Node? lLeg, Node? rLeg)
    {
        Limb? Drive(string bone, Node? limb)
        {
            if (limb is null) return null;
            rig.Drive(bone, limb);
            return new(limb, drivesBone: true);
        }
        return new(Drive("arm_l", lArm), Drive("arm_r", rArm), Drive("leg_l", lLeg), Drive("leg_r", rLeg));
    }

    /// They stay behind where the body was.
    public void TrailArms(Vector2 moved, bool left, bool right)
    {
        if (left) lArm?.TurnTo(Math.Clamp(200 * moved.Y - 100 * moved.X, -90, 45), SwingTime);
        if (right) rArm?.TurnTo(Math.Clamp(-100 * moved.X - 200 * moved.Y, -45, 90), SwingTime);
    }

    public void TrailLegs(Vector2 moved)
    {
        lLeg?.TurnTo(Math.Clamp(-80 * moved.X + 130 * moved.Y, -80, 80), SwingTime);
        rLeg?.TurnTo(Math.Clamp(-80 * moved.X - 130 * moved.Y, -80, 80), SwingTime);
    }

    /// An arm that holds something, or hangs by it, stays up.
    public void RestArms(CharaHandVessel? leftHand, CharaHandVessel? rightHand)
    {
        if (IsFree(leftHand)) lArm?.GoBack(RestTime);
        if (IsFree(rightHand)) rArm?.GoBack(RestTime);
    }

    public void RestLegs()
    {
        lLeg?.GoBack(RestTime);
        rLeg?.GoBack(RestTime);
    }

    public static bool IsFree(CharaHandVessel? hand) => hand is not ({ isHold: true } or { isHang: true });

    public void HoldLeft(CharaHandVessel? hand, bool isHandsUp) => Hold(lArm, hand, isHandsUp, -MyConst.handHoldRotate);
    public void HoldRight(CharaHandVessel? hand, bool isHandsUp) => Hold(rArm, hand, isHandsUp, MyConst.handHoldRotate);

    static void Hold(Limb? arm, CharaHandVessel? hand, bool isHandsUp, float up)
    {
        if (arm is null) return;
        if (isHandsUp && !arm.IsSentTo(up)) arm.TurnTo(up, SwingTime);
        else if (!isHandsUp && IsFree(hand) && !arm.IsSentTo(0)) arm.GoBack(SwingTime);
    }

    /// Both arms, and both legs, evenly away from the body.
    public void SpreadArms(float degrees, float seconds, Ease ease) => Spread(lArm, rArm, degrees, seconds, ease);
    public void SpreadLegs(float degrees, float seconds, Ease ease) => Spread(lLeg, rLeg, degrees, seconds, ease);

    static void Spread(Limb? left, Limb? right, float degrees, float seconds, Ease ease)
    {
        left?.TurnTo(-degrees, seconds, ease);
        right?.TurnTo(degrees, seconds, ease);
    }

    /// On a seat they point at whoever looks, so less of them is seen.
    public void DrawUpLegs() => DrawUpLegs(DrawnUp);
    public void LetDownLegs() => DrawUpLegs(0);

    void DrawUpLegs(float height)
    {
        lLeg?.DrawUp(height, SwingTime);
        rLeg?.DrawUp(height, SwingTime);
    }

    public void BendLegs()
    {
        lLeg?.TurnTo(-Seated, SwingTime);
        rLeg?.TurnTo(Seated, SwingTime);
    }
}
