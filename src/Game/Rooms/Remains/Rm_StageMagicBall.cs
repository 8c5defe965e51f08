/*
 * Keeps a ball swaying and gives it the look of the current stage style. OnFirstFrame joins the
 * stage's switches and starts two endless movements on the node; OnSwitchStage changes only the
 * parts and particles, so the movements run on through a switch.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// A glass ball that floats and turns before the arch, with the style's star in it.
[NeedsChild("star_b"), NeedsChild("star_f"), NeedsChild("circle"), NeedsChild("line_t"), NeedsChild("line_d")]
public sealed class Rm_StageMagicBall : Component
{
    /// <summary>
    /// The two times differ so that rise and tilt do not move in step.
    /// </summary>
    const float Rise = 0.5f, RiseTime = 1.8f, Tilt = 13, TiltTime = 2.2f;

    [Names(AssetKind.Picture)] public string def_star = "", red_star = "", purple_star = "", green_star = "", pink_star = "";
    /// What it throws.
    [Names(AssetKind.Picture)] public string def_ps = "", red_ps = "", purple_ps = "", green_ps = "", pink_ps = "";
    public Color def_col, red_col, purple_col, green_col, pink_col;
    public List<Particles> pss = [];

    protected override void OnFirstFrame()
    {
        RemainsCtrl.FollowStage(OnSwitchStage);
        Part("star_f").Alpha = 0;
        Node.LocalMoveYTo(Node.LocalPosition.Y + Rise, RiseTime).Sway();
        Node.LocalTurnBy(Tilt, TiltTime).Sway();
    }

    Sprite Part(string name) => Node.Child(name)!.Get<Sprite>()!;

    void OnSwitchStage(RemainsCtrl.StageType type, float seconds)
    {
        Part("star_b").To(Part("star_f"), type.Of(def_star, red_star, purple_star, green_star, pink_star), seconds, isOtherShape: true);
        foreach (var name in new[] { "circle", "line_t", "line_d" }) Part(name).TintTo(type.Of(def_col, red_col, purple_col, green_col, pink_col), seconds);
        // Unlike star and tints, the particles' picture changes at once, without regard to
        // seconds.
        foreach (var ps in pss) ps.Picture = type.Of(def_ps, red_ps, purple_ps, green_ps, pink_ps);
    }
}
