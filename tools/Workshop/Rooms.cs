using Mossmere.Game;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// The way into a room of the game, or into the demo, on an open stage.
static class Rooms
{
    const string DemoName = "Demo";
    /// Begins as a child does, with the makers' film.
    const string GameName = "Game";
    /// Steps, of a millisecond at least, after which a room that is not there yet never comes.
    const int Patience = 5000;

    static readonly string[] _names = [DemoName, GameName, .. Enum.GetNames<RoomNameType>()];

    public static string Checked(string room) =>
        _names.Contains(room) ? room : throw new FormatException($"no room `{room}`{Near.Hint(room, _names)}");

    /// Begins as the program does; the room is there some steps later.
    public static void Begin(string room, bool knowsTheWay = true)
    {
        if (room == DemoName) Demo.Begin();
        else if (room == GameName) Launch.Start();
        else Launch.OpenRoom(Enum.Parse<RoomNameType>(room), knowsTheWay);
    }

    /// For makers at the window: a picture that is edited shows at once, for all else the game starts again on what it kept.
    public static void Watch(string room, bool hasTools)
    {
        Tween? again = null;
        AssetWatch.Changed += file =>
        {
            if (file.EndsWith(".svg", StringComparison.Ordinal)) return;
            again?.Kill();
            again = Tweens.Delay(null, 0.3f, () => Theatre.HandOver(() =>
            {
                Theatre.Open(Theatre.Settings);
                AssetWatch.Begin();
                Show();
            }));
        };
        AssetWatch.Begin();
        Show();

        void Show()
        {
            if (hasTools) Trial.Open(Checked(room));
            else Begin(Checked(room));
        }
    }

    /// Goes there from another room, as the child does.
    public static void Go(string room)
    {
        if (room is DemoName or GameName || Demo.IsOpen) throw new FormatException($"there is no way to {room}");
        DontDestory.Instance.LoadScene(Enum.Parse<RoomNameType>(room), true);
    }

    /// Steps on until a room can be played in, any or the one named, or the film has begun.
    public static void Await(string? room = null, Action? step = null)
    {
        // Where a run does not repeat, pictures come with the drawing.
        step ??= static () => Theatre.Step(Theatre.Repeats ? null : static () => Painter.Take(192, 108).Dispose());
        bool IsHere() => room == GameName ? VimolandAnim.Instance?.IsPlaying == true
            : IsThere && (room is null || Demo.IsOpen || MyGlobal.Instance.activeRoomType.ToString() == room);
        for (var left = Patience; left > 0 && !IsHere(); left--)
        {
            step();
            // What is read beside the game takes real time.
            if (!Theatre.Repeats) Thread.Sleep(1);
        }
        if (!IsHere()) throw new FormatException($"{room ?? "the room"} never comes");
        // The loading screen closes.
        Theatre.Play(0.1f);
    }

    public static bool IsThere => Demo.IsOpen || SaveManager.Instance.statesType == SaveManager.StatesType.playing && !DontDestory.Instance.IsSwitching;
}
