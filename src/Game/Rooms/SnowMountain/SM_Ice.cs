/*
 * Holds goods frozen in an inner vessel until taps, or a call to Release, set them free. InitAll
 * finds the child nodes and hooks the tap; Init_DoneData then limits the count and freezes what
 * the vessel already holds. From there nowClickCount decides: it picks the crack that shows, and
 * once it passes the last one OnClickIce calls Release, which empties the vessel and throws the
 * block away.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A block of ice with something in it. It bursts under a few taps, and melts over a fire.
[NeedsChild("topPoint"), NeedsChild("iceVessel"), NeedsChild("range"), NeedsChild("broken")]
public sealed class SM_Ice : Toys
{
    Vessel iceVessel = null!;
    Collider rangeColl = null!;
    List<Node> brokenList = [];
    Tween? shakeTween;

    /// Where it hangs.
    public Node topPoint { get; private set; } = null!;
    public int nowClickCount { get; internal set; }

    public override void InitAll()
    {
        base.InitAll();
        (topPoint, iceVessel, rangeColl) = (Node.Child("topPoint")!, Node.Part<Vessel>("iceVessel"), Node.Part<Collider>("range"));
        brokenList = [.. Node.Child("broken")!.Children];
        var button = this.Button();
        button.clickPlaySound = false;
        button.OnMouseClick += OnClickIce;
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        // The full count is allowed: with 3 cracks a 7 becomes 3, the last crack shows and the
        // next tap bursts the block.
        nowClickCount = Math.Clamp(nowClickCount, 0, brokenList.Count);
        foreach (var goods in iceVessel.childGoodss) Freeze(goods);
        ShowCracks();
    }

    public override void TouchDown()
    {
        base.TouchDown();
        AudioManager.Instance.PlayVoice_limitTimes(SoundType.c_clickIce);
    }

    public override void OnCollect()
    {
        base.OnCollect();
        nowClickCount = 0;
        ShowCracks();
    }

    public void PutInIce(Goods goods)
    {
        iceVessel.InVessel_Rebuild(goods);
        Freeze(goods);
    }

    /// As large as the block allows.
    void Freeze(Goods goods)
    {
        goods.KillTweens();
        var (room, size) = (rangeColl.Bounds.Size, goods.size);
        // The tighter side decides, and nothing is enlarged: goods of 1 by 2 in a room of 2 by 1
        // get min(2, 0.5) = 0.5, and so y = -0.5 below.
        var scale = Math.Clamp(MathF.Min(room.X / size.X, room.Y / size.Y), 0, 1);
        goods.localScale = (goods.defScale * scale) with { Z = 1 };
        goods.localPos = new(0, -size.Y * scale / 2, 0);
        goods.SetCanTouch(false);
    }

    void ShowCracks()
    {
        // Count 0 shows no crack, count 1 shows index 0.
        for (var i = 0; i < brokenList.Count; i++) brokenList[i].IsOn = i == nowClickCount - 1;
    }

    void OnClickIce()
    {
        // A tap on an empty block or during a shake does not count.
        if (iceVessel.childGoodss.Count == 0 || shakeTween is { HasEnded: false }) return;
        if (++nowClickCount <= brokenList.Count)
        {
            AudioManager.Instance.PlaySound(SoundType.ice_click);
            shakeTween = Node.Shake(0.5f, new(0.2f, 0.1f, 0), 20);
            ShowCracks();
            return;
        }
        MyAnalytics.LogEvent("点击化冰的次数");
        Release(this_Coll2D!.Bounds.Centre, null);
    }

    /// It is gone for good, and what was in it falls from a point, or from where it is.
    public void Release(Vector2 puffAt, Vector2? from)
    {
        AudioManager.Instance.PlaySound(SoundType.ice_broken);
        // Takes the first until none is left, so it ends only because OutVessel removes the goods
        // from this list.
        while (iceVessel.childGoodss is [var goods, ..])
        {
            Effect.Puff(puffAt.At(pos.Z));
            goods.OutVessel(true);
            goods.SetCanTouch(true);
            if (from is { } point) goods.HitVessel(point);
            else goods.HitVessel();
        }
        SpawnManager.Instance.CreateObject_Temp(MyConst.SM_iceSplinters, MyGlobal.Instance.activeRoom_Tf, puffAt.At(pos.Z));
        canRebuild = false;
        InTrash();
    }
}

public class SM_IceSaveEntity(EEntityType type, IEntityBase owner) : GoodsSaveEntity(type, owner);

public class SM_IceSaveData : GoodsSaveData
{
    [OfThing] public int nowClickCount;
}
