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
        // As small as everybody on a miniature board.
        onInVessel += vessel => scaleTween = Node.ScaleTo(defScale * (vessel is MiniPlayVessel ? Character.HalfSize : 1), 0.1f);
    }

    public void SwitchSkin(Goods tarGoods, List<ML_MagicPot.PotionInfo> potionInfoList)
    {
        Wear(potionInfoList);
        localScale = defScale;
        this.tarGoods = tarGoods;
        Run(Replace());
    }

    /// The rig's pictures are those of number 1: of a skin in the first hue, of a face and of clothes with their number in the name.
    void Wear(List<ML_MagicPot.PotionInfo> potionInfoList)
    {
        int NumberOf(ML_MagicPot.PotionTitleType kind) => Math.Clamp(potionInfoList.Find(info => info.titleType == kind).potionIndex, 1, _hues.Length);
        var (skin, face, clothes) = (_hues[NumberOf(ML_MagicPot.PotionTitleType.skin) - 1], NumberOf(ML_MagicPot.PotionTitleType.face), NumberOf(ML_MagicPot.PotionTitleType.clothes));
        foreach (var (slot, picture) in skAnim.Slots)
            skAnim.SetPicture(slot, picture.Replace("@" + _hues[0], "@" + skin).Replace("wuguan1", $"wuguan{face}").Replace("yifu1", $"yifu{clothes}"));
    }

    IEnumerator Replace()
    {
        var drinker = tarGoods!;
        var changed = FinishNow.Register(ChangeBack);
        Exchange(drinker, this);
        drinker.Node.IsOn = false;
        skAnim.PlayOnce("kaixin", "moren");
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
        var vessel = old.parentVessel;
        var place = vessel?.PlaceOf(old) ?? old.Node.Parent!.ToWorld(old.endlocalPos);
        old.OutVessel(true);
        old.KillTweens();
        next.KillTweens();
        next.pos = place;
        if (vessel is null) next.HangBelow(RoomBase.Instance?.GroundPar);
        else if (next.hitTitles.Contains(vessel.Mytitle)) vessel.InVessel(next, place);
        else next.HitVessel();
    }
}
