/*
 * Covers the goods in its vessel, which cannot be touched until the drift is tapped away.
 * nowClickCount is the index of the one picture shown, and OnClick raises it by one a tap. When it
 * reaches the number of pictures, Scatter lets the goods out and destroys the drift.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// A drift that becomes smaller with every tap. With the last one it is gone, and what it hid is free.
[NeedsChild("vessel"), NeedsChild("psnow")]
public sealed class SM_SnowCreat : MyCollButton
{
    Vessel cVessel = null!;
    List<Node> psnowList = [];
    Tween? shakeTween;

    public int nowClickCount { get; internal set; }

    public override void InitAll()
    {
        base.InitAll();
        cVessel = Node.Part<Vessel>("vessel");
        psnowList = [.. Node.Child("psnow")!.Children];
        clickPlaySound = false;
        OnMouseClick += OnClick;
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        // Stops one short of the number of pictures, so that one always shows. There must be at
        // least one: with none the upper limit is -1, and Clamp throws.
        nowClickCount = Math.Clamp(nowClickCount, 0, psnowList.Count - 1);
        foreach (var goods in cVessel.childGoodss) goods.SetCanTouch(false);
        ShowStage();
    }

    public override void OnCollect()
    {
        base.OnCollect();
        nowClickCount = 0;
        ShowStage();
    }

    void ShowStage()
    {
        for (var i = 0; i < psnowList.Count; i++) psnowList[i].IsOn = i == nowClickCount;
    }

    void OnClick()
    {
        if (shakeTween is { HasEnded: false }) return;
        MyAnalytics.LogEvent("雪堆的点击次数");
        // Asked before the count goes up, so only the first tap on a fresh drift speaks.
        if (nowClickCount == 0) AudioManager.Instance.PlayVoice_limitTimes(SoundType.c_clickSnowFreeze);
        Effect.Puff(this_Coll2D!.Bounds.Centre.At(pos.Z));
        // With 3 pictures, taps 1 and 2 show indexes 1 and 2, and the third scatters.
        if (++nowClickCount >= psnowList.Count)
        {
            Scatter();
            return;
        }
        AudioManager.Instance.PlaySound(SoundType.snowDriftClick);
        shakeTween = Node.Shake(0.5f, new(0.2f, 0.1f, 0), 20);
        ShowStage();
    }

    void Scatter()
    {
        AudioManager.Instance.PlaySound(SoundType.snowDriftCreat);
        // The vessel is emptied before the drift is destroyed, so that nothing is still inside it
        // then.
        while (cVessel.childGoodss is [var goods, ..])
        {
            goods.SetCanTouch(true);
            goods.OutVessel(true);
            goods.HitVessel();
        }
        SpawnManager.Instance.MyDestory(this, true);
    }
}

public class SM_SnowCreatSaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner);

public class SM_SnowCreatSaveData : BasicSaveData
{
    [OfThing] public int nowClickCount;
}
