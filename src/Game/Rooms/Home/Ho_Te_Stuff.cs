using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Something to be spotted in the sky. It vanishes at a touch.
public sealed class Ho_Te_Stuff : MyCollButton
{
    /// What comes down for it.
    public int tarBaseId;

    Ho_TelescopeUI telescopeUI => field ??= Node.GetAbove<Ho_TelescopeUI>()!;

    public override bool IsHitUI(Vector2 screenPos) => !ignoreUI && DontDestory.IsPointerHitUI(screenPos, null, telescopeUI.Node);

    protected override void MouseDown()
    {
        base.MouseDown();
        telescopeUI.telescope.tarBaseIds.Add(tarBaseId);
        SpawnManager.Instance.CreatEffect(EffectBaseIdType.smoke_Food, telescopeUI.Content, this_Coll2D!.Bounds.Centre.At(pos.Z));
        DontDestory.Instance.PlayClickSound();
        Node.IsOn = false;
    }
}
