/*
 * Runs one errand at a time: StartMoveToCoin sends it to a coin, and OnArrived tells by tarCoin
 * whether it stands at the coin or at its house. At the coin PickUpCoin starts the way back; at
 * the house ML_SniffHouse.BackHome takes over and later clears haveCoin. The way home needs an
 * ML_LaneVessel as parent, through which the house is found.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// Walks to coins on the paving and carries them home. Its rig looks to the right.
[NeedsComponent(typeof(NavAgent)), NeedsAnimation("moren"), NeedsAnimation("moren2"), NeedsAnimation("zou"), NeedsAnimation("zou2")]
public sealed class ML_Sniff : Toys
{
    Rig skAnim = null!;
    NavAgent agent = null!;

    /// On its way to it.
    public ML_Coin? tarCoin { get; internal set; }
    public bool haveCoin { get; internal set; }

    ML_LaneVessel? Lane => parentVessel as ML_LaneVessel;
    string Walk => haveCoin ? "zou2" : "zou";

    public override void InitAll()
    {
        base.InitAll();
        (skAnim, agent) = (Node.GetBelow<Rig>()!, Node.Get<NavAgent>()!);
        agent.onMove += OnMove;
        agent.onArrived += OnArrived;
    }

    public void StartMoveToCoin(ML_Coin coin)
    {
        tarCoin = coin;
        agent.StartNav(coin.pos);
    }

    public void MoveBackHome()
    {
        if (Lane is { } lane) agent.StartNav(lane.sniffHouse.sniffPoint.Position);
    }

    /// It was taken away.
    public void Stop()
    {
        agent.StopNav();
        tarCoin = null;
        Show(haveCoin ? "moren2" : "moren");
    }

    /// Also after it was tapped and has laughed.
    void OnMove(bool isRight)
    {
        skAnim.Node.SetLocalScaleX(isRight ? 1 : -1);
        // Anything but the two idle animations is left to play out, and a walk already showing is
        // not started anew.
        if (skAnim.Playing() is "moren" or "moren2") Show(Walk);
    }

    void OnArrived()
    {
        if (tarCoin is not null) PickUpCoin();
        else Lane?.sniffHouse.BackHome(this);
    }

    void PickUpCoin()
    {
        MyAnalytics.LogEvent("嗅嗅捡钱的次数");
        // Kept aside, because tarCoin is emptied before the coin is collected. With null there,
        // the next arrival counts as the one at home.
        var coin = tarCoin!;
        (haveCoin, tarCoin) = (true, null);
        Show(Walk);
        Lane?.CollectCoin(coin);
        MoveBackHome();
    }

    public void Show(string animation) => skAnim.Play(animation, loop: true);
}
