using Mossmere.Stage;

namespace Mossmere.Game;

/// The statue takes the colour of the ore stone in its dish. For the first one it gives what it has kept.
[NeedsChild("bulingPs"), NeedsChild("gloden"), NeedsChild("creatPoint"), NeedsComponent(typeof(Sprite))]
public sealed class Rm_PoolOreStoneVessel : CM_OreStoneVessel
{
    /// How the statue looks with a stone of one colour. One for each stands beside this.
    public sealed class StatueDetail : Component
    {
        public SpOreColorType oreColorType;
        [Names(AssetKind.Picture)] public string statueSpr = "";
    }

    const float FadeTime = 1;

    public Particles colorPointPs = null!;
    /// Holds the present until it is given.
    public Vessel ballDefVessel = null!;

    Particles bulingPs = null!;
    Sprite downSR = null!, upSR = null!;
    string defSpr = "";

    public override void InitAll()
    {
        base.InitAll();
        bulingPs = Node.Part<Particles>("bulingPs");
        (downSR, upSR) = (Node.Get<Sprite>()!, Node.Part<Sprite>("gloden"));
        upSR.Alpha = 0;
        defSpr = downSR.Picture;
        onChildAdded += ChildAdded;
        onChildRemoved += ChildRemoved;
        EventManager.Instance.Register(EventID.Init_Done, Init_Done);
        EventManager.Instance.Register(EventID.SaveRoomData_BeforeB, () => SetFree(true));
    }

    void Init_Done()
    {
        if (childGoodss is [var stone, ..]) downSR.Picture = StatueOf(stone);
    }

    string StatueOf(Goods stone) => Node.GetAll<StatueDetail>().Find(detail => detail.oreColorType == (stone as IOreStone)?.oreColorType)?.statueSpr ?? defSpr;

    void ChildAdded(Goods stone)
    {
        stone.CountUse();
        MyAnalytics.LogEvent("雕像镶嵌宝石的次数");
        AudioManager.Instance.PlaySound(SoundType.statueOreStone);
        colorPointPs.Play();
        bulingPs.Play();
        // As long as it changes, its stone cannot.
        SetFree(false);
        Turn(StatueOf(stone)).OnComplete(() => SetFree(true));
        if (ballDefVessel.childGoodss is [var present, ..]) Give(present);
    }

    void ChildRemoved(Goods stone)
    {
        colorPointPs.StopEmitting();
        bulingPs.StopEmitting();
        SetFree(true);
        Turn(defSpr);
    }

    Tween Turn(string statue) => downSR.To(upSR, statue, FadeTime);

    void Give(Goods present)
    {
        present.OutVessel(true);
        ShowSpecial.Present(present, Node.Child("creatPoint")!.Position, present.HitVessel);
    }
}
