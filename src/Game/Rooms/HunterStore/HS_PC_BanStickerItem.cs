using Mossmere.Stage;

namespace Mossmere.Game;

/// A sticker on its page. Pulled off, it stays there all the same, and the finger goes on with a new one.
[NeedsComponent(typeof(TouchArea)), NeedsComponent(typeof(Sprite))]
public sealed class HS_PC_BanStickerItem : Component
{
    HS_PC_TagPanel tagPanel = null!;
    readonly Dictionary<int, HS_PC_CardSticker> _pulled = [];

    public void Init(HS_PC_TagPanel tagPanel)
    {
        this.tagPanel = tagPanel;
        var touch = Node.Get<TouchArea>()!;
        touch.Down += _ => DontDestory.Instance.PlayClickSound();
        touch.Drag += Drag;
        touch.Up += LetGo;
    }

    void Drag(Pointer finger)
    {
        if (!_pulled.TryGetValue(finger.Finger, out var sticker))
        {
            if (finger.Camera.ScreenToWorld(finger.Point).X >= tagPanel.tagBanLeftPoint.Position.X) return;
            _pulled[finger.Finger] = sticker = HS_PC_CardSticker.Make(tagPanel.postCard, Node);
            sticker.Take(finger);
        }
        sticker.Follow(finger);
    }

    void LetGo(Pointer finger)
    {
        if (_pulled.Remove(finger.Finger, out var sticker)) sticker.LetGo(finger);
    }
}
