using Mossmere.Stage;

namespace Mossmere.Game;

/// A pen behind its bar. It leans over when it is chosen.
[NeedsComponent(typeof(TouchArea)), NeedsChild("colorImg"), NeedsChild("seleImg")]
public sealed class PP_Pen : Component
{
    /// Takes the colour of the wheel. Others keep their own; a clear one is a rubber.
    public bool isPen = true;
    /// Half its width, in pixels.
    public int brushSize = 5;
    public Color penColor = Color.White;
    public Action<PP_Pen>? onPenClick;

    Sprite colorImage = null!;
    Node seleTf = null!;
    Tween? rotateTween, seleTfScaleTween;

    public void Init()
    {
        (colorImage, seleTf) = (Node.Part<Sprite>("colorImg"), Node.Child("seleImg")!);
        seleTf.LocalScale = default;
        Node.Get<TouchArea>()!.Down += _ => onPenClick.Raise(this);
    }

    public void SetPenColor(Color color)
    {
        if (isPen) colorImage.Tint = penColor = color;
    }

    /// Stirs, so that it is found.
    public void Stir(float delay)
    {
        rotateTween?.Kill();
        rotateTween = Tweens.Sequence(Node).Pause(delay).Append(Node.LocalTurnTo(14, 0.14f)).Append(Node.LocalTurnTo(-10, 0.18f)).Append(Node.LocalTurnTo(0, 0.14f));
    }

    public void SetPenSele(bool isSele)
    {
        rotateTween?.Kill();
        seleTfScaleTween?.Kill();
        rotateTween = Node.LocalTurnTo(isSele ? 45 : 0, 0.2f);
        seleTfScaleTween = isSele ? seleTf.ScaleTo(1, 0.5f).With(Ease.OutBack) : seleTf.ScaleTo(0, 0.2f);
    }
}
