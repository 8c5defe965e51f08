using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Sheets of paper for grown-ups, over everything else: questions one after the other, addresses that the game itself never opens, and short lines.
public sealed class Notes : SceneSingleton<Notes>
{
    /// So many pixels of an address fit on its line.
    const float AddressWidth = 780;

    static readonly Vector2 ButtonRoom = new(880, 206);

    readonly Queue<Action> _waiting = [];
    Node? _open, _address, _toast, _wait;

    protected override void OnFirstFrame() => EventManager.Instance.Register(EventID.CloseLoading, CloseAddress);

    /// The answer, counted from 0, comes in the next frame.
    public void Ask(string title, string message, string[] buttons, Action<int>? answered)
    {
        _waiting.Enqueue(() => ShowQuestion(title, message, buttons, answered));
        ShowNext();
    }

    void ShowNext()
    {
        while (_open is null or { IsGone: true } && _waiting.TryDequeue(out var show)) show();
    }

    void ShowQuestion(string title, string message, string[] buttons, Action<int>? answered)
    {
        if (Put("dialog") is not { } sheet) return;
        sheet.Part<Text>("panel/title").Words = title;
        sheet.Part<Text>("panel/message").Words = message;
        var row = sheet.Part<Grid>("panel/buttons");
        foreach (var (place, words) in buttons.DefaultIfEmpty("All right").Index())
        {
            var button = sheet.Child(place + 1 < buttons.Length ? "panel/button" : "panel/last")!.Copy(row.Node);
            button.IsOn = true;
            button.Part<Text>("word").Words = words;
            button.Get<Button>()!.Does(() => Close(sheet, () => answered.Raise(place)));
        }
        row.Node.Children[0].Add<BackKey>();
        Fit(row);
        _open = sheet;
    }

    /// Up to three side by side, more of them in two rows; as large as the sheet allows.
    static void Fit(Grid buttons)
    {
        var count = buttons.Node.Children.Count;
        buttons.Columns = count <= 3 ? count : (count + 1) / 2;
        var size = new Vector2(buttons.Columns, count <= 3 ? 1 : 2) * (buttons.Cell + buttons.Gap) - buttons.Gap;
        buttons.Node.Get<Frame>()!.Size = size;
        buttons.Node.LocalScale = new(Math.Min(1, Math.Min(ButtonRoom.X / size.X, ButtonRoom.Y / size.Y)));
        buttons.Arrange();
    }

    void Close(Node sheet, Action then)
    {
        if (sheet.IsGone) return;
        sheet.Remove();
        Theatre.HandOver(then);
        ShowNext();
    }

    /// One at a time. What was opened from the loading screen closes with it.
    public void ShowAddress(string address)
    {
        if (_address is { IsGone: false } || Put("address") is not { } sheet) return;
        _address = sheet;
        var line = sheet.Part<Text>("panel/address");
        line.Words = address;
        line.Size *= Math.Min(1, AddressWidth / (line.Bounds.Size.X / line.Node.WorldScale.X));
        sheet.FindButton("panel/closeBtn", CloseAddress);
    }

    void CloseAddress() => _address?.Remove();

    /// A line that goes by itself.
    public void Say(string message, float seconds)
    {
        _toast?.Remove();
        if (Put("toast") is not { } toast) return;
        _toast = toast;
        toast.Part<Text>("message").Words = message;
        Tweens.Delay(toast, seconds, toast.Remove);
    }

    public void ShowWait(bool isWaiting)
    {
        _wait?.Remove();
        _wait = isWaiting ? Put("wait") : null;
    }

    Node? Put(string sheet)
    {
        var copy = Assets.Load<Node>("templates/panels/" + sheet)?.Copy(Node);
        copy?.SetLayerOfAll(Node.Layer);
        return copy;
    }
}
