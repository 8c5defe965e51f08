using Mossmere.Stage;

namespace Mossmere.Game;

/// A quiet sign for parents on the title and the map, shown while nothing can be saved. A tap tells why.
[NeedsChild("sign")]
public sealed class NotKeptSign : Component
{
    /// Pixels from the corner to the place beside the back button.
    const float BesideBack = 140;

    Node _sign = null!;

    protected override void OnFirstFrame()
    {
        _sign = Node.Child("sign")!;
        _sign.Get<Button>()!.Does(Tell);
    }

    protected override void OnFrame()
    {
        _sign.IsOn = !SaveManager.Instance.IsKept && DontDestory.Instance.nextSceneName is (RoomNameType.StartRoom or RoomNameType.SelectRoom);
        _sign.Get<Frame>()!.Anchored = new(GameUI.Instance.backBtn is { Node.IsOn: true } ? BesideBack : 0, 0);
    }

    static void Tell() => MyAlert.ShowAlertDialog(
        ["Nothing is being saved", $"The disk is full, another program holds the game's files, or this folder cannot be written to:\n{Theatre.Settings.DataFolder}", "OK"], null);
}
