/*
 * Checks the prince of the shipped castle with things made beside him: the princess at two
 * distances, and a chair and an apple that must outlast a journey.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

/// The prince, as he is shipped, and the princess beside him.
public sealed class CastleChildrenTests() : ShippedRoom("Castle")
{
    const int Princess = 11404, Apple = 5;

    static CA_Prince Prince => Scene.Find<CA_Prince>()!;

    static Goods Make(int baseId, Vector3 place) => (Goods)SpawnManager.Instance.CreateObject(baseId, MyGlobal.Instance.activeRoom_Tf!, place)!.entityBase;

    /// <summary>
    /// The bounds lie 0.1 on either side of 3: at 2.9 one heart appears, at 3.1 none.
    /// </summary>
    [Theory, InlineData(2.9f, 1), InlineData(3.1f, 0)]
    public void Side_by_side_they_are_happy(float apart, int hearts)
    {
        var princess = (CA_Princess)Make(Princess, Prince.pos - new Vector3(apart, 0, 0));
        princess.TouchDown();
        princess.TouchUp();
        // Set again, because the touch may have moved her and the distance must be exact.
        princess.pos = Prince.pos - new Vector3(apart, 0, 0);
        Theatre.Play(0.1f);
        Assert.Equal(hearts, SpawnManager.Instance.GetUsingCacheBaseId((int)EffectBaseIdType.xinxin)?.Count ?? 0);
    }

    [Fact]
    public void He_sits_and_holds_what_he_was_given_also_after_a_journey()
    {
        var chair = Scene.FindAll<Chair>().Find(chair => chair.Node.Path.Contains("chair2"))!;
        chair.InVessel(Prince);
        Theatre.Play(1);
        var hand = Prince.rHandVessel!;
        Make(Apple, hand.HitPointTf!.Position).TouchUp();
        Theatre.Play(1);
        Assert.True(hand.isHold);
        LeaveAndComeBack();
        // Prince is looked up anew here; the chair and hand found before the journey are not used
        // again.
        Assert.Equal((true, "chair2", -20f), (Prince.rHandVessel!.childGoodss.Count == 1, Prince.parentVessel?.Node.Parent!.Name, MathF.Round(Angles.Difference(0, Prince.lLegTf!.LocalTurn))));
    }
}
