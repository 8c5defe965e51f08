using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

public enum DrawMode { Default, CustomBrush, FloodFill, Pattern, ShapeLines, Eraser }

/// The rubber brings back the picture that was there at first, or the clear colour.
public enum EraserMode { Default, BackgroundColor }

/// A sheet that stands in a room and is painted on by a finger: with a brush, pictures, patterns, straight lines and filled areas.
/// It covers its collider. What its sprite shows at first is there again whenever it is cleared.
[NeedsComponent(typeof(Sprite)), NeedsComponent(typeof(Collider))]
public partial class Daubix_TouchItem : TouchItem
{
    const int LargestBrush = 999, SmallestSide = 4;

    public bool canDraw = true;
    /// In pixels, unless there is a picture at first.
    public int overrideWidth = 1024, overrideHeight = 768;
    public bool undoEnabled;
    public int maxUndoBuffers = 10;
    public Color clearColor = Color.White;

    readonly List<LivePicture> undoPixels = [];
    LivePicture? _clearing;
    Vector2 pixelUV, pixelUVOld;
    bool _isJustDown;

    public DrawMode drawMode { get; private set; }
    public LivePicture drawingTexture { get; private set; } = null!;
    protected int texWidth => drawingTexture.Width;
    int texHeight => drawingTexture.Height;

    public Daubix_TouchItem()
    {
        canMove = true;
        MyOnTouchDown += TouchDown;
        MyOnTouchDrag += Touching;
        MyOnTouchUp += TouchUp;
    }

    protected override void OnCreated()
    {
        var sprite = Node.Get<Sprite>()!;
        _clearing = Painted(sprite.Picture);
        SetSize(_clearing?.Width ?? overrideWidth, _clearing?.Height ?? overrideHeight);
        sprite.Size = this_Coll2D!.Bounds.Size / Node.WorldScale.Flat() * 100;
        SetBrushSize(brushSize);
        maskPixels = Painted(maskTex) is { } mask ? Smoothed(mask.Resized(texWidth, texHeight)) : null;
        (_brush, _pattern) = (Painted(customBrush), Painted(customPattern));
        ClearImage(false);
    }

    static LivePicture? Painted(string picture) => picture == "" || 100 * Pictures.Box(picture).Size is not { X: >= 1, Y: >= 1 } size ? null : LivePicture.Of(picture, (int)size.X, (int)size.Y);

    void SetSize(int width, int height) => Node.Get<Sprite>()!.Live = drawingTexture =
        new(Math.Clamp(width, SmallestSide, LivePicture.Largest), Math.Clamp(height, SmallestSide, LivePicture.Largest));

    /// It stays where it is.
    public override void OnTouchDragMoving(Vector3 posW) { }

    Vector2 PixelAt(Vector3 world) => (world.Flat() - this_Coll2D!.Bounds.Min) / this_Coll2D.Bounds.Size * new Vector2(texWidth, texHeight);

    bool IsInside(int x, int y) => x >= 0 && y >= 0 && x < texWidth && y < texHeight;

    void TouchDown()
    {
        if (!canDraw) return;
        if (undoEnabled) GrabUndoBufferNow();
        pixelUV = PixelAt(startTouchPos_W);
        (_isJustDown, firstClick) = (true, drawMode == DrawMode.ShapeLines ? Snapped(pixelUV) : null);
        if (useLockArea) CreateAreaLockMask((int)pixelUV.X, (int)pixelUV.Y);
    }

    void Touching()
    {
        if (!canDraw) return;
        (pixelUVOld, pixelUV) = (pixelUV, PixelAt(touchPos_W));
        if (drawMode == DrawMode.ShapeLines) PreviewLine();
        else if (drawMode != DrawMode.FloodFill) BrushWay.Follow(pixelUVOld, pixelUV, brushSizeDiv4, Stamp);
        // A finger that rests fills once.
        else if (_isJustDown || pixelUV != pixelUVOld) CallFloodFill((int)pixelUV.X, (int)pixelUV.Y);
        if (drawMode is not (DrawMode.ShapeLines or DrawMode.FloodFill)) Stamp((int)pixelUV.X, (int)pixelUV.Y);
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
    }

    /// A mode whose picture is missing cannot be chosen.
    public void SetDrawMode(DrawMode mode)
    {
        if (mode == DrawMode.CustomBrush && _brush is null || mode == DrawMode.Pattern && _pattern is null) Log.Warn($"there is no picture for {mode}", Node.Path);
        else drawMode = mode;
    }

    // Undoing, clearing, other pictures

    public void GrabUndoBufferNow()
    {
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

    public void ClearImage(bool updateUndoBuffer = true)
    {
        if (undoEnabled && updateUndoBuffer) GrabUndoBufferNow();
        if (_clearing is null) drawingTexture.Fill(clearColor);
        else Take(_clearing);
    }

    /// In place of what is painted. One of another size is fitted.
    public void SetPainting(LivePicture picture) => Take((picture.Width, picture.Height) == (texWidth, texHeight) ? picture : picture.Resized(texWidth, texHeight));

    void Take(LivePicture picture)
    {
        for (var y = 0; y < texHeight; y++) picture.Row(y).CopyTo(drawingTexture.Row(y));
        drawingTexture.Change(0, 0, texWidth, texHeight);
    }

    /// From now on this is what is there when it is cleared.
    public void SetCanvasImage(LivePicture picture)
    {
        _clearing = picture;
        undoPixels.Clear();
        lockMaskPixels = null;
        SetSize(picture.Width, picture.Height);
        maskPixels = maskPixels?.Resized(texWidth, texHeight);
        ClearImage(false);
    }

    /// A copy.
    public LivePicture GetCanvasAsTexture() => drawingTexture.Copy();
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
