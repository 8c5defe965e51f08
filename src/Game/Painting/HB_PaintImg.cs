using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A sheet of the interface on which every finger paints. A pixel of its Frame is one of the painting.
[NeedsComponent(typeof(TouchArea)), NeedsComponent(typeof(Sprite)), NeedsComponent(typeof(Frame))]
public sealed class HB_PaintImg : Component
{
    const int LargestBrush = 999;

    readonly Dictionary<int, Vector2> _pixelUVOld = [];
    int brushSizeDiv4;
    /// The sound of the rubber, while it is in use.
    int _rubbing = -1;

    public Pixel paintColor = new(255, 0, 0);
    public bool canDraw = true;
    /// Stamps its brush at every pixel of a stroke, not only now and then.
    public bool hiQualityBrush;
    /// The paint covers only by and by.
    public bool useAdditiveColors;
    public float alphaLerpVal = 0.1f;

    /// Half its width, in pixels.
    public int brushSize { get; private set; } = 24;
    public LivePicture drawingTexture { get; private set; } = null!;

    protected override void OnCreated()
    {
        var size = Node.Get<Frame>()!.Local.Size;
        Show(new((int)size.X, (int)size.Y));
        SetBrushSize(brushSize);
        var touch = Node.Get<TouchArea>()!;
        touch.Down += finger =>
        {
            _pixelUVOld[finger.Finger] = PixelOf(finger);
            if (canDraw && paintColor.A == 0 && _rubbing < 0) _rubbing = AudioManager.Instance.PlaySound(SoundType.eraser, loop: true);
        };
        touch.Drag += Paint;
        touch.Up += finger =>
        {
            _pixelUVOld.Remove(finger.Finger);
            if (_pixelUVOld.Count == 0) BeQuiet();
        };
    }

    /// Fingers that are still down paint no more.
    public void EndStrokes()
    {
        _pixelUVOld.Clear();
        BeQuiet();
    }

    void BeQuiet()
    {
        if (_rubbing >= 0) AudioManager.Instance.StopSound(_rubbing);
        _rubbing = -1;
    }

    protected override void OnDisabled() => EndStrokes();

    void Show(LivePicture picture) => Node.Get<Sprite>()!.Live = drawingTexture = picture;

    Vector2 PixelOf(Pointer finger) => Node.ToLocal(finger.Camera.ScreenToWorld(finger.Point).At(0)).Flat() - Node.Get<Frame>()!.Local.Min;

    void Paint(Pointer finger)
    {
        if (!_pixelUVOld.TryGetValue(finger.Finger, out var from)) return;
        var to = _pixelUVOld[finger.Finger] = PixelOf(finger);
        if (canDraw) DrawLine(from, to);
    }

    public void SetBrushSize(int newSize)
    {
        brushSize = newSize > LargestBrush ? LargestBrush : newSize < 2 ? 1 : newSize;
        brushSizeDiv4 = hiQualityBrush ? 0 : brushSize / 4;
    }

    /// While nobody paints, fingers reach what lies below.
    public void SetCanDraw(bool canDraw) => Node.Get<TouchArea>()!.IsOn = this.canDraw = canDraw;

    public void SetPaintColor(Pixel color) => paintColor = color;

    public void DrawLine(Vector2 start, Vector2 end) => BrushWay.Follow(start, end, brushSizeDiv4, DrawCircle);

    public void DrawCircle(int x, int y) => drawingTexture.Disc(x, y, brushSize, paintColor, useAdditiveColors ? alphaLerpVal : 1);

    public void ClearImage() => drawingTexture.Fill(default);

    /// A painting of another size is fitted.
    public void SetCanvasImage(LivePicture picture)
    {
        var (width, height) = (drawingTexture.Width, drawingTexture.Height);
        Show((picture.Width, picture.Height) == (width, height) ? picture : picture.Resized(width, height));
    }
}
