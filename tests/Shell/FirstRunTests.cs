using System.Numerics;
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

/// Children who cannot read, from the title to the end of the home's guide. They do all kinds of things,
/// and now and then what the hand shows them: nothing else tells them the way.
public sealed class FirstRunTests : IDisposable
{
    const float Reach = 0.4f;

    readonly Visit _visit = new() { KnowsTheWay = false };
    Random _chance = new(0);
    bool _wasPointing;

    static NoobGuideCtrl Guide => NoobGuideCtrl.Instance;
    static HintHand? Hand => Guide.hintHand is { Node.IsActive: true } hand ? hand : null;
    static RoomNameType Room => MyGlobal.Instance.activeRoomType;
    static bool IsMapGuideOver => Guide.finNoobGuideList.Contains(NoobGuideCtrl.NoobGuideEnum.seleRoom);
    static Vector2 OnScreen(Vector3 place) => Camera.Main.WorldToScreen(place.Flat());

    public void Dispose() => _visit.Dispose();

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(6)]
    // Begins the guide anew with the brush left on the grass.
    [InlineData(20)]
    public void Whatever_a_child_does_the_hand_shows_it_the_way(int seed)
    {
        _chance = new(seed);
        _visit.Start("StartRoom");
        for (var turns = 0; !Guide.isFinAllNoobGuide; turns++)
        {
            Assert.True(turns < 60, $"never comes to the end, {Where}");
            for (var left = _chance.Next(5); left > 0; left--) DoAnything();
            if (_chance.Next(12) == 0) Restart();
            GoOn();
        }
        Play(3);
        Assert.Null(Hand);
        Assert.Null(GameUI.Instance.Node.FindChild("maskUI"));
        Assert.Empty(_visit.Errors);
    }

    string Where => $"{Room} at {Clock.Now:0.0}, hand {Hand?.Node.Position}, asked for {string.Join(" ", Asked().Select(thing => thing.Name))}";

    void Restart()
    {
        _visit.Restart();
        _wasPointing = false;
    }

    /// What a child does who wants to go on.
    void GoOn()
    {
        if (Room is RoomNameType.StartRoom) PressTheButton();
        else if (Room is RoomNameType.SelectRoom && IsMapGuideOver || Room is not (RoomNameType.StartRoom or RoomNameType.SelectRoom or RoomNameType.Home)) GoHome();
        else FollowHand();
    }

    /// Pages for grown-ups may lie over it: each has a button that leads out. After it, the opening story takes its time.
    void PressTheButton()
    {
        while (WayOut() is { } wayOut) Touch(OnScreen(wayOut.Node.Position));
        if (RoomBase.Instance?.Node.FindChild("startBtn") is { IsActive: true } button) Touch(OnScreen(button.Position));
        Play(3);
    }

    static BackKey? WayOut() => Scene.FindAll<BackKey>().Find(key => key.IsInFront);

    void GoHome()
    {
        if (!DontDestory.Instance.IsSwitching) DontDestory.Instance.LoadScene(RoomNameType.Home, true);
        Play(1);
    }

    /// Presses where the hand does, goes where it goes and lets go where it lifts.
    void FollowHand()
    {
        const float patience = 20, longest = 12;
        var room = Room;
        for (var waited = 0f; Hand is null; waited += Clock.Step)
        {
            if (Room != room || Guide.isFinAllNoobGuide || Room is RoomNameType.SelectRoom && IsMapGuideOver) return;
            Assert.True(waited < patience, $"no hand: {Where}");
            Step();
        }
        var way = new List<Vector2>();
        for (var left = Clock.StepsIn(longest); left > 0 && Hand is { } hand; left--)
        {
            way.Add(OnScreen(hand.Node.Position));
            Step();
        }
        if (way.Count == 0) return;
        if (way.TrueForAll(point => Vector2.Distance(point, way[0]) < 25)) Touch(way[^1]);
        else Touch([.. way]);
        Play(1.5f);
    }

    void DoAnything()
    {
        switch (_chance.Next(6))
        {
            case 0: Touch(Anywhere()); break;
            case 1: for (var left = 4; left > 0; left--) Touch(Anywhere()); break;
            case 2: Touch(Line(Anywhere(), Anywhere())); break;
            // What is asked for goes elsewhere.
            case 3 when Asked() is [var thing, ..]: Touch(Line(OnScreen(Middle(thing)), Anywhere())); break;
            case 4:
                Fingers.Press(1, Anywhere());
                Touch(Line(Anywhere(), Anywhere()));
                Fingers.Release(1);
                break;
            default: Play(_chance.NextSingle() * 6); break;
        }
    }

    Vector2 Anywhere() => new(_chance.Next(1920), _chance.Next(1080));

    Vector2[] Line(Vector2 from, Vector2 to)
    {
        var steps = _chance.Next(3, 60);
        return [.. Enumerable.Range(0, steps + 1).Select(step => Vector2.Lerp(from, to, (float)step / steps))];
    }

    void Touch(params Vector2[] way)
    {
        Fingers.Press(0, way[0]);
        Play(0.05f);
        foreach (var point in way)
        {
            Fingers.Move(0, point);
            Step();
        }
        Fingers.Release(0);
        Play(0.1f);
    }

    void Play(float seconds)
    {
        for (var left = Clock.StepsIn(seconds); left > 0; left--) Step();
    }

    void Step()
    {
        Theatre.Step();
        // What is read beside the game takes real time.
        if (DontDestory.Instance.IsSwitching) Thread.Sleep(1);
        Look();
    }

    /// The hand is in its room and on the screen, and where it begins is what is asked for.
    void Look()
    {
        if (Loading.Instance.IsShown || Hand is not { } hand)
        {
            _wasPointing = false;
            return;
        }
        var place = hand.Node.Position;
        Assert.True(OnScreen(place) is { X: > 0 and < Camera.ScreenWidth, Y: > 0 and < Camera.ScreenHeight }, $"out of sight: {Where}");
        if (Room is RoomNameType.SelectRoom) Assert.False(IsMapGuideOver, Where);
        else Assert.Equal(RoomNameType.Home, Room);
        Assert.True(GameUI.Instance.Front is null or UI_DiamondBuySth, $"something else lies over the room: {Where}");
        if (!_wasPointing) Assert.True(Asked().Exists(thing => BoxOf(thing).Contains(place.Flat())), $"points astray: {Where}");
        _wasPointing = true;
    }

    /// What a finger can reach: on the map the home or the rings, at home what the guide lets through.
    static List<Node> Asked()
    {
        if (RoomBase.Instance is SelectRoom map)
            return map.outsideRing.noobRotateRight ? [map.outsideRing.seleCorner.Node] : [map.outsideRing.Node, map.insideRing.Node];
        if (Room is not RoomNameType.Home) return [];
        if (Scene.Find<UI_DiamondBuySth>() is { Node.IsActive: true } panel) return [panel.confirmBtn.Node];
        if (Guide.noobMask is { IsGone: false, executeRectTf: { } opening }) return [opening.Node];
        return [.. Scene.Roots.SelectMany(root => root.GetAllBelow<Component>())
            .Where(part => part is TouchItem { ignoreUI: true } or MyCollButton { ignoreUI: true }).Select(part => part.Node).Distinct()];
    }

    static Bounds BoxOf(Node thing)
    {
        var box = thing.Get<Collider>()?.Bounds ?? thing.Get<Frame>()!.Bounds;
        return Bounds.Around(box.Centre, box.Size + new Vector2(2 * Reach));
    }

    static Vector3 Middle(Node thing) => BoxOf(thing).Centre.At(0);
}
