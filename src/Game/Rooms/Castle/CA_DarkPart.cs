using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A part of the castle that lies under a night of its own until its gate opens. Nothing there can be used, found or taken, except what the child has carried there.
sealed class CA_DarkPart(Node night, Node part)
{
    const float Dawn = 1;

    readonly List<TouchItem> _kept = [];

    /// Whether they could be used before.
    public Dictionary<Vessel, bool> Containers { get; } = [];

    public bool Covers(Vector2 place) => night.GetAllBelow<Collider>().Exists(dark => dark.Contains(place));

    /// What can be carried away is useful in the light again. The princess cannot, and would keep what is needed outside.
    public void Shut()
    {
        foreach (var vessel in part.GetAllBelow<Vessel>().Where(vessel => vessel.Node.GetAbove<Goods>() is null or CA_Princess))
        {
            Containers[vessel] = vessel.canUseVessel;
            vessel.canUseVessel = false;
        }
    }

    /// When everything is in its place.
    public void KeepThings()
    {
        var shipped = SaveManager.Instance.GetInitData(SaveManager.RoomKey(RoomNameType.Castle));
        _kept.AddRange(MyGlobal.Instance.activeRoom_Tf!.GetAllBelow<TouchItem>().Where(thing =>
            thing.canTouch && thing.this_Coll2D is { } collider && Covers(collider.Bounds.Centre) && (thing is not Goods goods || goods.LiesAsAtFirst(shipped))));
        foreach (var thing in _kept) thing.SetCanTouch(false);
        foreach (var slab in _kept.OfType<MudSlab>()) slab.HideStarHint();
    }

    public void LetPiecesBeFound(bool canBeFound)
    {
        foreach (var piece in part.GetAllBelow<HB_RoomPuzzleTar>()) piece.this_Coll2D!.IsOn = canBeFound;
    }

    public void GiveBack()
    {
        foreach (var (vessel, canUse) in Containers) vessel.canUseVessel = canUse;
        foreach (var thing in _kept) thing.SetCanTouch(true);
        LetPiecesBeFound(true);
    }

    /// What comes to light is new for the book.
    public void Brighten()
    {
        foreach (var veil in night.GetAllBelow<Drawable>()) veil.FadeTo(0, Dawn);
        Tweens.Delay(night, Dawn, () =>
        {
            night.IsOn = false;
            GiveBack();
            foreach (var slab in _kept.OfType<MudSlab>()) slab.ShowStarHint(0);
            MyGlobal.Instance.NoteNews();
        });
    }
}
