using System.Collections;

namespace Mossmere.Stage;

/// Something an object is or can do. Subclasses override the hooks they need.
public abstract class Component
{
    bool _isOn = true;
    bool _toldEnabled;

    /// The object this belongs to. Set before any hook runs and readable after removal.
    public Node Node { get; internal set; } = null!;

    /// The component's own switch.
    public bool IsOn
    {
        get => _isOn;
        set
        {
            if (_isOn == value) return;
            _isOn = value;
            TellActivity();
        }
    }

    /// Switched on, and its object is active too.
    public bool IsActive => _isOn && !IsGone && Node.IsActive;

    /// Removed, or its object is. Fields stay readable and calls do no harm.
    public bool IsGone => _removed || Node is null || Node.IsGone;

    /// Its hooks run. What a likeness or a prototype wears never wakes.
    internal bool IsAwake { get; private set; }
    internal bool Started { get; set; }
    bool _removed;

    /// Once, inside the call that made the object or added the component; inactive ones too, parents first.
    protected internal virtual void OnCreated() { }
    protected internal virtual void OnEnabled() { }
    protected internal virtual void OnDisabled() { }
    /// Once, before the first OnFrame, in the first frame phase after it became active.
    protected internal virtual void OnFirstFrame() { }
    protected internal virtual void OnFrame() { }
    /// After routines and tweens, before drawing.
    protected internal virtual void OnLate() { }
    protected internal virtual void OnRemoved() { }
    /// The program ends in the orderly way.
    protected internal virtual void OnQuit() { }

    /// Takes this component off its object at once.
    public void Remove()
    {
        if (_removed) return;
        _removed = true;
        Node.Drop(this);
        TellActivity();
        TellRemoved();
    }

    public Routine Run(IEnumerator steps) => Routines.Start(Node, steps);

    internal void TellCreated()
    {
        IsAwake = true;
        Scene.Guard(this, static c => c.OnCreated());
    }

    internal void TellRemoved()
    {
        if (IsAwake) Scene.Guard(this, static c => c.OnRemoved());
    }

    internal void TellActivity()
    {
        if (!IsAwake) return;
        var enabled = _isOn && !_removed && Node.IsActive;
        if (enabled == _toldEnabled) return;
        _toldEnabled = enabled;
        if (enabled) Scene.Guard(this, static c => c.OnEnabled());
        else Scene.Guard(this, static c => c.OnDisabled());
    }
}
