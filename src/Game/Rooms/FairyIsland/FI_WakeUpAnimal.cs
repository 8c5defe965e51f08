using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A door in a hollow tree. Who knocks sees who lives there, awake or asleep, if anybody is at home.
[NeedsChild("opened"), NeedsChild("closed"), NeedsChild("animalPoint")]
public sealed class FI_WakeUpAnimal : MyCollButton
{
    const float KnockTime = 1, EmptyTime = 1.3f;
    /// One time in so many nobody is there.
    const int Absence = 5;

    public List<int> animalbaseId = [];

    Node openedObj = null!, closedObj = null!, animalPoint = null!;
    FI_DMAnimal? createdAnimal;

    public override void InitAll()
    {
        base.InitAll();
        (openedObj, closedObj, animalPoint) = (Node.FindChild("opened")!, Node.FindChild("closed")!, Node.Child("animalPoint")!);
        Show(isOpen: false);
    }

    void Show(bool isOpen) => (openedObj.IsOn, closedObj.IsOn) = (isOpen, !isOpen);

    void OpenCloseDoor(bool isOpen)
    {
        Show(isOpen);
        AudioManager.Instance.PlaySound(isOpen ? SoundType.openDoor : SoundType.closeShelf);
    }

    protected override void MouseDown()
    {
        base.MouseDown();
        canClick = false;
        Run(WakeupAnimal());
    }

    IEnumerator WakeupAnimal()
    {
        MyAnalytics.LogEvent("树洞敲门的次数");
        AudioManager.Instance.PlaySound(AudioManager.RandomSoundType(SoundType.wakeup_knock1, SoundType.wakeup_knock2, SoundType.wakeup_knock3));
        yield return Wait.Seconds(KnockTime);
        OpenCloseDoor(true);
        createdAnimal = Chance.Below(Absence) == 0 ? null : SpawnManager.Instance.CreateObject_Temp(Chance.AnyOf(animalbaseId), Node, animalPoint.Position)?.entityBase as FI_DMAnimal;
        if (createdAnimal is null) yield return Wait.Seconds(EmptyTime);
        else yield return createdAnimal.Show(Chance.Toss() ? FI_DMAnimal.AnimalStateType.moren : FI_DMAnimal.AnimalStateType.shui);
        ResetDoor();
    }

    void ResetDoor()
    {
        if (createdAnimal is { IsGone: false } animal) SpawnManager.Instance.MyDestory(animal, false);
        createdAnimal = null;
        OpenCloseDoor(false);
        canClick = true;
    }
}
