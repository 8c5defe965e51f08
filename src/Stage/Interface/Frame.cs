using System.Numerics;

namespace Mossmere.Stage;

/// A rectangle of the interface, in pixels: it sets the object's place from its parent's frame.
public sealed class Frame : Component
{
    bool _isSettled;
    Vector2 _tie;

    /// Where in the parent's rectangle it is tied, 0 0 = lower left, 1 1 = upper right; apart = it stretches, and Size is what it is larger by.
    public Vector2 AnchorMin { get; set { field = value; Settle(); } } = new(0.5f, 0.5f);
    public Vector2 AnchorMax { get; set { field = value; Settle(); } } = new(0.5f, 0.5f);
    /// From that place to the pivot.
    public Vector2 Anchored
    {
        get => _isSettled ? Node.LocalPosition.Flat() - _tie : field;
        set
        {
            field = value;
            if (_isSettled) Node.LocalPosition = (_tie + value).At(Node.LocalPosition.Z);
        }
    }
    public Vector2 Size { get; set { field = value; Settle(); } } = new(100, 100);
    public Vector2 Pivot { get; set { field = value; Settle(); } } = new(0.5f, 0.5f);

    /// The rectangle around the object's place, in its own pixels.
    public Bounds Local
    {
        get
        {
            var size = Above is { } above ? Size + above.Local.Size * (AnchorMax - AnchorMin) : Size;
            return new(-Pivot * size, (Vector2.One - Pivot) * size);
        }
    }

    /// In the world.
    public Bounds Bounds => Local.Through(Node.WorldPose.Plane);

    Frame? Above => Node.Parent?.Get<Frame>();

    protected internal override void OnCreated()
    {
        var anchored = Anchored;
        _isSettled = true;
        Anchored = anchored;
        Settle();
    }

    /// Moves along with the place it is tied to.
    void Settle()
    {
        if (!_isSettled || IsGone) return;
        var tie = Above is { } above ? above.Local.Min + above.Local.Size * Vector2.Lerp(AnchorMin, AnchorMax, 0.5f) : default;
        Node.LocalPosition += (tie - _tie).At(0);
        _tie = tie;
        foreach (var child in Node.Children) child.Get<Frame>()?.Settle();
    }
}
