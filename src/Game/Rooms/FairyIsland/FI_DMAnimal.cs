using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Lives in a hollow tree and looks out of its door.
[NeedsAnimation("moren"), NeedsAnimation("shui")]
public class FI_DMAnimal : BasicEntity
{
    /// Called like the animations.
    public enum AnimalStateType { shui, moren }

    const float LeanTime = 0.5f, LookTime = 2, Lean = 0.3f;

    public SoundType wakeupSoundType = SoundType.none;

    protected Rig skAnim { get; private set; } = null!;

    public override void InitAll()
    {
        base.InitAll();
        skAnim = Node.GetBelow<Rig>(inactiveToo: true)!;
    }

    /// Leans out, looks round and goes back.
    public IEnumerator Show(AnimalStateType state)
    {
        AudioManager.Instance.PlaySound(wakeupSoundType);
        skAnim.Play(state.ToString(), loop: true);
        var home = localPos.Y;
        yield return Node.LocalMoveYTo(home - Lean, LeanTime);
        yield return Wait.Seconds(LookTime);
        yield return Node.LocalMoveYTo(home, LeanTime);
    }
}

/// The turtle pulls its head in when it is pressed.
[NeedsAnimation("suotou"), NeedsComponent(typeof(MyCollButton))]
public sealed class FI_DMAnim_wugui : FI_DMAnimal
{
    MyCollButton collBtn = null!;

    public override void InitAll()
    {
        base.InitAll();
        collBtn = Node.Get<MyCollButton>()!;
        collBtn.OnMouseDown_ += MouseDown;
    }

    void MouseDown()
    {
        skAnim.Play("suotou");
        collBtn.canClick = false;
    }

    public override void OnCollect()
    {
        base.OnCollect();
        collBtn.canClick = true;
    }
}
