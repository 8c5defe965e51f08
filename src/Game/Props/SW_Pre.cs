using Mossmere.Stage;

namespace Mossmere.Game;

/// A button beside the shape wand with one of the shapes to choose from.
[NeedsChild("preview")]
public sealed class SW_Pre : MyCollButton
{
    const float Comes = 0.5f, Goes = 0.2f;

    Tween? moveXTween, scaleTween;
    Sprite previewSR = null!;
    /// Its place while shown; otherwise it is behind the wand.
    float showX;
    CharaConfigModel? tarCharaConfigModel;

    public Action<CharaConfigModel>? onSwitchShape;

    public void Init()
    {
        previewSR = Node.FindChild("preview")!.Get<Sprite>()!;
        showX = Node.LocalPosition.X;
        OnMouseClick += MouseClick;
        Node.SetLocalPosX(0);
        Node.LocalScale = new(0);
        Node.IsOn = false;
    }

    public void ShowPre(string picture, CharaConfigModel row)
    {
        if (!Pictures.Exists(picture)) return;
        (tarCharaConfigModel, canClick, Node.IsOn) = (row, false, true);
        Node.SetLocalPosX(0);
        Node.LocalScale = new(0);
        Glide(showX, 1, Comes, () => canClick = true);
        previewSR.Picture = picture;
    }

    public void HidePre(Action? onFin) => Glide(0, 0, Goes, () =>
    {
        onFin?.Invoke();
        previewSR.Picture = "";
        Node.IsOn = false;
    });

    void Glide(float x, float scale, float seconds, Action then)
    {
        moveXTween?.Kill();
        scaleTween?.Kill();
        moveXTween = Node.LocalMoveXTo(x, seconds);
        scaleTween = Node.ScaleTo(scale, seconds).OnComplete(then);
    }

    public void MouseClick()
    {
        if (tarCharaConfigModel is { } row) onSwitchShape.Raise(row);
    }
}
