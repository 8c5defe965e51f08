using Mossmere.Desktop;
using Mossmere.Stage;
using Mossmere.Workshop;

var call = new Call(args);
try
{
    return call.Words switch
    {
        ["check"] => Check.Run(),
        ["bake"] => Bake.Run(call.Has("verify")),
        ["shot", var room, var file] => Shot.Take(room, file, call.Number("after", 1), call.Number("at"), call.Text("data")),
        ["sheet", var folder, var file] => Sheet.Draw(folder, file) > 0 ? 0 : 1,
        ["rigs", var rig, var file] => RigSheet.Run(rig, call.Text("clip") ?? "", file),
        ["cast", var what, var file] => CastSheet.Run(what, file),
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
    Console.Error.WriteLine(fault.Message);
    return 1;
}
