using Mossmere.Stage;

namespace Mossmere.Workshop;

/// Tells where a finger comes onto its element, pressed there or drawn over its edge.
[NeedsComponent(typeof(TouchArea))]
public sealed class uiEventTest : Component
{
    readonly HashSet<int> _over = [];

    protected override void OnFrame()
    {
        foreach (var finger in Fingers.All)
            if (!finger.IsDown || !Interface.At(finger.Point).Contains(Node)) _over.Remove(finger.Id);
            else if (_over.Add(finger.Id)) Log.Info($"{finger.Point}", Node.Path);
    }
}
