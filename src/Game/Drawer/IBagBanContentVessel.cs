using Mossmere.Stage;

namespace Mossmere.Game;

/// What a tab of the drawer holds.
public interface IBagBanContentVessel
{
    Frame rectTf { get; }
    void Init();
    void AddChildStuffs(params IInBagBanStuff[] stuffs);
    void RemoveChildStuffs(params IInBagBanStuff[] stuffs);
    IReadOnlyList<IInBagBanStuff> GetChildStuff();
    void InVessel(Goods goods);
    /// Its tab was chosen.
    void SwitchToThis();
    BagBanCase? GetConntentCase(IInBagBanStuff stuff);
    /// The thing is gone: only its place is taken away.
    void Forget(IInBagBanStuff stuff);
}
