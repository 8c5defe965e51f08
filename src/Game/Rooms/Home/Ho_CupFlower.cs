/*
 * A click flips isFlowerUp and plays one transition, forwards to open and backwards to shut. When
 * that completes, Rest starts the loop for the new state and shows or hides the inside. The button
 * stays busy in between, so state and animation can't part.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// A flower that opens and shuts, with whoever sits in it.
[NeedsComponent(typeof(Rig)), NeedsChild("inside")]
public sealed class Ho_CupFlower : MyCollButton
{
    const string Open = "hd2", Shut = "hd", Opening = "dj";

    Rig skAnim = null!;
    Node _inside = null!;

    public bool isFlowerUp { get; set; }

    public override void InitAll()
    {
        base.InitAll();
        (skAnim, _inside) = (Node.GetBelow<Rig>(inactiveToo: true)!, Node.FindChild("inside")!);
        skAnim.Completed += OnSkAnimComplete;
        OnMouseClick += OnClick;
        EventManager.Instance.Register(EventID.Init_Done, Init_Done);
    }

    void Init_Done() => Rest();

    void Rest()
    {
        skAnim.Play(isFlowerUp ? Open : Shut, loop: true);
        _inside.IsOn = isFlowerUp;
    }

    void OnClick()
    {
        SetBusy(true);
        isFlowerUp = !isFlowerUp;
        // Hidden during the movement both ways; Rest shows it again if the flower ends up open.
        _inside.IsOn = false;
        AudioManager.Instance.PlaySound(SoundType.flower);
        skAnim.Play(Opening, backwards: !isFlowerUp);
    }

    void OnSkAnimComplete(RigPlay play)
    {
        // The end of a resting animation must not count as the end of a transition.
        if (play.Name != Opening) return;
        Rest();
        SetBusy(false);
    }
}

public class Ho_CupFlowerSaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner);

public class Ho_CupFlowerSaveData : BasicSaveData
{
    [OfThing] public bool isFlowerUp;
}
