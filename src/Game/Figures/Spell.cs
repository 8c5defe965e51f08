using Mossmere.Stage;

namespace Mossmere.Game;

/// Something is different about a figure for a while: it is large, say, or hardly to be seen. It has one spell of each class at a time.
/// When the time is over, the room is left or the figure is put away, it is as it was before; no spell is saved.
public abstract class Spell : Component
{
    IDisposable? _open;
    Routine? _time;
    Action? _then;

    protected Goods Figure { get; private set; } = null!;

    /// The same spell again lasts anew, another of its class takes its place. then = it has ended, in whatever way.
    public static void Cast(Goods figure, Spell spell, float seconds, Action? then = null)
    {
        var old = figure.Node.GetAll<Spell>().Find(other => other.GetType() == spell.GetType());
        if (old?.IsLike(spell) == true) spell = old;
        else
        {
            old?.Finish(atOnce: true);
            spell.Figure = figure;
            figure.Node.Add(spell);
            spell._open = FinishNow.Register(() => spell.Finish(atOnce: true));
            spell.Begin();
        }
        spell.Last(seconds, then);
    }

    /// Of its class, if it is under one.
    public static void End<S>(Goods figure) where S : Spell => figure.Node.Get<S>()?.Finish(atOnce: false);

    protected virtual bool IsLike(Spell other) => true;
    protected abstract void Begin();
    /// atOnce = nobody waits for a motion: the figure is about to be saved or put away.
    protected abstract void Undo(bool atOnce);

    protected override void OnDisabled() => Finish(atOnce: true);

    void Last(float seconds, Action? then)
    {
        _time?.Stop();
        var before = _then;
        _then = then;
        before?.Invoke();
        _time = RoutineUtils.ThisDelayCall(this, seconds, () => Finish(atOnce: false));
    }

    void Finish(bool atOnce)
    {
        if (_open is null) return;
        _open.Dispose();
        _open = null;
        _time?.Stop();
        Undo(atOnce);
        Remove();
        _then?.Invoke();
    }
}
