namespace Mossmere.Stage;

/// Can be clicked while Clickable; shrinks a little while pressed.
public sealed class Button : TouchArea
{
    const float PressedScale = 0.93f;

    public bool Clickable { get; set; } = true;
    /// Called with every click that counts.
    public Action? Clicked;

    float _pressedFrom;

    public Button()
    {
        Down += _ => Sink();
        Up += _ => Rise();
        Click += _ => { if (Clickable) Clicked.Raise(); };
    }

    void Sink()
    {
        if (!Clickable || _pressedFrom != 0) return;
        _pressedFrom = Node.LocalScale.X;
        Node.LocalScale *= PressedScale;
    }

    void Rise()
    {
        if (_pressedFrom != 0) Node.LocalScale *= _pressedFrom / Node.LocalScale.X;
        _pressedFrom = 0;
    }

    protected internal override void OnDisabled()
    {
        Rise();
        base.OnDisabled();
    }
}
