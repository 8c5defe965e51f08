using Mossmere.Game;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// A strip of buttons over any room, for trying things out.
static class Trial
{
    public static void LayTools()
    {
        if (Assets.Load<Node>("templates/demo/tools")?.Copy(SceneProperty.Instance.uiCam.Node) is not { } tools) return;
        tools.SetLayerOfAll(SceneProperty.UiLayer);
        tools.FindButton("outlines", ShowOutlines);
        tools.FindButton("picture", () => tools.Add<ScreenShotToPng>());
    }

    /// Of everything that can be touched in the room; the second press takes them away.
    static void ShowOutlines()
    {
        var shown = Scene.FindAll<DrawPolyCollider2d>();
        foreach (var outline in shown) outline.Remove();
        if (shown.Count > 0) return;
        foreach (var collider in MyGlobal.Instance.activeRoom_Tf?.GetAllBelow<Collider>() ?? [])
            if (collider.Node.Get<DrawPolyCollider2d>() is null) collider.Node.Add<DrawPolyCollider2d>();
    }
}
