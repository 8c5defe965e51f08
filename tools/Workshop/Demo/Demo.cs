using Mossmere.Stage;

namespace Mossmere.Workshop;

/// The stage's own scene, nothing of the game: one room in which everything the stage can do may be tried.
public static class Demo
{
    static readonly string[] _crowd = ["food/apple", "food/pear", "food/carrot", "food/cupcake", "food/orange", "food/strawberry", "things/beach_ball", "things/berry", "props/mug", "props/potion"];

    static Node? _room;
    static int _music = -1;

    public static bool IsOpen => _room is { IsGone: false };

    public static void Begin()
    {
        _room?.Remove();
        _room = Assets.Load<Node>("templates/demo/room")?.Copy();
        Sounds.Stop(_music);
        _music = Sounds.Play("music/home_bg", new() { Loop = true });
    }

    /// Hangs up so many more pictures, none of them still, and a second full layer, to see what the machine can bear.
    public static void Crowd(int pictures)
    {
        var front = new Node("front", _room) { Position = new(-9.6f, 5.4f, 0) }.Add<Sprite>();
        (front.Picture, front.Order) = ("rooms/title_front", 40);
        for (var i = 0; i < pictures; i++)
        {
            var node = new Node("one of many", _room) { Position = new(-9 + i * 7 % 19, -4.8f + i * 11 % 97 / 10f, 0), LocalScale = new(0.5f, 0.5f, 1) };
            var sprite = node.Add<Sprite>();
            (sprite.Picture, sprite.Order) = (_crowd[i % _crowd.Length], 30);
            node.LocalTurnBy(20, 1 + i % 10 / 10f).With(Ease.InOutSine).Loop(-1, LoopKind.ThereAndBack);
        }
    }
}
