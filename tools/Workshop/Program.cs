/*
 * Runs one workshop tool, chosen by the first word of the command line, and hands its result back
 * as the exit code. The drawing tools go through Draw, which turns the faults counted along the
 * way into 0 or 1.
 */
using Mossmere.Desktop;
using Mossmere.Stage;
using Mossmere.Workshop;

var call = new Call(args);
try
{
    // The number of words must fit too: `shot` with a room but no file ends at Explain. The mask
    // keeps the monkey's default seed within 0 to 65535, even when the tick count is negative.
    return call.Words switch
    {
        ["check"] => Check.Run(),
        ["bake"] => Bake.Run(call.Has("verify")),
        ["shot", var room, var file] => Draw(() => Shot.Take(room, file, call.Number("after", 1), call.Number("at"), call.Text("data"))),
        ["sheet", var folder, var file] => Draw(() => Sheet.Draw(folder, file)),
        ["rigs", var rig, var file] => Draw(() => RigSheet.Draw(rig, call.Text("clip") ?? "", file)),
        ["cast", var what, var file] => Draw(() => CastSheet.Draw(what, file)),
        ["play", var script, var folder] => Script.Play(script, folder, call.Text("data")).Count > 0 ? 1 : 0,
        ["monkey", var room] => Monkey.Run(room, (int)call.Number("actions", 300), (int)call.Number("seed", Environment.TickCount & 0xffff), call.Text("data"), call.Has("real")),
        ["hour", var folder] => Hour.Play(folder, call.Has("short")),
        ["bench", var room] => Bench.Run(room, call.Number("at"), call.Text("data"), call.Has("play"), call.Has("round")),
        ["open", var room] => App.Run(["--window", "--data", call.Text("data") ?? Directory.CreateTempSubdirectory("mossmere").FullName], () => Rooms.Watch(room, call.Has("tools"))),
        _ => Call.Explain(),
    };
}
catch (Exception fault) when (fault is ContentFault or FormatException)
{
    // Only faults of content and format end in a short message; other exceptions go on with their
    // stack trace.
    Console.Error.WriteLine(fault.Message);
    return 1;
}

/// 1 when something on the picture is not as it should be.
static int Draw(Action picture) => Faults.Tell(picture) > 0 ? 1 : 0;
