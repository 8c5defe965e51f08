/*
 * Collects ingredients until the four kinds are in, then turns them into a bottle. A drop into
 * potionVessel reaches OnAddPotion, which records the ingredient at once and leaves its sinking to
 * TakeIn; the routine that carries step 4 calls Brew. Brew hands the record to a new
 * ML_PotionShape, and DropPotinShape lifts it out until Land lets it go. The vessel is closed from
 * the fourth kind until Land, so that nothing joins a brew under way. Init_DoneData picks up from
 * the stored potionInfoList.
 */
using System.Collections;
using System.Numerics;
using Mossmere.Stage;
using SkiaSharp;

namespace Mossmere.Game;

/// The cauldron. Four kinds of ingredients make a bottle that turns its drinker into somebody else.
[NeedsChild("potionVessel")]
public sealed class ML_MagicPot : BasicEntity
{
    /// What an ingredient decides about the drinker.
    public enum PotionTitleType { face, racial, skin, clothes }

    public struct PotionInfo
    {
        public PotionTitleType titleType;
        public int potionIndex;
        public Color potionColor;
    }

    const float SinkTime = 1, Deep = -1, Shrunk = 0.5f;
    static readonly SoundType[] _steps = [SoundType.elem_1, SoundType.elem_2, SoundType.elem_3, SoundType.elem_4];

    /// Each shines when an ingredient of its kind is in.
    public Sprite faceHintSR = null!, racialHintSR = null!, skinHintSR = null!, clothesHintSR = null!;

    Vessel potionVessel = null!;

    /// Since the last bottle, one of each kind.
    public List<PotionInfo> potionInfoList { get; internal set; } = [];

    /// <summary>
    /// Remember keeps one entry a kind, so four entries mean that the four kinds are there.
    /// </summary>
    bool IsFull => potionInfoList.Count >= _steps.Length;
    /// <summary>
    /// In the order of PotionTitleType, because the kind's number is the index here: skin is 2 and
    /// gives skinHintSR.
    /// </summary>
    Sprite[] Signs => [faceHintSR, racialHintSR, skinHintSR, clothesHintSR];

    public override void InitAll()
    {
        base.InitAll();
        potionVessel = Node.Part<Vessel>("potionVessel");
        potionVessel.onChildAdded += OnAddPotion;
        foreach (var sign in Signs) sign.Node.IsOn = false;
    }

    /// What was due when the room was left is brewed now.
    public override void Init_DoneData()
    {
        base.Init_DoneData();
        foreach (var info in potionInfoList) Signs[(int)info.titleType].Node.IsOn = true;
        // The list is still full here if the fourth ingredient was recorded but Brew, which
        // empties it, had not run.
        if (IsFull) Brew();
    }

    void OnAddPotion(Goods inGoods)
    {
        if (inGoods is not ML_PotionElem elem) return;
        MyAnalytics.LogEvent("给魔药锅放材料的次数");
        AudioManager.Instance.PlaySound(SoundType.magicPodAddElem);
        // Recorded before the count is read below: the first kind gives step 1, and a second one
        // of a kind repeats the step of the current count.
        Remember(elem.potionInfo);
        elem.SetCanTouch(false);
        potionVessel.SetVesselCanUse(!IsFull);
        Run(TakeIn(elem, potionInfoList.Count));
    }

    /// A second one of a kind only changes its number.
    void Remember(PotionInfo info)
    {
        // A repeated kind keeps its place and its colour in the list, and the bottle's tint
        // depends on both.
        var known = potionInfoList.FindIndex(other => other.titleType == info.titleType);
        if (known < 0) potionInfoList.Add(info);
        else potionInfoList[known] = potionInfoList[known] with { potionIndex = info.potionIndex };
    }

    /// The last may be in before the one that fell from higher up.
    IEnumerator TakeIn(ML_PotionElem elem, int step)
    {
        // InTrash is handed over before the first wait and is due when the shrinking ends.
        var sinking = FinishNow.Register(elem.InTrash);
        yield return HitSth.Plunge(elem, default);
        elem.moveY_Tween = elem.Node.LocalMoveYTo(Deep, SinkTime);
        elem.scaleTween = elem.Node.ScaleTo(Shrunk, SinkTime).OnComplete(sinking.End);
        PlayLightAnim(true);
        AudioManager.Instance.PlaySound(_steps[step - 1], 0.5f, false);
        LightUp(Signs[(int)elem.potionInfo.titleType]);
        if (step == _steps.Length) Brew();
    }

    static void LightUp(Sprite sign)
    {
        sign.Node.IsOn = true;
        sign.Alpha = 0;
        sign.FadeTo(1, 0.2f);
        SpawnManager.Instance.CreatEffect(EffectBaseIdType.unlockStar, sign.Node.Parent, sign.Node.Position);
    }

    /// In any colour if none is given.
    public void PlayLightAnim(bool isShowStar, Color? lightColor = null)
    {
        if (SpawnManager.Instance.CreateObject_Temp(MyConst.ML_potLightAnim, Node, potionVessel.pos) is not { obj: var flash }) return;
        var colour = lightColor ?? Color.From(SKColor.FromHsv(Chance.Between(0, 360), 89, 100));
        foreach (var light in flash.GetAllBelow<Sprite>()) light.Tint = colour;
        flash.GetBelow<Particles>(inactiveToo: true)?.Node.IsOn = isShowStar;
    }

    void Brew()
    {
        potionVessel.SetVesselCanUse(false);
        MyAnalytics.LogEvent("合成变身药水的次数");
        if (SpawnManager.Instance.CreateObject(MyConst.ML_potionShape, Node, potionVessel.pos)?.entityBase is not ML_PotionShape bottle) return;
        // A copy, since the bottle keeps the list it is given and the next line empties this one.
        bottle.SetPotionInfo([.. potionInfoList]);
        potionInfoList.Clear();
        Run(DropPotinShape(bottle));
    }

    /// It rises out of the brew and lands beside the cauldron.
    IEnumerator DropPotinShape(ML_PotionShape potionShape)
    {
        var rising = FinishNow.Register(() => Land(potionShape));
        potionShape.SetCanTouch(false);
        // Unseen at scale 0 for the first second, it then grows within 0.3 seconds and rises for a
        // whole one, to one unit above the vessel, while the signs fade. Land is due after 2
        // seconds.
        potionShape.localScale = default;
        yield return Wait.Seconds(1);
        foreach (var sign in Signs) sign.FadeTo(0, 1);
        potionShape.scaleTween = potionShape.Node.ScaleTo(potionShape.defScale, 0.3f);
        potionShape.moveY_Tween = potionShape.Node.LocalMoveYTo(potionVessel.localPos.Y + 1, 1);
        yield return Wait.Seconds(1);
        rising.End();
    }

    void Land(ML_PotionShape potionShape)
    {
        potionShape.KillTweens();
        // The killed tween may have stopped anywhere below full size, so the scale is set
        // outright.
        potionShape.localScale = potionShape.defScale;
        potionShape.SetCanTouch(true);
        potionShape.HitVessel(new Vector2(pos.X + Chance.Between(-1, 1), pos.Y));
        potionVessel.SetVesselCanUse(true);
    }
}

public class ML_MagicPotSaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner);

public class ML_MagicPotSaveData : BasicSaveData
{
    [OfThing] public List<ML_MagicPot.PotionInfo> potionInfoList = [];
}
