/*
 * Prepares a room and hangs a copy of the tools template under the interface's camera, then ties
 * the buttons in it to the toys it holds. Most buttons call a toy's method directly; outlines and
 * shapes go through the methods below.
 */
using Mossmere.Game;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// The makers' own scene: buttons and toys over a room that is still to be read, for trying things out.
static class Trial
{
    public static void Open(string room)
    {
        if (!Enum.TryParse<RoomNameType>(room, out var type)) throw new FormatException($"there are no tools for {room}");
        Launch.Prepare(type);
        if (Assets.Load<Node>("templates/demo/tools")?.Copy(SceneProperty.Instance.uiCam.Node) is not { } tools) return;
        tools.SetLayerOfAll(SceneProperty.UiLayer);
        tools.FindButton("outlines", ShowOutlines);
        tools.FindButton("picture", () => tools.Add<ScreenShotToPng>());
        tools.FindButton("shape", () => ShowNextShape(Toy<DrawGuestPoints>()));
        tools.FindButton("skin", Toy<SwitchSkinTest>().NextSkin);
        tools.FindButton("clothes", Toy<SwitchSkinTest>().NextClothes);
        tools.FindButton("anim", Toy<SwitchSkinTest>().NextAnim);
        tools.FindButton("run", Toy<LoadingAsync>().Move);
        tools.FindButton("blue", Toy<EffTest>().TEST);
        tools.FindButton("food", Toy<CanCom>().FindFood);

        // Most toys are looked up while the buttons are tied, so one missing from the template
        // already fails in Open.
        T Toy<T>() where T : Component => tools.GetBelow<T>()!;
    }

    /// Of everything that can be touched in the room; the second press takes them away.
    static void ShowOutlines()
    {
        var shown = Scene.FindAll<DrawPolyCollider2d>();
        foreach (var outline in shown) outline.Remove();
        if (shown.Count > 0) return;
        // An object with several colliders gets one outline.
        foreach (var collider in MyGlobal.Instance.activeRoom_Tf?.GetAllBelow<Collider>() ?? [])
            if (collider.Node.Get<DrawPolyCollider2d>() is null) collider.Node.Add<DrawPolyCollider2d>();
    }

    static void ShowNextShape(DrawGuestPoints shape)
    {
        // Draws first and then moves on, so `guestXml` names the shape of the next press. A name
        // not in the list has index -1 and leads to the first file; of three files, index 2 leads
        // back to 0.
        shape.Draw();
        var files = Assets.Addresses("general/gestures", ".xml").Select(file => file + ".xml").ToList();
        shape.guestXml = files[(files.IndexOf(shape.guestXml) + 1) % files.Count];
    }
}
