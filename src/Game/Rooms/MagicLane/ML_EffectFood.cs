/*
 * Plays a joke on the person who eats this food. OnEatFood finds the eater through the mouth, logs
 * the effect and hands it to Work half a second later. Work picks sound, face or spell by
 * effectType; PullFace brings the usual face back after its time, and Speak chooses the voice by
 * gender.
 */
namespace Mossmere.Game;

/// A joke candy or potion. Whoever eats it, if it is a person, soon finds out what it does.
public sealed class ML_EffectFood : Food
{
    public enum EffectType { tupaopao, sick, xiangchangzui, invisibility, kaixin, tu }

    const float Delay = 0.5f, FaceTime = 2, VomitTime = 1.3f, InvisibleTime = 5;

    /// <summary>
    /// Needs an entry for each EffectType: OnEatFood looks it up by index, and a missing one would
    /// throw before the effect is even planned.
    /// </summary>
    static readonly Dictionary<EffectType, string> _events = new()
    {
        [EffectType.tupaopao] = "吃吐泡泡糖果的次数", [EffectType.sick] = "吃生病糖果的次数", [EffectType.xiangchangzui] = "吃香肠嘴糖果的次数",
        [EffectType.invisibility] = "吃隐身糖果的次数", [EffectType.kaixin] = "吃开心药水的次数", [EffectType.tu] = "吃呕吐药水的次数",
    };

    public EffectType effectType;

    public override void InitAll()
    {
        base.InitAll();
        onEatFood += OnEatFood;
    }

    public override void TouchDown()
    {
        base.TouchDown();
        if (!IsInTab) AudioManager.Instance.PlayVoice_limitTimes(SoundType.c_candyEffFood);
    }

    /// The candy itself is eaten up by the time it works.
    void OnEatFood(Vessel vessel)
    {
        // Food that goes into anything but the mouth of a Character has no effect.
        if (vessel is not CharaMouthVessel { insideVesselPar: Character eater }) return;
        MyAnalytics.LogEvent(_events[effectType]);
        // The delay runs on the eater, and the effect is passed along as a value, so Work needs
        // nothing of the candy.
        RoutineUtils.ThisDelayCall(eater, Delay, () => Work(effectType, eater, vessel));
    }

    static void Work(EffectType effect, Character eater, Vessel mouth)
    {
        switch (effect)
        {
            case EffectType.tupaopao:
                AudioManager.Instance.PlaySound(SoundType.candy_bubble);
                // The bubbles come only if the face really changed; the sound is heard either way.
                if (PullFace(eater, CharaFaceAnimType.tupaopao)) SpawnManager.Instance.CreateObject_Temp(MyConst.ML_tupaopaoEffect, mouth.Node, mouth.pos);
                break;
            case EffectType.sick:
                Speak(eater, SoundType.candy_girl_greeFace, SoundType.candy_boy_greeFace);
                PullFace(eater, CharaFaceAnimType.exin);
                break;
            case EffectType.xiangchangzui:
                Speak(eater, SoundType.candy_girl_redLip, SoundType.candy_boy_redLip);
                PullFace(eater, CharaFaceAnimType.xiangchangzui);
                break;
            case EffectType.invisibility:
                Speak(eater, SoundType.candy_girl_invisibly, SoundType.candy_boy_invisibly);
                // The spell ends by itself after 5 s. The face is left alone.
                Spell.Cast(eater, new Invisible(), InvisibleTime);
                break;
            case EffectType.kaixin:
                AudioManager.Instance.PlaySound(SoundType.candy_heart);
                PullFace(eater, CharaFaceAnimType.kaixin2, blend: 0);
                break;
            case EffectType.tu:
                AudioManager.Instance.PlaySound(SoundType.candy_rainbow);
                // Two faces in a row: the first for 1.3 s, then its callback pulls the second for
                // another 1.3 s, and PullFace restores the usual one.
                eater.ChangeFaceAMinites(CharaFaceAnimType.tu_start, VomitTime, () => PullFace(eater, CharaFaceAnimType.tu, VomitTime, 0), 0);
                break;
        }
    }

    /// False while its face is locked.
    static bool PullFace(Character eater, string face, float seconds = FaceTime, float? blend = null) =>
        eater.ChangeFaceAMinites(face, seconds, () => eater.ChangeFace(CharaFaceAnimType.moren, true), blend) is not null;

    /// <summary>
    /// Silent if the eater has no config or its gender is neither of the two.
    /// </summary>
    static void Speak(Character eater, SoundType girl, SoundType boy)
    {
        if (eater.hbConfigModel?.gender is GenderType.girl or GenderType.boy) AudioManager.Instance.PlaySound(eater.hbConfigModel.gender == GenderType.girl ? girl : boy);
    }

    /// Until it is turned back; for a while: Spell.Cast(chara, new Invisible(), seconds).
    public static void CharaTurnInvisibly(Character chara, bool isInvisibly) => Invisible.Turn(chara, isInvisibly);
}
