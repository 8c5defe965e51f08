using System.Collections.Concurrent;
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

public sealed class SoundTableTests : IDisposable
{
    readonly FreshStage _stage = new();

    public void Dispose() => _stage.Dispose();

    /// Speech stands above the effects, and the music lies below them. Short effects count by their loudest moment.
    static (float Loudness, float From, float To) LevelOf(string clip, SoundReport report) => clip[..clip.IndexOf('/')] switch
    {
        "voice" when clip.Contains("bagBanTitle") => (report.Loudness, -27, -23.5f), // said every time
        "voice" => (report.Loudness, -21, -17.5f),
        "music" when clip.EndsWith("bg", StringComparison.OrdinalIgnoreCase) || clip.Contains("weather") => (report.Loudness, -30.5f, -29.5f),
        "music" => (report.Loudness, -27.5f, -23.5f), // played by somebody on the scene
        _ => (report.Loudest, -32.5f, -18.5f),
    };

    [Fact]
    public void Every_name_plays_without_a_defect_and_at_its_level()
    {
        var names = Enum.GetValues<SoundType>().Where(name => name != SoundType.none).ToDictionary(name => name, AudioManager.Instance.GetAudioClip);
        Assert.NotEmpty(names);
        var faults = new ConcurrentBag<string>();
        Parallel.ForEach(names, entry =>
        {
            var (name, clip) = entry;
            if (clip is null || Sounds.Measure(clip) is not { } report) { faults.Add($"{name}: there is no such sound"); return; }
            // The name of the music that plays is compared with names of sounds.
            if (clip[(clip.IndexOf('/') + 1)..] != name.ToString()) faults.Add($"{name}: another name, {clip}");
            if (report.Defects != "") faults.Add($"{name}: {report.Defects}");
            var (loudness, from, to) = LevelOf(clip, report);
            if (loudness < from || loudness > to) faults.Add($"{name}: {loudness:0.0} LUFS, wanted {from} to {to}");
        });
        Assert.True(faults.IsEmpty, string.Join('\n', faults.Order()));
    }
}
