using Mossmere.Stage;

namespace Mossmere.Game;

/// The tray where found pieces wait.
[NeedsComponent(typeof(Frame))]
public sealed class HB_RoomBan : Component
{
    /// While it paints, the pieces stay where they are.
    public PenPanel penPanel = null!;

    Node puzzlePar = null!;
    readonly List<HB_RoomPuzzleItem> crePuzzles = [];

    /// A piece has come to its place.
    public Action<HB_RoomPuzzleItem>? onFinAPuzzle;

    public void Init()
    {
        puzzlePar = new("puzzlePar", Node) { Layer = SceneProperty.UiLayer };
        onFinAPuzzle += piece => crePuzzles.Remove(piece);
    }

    /// What a finger still holds is let go of first, so that a piece over its shape is laid down.
    public void ResetBan()
    {
        foreach (var piece in crePuzzles.ToArray())
        {
            piece.SetCanTouch(false);
            TouchFrame.Instance.RemoveTouchItem_Up(piece, true);
            piece.Node.Remove();
        }
        crePuzzles.Clear();
    }

    public void SetBanData(List<HBPuzzleDetail> details)
    {
        foreach (var detail in details)
        {
            if (detail.collectData.isFinPuzzle) continue;
            var copy = detail.puzzleConfig.tarPuzzleSR.Node.Copy(puzzlePar);
            copy.LocalPosition = detail.puzzleConfig.defLPos;
            copy.Add<BoxCollider>();
            crePuzzles.Add(copy.Add<HB_RoomPuzzleItem>());
            crePuzzles[^1].Init(this, detail);
        }
    }
}
