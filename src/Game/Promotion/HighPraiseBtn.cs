using Mossmere.Stage;

namespace Mossmere.Game;

/// Makes whatever it is on lead to where the game is rated: a button of the interface, or anything a finger can meet.
public sealed class HighPraiseBtn : Component
{
    protected override void OnFirstFrame()
    {
        if (Node.Get<Button>() is { } button) button.Does(GetHighPraise.OpenHighPraise);
        else if (Node.Get<Collider>() is not null) this.AddOrGetComponent<MyCollButton>().OnMouseClick += GetHighPraise.OpenHighPraise;
    }
}
