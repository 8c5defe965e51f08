using Mossmere.Stage;

namespace Mossmere.Game;

/// Has two hands to put something in.
public interface IBothHand
{
    Node? lArmTf { get; }
    Node? rArmTf { get; }
    CharaHandVessel? lHandVessel { get; }
    CharaHandVessel? rHandVessel { get; }
}

/// Its arms and legs move. A limb makes one turn at a time: a new one ends the old.
public interface IRotateLimbs : IBothHand
{
    Node? lLegTf { get; }
    Node? rLegTf { get; }
    Tween? lArm_Tween { get; set; }
    Tween? rArm_Tween { get; set; }
    Tween? lLeg_Tween { get; set; }
    Tween? rLeg_Tween { get; set; }

    /// Back to rest; an arm that holds something stays up.
    void ResetLimbsRotate();
    /// Raises the arm towards something, or lowers it when the hand is empty.
    void LArmHoldRotate(bool isHandsUp);
    void RArmHoldRotate(bool isHandsUp);
}
