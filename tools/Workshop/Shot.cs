/*
 * Starts a visit of its own in a room, lets time pass and saves the picture, while LookAt and Save
 * also serve Script on a game already running.
 */
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// A picture of a room as a child first sees it.
static class Shot
{
    public static void Take(string room, string file, float after, float? cameraX, string? data)
    {
        using var visit = new Visit(data);
        visit.Start(room);
        if (cameraX is { } x) LookAt(x);
        Theatre.Play(after);
        Save(file);
    }

    public static void LookAt(float cameraX)
    {
        Camera.Main.Node.Position = Camera.Main.Node.Position with { X = cameraX };
        Theatre.Play(0.1f);
    }

    public static void Save(string file)
    {
        // The full path gives even a bare file name its folder.
        if (Path.GetDirectoryName(Path.GetFullPath(file)) is { } folder) Directory.CreateDirectory(folder);
        Theatre.Step(() => Painter.Save(file));
    }
}
