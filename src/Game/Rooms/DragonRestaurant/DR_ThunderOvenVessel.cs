using Mossmere.Stage;

namespace Mossmere.Game;

/// The oven. Its dragon strikes it with lightning when it is tapped, and what is inside steams.
public sealed class DR_ThunderOvenVessel : Vessel
{
    public MyCollButton? thunderBtn;
    public Rig? thunderDragonSkAnim;
    public Particles? thunderPs;

    public override void InitAll()
    {
        base.InitAll();
        thunderBtn?.OnMouseClick += OnClickDragon;
    }

    public void OnClickDragon()
    {
        MyAnalytics.LogEvent("烤箱龙的点击次数");
        thunderBtn!.BreatheOut(thunderDragonSkAnim);
        AudioManager.Instance.PlaySound(SoundType.thunderOvenDragon);
        // The oven itself is not there while its door is shut.
        RoutineUtils.ThisDelayCall(thunderBtn!, 0.6f, () =>
        {
            thunderPs?.Play();
            foreach (var item in childGoodss) HotSmoke.On(item);
        });
    }
}
