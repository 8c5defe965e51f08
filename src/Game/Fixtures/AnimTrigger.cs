using Mossmere.Stage;

namespace Mossmere.Game;

/// Shared by the props that play animations when they are touched.
static class AnimTrigger
{
    /// The button on the same object, which gets one if it has none.
    public static MyCollButton Button(this Component prop)
    {
        if (prop.Node.Get<MyCollButton>() is { } known) return known;
        var button = prop.Node.Add<MyCollButton>();
        button.InitAll();
        return button;
    }

    /// What plays at this moment, "" when the figure stands still.
    public static string Playing(this Rig rig) => rig.Now?.Name ?? rig.First;

    /// Begins an idle animation, looped. Without a name the figure stands still.
    public static void Rest(this Rig rig, string idle)
    {
        if (idle == "") rig.SetUpPose();
        else rig.Play(idle, loop: true);
    }

    /// The place of the next animation: the following one, or any but the last played.
    public static int Next(string[] names, int last, bool inOrder)
    {
        if (names.Length < 2) return 0;
        if (inOrder) return (last + 1) % names.Length;
        var other = Chance.Below(names.Length - 1);
        return other < last ? other : other + 1;
    }

    /// One of these sounds after a while, unless the prop is gone by then.
    public static void PlayOneOf(this Component prop, SoundType[] sounds, float delay)
    {
        if (sounds.Length > 0) RoutineUtils.ThisDelayCall(prop, delay, () => AudioManager.Instance.PlaySound(AudioManager.RandomSoundType(sounds)));
    }
}
