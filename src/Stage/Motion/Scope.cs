/*
 * Gathers tweens, routines and sound numbers through its Add methods, which hand back what they
 * are given, until End stops them all and empties the lists for a new show.
 */
namespace Mossmere.Stage;

/// Collects what belongs to one timed show, to end it all together without any callback.
public sealed class Scope
{
    readonly List<Tween> _tweens = [];
    readonly List<Routine> _routines = [];
    readonly List<int> _sounds = [];

    public T Add<T>(T tween) where T : Tween
    {
        _tweens.Add(tween);
        return tween;
    }

    public Routine Add(Routine routine)
    {
        _routines.Add(routine);
        return routine;
    }

    public int AddSound(int id)
    {
        _sounds.Add(id);
        return id;
    }

    public void End()
    {
        // Drop, unlike Kill, does not raise OnEnded either.
        foreach (var tween in _tweens) tween.Drop();
        foreach (var routine in _routines) routine.Stop();
        foreach (var sound in _sounds) Sounds.Stop(sound);
        _tweens.Clear();
        _routines.Clear();
        _sounds.Clear();
    }
}
