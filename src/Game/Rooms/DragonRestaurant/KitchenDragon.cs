using Mossmere.Stage;

namespace Mossmere.Game;

/// What the dragons of the kitchen do when they are tapped.
static class KitchenDragon
{
    /// Once; until then the dragon does not listen.
    public static void BreatheOut(this MyCollButton button, Rig? dragon)
    {
        if (dragon?.Play("tuqi") is not { } play) return;
        button.canClick = false;
        play.Completed += _ =>
        {
            dragon.Play("shuohua", loop: true);
            button.canClick = true;
        };
    }
}
