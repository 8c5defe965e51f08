using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The cage in which the princess sleeps, guarded by bats. Whoever is in it can be taken out when she is free.
public sealed class CA_CageVessel : Vessel
{
    const float LightTime = 1, RushTime = 3, Rush = 3;

    public List<CA_Bat> bats = [];
    public Sprite darkCircle = null!, lightCircle = null!;
    public Particles darkPs = null!, lightPs = null!;
    /// Its bars.
    public Node shut = null!, open = null!;

    Castle? castle;
    int batsAudioId;

    /// Above the middle of whoever is in it.
    Vector2 Guarded => (childGoodss is [var first, ..] ? first.this_Coll2D! : this_Coll2D!).Bounds.Centre + new Vector2(0, 0.1f);

    public override void InitAll()
    {
        base.InitAll();
        castle = Node.GetAbove<Castle>();
        castle?.onSavedPrincess += OnSavedPrincess;
        EventManager.Instance.Register(EventID.Init_Done, Init_Done);
    }

    void Init_Done()
    {
        var isFree = castle is { isSavedPrincess: true };
        ShowFree(isFree);
        darkCircle.Node.IsOn = !isFree;
        (isFree ? lightPs : darkPs).Play();
        (isFree ? darkPs : lightPs).StopAndClear();
        foreach (var bat in bats)
            if (isFree) bat.Node.IsOn = false;
            else if (childGoodss.Count > 0) bat.StartFly(Guarded);
        if (isFree) return;
        batsAudioId = AudioManager.Instance.PlaySound_3D(SoundType.near_bats, pos.Flat(), loop: true);
    }

    void ShowFree(bool isFree)
    {
        foreach (var inside in childGoodss) inside.SetCanTouch(isFree);
        (childGoodss.FirstOrDefault() as CA_Princess)?.SwitchAnim(isFree ? CA_Princess.anim_Idle : CA_Princess.anim_sleep, true);
        (lightCircle.Node.IsOn, open.IsOn, shut.IsOn) = (isFree, isFree, !isFree);
    }

    void OnSavedPrincess(bool isInit)
    {
        if (isInit) return;
        MyAnalytics.LogEvent("解救出公主的次数");
        AudioManager.Instance.StopSound(batsAudioId);
        AudioManager.Instance.PlaySound(SoundType.princessHappy);
        ShowFree(true);
        lightCircle.Alpha = 0;
        lightCircle.FadeTo(1, LightTime).OnComplete(() => darkCircle.Node.IsOn = false);
        darkPs.StopEmitting();
        lightPs.Pace = Rush;
        lightPs.Play();
        Tweens.Value(lightPs, () => lightPs.Pace, pace => lightPs.Pace = pace, 1, LightTime).After(RushTime);
        foreach (var bat in bats) bat.FlyAway(Guarded, () => bat.Node.IsOn = false);
    }

    public override void OnCollect()
    {
        base.OnCollect();
        AudioManager.Instance.StopSound(batsAudioId);
    }
}
