using System.Numerics;
using Mossmere.Desktop;
using Mossmere.Game;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// Random fingers in the real room, with room switches and restarts among them. Afterwards every thing must be there once, in a place, visible and touchable.
sealed class Monkey(string room, int seed, string? data, Window? window) : IDisposable
{
    readonly Random _chance = new(seed);
    readonly Visit _visit = new(data) { Seed = window is null ? seed : null, Window = window };

    /// 1 when a thing suffered. The seed plays it again, but not as at home: in a window, in real time, with threads beside the game.
    public static int Run(string room, int actions, int seed, string? data, bool asAtHome = false)
    {
        if (!asAtHome) return Play(room, actions, seed, data, null);
        using var window = Window.Open(inWindow: true);
        var result = 1;
        window?.Show(() => result = Play(room, actions, seed, data, window));
        return result;
    }

    static int Play(string room, int actions, int seed, string? data, Window? window)
    {
        // It does not stop when it finds the button for that.
        Host.Quitting = null;
        using var monkey = new Monkey(room, seed, data, window);
        monkey._visit.Start(room);
        var (before, touchable) = (Census.Things().Count, Census.Touchable());
        for (var i = 0; i < actions; i++) monkey.Act();
        Fingers.CancelAll();
        // What was picked has grown again by then.
        monkey._visit.Play(8);
        var faults = monkey._visit.Errors.Distinct().Concat(Census.Faults(touchable)).ToList();
        if (!Demo.IsOpen)
        {
            monkey._visit.Restart();
            faults.AddRange(Census.Lost());
        }
        else if (Census.Things().Count != before) faults.Add($"{before} things were there, now {Census.Things().Count}");
        foreach (var fault in faults) Console.WriteLine(fault);
        Console.WriteLine($"{Census.Things().Count} things after {actions} actions, {faults.Count} faults, seed {seed}");
        return faults.Count > 0 ? 1 : 0;
    }

    void Act()
    {
        switch (_chance.Next(100))
        {
            case < 1: _visit.Restart(); break;
            case < 2: _visit.Kill(); break;
            case < 4 when !Demo.IsOpen: Travel(); break;
            case < 5: _visit.PutAway(); break;
            case < 9: Fingers.PressBack(); _visit.Play(0.3f); break;
            case < 30: Swipe(1, 0); break;
            case < 80: Swipe(1, 30); break;
            default: Swipe(3, 20); break;
        }
    }

    void Travel()
    {
        RoomNameType[] rooms = [RoomNameType.Home, RoomNameType.MagicLane, RoomNameType.FairyIsland, RoomNameType.Castle];
        _visit.Go(rooms[_chance.Next(rooms.Length)].ToString());
        _visit.Go(room);
    }

    /// Presses with some fingers, moves them for some steps and lets go.
    void Swipe(int fingers, int steps)
    {
        var ways = Enumerable.Range(0, fingers).Select(_ => (From: Grip(), To: Anywhere())).ToList();
        for (var i = 0; i < fingers; i++) Fingers.Press(i, ways[i].From);
        _visit.Step();
        for (var step = 1; step <= steps; step++)
        {
            for (var i = 0; i < fingers; i++) Fingers.Move(i, Vector2.Lerp(ways[i].From, ways[i].To, (float)step / steps));
            _visit.Step();
        }
        for (var i = 0; i < fingers; i++) Fingers.Release(i);
        _visit.Play(_chance.NextSingle());
    }

    Vector2 Anywhere() => new(_chance.NextSingle() * Camera.ScreenWidth, _chance.NextSingle() * Camera.ScreenHeight);

    /// On a thing as a rule.
    Vector2 Grip() => _chance.Next(4) > 0 && Census.Things() is { Count: > 0 } things && Aim.BoxOf(things[_chance.Next(things.Count)]) is { } box ? box.Centre : Anywhere();

    public void Dispose() => _visit.Dispose();
}
