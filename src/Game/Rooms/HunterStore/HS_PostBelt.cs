using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The belt of the post office: it runs as long as something lies on it, and a tap starts it. What comes to its end falls, a letter into the letter box.
[NeedsChild("belt"), NeedsAnimation("moren"), NeedsAnimation("runs")]
public sealed class HS_PostBelt : ConveyorVessel
{
    /// It runs so long even when nothing lies on it.
    const float ShortestRun = 0.8f;

    Rig skAnim = null!;
    Unfinished? _running;

    public override void InitAll()
    {
        base.InitAll();
        var belt = Node.Child("belt")!;
        skAnim = belt.Get<Rig>()!;
        belt.Get<MyCollButton>()!.OnMouseClick += Start;
        onMoveFinished += LetFall;
    }

    /// Small fairies like the ride, though they take no seat on a shelf.
    public override bool CanInVessel(Goods goods) => goods is LittleFairy || base.CanInVessel(goods);

    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        base.HowDoInVessel(goods, dropPos);
        Start();
    }

    /// With all that lay still on it.
    void Start()
    {
        foreach (var goods in childGoodss)
            if (goods.move_Tween is not { HasEnded: false }) base.HowDoInVessel(goods, goods.pos);
        if (_running is null) Run(Turn());
    }

    IEnumerator Turn()
    {
        _running = FinishNow.Register(() => childGoodss.ToList().ForEach(LetFall));
        skAnim.Play("runs", loop: true);
        var sound = AudioManager.Instance.PlaySound_3D(SoundType.cartRoll, Node.Position.Flat(), true);
        yield return Wait.Seconds(ShortestRun);
        yield return Wait.While(() => childGoodss.Count > 0);
        AudioManager.Instance.StopSound(sound);
        skAnim.Play("moren", loop: true);
        _running.Dispose();
        _running = null;
    }

    void LetFall(Goods goods)
    {
        goods.OutVessel(false);
        goods.HitVessel(Node.Children[pointCount - 1].Position.Flat());
    }
}
