using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A vortex in a tree that brings a fairy egg for a film. Its button shows only while no egg waits in it.
public sealed class FI_TreeVortex : Vessel
{
    const float GrowTime = 1;

    public MyCollButton adsBtn = null!;

    public override void InitAll()
    {
        base.InitAll();
        adsBtn.OnMouseClick += () => RewardedAds.Instance.ShowAds(AdsCreatEgg);
        onChildRemoved += _ => ShowButton();
        EventManager.Instance.Register(EventID.Init_Done, ShowButton);
    }

    void ShowButton() => adsBtn.Node.IsOn = childGoodss.Count == 0;

    void AdsCreatEgg()
    {
        if (IsGone || childGoodss.Count > 0) return;
        if (SpawnManager.Instance.CreateObject(Chance.AnyOf(MyConst.allFairyEggs), Node, pos)?.entityBase is not Goods egg) return;
        InVessel_Rebuild(egg);
        ShowButton();
        egg.SetCanTouch(false);
        // It grows out of its middle.
        var par = new Node("par", Node) { Layer = Node.Layer };
        egg.HangBelow(par);
        egg.localPos = new(0, -egg.size.Y / 2, 0);
        par.LocalScale = default;
        var bringing = FinishNow.Register(() =>
        {
            par.KillTweens();
            par.LocalScale = Vector3.One;
            egg.SetCanTouch(true);
            egg.OutVessel(false);
            egg.localScale = egg.defScale;
            egg.HitVessel();
            par.Remove();
        });
        par.ScaleTo(1, GrowTime).OnComplete(bringing.End);
    }
}
