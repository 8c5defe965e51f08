using System.Numerics;

namespace Mossmere.Stage;

/// Carries fingers to touch areas, before any per-frame hook.
public static class Interface
{
    sealed class Press(Pointer pointer, TouchArea area)
    {
        public Pointer Pointer => pointer;
        public TouchArea Area => area;
        public ScrollView? Scroll { get; private set; } = area.Node.GetAbove<ScrollView>();
        public bool Scrolls { get; private set; }

        public void Begin(Vector2 way)
        {
            if (Following(Scroll, way) is not { } scroll) return;
            Scroll!.LetGo(Pointer);
            scroll.Hold();
            (Scroll, Scrolls) = (scroll, true);
        }

        public void Leave(ScrollView scroll)
        {
            if (Scroll == scroll) Scroll = null;
        }
    }

    static readonly List<Press> _pressed = [];

    static Interface() => Theatre.Closing += () =>
    {
        _pressed.Clear();
        TakesTouch = true;
    };

    /// Off = no element is touched or found.
    public static bool TakesTouch { get; set; } = true;

    /// Every touchable element of a canvas at a screen point, front first, fully transparent ones too, nothing that is clipped away.
    public static List<Node> At(Vector2 screen) =>
        [.. AreasAt(screen).Where(area => area.Node.GetAbove<Canvas>() is not null).Select(area => area.Node).Distinct()];

    /// Passes a pointer event on to another element: Send(element, area => area.Click, pointer).
    public static void Send(Node element, Func<TouchArea, Action<Pointer>?> what, Pointer pointer)
    {
        foreach (var area in element.GetAll<TouchArea>()) what(area).Raise(pointer);
    }

    /// A mouse's wheel was turned over a screen point. The way is that of a finger that would scroll as far.
    public static void Roll(Vector2 screen, Vector2 way)
    {
        var scroll = AreasAt(screen).FirstOrDefault()?.Node.GetAbove<ScrollView>();
        (Following(scroll, way) ?? scroll)?.Roll(way);
    }

    /// No finger that is down now scrolls it any more.
    internal static void Leave(ScrollView scroll) => _pressed.ForEach(press => press.Leave(scroll));

    /// What goes across the way of a scroll view belongs to the one around it.
    static ScrollView? Following(ScrollView? scroll, Vector2 way)
    {
        while (scroll is not null && !(scroll.IsActive && scroll.Follows(way))) scroll = scroll.Node.Parent?.GetAbove<ScrollView>();
        return scroll;
    }

    static List<TouchArea> AreasAt(Vector2 screen)
    {
        var found = new List<TouchArea>();
        if (!TakesTouch) return found;
        foreach (var area in TouchArea.Active)
        {
            if (Camera.Of(area.Node) is not { } camera) continue;
            var world = camera.ScreenToWorld(screen);
            if (!area.Holds(world) || IsOff(area.Node) || !Clip.Shows(area.Node, world)) continue;
            var place = found.Count;
            while (place > 0 && DrawOrder.Compare(area.Node, found[place - 1].Node) > 0) place--;
            found.Insert(place, area);
        }
        return found;
    }

    static bool IsOff(Node node) => node.GetAbove<Canvas>() is { IsOn: false };

    internal static void TakeFrame()
    {
        for (var i = 0; i < Fingers.All.Count; i++)
        {
            var finger = Fingers.All[i];
            if (finger.Phase == FingerPhase.Began) Begin(finger);
            else if (PressOf(finger) is { } press) Follow(press, finger);
        }
    }

    static Press? PressOf(Finger finger)
    {
        for (var i = 0; i < _pressed.Count; i++)
            if (_pressed[i].Pointer.Finger == finger.Id) return _pressed[i];
        return null;
    }

    static void Begin(Finger finger)
    {
        if (AreasAt(finger.Point) is not [var area, ..]) return;
        var pointer = new Pointer { Finger = finger.Id, Point = finger.Point, PressPoint = finger.Point, Camera = Camera.Of(area.Node)! };
        var press = new Press(pointer, area);
        _pressed.Add(press);
        press.Scroll?.Hold();
        area.Down.Raise(pointer);
    }

    static void Follow(Press press, Finger finger)
    {
        var (pointer, area) = (press.Pointer, press.Area);
        var way = finger.Point - pointer.Point;
        pointer.Point = finger.Point;
        pointer.IsDrag = finger.HasMoved;
        if (pointer.IsDrag && finger.Phase != FingerPhase.Still)
        {
            if (!press.Scrolls && area.Drag is null) press.Begin(pointer.Point - pointer.PressPoint);
            if (press.Scrolls) press.Scroll?.Pull(pointer, way);
            else if (area.IsActive) area.Drag.Raise(pointer);
        }
        if (finger.IsDown) return;
        _pressed.Remove(press);
        press.Scroll?.LetGo(pointer);
        if (area.IsGone) return;
        if (pointer.IsDrag && !press.Scrolls) area.DragEnd.Raise(pointer);
        area.Up.Raise(pointer);
        if (finger.Phase == FingerPhase.Ended && TakesTouch && !press.Scrolls && area.IsActive && (!finger.HasMoved || AreasAt(finger.Point).Contains(area))) area.Click.Raise(pointer);
    }
}
