/*
 * Checks the guide for new players in the Castle: which guides count as finished, how the hint
 * hand moves and hides, and what the mask lets through. Each test starts from a visit that does
 * not know the way, so the guide is still open and its hand exists. The tests drive NoobGuideCtrl
 * directly and read the result from the hand's node or from counters raised by callbacks.
 */
using System.Numerics;
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

public sealed class GuideTests : IDisposable
{
    readonly Visit _visit = new() { KnowsTheWay = false };

    /// <summary>
    /// Looked up on each use, so that after Kill or Restart the tests speak to the instance of that
    /// moment.
    /// </summary>
    static NoobGuideCtrl Guide => NoobGuideCtrl.Instance;

    public GuideTests() => _visit.Start("Castle");

    public void Dispose() => _visit.Dispose();

    [Fact]
    public void A_guide_counts_once_and_is_remembered_at_once()
    {
        Guide.FinishAGuide(NoobGuideCtrl.NoobGuideEnum.seleRoom);
        Guide.FinishAGuide(NoobGuideCtrl.NoobGuideEnum.seleRoom);
        Assert.False(Guide.isFinAllNoobGuide);
        // Nothing is saved by hand before this, so the finished guide has to be kept by
        // FinishAGuide itself. The list then holds it once although it was finished twice.
        _visit.Kill();
        Assert.Equal([NoobGuideCtrl.NoobGuideEnum.seleRoom], Guide.finNoobGuideList);
        Guide.FinishAGuide(NoobGuideCtrl.NoobGuideEnum.home);
        _visit.Restart();
        Assert.True(Guide.isFinAllNoobGuide);
        Assert.Null(Guide.hintHand);
    }

    [Fact]
    public void The_hand_shows_a_drag_again_and_again_until_it_is_told_to_stop()
    {
        var (hand, arrived) = (Guide.hintHand!, 0);
        // This hint is replaced at once by the next one; the positions checked below fit only the
        // straight drag.
        Guide.StartCircleDragHint(new(0, 0, 0), new(0, 5, 0), -36, 0, 1);
        var thing = new Vector3(-4, 0, 0);
        // The start is passed as a function over the local variable, so moving the thing later
        // also moves the path of a drag under way.
        Guide.StartDragHint(() => thing, () => new(4, 0, 0), () => arrived++, 0.2f);
        Theatre.Play(2);
        Assert.InRange(hand.Node.Position.X, -0.5f, 0.5f);
        thing.Y = 6;
        Theatre.Play(0.1f);
        // Halfway between a start at height 6 and an end at height 0 is 3. A hand that had kept
        // the old start would still be at 0.
        Assert.InRange(hand.Node.Position.Y, 2, 4);
        Theatre.Play(5.9f);
        // Eight seconds have been played in all, enough for two arrivals. The count must then
        // stand still once EndHint was called.
        Assert.Equal(2, arrived);
        Guide.EndHint();
        Theatre.Play(5);
        Assert.Equal(2, arrived);
        Assert.False(hand.Node.IsActive);
    }

    [Fact]
    public void The_hand_is_seen_only_while_nothing_lies_over_what_it_points_at()
    {
        bool IsSeen()
        {
            Theatre.Step();
            // The hand is hidden by its scale while its node stays active, so IsActive would not
            // tell the difference.
            return Guide.hintHand!.Node.LocalScale.X > 0;
        }
        Guide.StartClickHint(() => default);
        Assert.True(IsSeen());
        var panel = GameUI.Instance.ShowUI(UIPanelEnum.UI_ResetRoom)!;
        Assert.False(IsSeen());
        // A hint that names the panel belongs to it: it shows while the panel is open and hides
        // once the panel is gone, the reverse of the hint before.
        Guide.StartClickHint(() => default, panel: panel);
        Assert.True(IsSeen());
        GameUI.Instance.HideUI(panel);
        Assert.False(IsSeen());
    }

    [Fact]
    public void Through_the_mask_only_one_element_can_be_reached()
    {
        var clicks = new List<string>();
        Button Make(string name, float x)
        {
            var node = new Node(name, GameUI.Instance.Node) { Layer = SceneProperty.UiLayer };
            node.Add(new Frame { Anchored = new(x, 0) });
            var button = node.Add<Button>();
            button.Clicked += () => clicks.Add(name);
            return button;
        }
        var (open, closed) = (Make("open", -300), Make("closed", 300));
        Guide.ShowUIMask();
        Guide.noobMask!.executeRectTf = open.Node.Get<Frame>();
        // With the centre at 960, the button at -300 lies at 660 and the one at 300 at 1260. The
        // tap at 100 meets neither, only the mask.
        foreach (var x in new[] { 660, 1260, 100 })
        {
            RoomFinger.Tap(new(x, 540));
        }
        Assert.Equal(["open"], clicks);
    }
}
