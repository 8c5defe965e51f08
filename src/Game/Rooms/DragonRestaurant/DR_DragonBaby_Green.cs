using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Holds a key, and gives it away when all little dragons have had what they want.
[NeedsChild("follower")]
public sealed class DR_DragonBaby_Green : DR_DragonBaby
{
    const float ShownScale = 2.5f;
    /// Below the dragon the key would fall behind its mother's coins.
    static readonly Vector2 _besideCoins = new(1.5f, 0);

    PropKey? propKey;

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        propKey = Node.Child("follower")!.GetBelow<PropKey>();
        if (propKey is null) return;
        propKey.SetCanTouch(false);
        dragonRestaurant?.onFulfillAllDragons += GetKey;
    }

    public void GetKey()
    {
        if (propKey is not { } key) return;
        propKey = null;
        key.OutVessel(true);
        key.HangBelow(MyGlobal.Instance.activeRoom_Tf);
        key.scaleTween = null;
        key.localScale = new(ShownScale);
        ShowSpecial.Present(key, key.pos with { Z = -8 }, () =>
        {
            key.SetCanTouch(true);
            key.scaleTween = key.Node.ScaleTo(key.defScale, 0.3f);
            key.HitVessel(key.pos.Flat() + _besideCoins);
        });
    }
}
