using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Lets the particles of its object fly to a place. Those that move sideways by themselves stay free.
public sealed class ParMove : Component
{
    /// Where they fly.
    public Node? target;
    public float speed = 5;
    /// Seconds before they set off.
    public float delayTime = 1;

    Particles? par;

    public bool ParCanMove { get; private set; }

    protected override void OnCreated() => par = Node.Get<Particles>();
    protected override void OnEnabled() => Play();
    protected override void OnDisabled() => ParCanMove = false;

    public void Play()
    {
        RoutineUtils.ThisDelayCall(this, delayTime, () => ParCanMove = true);
        Particles.PlayAll(Node);
    }

    /// The particles also move along with the target.
    public void SetTarget(Node target)
    {
        this.target = target;
        if (par is not null) par.Space = target;
    }

    protected override void OnFrame()
    {
        if (!ParCanMove || par is null || target is not { IsGone: false }) return;
        if (par.Alive == 0) Node.IsOn = false;
        var place = (par.Space is { } space ? space.ToLocal(target.Position) : target.Position).Flat();
        foreach (ref var particle in par.All)
            if (particle.Velocity.X == 0) particle.Place = Vector2.Lerp(particle.Place, place, speed * Clock.Step);
    }
}
