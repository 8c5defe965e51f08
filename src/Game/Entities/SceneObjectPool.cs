using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Reuses plain objects that are no things of a room: one-shot bits of decoration, small panels.
/// A copy is free as soon as it is switched off, by whomever; free ones are thrown away every 30 seconds.
public sealed class SceneObjectPool : SceneSingleton<SceneObjectPool>
{
    const float CleaningPause = 30;

    readonly Dictionary<string, List<Node>> cache = [];

    protected override void OnFirstFrame() => RoutineUtils.ThisDelayCall(this, CleaningPause, CleanPoor);

    /// At a world place and turn; kept under the template's name. None without a template.
    [return: NotNullIfNotNull(nameof(go))]
    public Node? CreateObject(Node? go, Vector3 position, Node? parent = null, float quaternion = 0) =>
        go is null ? null : CreateObject(go.Name, go, position, quaternion, parent);

    public Node CreateObject(string key, Node go, Vector3 position, float quaternion = 0, Node? parent = null)
    {
        if (FindUsable(key) is not { } copy) Add(key, copy = go.Copy(parent, position, quaternion));
        copy.SetParent(parent);
        copy.Position = position;
        copy.Turn = quaternion;
        copy.IsOn = true;
        return copy;
    }

    public void Add(string key, Node go)
    {
        if (!cache.TryGetValue(key, out var copies)) cache[key] = copies = [];
        copies.Add(go);
    }

    public Node? FindUsable(string key)
    {
        if (!cache.TryGetValue(key, out var copies)) return null;
        copies.RemoveAll(copy => copy.IsGone);
        return copies.Find(copy => !copy.IsOn);
    }

    public void MyDestory(Node destoryGo) => destoryGo.IsOn = false;
    /// Unless it becomes free before and is put to another use.
    public void MyDestory(Node tempGo, float delay) => Routines.Start(tempGo, DelayToInvoke.DelayToInvokeDo(() => MyDestory(tempGo), delay));
    public void MyDestory_Key(string key) => cache.GetValueOrDefault(key)?.ForEach(MyDestory);

    void CleanPoor()
    {
        foreach (var copy in cache.Values.SelectMany(copies => copies).Where(copy => !copy.IsOn)) copy.Remove();
        foreach (var copies in cache.Values) copies.RemoveAll(copy => copy.IsGone);
        RoutineUtils.ThisDelayCall(this, CleaningPause, CleanPoor);
    }
}
