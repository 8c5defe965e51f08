/*
 * Fills the places under "items" from the list of `LoadingCpManager`, at once if it is ready and
 * otherwise when `OnReady` is raised. The dots run on their own in `OnFrame` and do not wait for
 * the list.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// Three other games on the loading screen, and over them three dots that fill one after another, whatever comes or does not come.
[NeedsChild("items"), NeedsChild("dots")]
public sealed class LoadingCP : Component
{
    const float DotSeconds = 0.5f;

    List<Sprite> dots = [];
    int dotInx;
    float time;

    protected override void OnCreated() => dots = Node.Child("dots")!.GetAllBelow<Sprite>(inactiveToo: true);

    protected override void OnEnabled()
    {
        (dotInx, time) = (0, 0);
        dots.ForEach(dot => dot.Alpha = 0);
    }

    protected override void OnFirstFrame()
    {
        if (LoadingCpManager.Instance.ready) Fill();
        else LoadingCpManager.Instance.OnReady += Fill;
    }

    protected override void OnRemoved()
    {
        if (Scene.Find<LoadingCpManager>() is { } manager) manager.OnReady -= Fill;
    }

    void Fill()
    {
        // Only the first list counts: a later `OnReady` would otherwise fill the places again.
        // Where nothing was added, removing does nothing.
        LoadingCpManager.Instance.OnReady -= Fill;
        // Places beyond the end of the list get null, and `SetData` turns those off.
        foreach (var (place, item) in Node.Child("items")!.Children.Index())
            item.Get<LoadingCpItemView>()!.SetData(LoadingCpManager.Instance.list.ElementAtOrDefault(place));
    }

    protected override void OnFrame()
    {
        time += Clock.Step;
        dots[dotInx].Alpha = Math.Min(1, time / DotSeconds);
        if (time < DotSeconds) return;
        (dotInx, time) = ((dotInx + 1) % dots.Count, 0);
        // Back at the first dot, the row is emptied for a new round.
        if (dotInx == 0) dots.ForEach(dot => dot.Alpha = 0);
    }
}
