/*
 * Turns one of two views on at each InitCycle, by a static count of showings, and keeps the usual
 * view moving by letting each completed animation start the next. InitAll has to come first: it
 * finds the nodes and hooks up that chain.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// What the child sees while loading: a special view and the usual one in turn. The usual one plays its rig's animations one after another, over all showings.
[NeedsChild("defLoad")]
public sealed class FillLoad : BasicEntity
{
    static int showLoadTimes;
    static int nowAnimIndex = -1;

    public Node? specLoad;

    Node defLoad = null!;
    Rig? skGraphic;

    static FillLoad() => Theatre.Closing += () => (showLoadTimes, nowAnimIndex) = (0, -1);

    public override void InitAll()
    {
        base.InitAll();
        defLoad = Node.FindChild("defLoad") ?? Node;
        skGraphic = defLoad.GetBelow<Rig>(inactiveToo: true);
        if (skGraphic is not null) skGraphic.Completed += _ => PlaySkeletonAnim();
        defLoad.IsOn = false;
    }

    public override void InitCycle()
    {
        base.InitCycle();
        // The first showing counts 1, which is odd and so special; the second counts 2 and gets
        // the usual view.
        var isSpecial = ++showLoadTimes % 2 == 1;
        if (specLoad is not null) specLoad.IsOn = isSpecial;
        defLoad.IsOn = !isSpecial;
        if (isSpecial) return;
        var scene = SceneProperty.Instance;
        // Twice the half sizes spans the whole view, with one unit more in width and height.
        if (defLoad.FindChild("starPs")?.Get<Particles>() is { } stars) stars.Area = new Vector2(scene.HalfScreenWidth_World, scene.HalfScreenHeight_World) * 2 + Vector2.One;
        PlaySkeletonAnim();
    }

    public override void OnCollect()
    {
        base.OnCollect();
        defLoad.IsOn = false;
    }

    void PlaySkeletonAnim()
    {
        if (skGraphic is not { Names: { Count: > 0 } names }) return;
        // From -1, three names give 0, 1, 2, then 0 again; the remainder also keeps the shared
        // index in range for a rig with fewer names.
        nowAnimIndex = (nowAnimIndex + 1) % names.Count;
        skGraphic.Play(names[nowAnimIndex], blend: 0);
    }
}
