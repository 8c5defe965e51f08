/*
 * Toggles a claw between hidden and shown by scaling its node between 0 and 1. Init_DoneData sets
 * the scale at once from isShowClaw; after that a tap flips the flag, and a tween brings the claw
 * to the matching size with a sound for either direction.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// Somebody big is out there, and shows a claw when it is tapped.
[NeedsChild("claw")]
public sealed class DR_DragonClaw : MyCollButton
{
    const float Time = 0.5f;

    public bool isShowClaw;

    Node clawTf = null!;
    Tween? scalseTween;

    public override void InitAll()
    {
        base.InitAll();
        clawTf = Node.Child("claw")!;
        clickPlaySound = false;
        OnMouseClick += OnClick;
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        clawTf.LocalScale = new(isShowClaw ? 1 : 0);
    }

    void OnClick()
    {
        MyAnalytics.LogEvent("厨师龙后面区域的点击次数");
        isShowClaw = !isShowClaw;
        // Without this a quick second tap would leave two tweens pulling the same scale towards 1
        // and 0.
        scalseTween?.Kill();
        scalseTween = clawTf.ScaleTo(isShowClaw ? 1 : 0, Time).With(isShowClaw ? Ease.OutBack : Ease.OutQuad);
        if (isShowClaw) AudioManager.Instance.PlaySound(AudioManager.RandomSoundType([SoundType.showDragonClow1, SoundType.showDragonClow2, SoundType.showDragonClow3]));
        else DontDestory.Instance.PlayClickSound();
    }
}

public class DR_DragonClawSaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner);

public class DR_DragonClawSaveData : BasicSaveData
{
    [OfThing] public bool isShowClaw;
}
