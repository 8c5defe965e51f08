using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A panel over the room. Show and Hide are called by GameUI only; a panel closes itself with CloseThis.
[NeedsChild("panel")]
public class UIBase : BasicEntity
{
    /// The second of two quick taps lies beside the panel that the first one opened.
    const float Pause = 0.6f;

    Tween? panelScaleTween;
    float _opened;

    public UIPanelEnum panelType { get; internal set; }
    /// The part that pops in.
    protected Node panelTf { get; private set; } = null!;
    protected Vector3 panelDefScale { get; private set; }

    public override void InitAll()
    {
        base.InitAll();
        panelTf = Node.FindChild("panel") ?? Node;
        panelDefScale = panelTf.LocalScale;
    }

    public virtual void Show(object[] args)
    {
        _opened = Clock.Now;
        panelScaleTween?.Kill();
        panelTf.LocalScale = new(0.5f);
        panelScaleTween = panelTf.ScaleTo(panelDefScale, 0.3f).With(Ease.OutBack);
    }

    public virtual void Hide() => SpawnManager.Instance.MyDestory(this, false);

    protected void CloseThis() => GameUI.Instance.HideUI(this);

    /// A tap beside the panel.
    protected void OnDarkClick(Action clicked) => Node.Part<TouchArea>("dark").Click += _ =>
    {
        if (Clock.Now < _opened + Pause) return;
        DontDestory.Instance.PlayClickSound();
        clicked();
    };

    /// The button of a name, which clicks and then does something.
    protected Button FindButton(string name, Action clicked) => Node.FindButton(name, clicked);
}
