/*
 * Runs a wand from the moment a figure's hand takes it. OnInVessel locks the wand and registers
 * Vanish, then WandDoWork casts a timed spell on the figure or sets a light in the room. Either
 * way leads through FadeOut to Vanish, which makes the wand whole again and gives it to InTrash.
 * _unfinished marks a use that is still open. A wand whose vessel belongs to a wand machine is
 * handed to that machine's Offer in RebuildAnim.
 */
using Mossmere.Stage;
using static Mossmere.Game.CrystalMineCtrl;

namespace Mossmere.Game;

/// A gem wand. Given to a person or a big fairy it works for a few seconds, and then it is used up.
public sealed class CM_Wand : Toys
{
    /// <summary>
    /// In seconds. A light wand is gone after 3 + 0.5 = 3.5; a spell is cast for 5, and the fade
    /// follows its end.
    /// </summary>
    const float Working = 5, Shining = 3, Fading = 0.5f;

    static readonly Dictionary<int, SoundType> _lightSounds = new()
    {
        [MyConst.CM_cmLight_01] = SoundType.cmWand_green, [MyConst.CM_cmLight_02] = SoundType.cmWand_snow, [MyConst.CM_cmLight_03] = SoundType.cmWand_fire,
        [MyConst.CM_cmLight_05] = SoundType.cmWand_pinkStar, [MyConst.CM_cmLight_06] = SoundType.cmWand_heart,
    };

    /// It is at work, or fading.
    IDisposable? _unfinished;

    public CM_WandData wandData { get; private set; } = new();
    public Goods? workTarGoods { get; private set; }

    public override void InitAll()
    {
        base.InitAll();
        // Without a row for this baseId the wand keeps the data it has.
        wandData = configModel?.wandData.Find(row => row.baseId == saveEntity.id.baseId) ?? wandData;
        onInVessel += OnInVessel;
    }

    void OnInVessel(Vessel place)
    {
        if (place is not CharaInsideVessel { insideVesselPar: IHumanSize and Goods figure }) return;
        workTarGoods = figure;
        // If the wand changes hands during its work, the first registration stays, so that one
        // Vanish closes the whole use.
        _unfinished ??= FinishNow.Register(Vanish);
        SetWandCanTouch(false);
        WandDoWork(figure);
    }

    public void WandDoWork(Goods figure)
    {
        MyAnalytics.LogEvent("使用宝石魔杖的次数");
        switch (wandData.workType)
        {
            case WandWorkType.turnHuge: Enchant(figure, new Resized { size = 2 }, SoundType.cmWand_huge); break;
            case WandWorkType.turnMini: Enchant(figure, new Resized { size = 0.5f }, SoundType.cmWand_mini); break;
            case WandWorkType.turnInvisibly: Enchant(figure, new Invisible(), SoundType.cmWand_invisibly); break;
            case WandWorkType.addEffect: Shine(figure); break;
        }
    }

    /// A figure that changes its shape hands the wand on to its twin, where it begins anew.
    void Enchant(Goods figure, Spell spell, SoundType sound)
    {
        AudioManager.Instance.PlaySound(sound);
        Spell.Cast(figure, spell, Working, () =>
        {
            // A spell on a figure that the wand has since left must not end it: workTarGoods is by
            // then another figure, or null after InTrash.
            if (workTarGoods == figure) FadeOut();
        });
    }

    void Shine(Goods figure)
    {
        // An effect without an entry here stays silent, but its light is still made.
        if (_lightSounds.TryGetValue(wandData.effectBaseId, out var sound)) AudioManager.Instance.PlaySound(sound);
        if (SpawnManager.Instance.CreateObject_Temp(wandData.effectBaseId, MyGlobal.Instance.activeRoom_Tf) is { } light)
        {
            (light.entityBase.localScale, light.entityBase.pos) = (new(4), new(figure.pos.X, SceneProperty.Instance.camPos.Y, -6));
            light.obj.SetSortingOrder(5);
        }
        Tweens.Delay(Node, Shining, FadeOut);
    }

    void FadeOut()
    {
        foreach (var picture in Node.GetAllBelow<Sprite>()) picture.FadeTo(0, Fading);
        Tweens.Delay(Node, Fading, Vanish);
    }

    void Vanish()
    {
        // Both the delayed call and FinishNow can lead here; whichever comes second finds null and
        // leaves.
        if (_unfinished is null) return;
        _unfinished.Dispose();
        _unfinished = null;
        Node.KillTweens();
        // A fade may be cut short at any point, so the pictures get their full alpha back, hidden
        // ones too, or the wand would return faint.
        foreach (var picture in Node.GetAllBelow<Sprite>(inactiveToo: true))
        {
            picture.Node.KillTweens();
            picture.Alpha = 1;
        }
        // Before InTrash, while parentVessel is still the hand that OnInVessel locked.
        SetWandCanTouch(true);
        InTrash();
    }

    public void SetWandCanTouch(bool canTouch)
    {
        SetCanTouch(canTouch);
        parentVessel?.SetVesselCanUse(canTouch);
    }

    public override void InTrash()
    {
        base.InTrash();
        workTarGoods = null;
    }

    public override void RebuildAnim()
    {
        if (parentVessel?.Node.GetAbove<CM_WandCreateMachine>() is not { } machine)
        {
            base.RebuildAnim();
            return;
        }
        HitSth.Instance.RebuildAnim_JustScale(this, null);
        machine.Offer(this);
    }
}
