using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A pond. The fish nearest to the finger jumps, each time in another way.
[SavedAs(EEntityType.CA_FishJump)]
public sealed class CA_JumpFishArea : ClickToCreateEffect
{
    /// The fish below the water; one that jumps is not there meanwhile.
    public List<Node> fishPoints = [];
    /// From a point to the middle of its fish.
    public Vector3 disOffset = new(0.48f, 0.56f, 0);
    public List<string> animNames = ["yu", "yu2", "yu3", "yu4", "yu5", "yu6"];
    public int nextAnimIndex;

    public override void InitAll()
    {
        base.InitAll();
        OnMouseClick += FishJump;
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        nextAnimIndex = Math.Clamp(nextAnimIndex, 0, animNames.Count - 1);
    }

    void FishJump()
    {
        var point = fishPoints.MinBy(fish => Vector2.Distance((fish.Position + disOffset).Flat(), mouseDownPos_W))!;
        if (!point.IsOn || SpawnManager.Instance.CreateObject_Temp(MyConst.CA_jumpFish, Node, point.Position)?.entityBase is not CA_JumpFish fish) return;
        AudioManager.Instance.PlaySound(SoundType.fishJump1);
        point.IsOn = false;
        fish.onAnimFin = () => point.IsOn = true;
        fish.PlayAnim(animNames[nextAnimIndex]);
        nextAnimIndex = (nextAnimIndex + 1) % animNames.Count;
    }
}

public class CA_FishJumpSaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner);

public class CA_FishJumpSaveData : BasicSaveData
{
    [OfThing] public int nextAnimIndex;
}

/// A fish in the air. It is gone when it is back in the water.
public sealed class CA_JumpFish : BasicEntity
{
    public Action? onAnimFin;

    public void PlayAnim(string name) => Node.GetBelow<Rig>()!.Play(name)?.Completed += _ =>
    {
        onAnimFin.Raise();
        SpawnManager.Instance.MyDestory(this, false);
    };

    public override void OnCollect()
    {
        base.OnCollect();
        onAnimFin = null;
    }
}
