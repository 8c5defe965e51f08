using Mossmere.Stage;

namespace Mossmere.Game;

/// The tail of a broom: glitters as long as the broom flies, and more when it speeds up.
[NeedsChild("ps"), NeedsChild("speedPs")]
public sealed class Ho_BroomTail : BasicEntity
{
    Node ps = null!;
    Particles speedPs = null!;
    Ho_FlyBroom? flyBroom;

    public override void InitAll()
    {
        base.InitAll();
        (ps, speedPs) = (Node.FindChild("ps")!, Node.Part<Particles>("speedPs"));
        ps.IsOn = false;
    }

    public override void InitCycle()
    {
        base.InitCycle();
        flyBroom = Node.GetAbove<Ho_FlyBroom>();
        flyBroom?.onFly += OnFly;
        flyBroom?.onAddSpeed += AddSpeed;
    }

    public override void OnCollect()
    {
        base.OnCollect();
        flyBroom?.onFly -= OnFly;
        flyBroom?.onAddSpeed -= AddSpeed;
        flyBroom = null;
        ps.IsOn = false;
    }

    public void OnFly(bool isFly) => ps.IsOn = isFly;
    public void AddSpeed() => speedPs.Play();
}
