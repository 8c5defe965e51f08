/*
 * Lets the cards on a stand hop, and turns a finished picture into a card in the room. A tap hands
 * onTakePic to the postcard table; when the table raises it with a picture, CreatScenePostCard
 * makes the card, gives it the picture and presents it.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// The postcard stand. A tap opens the table on which cards are made; a finished one comes out of the stand.
public sealed class HS_PostCardBtn : MyCollButton
{
    public Action<LivePicture>? onTakePic;

    public override void InitAll()
    {
        base.InitAll();
        OnMouseClick += OpenPostCardUI;
        onTakePic += CreatScenePostCard;
    }

    protected override void OnFirstFrame()
    {
        // Each card starts 0.2 s after the one before it, so the hops run along the stand as a
        // wave.
        foreach (var (place, card) in Node.Children.Index()) Hop(card).After(0.2f * place).Loop();
    }

    static Sequence Hop(Node card)
    {
        // Read before anything moves: the hop ends at this same height and place, so the loop
        // doesn't make a card drift or shrink.
        var (height, y) = (card.LocalScale.Y, card.LocalPosition.Y);
        return Tweens.Sequence(card).Append(card.ScaleYTo(0.9f * height, 0.2f))
            .Append(card.ScaleYTo(height, 0.2f)).Join(card.LocalMoveYTo(y + 0.5f, 0.6f).With(Ease.OutQuart))
            .Append(card.LocalMoveYTo(y, 0.8f).With(Ease.OutBounce)).Pause(2);
    }

    public void OpenPostCardUI()
    {
        MyAnalytics.LogEvent("明信片按钮的点击次数");
        GameUI.Instance.ShowUI(UIPanelEnum.UI_PostCard, onTakePic!);
    }

    public void CreatScenePostCard(LivePicture tex2D)
    {
        AudioManager.Instance.PlaySound(SoundType.createPostCard);
        // If no postcard comes of it, the picture is dropped here, after the sound.
        if (SpawnManager.Instance.CreateObject(MyConst.HS_postCardCard, MyGlobal.Instance.activeRoom_Tf, pos)?.entityBase is not HS_PostCardCard card) return;
        card.SetCardTex(tex2D);
        ShowSpecial.Present(card, pos with { Z = MyGlobal.Instance.ondragZPos }, card.HitVessel);
    }
}
