/*
 * Fades the pot from one style's picture to the next. OnFirstFrame joins the stage's switches and
 * lays a second sprite over the pot's own, at the same order but transparent; OnSwitchStage then
 * hands both to To.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// What grows in a pot before the stage.
public sealed class Rm_StageFlowerpot : Component
{
    [Names(AssetKind.Picture)] public string def_flower = "", red_flower = "", purple_flower = "", green_flower = "", pink_flower = "";

    Sprite flowerSR = null!, frontFlowerSR = null!;

    protected override void OnFirstFrame()
    {
        RemainsCtrl.FollowStage(OnSwitchStage);
        flowerSR = Node.Get<Sprite>()!;
        frontFlowerSR = new Node("front", Node).Add<Sprite>();
        (frontFlowerSR.Order, frontFlowerSR.Alpha) = (flowerSR.Order, 0);
    }

    void OnSwitchStage(RemainsCtrl.StageType type, float seconds) =>
        flowerSR.To(frontFlowerSR, type.Of(def_flower, red_flower, purple_flower, green_flower, pink_flower), seconds, isOtherShape: true);
}
