/*
 * Switches a flower between open and shut, with pollen only while it is open. Init_DoneData shows
 * the state held in isOpen without playing the change, while a tap flips it and plays the opening
 * or closing animation. Both ways of being open end in Idle, which starts the loop and the pollen.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// Opens and shuts when it is tapped. Open, it breathes out pollen.
public sealed class DR_PurpleFlower : MyCollButton
{
    public string anim_openFlower = "kai", anim_closeFlower = "shou", anim_idle = "moren";
    public bool isOpen;

    Rig skAnim = null!;
    Particles? ps;

    public override void InitAll()
    {
        base.InitAll();
        (skAnim, ps) = (Node.GetBelow<Rig>()!, Node.GetBelow<Particles>());
        clickPlaySound = false;
        OnMouseClick += MouseClick;
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        if (isOpen) Idle();
        else
        {
            // Jumps to the end of the closing animation, so that a shut flower is not seen closing
            // when the room appears.
            if (skAnim.Play(anim_closeFlower) is { } closing) closing.Time = closing.Length;
            ps?.StopAndClear();
        }
    }

    void Idle()
    {
        skAnim.Play(anim_idle, loop: true);
        ps?.Play();
    }

    void MouseClick()
    {
        isOpen = !isOpen;
        if (isOpen)
        {
            AudioManager.Instance.PlaySound(AudioManager.RandomSoundType([SoundType.clickPurpleFlower1, SoundType.clickPurpleFlower2, SoundType.clickPurpleFlower3]));
            // The pollen waits until the flower has fully opened.
            skAnim.Play(anim_openFlower)?.Completed += _ => Idle();
        }
        else
        {
            DontDestory.Instance.PlayClickSound();
            skAnim.Play(anim_closeFlower);
            ps?.StopEmitting();
        }
    }
}

public class DR_PurpleFlowerSaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner);

public class DR_PurpleFlowerSaveData : BasicSaveData
{
    [OfThing] public bool isOpen;
}
