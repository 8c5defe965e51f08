using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// What the telescope shows: a wide sky that a finger pulls along.
[NeedsComponent(typeof(ScrollView))]
public sealed class Ho_TelescopeUI : BasicEntity
{
    ScrollView scrollRect = null!;

    public Ho_Te telescope { get; private set; } = null!;
    public Node Content => scrollRect.Content!;
    public float ContentX => scrollRect.Offset.X;

    public override void InitAll()
    {
        base.InitAll();
        scrollRect = Node.GetBelow<ScrollView>(inactiveToo: true)!;
        scrollRect.Changed += ScrollRectChangeValue;
    }

    /// At every opening: the view may have belonged to another telescope.
    public void Init(Ho_Te telescope)
    {
        this.telescope = telescope;
        scrollRect.Offset = new(telescope.teUIContentAnchorX, scrollRect.Offset.Y);
        ScrollRectChangeValue(scrollRect.Offset);
        foreach (var stuff in Node.GetAllBelow<Ho_Te_Stuff>(inactiveToo: true)) stuff.Node.IsOn = !telescope.createdBaseIds.Contains(stuff.tarBaseId);
    }

    /// It ends where the sky does.
    void ScrollRectChangeValue(Vector2 offset)
    {
        var (window, sky) = (scrollRect.Node.Get<Frame>()!.Local, Content.Get<Frame>()!.Local);
        scrollRect.Offset = offset with { X = Math.Clamp(offset.X, window.Max.X - sky.Max.X, window.Min.X - sky.Min.X) };
    }
}
