/*
 * Carries the record of a brew to whoever drinks it. SetPotionInfo takes the ingredients and mixes
 * the tint from them. OnEatFood looks up the racial number in _races and either lets an
 * ML_ShapeAvatar take the drinker's place through Change, or puts the bottle back through
 * ComeBackOut. InTrash does nothing until Change has set allowInTrash, so a bottle that changed
 * nobody stays.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// A bottle from the cauldron. Only drinking uses it up.
[NeedsChild("colorSR")]
public sealed class ML_PotionShape : Food
{
    static readonly SoundType[] _goblins = [SoundType.potion_goblin1, SoundType.potion_goblin2, SoundType.potion_goblin3, SoundType.potion_goblin4];

    /// What its number of the racial kind makes of the drinker, and how that sounds.
    static readonly Dictionary<int, (int BaseId, SoundType[] Sounds)> _races = new()
    {
        [1] = (MyConst.ML_shape_human, _goblins),
        [2] = (MyConst.ML_shape_cat, [SoundType.potion_cat1, SoundType.potion_cat2, SoundType.potion_cat3]),
        [3] = (MyConst.ML_shape_elf, _goblins),
        [4] = (MyConst.ML_shape_slime, [SoundType.potion_slime1, SoundType.potion_slime2, SoundType.potion_slime3, SoundType.potion_slime4]),
    };

    bool allowInTrash;
    Sprite colorSR = null!;

    public List<ML_MagicPot.PotionInfo> potionInfoList { get; internal set; } = [];

    public override void InitAll()
    {
        base.InitAll();
        colorSR = Node.Part<Sprite>("colorSR");
        onEatFood += OnEatFood;
    }

    /// The later ingredients colour it most.
    public void SetPotionInfo(List<ML_MagicPot.PotionInfo> potionInfoList)
    {
        this.potionInfoList = potionInfoList;
        // Each step halves what came before, so four colours weigh 1/8, 1/8, 1/4 and 1/2, and
        // alpha is that of the first. The list must not be empty, or Aggregate throws.
        colorSR.Tint = potionInfoList.Select(info => info.potionColor).Aggregate((mix, next) => new((mix.R + next.R) / 2, (mix.G + next.G) / 2, (mix.B + next.B) / 2, mix.A));
    }

    public override void TouchDown()
    {
        base.TouchDown();
        if (!IsInTab) AudioManager.Instance.PlayVoice_limitTimes(SoundType.c_clickPotion);
    }

    void OnEatFood(Vessel vessel)
    {
        // Without a racial entry Find gives a default record with number 0, which _races does not
        // have, so the bottle comes back out.
        var race = potionInfoList.Find(info => info.titleType == ML_MagicPot.PotionTitleType.racial).potionIndex;
        if (vessel.Node.GetAbove<Goods>() is { } drinker && CanChange(drinker) && _races.TryGetValue(race, out var shape)) Change(drinker, shape);
        else ComeBackOut();
    }

    /// <summary>
    /// The vessel condition holds for the four types alike, since "or" belongs to the pattern and
    /// binds before &amp;&amp;.
    /// </summary>
    static bool CanChange(Goods drinker) => drinker is Character or BigFairy or Chara_Animal or ML_Witch && drinker.parentVessel is not IBagBanContentVessel;

    void Change(Goods drinker, (int BaseId, SoundType[] Sounds) shape)
    {
        AudioManager.Instance.PlaySound(AudioManager.RandomSoundType(shape.Sounds));
        (SpawnManager.Instance.CreateObject_Temp(shape.BaseId, MyGlobal.Instance.activeRoom_Tf, drinker.pos)?.entityBase as ML_ShapeAvatar)?.SwitchSkin(drinker, potionInfoList);
        allowInTrash = true;
        InTrash();
    }

    /// The mouth has drawn it in, but nobody was changed.
    void ComeBackOut()
    {
        OutVessel(false);
        SetCanTouch(true);
        HitVessel();
    }

    public override void InTrash()
    {
        if (!allowInTrash) return;
        allowInTrash = false;
        // A new list instead of Clear, because the avatar was handed the old one.
        potionInfoList = [];
        colorSR.Tint = Color.White;
        base.InTrash();
    }
}

public class ML_PotionShapeSaveEntity(EEntityType type, IEntityBase owner) : FoodSaveEntity(type, owner);

public class ML_PotionShapeSaveData : FoodSaveData
{
    [OfThing] public List<ML_MagicPot.PotionInfo> potionInfoList = [];
}
