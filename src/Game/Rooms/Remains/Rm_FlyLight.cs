using Mossmere.Stage;

namespace Mossmere.Game;

/// A lamp that shines in the colour of the stage's style.
[NeedsChild("whiteCircle")]
public sealed class Rm_FlyLight : Rm_FloatFly
{
    public Color def_col, red_col, purple_col, green_col, pink_col;

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        RemainsCtrl.FollowStage(OnSwitchStage);
    }

    void OnSwitchStage(RemainsCtrl.StageType type, float seconds) =>
        Node.Part<Sprite>("whiteCircle").TintTo(type.Of(def_col, red_col, purple_col, green_col, pink_col), seconds);
}
