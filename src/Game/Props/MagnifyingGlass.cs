using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Shows the room larger, and finds the things that are hidden in it. Held over one for a moment, or let go there, it brings it to light.
[NeedsChild("glassCanvas/glass")]
public sealed class MagnifyingGlass : BagBanGoods_Back
{
    const float HeldDepth = -15, Pause = 0.3f, Reveal = 2, Beside = 1.5f, InFront = 0.1f;

    /// As large, and turned as far, as it is held.
    public float dragScale = 2, dragRotateZ = 45;

    Node glassCanvas = null!;
    Collider glassColl2D = null!;
    Routine? _seeking;
    Node? _found;

    protected override bool IsCounted => true;

    public override void InitAll()
    {
        base.InitAll();
        glassCanvas = Node.Child("glassCanvas")!;
        glassColl2D = glassCanvas.Part<Collider>("glass");
        glassCanvas.IsOn = false;
        onDragOutBan += OnOutBan;
    }

    public override void TouchDown()
    {
        base.TouchDown();
        if (FingerID >= 0 && !IsInTab) Work();
    }

    public void OnOutBan() => Work();

    void Work()
    {
        AudioManager.Instance.PlayVoice_limitTimes(SoundType.c_magnifyingGlassWork);
        glassCanvas.IsOn = true;
        _found = null;
        rotateTween = Node.LocalAnglesTo(localAngle with { Z = dragRotateZ }, 0.2f);
        scaleTween = Node.ScaleTo(defScale * dragScale, 0.2f);
        _seeking?.Stop();
        _seeking = Run(HintRoomPuzzleIE());
    }

    /// In front of all that is held.
    public override void OnTouchDragMoving(Vector3 posW)
    {
        base.OnTouchDragMoving(posW);
        Node.SetPosZ(HeldDepth);
    }

    /// Quick hands let go before it has looked twice. Whoever puts it away, or has found something, is not looking any more.
    public override void TouchUp()
    {
        if (glassCanvas.IsOn && _found is null && !IsHitUI(touchPos)) FindOneOf(Seen);
        base.TouchUp();
        glassCanvas.IsOn = false;
        _seeking?.Stop();
    }

    /// It falls from where the finger is; but not behind what it has just found.
    public override void HitVessel()
    {
        var place = new Vector2(pos.X - offset.X, pos.Y);
        if (_found is { IsGone: false } thing && MathF.Abs(thing.Position.X - place.X) < Beside) place.Y = MathF.Min(place.Y, thing.Position.Y - InFront);
        HitVessel(place);
    }

    /// The lens hangs beside the finger, and what the finger points at is meant, too.
    Bounds[] Sights => [glassColl2D.Bounds, Bounds.Around(touchPos_W.Flat(), Vector2.One)];

    List<HB_RoomPuzzleTar> Seen =>
        [.. Sights.SelectMany(sight => HitSth.Instance.HitSthOnDrag(sight, typeof(HB_RoomPuzzleTar))).Cast<HB_RoomPuzzleTar>().Distinct().Where(piece => !IsFound(piece))];

    static bool IsFound(HB_RoomPuzzleTar piece) => SaveManager.Instance.DataInfo.collectRoomHBInfo.Exists(found => found.puzzleType == piece.puzzleType);

    float FromMiddle(HB_RoomPuzzleTar piece) => Sights.Min(sight => Vector2.Distance(piece.pos.Flat(), sight.Centre));

    /// Whoever only sweeps over it finds nothing.
    IEnumerator HintRoomPuzzleIE()
    {
        while (true)
        {
            var before = Seen;
            yield return Wait.Seconds(Pause);
            if (FindOneOf(before.Intersect(Seen))) yield return Wait.Seconds(Reveal);
        }
    }

    /// Of several things, the one in the middle comes first.
    bool FindOneOf(IEnumerable<HB_RoomPuzzleTar> pieces)
    {
        if (pieces.MinBy(FromMiddle) is not { } piece) return false;
        Find(piece);
        return true;
    }

    void Find(HB_RoomPuzzleTar piece)
    {
        _found = piece.seekTarTf;
        CountUse();
        SaveManager.Instance.DataInfo.collectRoomHBInfo.Add(new() { puzzleType = piece.puzzleType });
        scaleTween = Node.ScaleTo(defScale * dragScale * 1.1f, 0.2f).With(Ease.InOutSine).Loop(2, LoopKind.ThereAndBack);
        RoutineUtils.ThisDelayCall(this, 0.2f, () => ModuleManager.Instance.vibrationModule?.TriggerMediumImpact());
        AudioManager.Instance.PlaySound(SoundType.magnifyingGlassSeekOut);
        Shine(piece.pos);
        // Also when the glass has been put away meanwhile.
        RoutineUtils.ThisDelayCall(piece, Reveal, () =>
        {
            EventManager.Instance.Send(EventID.onCollHintRoomTar, piece);
            piece.SeekOut();
            Effect.Puff(piece.pos);
        });
    }

    void Shine(Vector3 place)
    {
        if (SpawnManager.Instance.CreatEffect(EffectBaseIdType.shinyItem_01, MyGlobal.Instance.activeRoom_Tf, place with { Z = pos.Z - 0.2f })?.entityBase is not Effect shine) return;
        var group = shine.AddOrGetComponent<SortGroup>();
        var before = group.Order;
        group.Order = ThisSortingOrder + 10;
        shine.onCollect += () => group.Order = before;
    }

    /// In somebody's hand it goes wherever they go.
    public override void SwitchRoomReturnBan()
    {
        if (Node.Parent?.GetAbove<BagBanGoods_Back>() is null) base.SwitchRoomReturnBan();
    }
}
