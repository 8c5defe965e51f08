using Mossmere.Stage;

namespace Mossmere.Game;

/// A tap throws out an effect that removes itself.
public class ClickToCreateEffect : MyCollButton
{
    /// Its template, a child that is switched off.
    public Node? effect;
    /// Where it comes out; where the finger was lifted if none is named.
    public Node? createPoint;

    protected override void OnFirstFrame() => OnMouseClick += () => SceneObjectPool.Instance.CreateObject(effect, createPoint?.Position ?? clickPos_W);
}
