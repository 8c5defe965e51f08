/*
 * Lets one finger carry a sticker and then sticks it on the card or drops it. Make builds the node
 * below cardTf and ties its touch events to Take, Follow and LetGo; HS_PC_BanStickerItem calls the
 * same three for a sticker pulled off its page. The field _finger says who holds it, and both
 * tweens are kept so that a new grip can stop them.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A sticker in the hand or on the card. Let go beside the card it falls off the table.
public sealed class HS_PC_CardSticker : Component
{
    const int HeldOrder = 30, StuckOrder = 3;
    const float FallSpeed = 7, Below = 3;

    UI_PostCard postCard = null!;
    Sprite SR = null!;
    /// The first one that has taken it.
    Pointer? _finger;
    Vector2 _offset;
    Tween? moveTween, scaleTween;

    /// Like one of the page, and at its place.
    public static HS_PC_CardSticker Make(UI_PostCard postCard, Node like)
    {
        var node = new Node("sticker", postCard.cardTf) { Layer = like.Layer };
        node.Add<Frame>().Size = like.Get<Frame>()!.Size;
        node.Position = like.Position;
        var sticker = node.Add<HS_PC_CardSticker>();
        (sticker.postCard, sticker.SR) = (postCard, node.Add<Sprite>());
        sticker.SR.Picture = like.Get<Sprite>()!.Picture;
        var touch = node.Add<TouchArea>();
        touch.Down += sticker.Take;
        touch.Drag += sticker.Follow;
        touch.Up += sticker.LetGo;
        return sticker;
    }

    /// <summary>
    /// Only the node's position counts, not its size, so a sticker that juts out over the edge
    /// still sticks.
    /// </summary>
    public bool IsOnCard => postCard.Board.Contains(Node.Position.Flat());

    static Vector2 World(Pointer finger) => finger.Camera.ScreenToWorld(finger.Point);

    public void Take(Pointer finger)
    {
        // A second finger is ignored until the first lets go.
        if (_finger is not null) return;
        _finger = finger;
        moveTween?.Kill();
        scaleTween?.Kill();
        // A bounce that was cut short may have left the scale anywhere from 0.8 to 1.
        Node.LocalScale = Vector3.One;
        Node.PlaceLast();
        SR.Order = HeldOrder;
        // Measured from the press point, because a pull off the page gets here only after the
        // finger has moved. Pressed 0.3 to the right of the sticker's position, the offset is -0.3
        // and stays so for the whole drag.
        _offset = Node.Position.Flat() - finger.Camera.ScreenToWorld(finger.PressPoint);
    }

    public void Follow(Pointer finger)
    {
        if (finger == _finger) Node.Position = (World(finger) + _offset).At(Node.Position.Z);
    }

    public void LetGo(Pointer finger)
    {
        if (finger != _finger) return;
        _finger = null;
        if (IsOnCard)
        {
            SR.Order = StuckOrder;
            AudioManager.Instance.PlaySound(AudioManager.RandomSoundType(SoundType.putSticker1, SoundType.putSticker2));
            scaleTween = Tweens.Sequence(Node).Append(Node.ScaleTo(0.8f, 0.2f)).Append(Node.ScaleTo(1, 0.2f));
            return;
        }
        // Three units under the lower edge of the view: a camera at height 0 with a half height of
        // 5 gives 0 - 5 - 3 = -8.
        var floor = finger.Camera.Node.Position.Y - finger.Camera.HalfHeight - Below;
        moveTween = Node.MoveYTo(floor, FallSpeed).BySpeed().With(Ease.InQuad).OnComplete(Node.Remove);
    }
}
