using Mossmere.Stage;

namespace Mossmere.Game;

/// A flower that opens and shuts when it is tapped.
[NeedsAnimation("moren"), NeedsAnimation("kai")]
public sealed class FI_PurpleFlower : MyCollButton
{
    const string animName_moren = "moren", animName_kai = "kai";

    bool isOpenFlower = true;
    Rig skAnim = null!;

    public override void InitAll()
    {
        base.InitAll();
        skAnim = Node.GetBelow<Rig>(inactiveToo: true)!;
        OnMouseClick += OnClick;
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        if (isOpenFlower) skAnim.Play(animName_moren, loop: true);
        else skAnim.Play(animName_kai)?.Speed = 0;
    }

    void OnClick()
    {
        isOpenFlower = !isOpenFlower;
        AudioManager.Instance.PlaySound(SoundType.flower);
        skAnim.Play(animName_kai, backwards: !isOpenFlower);
        if (isOpenFlower) skAnim.Queue(animName_moren, loop: true);
    }
}

public class FI_PurpleFlowerSaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner);

public class FI_PurpleFlowerSaveData : BasicSaveData
{
    [OfThing] public bool isOpenFlower = true;
}
