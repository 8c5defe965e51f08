/*
 * Drops three to five friends, one after another, on the middle of one vessel in a shipped room,
 * and checks that none of them covers the face of another. Each row names the room, the end of the
 * vessel's node path and how many friends come. Dispose closes the visit that the test started.
 */
using System.Numerics;
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

/// Several friends who are brought to one place.
public sealed class CompanyTests : IDisposable
{
    readonly Visit _visit = new();

    public void Dispose() => _visit.Dispose();

    /// <summary>
    /// Ids repeat on purpose of the count: four friends bring 1011 twice, and five bring 1012 twice
    /// as well.
    /// </summary>
    static readonly int[] _friends = [1011, 1012, 1013, 1011, 1012];

    [Theory]
    [InlineData("Home", "stool/seat", 4), InlineData("Home", "swing/look/seat1", 4)]
    [InlineData("FairyIsland", "pool/people", 3), InlineData("FairyIsland", "marsh/mudEntry", 4)]
    [InlineData("CrystalMine", "cart/riders", 5), InlineData("CrystalMine", "feather_lift/look/people", 3), InlineData("CrystalMine", "rope", 4)]
    [InlineData("MermaidBeach", "ship/deck", 4)]
    public void Nobody_hides_the_face_of_another(string room, string place, int count)
    {
        const float face = 0.9f, height = 1.7f;
        _visit.Start(room);
        // The slash before the place makes the whole node name match.
        var goal = Scene.FindAll<Vessel>().First(vessel => vessel.Node.Path.EndsWith($"/{place}", StringComparison.Ordinal) && !vessel.Node.Path.Contains("underground"));
        var spot = goal.this_Coll2D!.Bounds.Centre;
        List<Goods> friends = [];
        foreach (var baseId in _friends.Take(count))
        {
            var friend = (Goods)SpawnManager.Instance.CreateObject(baseId, MyGlobal.Instance.activeRoom_Tf)!.entityBase;
            friends.Add(friend);
            friend.TouchDown();
            friend.pos = (spot + friend.offset).At(0);
            friend.TouchUp();
            Theatre.Play(2);
        }
        // Without this, friends who all missed the vessel would pass too.
        Assert.Contains(friends, friend => friend.parentVessel is not null);
        // A pair counts when the other is drawn in front and is near both ways: 0.5 across and 1.0
        // up hides, 0.95 across does not.
        var hidden = from one in friends
                     from other in friends
                     where DrawOrder.Compare(other.Node, one.Node) > 0
                     let apart = Vector2.Abs(other.pos.Flat() - one.pos.Flat())
                     where apart.X < face && apart.Y < height
                     select $"{friends.IndexOf(other)} at {other.pos} hides {friends.IndexOf(one)} at {one.pos}";
        Assert.Equal("", string.Join("\n", hidden));
        Assert.Empty(_visit.Errors);
    }
}
