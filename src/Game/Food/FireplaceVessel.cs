using Mossmere.Stage;

namespace Mossmere.Game;

/// An open fire: flares up and burns what comes to rest in it.
[NeedsAnimation(Calm), NeedsAnimation(Flare)]
public class FireplaceVessel : DissolvingVessel
{
    const string Calm = "hd", Flare = "dj";
    /// Sparks a second.
    const float CalmRate = 2, FlareRate = 8;

    public Rig? fireSkAnim;
    /// The child "fire" if none is named.
    public Particles? firePart;

    /// It flares up, it settles.
    public Action<bool>? ChangeFire;

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        firePart ??= Node.FindChild("fire")?.Get<Particles>();
        fireSkAnim ??= Node.GetBelow<Rig>();
        fireSkAnim?.Play(Calm, loop: true);
        onChildAddedFin += Burn;
    }

    void Burn(Goods goods)
    {
        goods.SetCanTouch(false);
        ChangeFire.Raise(true);
        AudioManager.Instance.PlaySound(SoundType.fireClick);
        firePart?.Rate = FlareRate;
        fireSkAnim?.Play(Flare)?.Completed += _ => Settle();
        Dissolve.Begin(goods);
    }

    void Settle()
    {
        ChangeFire.Raise(false);
        firePart?.Rate = CalmRate;
        fireSkAnim?.Play(Calm, loop: true);
    }
}
