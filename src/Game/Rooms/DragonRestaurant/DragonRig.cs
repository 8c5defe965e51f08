using Mossmere.Stage;

namespace Mossmere.Game;

/// How the dragons of the restaurant answer a tap. Until the answer has ended they do not listen.
static class DragonRig
{
    /// A dragon of the kitchen does its work once, and chats on.
    public static void BreatheOut(this MyCollButton button, Rig? dragon) => Answer(button, dragon, "tuqi", "shuohua");

    /// The others are pleased, and go on with what they did.
    public static void Greet(this MyCollButton button, Rig dragon) => Answer(button, dragon, "dian", dragon.Now is { Loops: true } now ? now.Name : "moren");

    static void Answer(MyCollButton button, Rig? dragon, string answer, string after)
    {
        if (dragon?.Play(answer) is not { } play) return;
        button.SetBusy(true);
        play.Completed += _ =>
        {
            dragon.Play(after, loop: true);
            button.SetBusy(false);
        };
    }
}
