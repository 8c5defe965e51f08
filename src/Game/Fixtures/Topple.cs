using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Makes the thing it belongs to tilt and pour while it is held. What becomes of those who stay under it, its owner says in onHitIn.
[NeedsChild("hitColl"), NeedsComponent(typeof(TouchItem)), NeedsComponent(typeof(Particles))]
public sealed class Topple : Component
{
    const float TiltTime = 0.2f;
    /// Between two crumbs, and how far they fall apart.
    const float CrumbPause = 0.2f, Spread = 0.2f;
    const int MostCrumbs = 700;

    /// The part that tilts, and how far.
    public Node? dragRotateTf;
    public float DragRotate_Z = 45;
    /// How long one must stay under it, each time.
    public float holdDuration = 0.5f;
    /// The classes of those it serves.
    public List<string> tarTypes_Str = [];
    /// False = it pours when its owner says so.
    public bool isDefTopple = true;
    public SoundType dragPlaySound = SoundType.none;
    public Action<IDragHitTar>? onHitIn;

    Tween? _tilt;
    Routine? _serving;
    int audioId = -1;

    /// What runs out of it.
    public Node effect { get; private set; } = null!;
    /// The room under its mouth.
    public Collider toHit_Coll { get; private set; } = null!;
    List<Type> tarTypes => field ??= [.. tarTypes_Str.Select(TypeOf).OfType<Type>()];

    protected override void OnCreated()
    {
        effect = Node.GetBelow<Particles>(inactiveToo: true)!.Node;
        toHit_Coll = Node.Part<Collider>("hitColl");
        effect.IsOn = toHit_Coll.Node.IsOn = false;
        var item = Node.Get<TouchItem>()!;
        item.MyOnTouchDown += () =>
        {
            if (isDefTopple) StartTopple();
        };
        item.MyOnTouchUp += StopTopple;
    }

    /// Whatever is thrown away or left behind in mid-pouring falls silent.
    protected override void OnDisabled() => StopTopple();

    public void StartTopple()
    {
        StopTopple();
        audioId = AudioManager.Instance.PlaySound(dragPlaySound, loop: true);
        Pour(true);
        _serving = Run(HitSth.Instance.WhileOver(toHit_Coll, tarTypes, holdDuration, target => onHitIn.Raise(target)));
    }

    public void StopTopple()
    {
        AudioManager.Instance.StopSound(audioId);
        Pour(false);
        _serving?.Stop();
    }

    /// Crumbs of a kind fall out of it, one after the other, until it is stopped.
    public IEnumerator Scatter(int baseId)
    {
        for (; ; )
        {
            yield return Wait.Seconds(CrumbPause);
            if (SpawnManager.Instance.GetUsingCacheBaseId(baseId) is { Count: >= MostCrumbs }) continue;
            if (SpawnManager.Instance.CreateObject(baseId, MyGlobal.Instance.activeRoom_Tf, effect.Position)?.entityBase is not Crumb crumb) continue;
            var below = toHit_Coll.Bounds.BottomCenter();
            crumb.HitVessel(below + new Vector2(Chance.Between(-Spread, Spread), Chance.Between(-Spread, Spread)));
        }
    }

    void Pour(bool isPouring)
    {
        effect.IsOn = toHit_Coll.Node.IsOn = isPouring;
        _tilt?.Kill();
        _tilt = dragRotateTf?.LocalTurnTo(isPouring ? DragRotate_Z : 0, TiltTime);
    }

    static Type? TypeOf(string name)
    {
        var type = typeof(Topple).Assembly.GetType($"{typeof(Topple).Namespace}.{name}");
        if (type is null) Log.Error(name + "这个类型转不成Type");
        return type;
    }
}
