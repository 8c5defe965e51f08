/*
 * Holds a cage shut until OnUnlock runs, called by the key vessel with the key or by the film
 * button with null. The saved wasUnlocked decides whether the key vessel takes a key, whether
 * closing the cage locks it, and whether the film button shows. Travellers found at the first
 * setup are kept from travelling until OnUnlock releases them. The cage's vessel also limits how
 * many figures fit inside.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A cage that stays shut until its key is turned, or a film watched. Who was locked in stays here until then, and is free to travel afterwards.
[NeedsChild("cageVessel"), NeedsChild("keyVessel"), NeedsChild("cage"), NeedsChild("hintBubblePoint")]
public sealed class FI_Cage : MulEntity
{
    const float KeyHintDelay = 3, StarHintDelay = 0.5f;
    const int KeyHintOrder = 3010;

    public MyCollButton? needKeyVoiceBtn;

    List<Id> defLockTarIdList = [];
    FI_CageVessel cageVessel = null!;
    KeyVessel keyVessel = null!;
    OpenCloseShelf_Coll openCloseShelf = null!;
    Node hintBubblePoint = null!;

    public bool wasUnlocked { get; private set; }

    public override void InitAll()
    {
        base.InitAll();
        cageVessel = Node.Part<FI_CageVessel>("cageVessel");
        keyVessel = Node.Part<KeyVessel>("keyVessel");
        openCloseShelf = Node.Part<OpenCloseShelf_Coll>("cage");
        hintBubblePoint = Node.Child("hintBubblePoint")!;
        keyVessel.onUnlockLock += OnUnlock;
        openCloseShelf.onOpenCloseShelf += OnOpenCloseShelf;
        needKeyVoiceBtn?.OnMouseClick += () => AudioManager.Instance.PlayVoice(SoundType.c_needKey);
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        keyVessel.SetVesselCanUse(!wasUnlocked);
        if (SaveManager.Instance.isSaveInitData) KeepPrisoners();
    }

    IEnumerable<BagBanGoods_Back> Travellers => cageVessel.childGoodss.OfType<BagBanGoods_Back>();

    void KeepPrisoners()
    {
        foreach (var prisoner in Travellers)
        {
            prisoner.SetTravels(false);
            defLockTarIdList.Add(prisoner.saveEntity.id);
        }
    }

    void OnOpenCloseShelf(bool isOpen)
    {
        // Closing locks only before the first unlocking. Afterwards the cage opens and shuts
        // freely, without voice button or key hint.
        var isLocked = !isOpen && !wasUnlocked;
        needKeyVoiceBtn?.Node.IsOn = isLocked;
        if (isLocked)
        {
            // The shelf no longer answers by itself; OnUnlock makes it usable again.
            openCloseShelf.SetCanUse(false);
            HintBubble.Of(hintBubblePoint, default, KeyHintOrder)?.ShowHint(HintBubbleType.key_flower, KeyHintDelay);
        }
        MudSlab.ShowStarHints(cageVessel, isOpen, StarHintDelay);
    }

    /// Without a key after a film. The cage gives the key back itself.
    public bool OnUnlock(Goods? key)
    {
        // Set before the shelf is opened, because OnOpenCloseShelf reads it to tell shut from
        // locked.
        wasUnlocked = true;
        keyVessel.SetVesselCanUse(false);
        openCloseShelf.SetCanUse(true);
        openCloseShelf.ChangeState(true, false);
        HintBubble.Below(hintBubblePoint)?.HideHint();
        // The handbook panel is shown just for those for whom UnlockTar returns true.
        foreach (var goods in cageVessel.childGoodss)
            if (UI_HandBook.UnlockTar(goods.saveEntity.id.baseId)) GameUI.Instance.ShowUI_DisallowMultiple(UIPanelEnum.UI_DisplayHandBookPiecePanel, goods.saveEntity.id.baseId);
        foreach (var prisoner in Travellers) prisoner.SetTravels(true);
        defLockTarIdList.Clear();
        // After a film there is no key to give back. A real key is taken out of its vessel and
        // dropped 0.1 below the cage's position.
        if (key is null) return false;
        key.OutVessel(false);
        key.HitVessel(pos.Flat() - new Vector2(0, 0.1f));
        return false;
    }
}

public class FI_CageSaveEntity(EEntityType type, IEntityBase owner) : MulSaveEntity(type, owner);

public class FI_CageSaveData : MulSaveData
{
    [OfThing] public bool wasUnlocked;
    /// Who was locked in from the start.
    [OfThing] public List<Id> defLockTarIdList = [];
}

/// The inside of a cage. A fourth figure pushes the oldest out.
public sealed class FI_CageVessel : Vessel
{
    const int Room = 3;

    public override Goods? PutInSth(Goods goods)
    {
        // Counted before the newcomer is in: with three figures inside, the first in the list
        // leaves, and only then does the base class put the new one in. Other things inside do not
        // count.
        if (childGoodss.FindAll(inside => inside is Character or BigFairy) is { Count: >= Room } figures)
        {
            OutVessel(figures[0]);
            OutGoodsMove(figures[0]);
        }
        return base.PutInSth(goods);
    }
}

/// Opens a cage for a film.
public sealed class FI_AdsUnlockCageBtn : MyCollButton
{
    const float StarHeight = 2.3f;

    /// <summary>
    /// Must be set before InitAll, which looks up the key vessel through it.
    /// </summary>
    public FI_Cage cage = null!;

    public override void InitAll()
    {
        base.InitAll();
        OnMouseClick += OnClick;
        cage.Node.Part<KeyVessel>("keyVessel").onChildAddedFin += _ => Node.IsOn = false;
        EventManager.Instance.Register(EventID.Init_Done, Init_Done);
    }

    void Init_Done() => Node.IsOn = !cage.wasUnlocked;

    void OnClick() => RewardedAds.Instance.ShowAds(() =>
    {
        // While the film ran, the key may have been turned or this button removed; then there is
        // nothing left to unlock.
        if (IsGone || cage.wasUnlocked) return;
        AudioManager.Instance.PlaySound(SoundType.unlockFurniture);
        SpawnManager.Instance.CreatEffect(EffectBaseIdType.unlockStar, cage.Node, cage.pos + new Vector3(0, StarHeight, 0));
        cage.OnUnlock(null);
        Node.IsOn = false;
    });
}
