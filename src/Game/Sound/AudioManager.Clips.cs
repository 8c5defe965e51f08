using Mossmere.Stage;

namespace Mossmere.Game;

/// The sound path table: names of sounds and the addresses of their clips. The fields' names are the format.
public sealed class SoundPathInfo
{
    /// The same in every language.
    public Dictionary<string, string> soundsPathDic_common = [];
    public Dictionary<string, string> soundsPathDic_zh = [];
    public Dictionary<string, string> soundsPathDic_en = [];
}

public sealed partial class AudioManager
{
    public const string soundBasePath = "general/sounds";
    const string TablePath = soundBasePath + "/soundsPath.json";

    /// Sounds looked up since the last switch of rooms; null = there is none.
    readonly Dictionary<SoundType, string?> myAudioClips = [];
    Dictionary<string, string> _soundPathDic = [];

    /// The address of a sound's clip.
    public string? GetAudioClip(SoundType id)
    {
        if (myAudioClips.TryGetValue(id, out var clip)) return clip;
        if (!SoundPathDic.TryGetValue(id.ToString(), out clip)) return null;
        return myAudioClips[id] = Sounds.Exists(clip) ? clip : null;
    }

    /// All but the music that plays on.
    public void ReleaseClip()
    {
        foreach (var (id, clip) in myAudioClips)
            if (clip != musicAudioSource.clip) myAudioClips.Remove(id);
    }

    string? FindClip(SoundType id)
    {
        var clip = GetAudioClip(id);
        if (clip is null && id != SoundType.none) Log.Warn($"{id}声音不存在");
        return clip;
    }

    Dictionary<string, string> SoundPathDic => _soundPathDic.Count > 0 ? _soundPathDic : _soundPathDic = ReadJson();

    /// Speech is English; where a name is in both parts, that one holds.
    static Dictionary<string, string> ReadJson()
    {
        if (MyAssetLoader.Load<string>(TablePath) is not { } text) { Log.Error("声音路径数据没初始化"); return []; }
        try
        {
            var info = Records.FromText<SoundPathInfo>(text, TablePath) ?? new();
            var paths = new Dictionary<string, string>(info.soundsPathDic_common);
            foreach (var (name, path) in info.soundsPathDic_en)
            {
                if (paths.ContainsKey(name)) Log.Error($"{name} is there twice", TablePath);
                paths[name] = path;
            }
            return paths;
        }
        catch (ContentFault fault) { Log.Error($"声音路径数据没初始化 {fault.Message}"); return []; }
        finally { MyAssetLoader.Release(text); }
    }

    /// For makers: writes the table.
    public static void CreateJson(SoundPathInfo info) =>
        File.WriteAllText(Path.Combine(Theatre.Settings.AssetFolder, TablePath), Records.ToText(info, indented: true));
}
