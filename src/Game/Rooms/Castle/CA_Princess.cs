using Mossmere.Stage;

namespace Mossmere.Game;

/// She sleeps in the tower until she is freed.
[NeedsAnimation("moren"), NeedsAnimation("moren2")]
public sealed class CA_Princess : CastleChild
{
    public const string anim_Idle = "moren", anim_sleep = "moren2";

    protected override CastleChild? Partner => Scene.Find<CA_Prince>();

    public void SwitchAnim(string animName, bool isLoop) => Node.GetBelow<Rig>()!.Play(animName, isLoop);
}
