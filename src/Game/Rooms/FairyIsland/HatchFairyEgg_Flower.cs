/*
 * Opens the great flower and makes the fairy that rises from it. The bed first calls
 * RemoveChildFairy and ResetFlower, then runs OpenFlower, which creates the fairy in the lowered
 * crePointVessel and lifts that vessel to endLPos. FinishAtOnce brings about the same end without
 * the waiting. It knows from _rising, which is set only during the rise, whether the fairy was
 * made already.
 */
using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The great flower of a hatching bed. A hatched fairy waits in its heart until somebody takes it.
public sealed class HatchFairyEgg_Flower : Component
{
    const string Asleep = "moren", Opening = "kai", Open = "kaihua", Stir = "dianji";
    const float RiseTime = 1.5f;

    public Rig flowerSkAnim = null!;
    public Particles ps = null!;
    /// Where the fairy is, and where it has risen to.
    public Vessel crePointVessel = null!;
    public Vector3 endLPos;

    Vector3 _startLPos;
    PetFairy? _rising;
    /// It is shown off when it has risen.
    bool _isNewInBook;

    protected override void OnFirstFrame() => Node.Get<MyCollButton>()?.OnMouseClick += OnClick;

    public void Init_DoneData()
    {
        // Read before the vessel is moved below, since OpenFlower lowers it to this place again.
        _startLPos = crePointVessel.Node.LocalPosition;
        if (crePointVessel.childGoodss.Count == 0) return;
        crePointVessel.Node.LocalPosition = endLPos;
        flowerSkAnim.Play(Open);
    }

    void OnClick()
    {
        // Only a sleeping flower stirs, so a tap can't break into the opening or shut an open
        // flower.
        if (flowerSkAnim.Now?.Name != Asleep) return;
        AudioManager.Instance.PlaySound(SoundType.flower);
        flowerSkAnim.PlayOnce(Stir, Asleep);
    }

    public void ResetFlower()
    {
        if (flowerSkAnim.Now?.Name != Open) return;
        flowerSkAnim.PlayOnce(Opening, Asleep, backwards: true);
    }

    /// Whoever still sits in the flower must make room.
    public void RemoveChildFairy()
    {
        // Takes the first one until none is left; this ends only because OutVessel removes him
        // from the list.
        while (crePointVessel.childGoodss is [var fairy, ..])
        {
            fairy.OutVessel(true);
            fairy.HitVessel(fairy.pos.Flat() + new Vector2(Chance.Between(1, 3), Chance.Between(-1, 1)));
        }
    }

    /// Until the egg's fairy has risen.
    public IEnumerator OpenFlower(PetFairyEgg egg)
    {
        ps.Play();
        var opening = flowerSkAnim.Play(Opening);
        yield return Wait.Seconds(opening?.Length ?? 0);
        flowerSkAnim.Play(Open);
        crePointVessel.Node.LocalPosition = _startLPos;
        _rising = CreatPetFairy(egg);
        _rising?.StopFly();
        // Nobody can take the fairy out while its vessel is moving; Risen allows it again.
        _rising?.SetCanTouch(false);
        AudioManager.Instance.PlayVoice_limitTimes(SoundType.c_hatchedEgg);
        yield return crePointVessel.Node.LocalMoveTo(endLPos, RiseTime);
        // Must be read before Risen, which clears _rising.
        var baseId = _rising?.saveEntity.id.baseId ?? 0;
        Risen();
        if (_isNewInBook) GameUI.Instance.ShowUI_DisallowMultiple(UIPanelEnum.UI_DisplayHandBookPiecePanel, baseId);
    }

    void Risen()
    {
        ps.StopEmitting();
        _rising?.SetCanTouch(true);
        _rising?.FloatAnim(false);
        _rising = null;
    }

    public void FinishAtOnce(PetFairyEgg egg)
    {
        // With no fairy rising, whoever sits here is from an earlier egg and makes room. One that
        // is rising is kept, so an egg never gives two.
        if (_rising is null) RemoveChildFairy();
        _rising ??= CreatPetFairy(egg);
        crePointVessel.Node.KillTweens();
        crePointVessel.Node.LocalPosition = endLPos;
        flowerSkAnim.Play(Open);
        Risen();
    }

    PetFairy? CreatPetFairy(PetFairyEgg egg)
    {
        MyAnalytics.LogEvent("孵蛋的次数");
        if (ConfigManager.Instance.GetConfigModelItem(egg.saveEntity.id.baseId) is not MagicPropConfigModel { tarPetFairyBaseId: var baseId }) return null;
        if (SpawnManager.Instance.CreateObject(baseId, crePointVessel.Node)?.entityBase is not PetFairy fairy) return null;
        if (egg.ComesBack) fairy.eggId = egg.saveEntity.id;
        crePointVessel.InVessel_Rebuild(fairy);
        (fairy.localPos, fairy.localAngle) = (default, default);
        _isNewInBook = UI_HandBook.UnlockTar(baseId);
        return fairy;
    }
}
