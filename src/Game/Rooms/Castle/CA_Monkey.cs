/*
 * Loops one idle animation for a garden animal, swaps it for a seated loop on a chair, and chews
 * once when something is added to its mouth. InitAll has to find the rig before anything plays;
 * Init_DoneData then corrects the pose if the monkey is already on a chair.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// The monkey of the garden. It chatters, sits down and eats.
[NeedsAnimation("moren"), NeedsAnimation("morenzuo"), NeedsAnimation("chi"), NeedsChild("mouth")]
public sealed class CA_Monkey : Toys, ISitChair
{
    const string idle = "moren", idle_sit = "morenzuo", eat = "chi";

    static readonly SoundType[] _chatter =
        [SoundType.clickMonkey1, SoundType.clickMonkey2, SoundType.clickMonkey3, SoundType.clickMonkey4, SoundType.clickMonkey5, SoundType.clickMonkey6];

    Rig skAnim = null!;

    public float sitOffsetY => -0.6f;

    public override void InitAll()
    {
        base.InitAll();
        skAnim = Node.GetBelow<Rig>()!;
        Node.Part<AnimalMouth>("mouth").onChildAdded += _ => Chew();
        skAnim.Play(idle, loop: true);
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        if (parentVessel is Chair) SitDown();
        // Comes after SitDown, because starting another loop would replace the one whose time is
        // set here.
        if (skAnim.Now is { } play) play.Time = Chance.Between(0, play.Length);
    }

    public override void TouchDown()
    {
        base.TouchDown();
        AudioManager.Instance.PlaySound(Chance.AnyOf(_chatter));
        MyAnalytics.LogEvent("猴子的点击次数");
    }

    public void SitDown() => skAnim.Play(idle_sit, loop: true);
    public void StandUp() => skAnim.Play(idle, loop: true);

    void Chew()
    {
        // Only a standing, idle monkey chews: PlayOnce falls back to the standing loop, which
        // would be wrong on a chair.
        if (skAnim.Playing() != idle) return;
        skAnim.PlayOnce(eat, idle);
    }
}
