using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

public enum DrawMode { Default, CustomBrush, FloodFill, Pattern, ShapeLines, Eraser }

/// The rubber brings back the picture that was there at first, or the clear colour.
public enum EraserMode { Default, BackgroundColor }

/// A sheet that stands in a room and is painted on by a finger: with a brush, pictures, patterns, straight lines and filled areas.
/// What its sprite shows at first is there again whenever it is cleared.
[NeedsComponent(typeof(Sprite)), NeedsComponent(typeof(Collider))]
public partial class Daubix_TouchItem : TouchItem
{
    public bool canDraw = true;
    public DrawMode drawMode;
    /// Where a finger was in one frame and the next, the brush also paints between.
    public bool connectBrushStokes = true;
    public bool undoEnabled;
    public int maxUndoBuffers = 10;
    /// Disappears while a finger paints.
    public Node? userInterface;
    public bool hideUIWhilePainting;

    readonly List<LivePicture> undoPixels = [];
    Vector2 pixelUV, pixelUVOld;
    bool _isJustDown;

    public bool isUIVisible { get; private set; } = true;

    public Daubix_TouchItem()
    {
        canMove = true;
        MyOnTouchDown += TouchDown;
        MyOnTouchDrag += Touching;
        MyOnTouchUp += TouchUp;
    }

    /// It stays where it is.
    public override void OnTouchDragMoving(Vector3 posW) { }

    void TouchDown()
    {
        if (!canDraw) return;
        if (hideUIWhilePainting) HideUI();
        if (undoEnabled) GrabUndoBufferNow();
        pixelUV = PixelAt(startTouchPos_W);
        (_isJustDown, firstClick) = (true, drawMode == DrawMode.ShapeLines ? Snapped(pixelUV) : null);
        if (useLockArea) CreateAreaLockMask((int)pixelUV.X, (int)pixelUV.Y);
    }

    void Touching()
    {
        if (!canDraw) return;
        (pixelUVOld, pixelUV) = (pixelUV, PixelAt(touchPos_W));
        var (x, y) = ((int)pixelUV.X, (int)pixelUV.Y);
        if (drawMode == DrawMode.ShapeLines) DrawShapeLinePreview(x, y);
        else if (drawMode != DrawMode.FloodFill)
        {
            if (connectBrushStokes) BrushWay.Follow(pixelUVOld, pixelUV, brushSizeDiv4, Stamp);
            Stamp(x, y);
        }
        // A finger that rests fills once.
        else if (_isJustDown || pixelUV != pixelUVOld) CallFloodFill(x, y);
        _isJustDown = false;
    }

    /// One stamp or one filled area.
    public void Dab(Vector3 place)
    {
        if (!canDraw) return;
        if (undoEnabled) GrabUndoBufferNow();
        var (x, y) = ((int)PixelAt(place).X, (int)PixelAt(place).Y);
        if (drawMode == DrawMode.FloodFill) CallFloodFill(x, y);
        else Stamp(x, y);
    }

    void TouchUp()
    {
        DrawShapeLine();
        if (getAreaSize && useLockArea && drawMode != DrawMode.FloodFill) TellAreaPainted();
        if (hideUIWhilePainting) ShowUI();
    }

    public virtual void HideUI() => SetUI(false);
    public virtual void ShowUI() => SetUI(true);

    void SetUI(bool isOn)
    {
        isUIVisible = isOn;
        userInterface?.IsOn = isOn;
    }

    /// A mode whose picture is missing cannot be chosen.
    public void SetDrawMode(DrawMode mode)
    {
        if (mode == DrawMode.CustomBrush && _brush is null || mode == DrawMode.Pattern && _pattern is null) Log.Warn($"there is no picture for {mode}", Node.Path);
        else drawMode = mode;
    }

    public void SetDrawModeBrush() => SetDrawMode(DrawMode.Default);
    public void SetDrawModeShapes() => SetDrawMode(DrawMode.CustomBrush);
    public void SetDrawModeFill() => SetDrawMode(DrawMode.FloodFill);
    public void SetDrawModePattern() => SetDrawMode(DrawMode.Pattern);
    public void SetDrawModeLine() => SetDrawMode(DrawMode.ShapeLines);
    public void SetDrawModeEraser() => SetDrawMode(DrawMode.Eraser);

    // Undoing

    /// Only if anything has changed: many taps that clear an empty sheet must not push out what was painted.
    public void GrabUndoBufferNow()
    {
        if (undoPixels.Count > 0 && IsShown(undoPixels[^1])) return;
        if (undoPixels.Count >= maxUndoBuffers) undoPixels.RemoveAt(0);
        undoPixels.Add(GetCanvasAsTexture());
    }

    /// Takes back the last stroke that has left anything. What a finger goes on painting is a new one.
    public void DoUndo()
    {
        for (var isSame = true; isSame && undoPixels.Count > 0; undoPixels.RemoveAt(undoPixels.Count - 1))
        {
            isSame = IsShown(undoPixels[^1]);
            Take(undoPixels[^1]);
        }
        if (undoEnabled && touchOn) GrabUndoBufferNow();
    }

    bool IsShown(LivePicture picture)
    {
        for (var y = 0; y < texHeight; y++)
            if (!picture.Row(y).SequenceEqual(drawingTexture.Row(y))) return false;
        return true;
    }
}

/// One that lies on the collection book.
public sealed class HB_Daubix : Daubix_TouchItem
{
    public override bool IsHitUI(Vector2 screenPos) => !ignoreUI && DontDestory.IsPointerHitUI(screenPos, null, UI_HandBook.Instance?.Node);
}

/// One that lies on a part of the interface.
public sealed class HS_Daubix : Daubix_TouchItem
{
    public Node? ignoreParUI;

    public override bool IsHitUI(Vector2 screenPos) => !ignoreUI && DontDestory.IsPointerHitUI(screenPos, null, ignoreParUI);
}
