/*
 * Plays one opening and shutting of the flower for a press, with light, particles and sound.
 * MouseDown starts OpenAndShut, which marks the flower busy, calls CreateLittleFairy and then
 * waits out the clips in turn. The fairy moves on her own sequence, so she can still be rising
 * after the flower has shut.
 */
using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A flower that lets a little fairy out at every press. She floats up until nobody sees her.
[NeedsComponent(typeof(Rig)), NeedsComponent(typeof(Particles)), NeedsChild("creatPoint"), NeedsChild("light")]
public sealed class Ho_flower_lf : MyCollButton
{
    const string Opening = "kai", Open = "moren", Shutting = "shou";
    const float GlowTime = 0.35f, OutOfSight = 6, SideTime = 3;

    public List<int> creatFairyBaseIds = [];

    Node crePoint = null!, lightTf = null!;
    Rig skAnim = null!;
    Particles ps = null!;

    public override void InitAll()
    {
        base.InitAll();
        (crePoint, lightTf) = (Node.FindChild("creatPoint")!, Node.FindChild("light")!);
        (skAnim, ps) = (Node.GetBelow<Rig>(inactiveToo: true)!, Node.GetBelow<Particles>(inactiveToo: true)!);
    }

    public override void InitCycle()
    {
        base.InitCycle();
        // Speed 0 holds the opening clip at its start, so the flower waits shut.
        skAnim.Play(Opening)?.Speed = 0;
        lightTf.LocalScale = default;
        ps.StopAndClear();
        SetBusy(false);
    }

    protected override void MouseDown()
    {
        base.MouseDown();
        if (canClick) Run(OpenAndShut());
    }

    IEnumerator OpenAndShut()
    {
        SetBusy(true);
        AudioManager.Instance.PlaySound(SoundType.fairyFlower);
        CreateLittleFairy();
        lightTf.ScaleTo(1, GlowTime);
        ps.Play();
        yield return Wait.Seconds(skAnim.Play(Opening)!.Length);
        skAnim.Play(Open, loop: true);
        yield return Wait.Seconds(1);
        lightTf.ScaleTo(0, GlowTime);
        ps.StopEmitting();
        yield return Wait.Seconds(skAnim.Play(Shutting)!.Length);
        SetBusy(false);
    }

    void CreateLittleFairy()
    {
        var baseId = Chance.AnyOf(creatFairyBaseIds);
        // If no fairy could be made, the flower still finishes its opening and shutting.
        if (SpawnManager.Instance.CreateObject_Temp(baseId, Node, crePoint.Position)?.entityBase is not Goods fairy) return;
        fairy.SetCanTouch(false);
        fairy.localScale = default;
        // The climb takes 5 to 7 seconds and SideTime is 3, so the second sideways move below gets
        // 2 to 4 seconds.
        var (time, near, x) = (Chance.Between(5, 7), Aside(), fairy.pos.X);
        var node = fairy.Node;
        Tweens.Sequence(node).Pause(0.15f).Append(node.ScaleTo(1, 0.5f)).Pause(0.3f)
            .Append(node.MoveYTo(OutOfSight, time).With(Ease.Linear)).Join(node.MoveXTo(x + near, SideTime).With(Ease.InOutSine))
            .Insert(SideTime, node.MoveXTo(x + near + Aside(), time - SideTime).With(Ease.InOutSine))
            .OnComplete(() => SpawnManager.Instance.MyDestory(fairy, false));
    }

    /// <summary>
    /// The distance is at least 1 to either side: with near = 2 and a second draw of -1 she ends at
    /// x + 1.
    /// </summary>
    static float Aside() => Chance.Between(1, 3) * (Chance.Toss() ? -1 : 1);
}
