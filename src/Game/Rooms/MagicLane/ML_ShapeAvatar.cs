using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Somebody else for a while: takes the place of whoever drank a potion, also in the child's hand, and gives it back.
[NeedsComponent(typeof(Rig)), NeedsAnimation("kaixin"), NeedsAnimation("moren")]
public sealed class ML_ShapeAvatar : Toys
{
    const float Lasts = 5;
    static readonly string[] _hues = ["rose", "honey", "mere"];

    Rig skAnim = null!;
    Goods? tarGoods;

    public override void InitAll()
    {
        base.InitAll();
        skAnim = Node.GetBelow<Rig>()!;
    }

    public void SwitchSkin(Goods tarGoods, List<ML_MagicPot.PotionInfo> potionInfoList)
    {
        foreach (var info in potionInfoList) Wear(info.titleType, info.potionIndex);
        this.tarGoods = tarGoods;
        Run(Replace());
    }

    /// The names of the rig's slots begin with what they show, and a picture's name tells its number or its hue.
    void Wear(ML_MagicPot.PotionTitleType kind, int index)
    {
        foreach (var (slot, picture) in skAnim.Slots)
            if (kind == ML_MagicPot.PotionTitleType.skin && slot.StartsWith("pifu")) skAnim.SetPicture(slot, $"{picture.Split('@')[0]}@{_hues[Math.Clamp(index, 1, _hues.Length) - 1]}");
            else if (kind == ML_MagicPot.PotionTitleType.face && slot.StartsWith("wuguan")) skAnim.SetPicture(slot, picture.Replace("wuguan1", $"wuguan{index}"));
            else if (kind == ML_MagicPot.PotionTitleType.clothes && slot.StartsWith("yifu")) skAnim.SetPicture(slot, picture.Replace("yifu1", $"yifu{index}"));
    }

    IEnumerator Replace()
    {
        var drinker = tarGoods!;
        var changed = FinishNow.Register(ChangeBack);
        Exchange(drinker, this);
        drinker.Node.IsOn = false;
        skAnim.Play("kaixin");
        skAnim.Queue("moren", loop: true);
        yield return Wait.Seconds(Lasts);
        changed.End();
    }

    void ChangeBack()
    {
        if (tarGoods is not { IsGone: false } drinker) return;
        tarGoods = null;
        drinker.Node.IsOn = true;
        Exchange(this, drinker);
        InTrash();
    }

    /// One gives the other its place, or the finger that holds it.
    static void Exchange(Goods old, Goods next)
    {
        SpawnManager.Instance.CreatEffect(EffectBaseIdType.smoke_Chara, null, old.pos);
        if (old.FingerID >= 0)
        {
            next.pos = old.pos;
            TouchFrame.Instance.AddTouchItem_Down(next, old.FingerID);
            TouchFrame.Instance.RemoveTouchItem_Up(old, true);
            old.OutVessel(true);
            old.KillTweens();
            return;
        }
        var (place, vessel) = (old.Node.Parent!.ToWorld(old.endlocalPos), old.parentVessel);
        old.OutVessel(true);
        old.KillTweens();
        next.KillTweens();
        next.pos = place;
        if (vessel is null) next.HangBelow(RoomBase.Instance?.GroundPar);
        else if (next.hitTitles.Contains(vessel.Mytitle)) vessel.InVessel_Rebuild(next);
        else next.HitVessel();
    }
}
