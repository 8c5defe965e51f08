/*
 * Shows the ornament that belongs to the stage's style. Each switch turns all four ornaments off,
 * then Show brings in the one chosen, while the top's picture fades over on its own pair of
 * sprites.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// A pillar with an ornament for each style but the plain one, and perhaps another on its top.
public sealed class Rm_StagePillar : Component
{
    const string Growing = "zhangchu", Grown = "moren";

    public Sprite red_dec = null!, purple_dec = null!;
    public Rig green_dec = null!, pink_dec = null!;
    [Names(AssetKind.Picture)] public string red_topDec = "", purple_topDec = "", green_topDec = "", pink_topDec = "";
    public Sprite? topDec_Back, topDec_Front;

    protected override void OnFirstFrame()
    {
        RemainsCtrl.FollowStage(OnSwitchStage);
        foreach (var top in new[] { topDec_Back, topDec_Front }.OfType<Sprite>())
        {
            top.Node.IsOn = true;
            top.Alpha = 0;
        }
    }

    void OnSwitchStage(RemainsCtrl.StageType type, float seconds)
    {
        Drawable[] ornaments = [red_dec, purple_dec, green_dec, pink_dec];
        foreach (var ornament in ornaments) ornament.Node.IsOn = false;
        // The plain style gives null, so every ornament stays off.
        if (type.Of(null, ornaments[0], ornaments[1], ornaments[2], ornaments[3]) is { } shown) Show(shown, seconds);
        // A pillar needs both top sprites for this; with one missing the top is left alone.
        if (topDec_Back is not null && topDec_Front is not null) topDec_Back.To(topDec_Front, type.Of("", red_topDec, purple_topDec, green_topDec, pink_topDec), seconds, isOtherShape: true);
    }

    void Show(Drawable ornament, float seconds)
    {
        ornament.Node.IsOn = true;
        // The green one grows by its own animation, so it takes neither the fade nor its seconds.
        if (ornament == green_dec)
        {
            green_dec.PlayOnce(Growing, Grown);
            return;
        }
        // A fade left from an earlier switch would go on changing the alpha that is reset here.
        ornament.Node.KillTweens();
        ornament.Alpha = 0;
        ornament.FadeTo(1, seconds).With(Ease.OutSine);
    }
}
