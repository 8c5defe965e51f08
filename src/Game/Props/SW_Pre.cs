using Mossmere.Stage;

namespace Mossmere.Game;

/// A button beside the shape wand with one of the shapes to choose from, shown as the figure will look.
[NeedsChild("preview")]
public sealed class SW_Pre : MyCollButton
{
    const float Comes = 0.5f, Goes = 0.2f;
    /// Units that a figure is high on the button.
    const float Height = 0.95f;

    Tween? moveXTween, scaleTween;
    Node _preview = null!;
    /// Its place while shown; otherwise it is behind the wand.
    float showX;
    CharaConfigModel? tarCharaConfigModel;

    public Action<CharaConfigModel>? onSwitchShape;

    public void Init()
    {
        _preview = Node.FindChild("preview")!;
        showX = Node.LocalPosition.X;
        OnMouseClick += MouseClick;
        Node.SetLocalPosX(0);
        Node.LocalScale = new(0);
        Node.IsOn = false;
    }

    public void ShowPre(CharaConfigModel row, string? clothesName)
    {
        if (SpawnManager.Instance.LoadAbSync(row.baseId) is not { } template) return;
        Clear();
        Draw(template, clothesName);
        (tarCharaConfigModel, canClick, Node.IsOn) = (row, false, true);
        Node.SetLocalPosX(0);
        Node.LocalScale = new(0);
        Glide(showX, 1, Comes, () => canClick = true);
    }

    void Draw(Node template, string? clothesName)
    {
        var figure = template.Likeness(_preview);
        figure.LocalPosition = default;
        figure.LocalScale = new(Height / template.Get<Collider>()!.Bounds.Size.Y);
        ClothesDataConfig.Wear(figure, clothesName);
    }

    void Clear()
    {
        foreach (var old in _preview.Children.ToArray()) old.Remove();
    }

    public void HidePre(Action? onFin) => Glide(0, 0, Goes, () =>
    {
        onFin?.Invoke();
        Clear();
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
