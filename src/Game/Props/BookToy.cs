/*
 * Shows a book open while it is in a hand and closed otherwise, by swapping its picture and
 * fitting the touch box to it. InitAll notes the closed picture and box before it subscribes the
 * two handlers, since leaving a hand restores just those.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A book that is open as long as somebody has it in a hand.
public sealed class BookToy : Toys
{
    /// The picture is drawn larger than it is felt.
    const float Rim = 1.2f;

    [Names(AssetKind.Picture)] public string openBookSpr = "";

    string closeBookSpr = "";
    Sprite bookSR = null!;
    BoxCollider thisBoxColl2D = null!;
    (Vector2 Offset, Vector2 Size) startBounds;

    public override void InitAll()
    {
        base.InitAll();
        (bookSR, thisBoxColl2D) = (Node.GetBelow<Sprite>(inactiveToo: true)!, Node.Get<BoxCollider>()!);
        closeBookSpr = bookSR.Picture;
        startBounds = (thisBoxColl2D.Offset, thisBoxColl2D.Size);
        onInVessel += OnInVessel;
        onOutVessel += OnOutVessel;
    }

    void OnInVessel(Vessel parVessel)
    {
        if (parVessel is not CharaHandVessel) return;
        bookSR.Picture = openBookSpr;
        // Read after the swap, so it measures the open picture. Less pos the centre is relative to
        // the book; a picture 2.4 wide gives a box 2 wide.
        var open = bookSR.Bounds;
        (thisBoxColl2D.Offset, thisBoxColl2D.Size) = ((open.Centre - pos.Flat()) / Rim, open.Size / Rim);
    }

    void OnOutVessel(Vessel parVessel)
    {
        if (parVessel is not CharaHandVessel) return;
        bookSR.Picture = closeBookSpr;
        (thisBoxColl2D.Offset, thisBoxColl2D.Size) = startBounds;
    }
}
