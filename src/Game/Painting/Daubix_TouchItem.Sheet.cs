using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The sheet itself: where it lies, how fine it is, what is on it, and when that is shown.
public partial class Daubix_TouchItem
{
    const int SmallestSide = 4, LargestOverride = 8192;
    /// Of the screen for which `canvasSizeAdjust` is told.
    const float ReferenceHeight = 480;

    /// It lies over its collider. Otherwise its picture is as large as it is painted.
    public bool createCanvasMesh = true;
    /// The collider is laid over this part of the interface; or is as large as `overrideWidth` and `overrideHeight`; or larger by some pixels.
    public Frame? referenceArea;
    public bool useTextureSize;
    public Vector2 canvasSizeAdjust;
    public float scaleAdjust = 1;
    /// It has so many pixels. Otherwise it has those of the picture that is there at first, or as many as it covers on the screen, times the scaler.
    public bool overrideResolution;
    public int overrideWidth = 1024, overrideHeight = 768;
    public float resolutionScaler = 1;
    public Color clearColor = Color.White;
    /// What is painted is seen at once; otherwise every so many seconds.
    public bool realTimeTexUpdate = true;
    public float textureUpdateSpeed = 0.1f;
    public bool debugMode;

    LivePicture? _clearing;
    float nextTextureUpdate;

    public LivePicture drawingTexture { get; private set; } = null!;
    /// What is painted meanwhile is seen afterwards.
    public bool isZoomingOrPanning { get; private set; }
    protected int texWidth => drawingTexture.Width;
    int texHeight => drawingTexture.Height;

    protected override void OnCreated()
    {
        var sprite = Node.Get<Sprite>()!;
        _clearing = Painted(sprite.Picture);
        StartupValidation();
        if (this_Coll2D is BoxCollider box) Lay(box);
        if (createCanvasMesh) sprite.Size = this_Coll2D!.Bounds.Size / Node.WorldScale.Flat() * 100;
        var size = _clearing is not null ? new(_clearing.Width, _clearing.Height) : overrideResolution ? new(overrideWidth, overrideHeight) : this_Coll2D!.Bounds.Size * 100 * resolutionScaler;
        SetSize((int)size.X, (int)size.Y);
        if (useMaskImage) ReadMaskImage();
        MakeMarks();
        SetBrushSize(brushSize);
        if (useCustomBrushes) ReadCurrentCustomBrush();
        if (useCustomPatterns) ReadCurrentCustomPattern();
        var mode = drawMode;
        drawMode = DrawMode.Default;
        SetDrawMode(mode);
        ClearImage(false);
        if (debugMode) Log.Info($"Texture resolution:{texWidth}x{texHeight}");
    }

    /// What cannot be had is told and left out.
    void StartupValidation()
    {
        Need(ref hideUIWhilePainting, userInterface is not null, "UI Canvas / userInterface not assigned - disabling hideUIWhilePainting");
        Need(ref useCustomBrushes, customBrushes.Count > 0, "useCustomBrushes is enabled, but no custombrushes assigned to array, disabling customBrushes");
        Need(ref useCustomPatterns, customPatterns.Count > 0, "useCustomPatterns is enabled, but no customPatterns assigned to array, disabling useCustomPatterns");
        Need(ref useMaskImage, maskTex != "", "maskImage is not assigned. Setting 'useMaskImage' to false");
        if (overrideResolution) (overrideWidth, overrideHeight) = (Valid(overrideWidth, "Invalid overrideWidth:"), Valid(overrideHeight, "Invalid overrideHeight:"));
        if (_clearing is not null || eraserMode != EraserMode.Default) return;
        Log.Error($"eraserMode is set to Default, but there is no texture assigned to {Node.Name}. Setting eraseMode to BackgroundColor");
        eraserMode = EraserMode.BackgroundColor;
    }

    int Valid(int side, string warning)
    {
        if (side is >= 0 and <= LargestOverride) return side;
        Log.Warn(warning + side, Node.Path);
        return 1;
    }

    void Need(ref bool isAsked, bool canBe, string warning)
    {
        if (isAsked && !canBe) Log.Warn(warning, Node.Path);
        isAsked &= canBe;
    }

    void Lay(BoxCollider box)
    {
        if (referenceArea is not null)
        {
            var camera = Camera.Of(referenceArea.Node)!;
            var (min, max) = (Seen(referenceArea.Bounds.Min), Seen(referenceArea.Bounds.Max));
            Node.Position = ((min + max) / 2).At(Node.Position.Z);
            (box.Size, box.Offset) = ((max - min) / Node.WorldScale.Flat(), default);

            Vector2 Seen(Vector2 corner) => Camera.Main.ScreenToWorld(camera.WorldToScreen(corner));
        }
        else if (useTextureSize) box.Size = new Vector2(overrideWidth, overrideHeight) / 100;
        else box.Size += canvasSizeAdjust * scaleAdjust * Camera.ScreenHeight / ReferenceHeight / 100;
    }

    static LivePicture? Painted(string picture) => picture == "" || 100 * Pictures.Box(picture).Size is not { X: >= 1, Y: >= 1 } size ? null : LivePicture.Of(picture, (int)size.X, (int)size.Y);

    void SetSize(int width, int height) => Show(new(Math.Clamp(width, SmallestSide, LivePicture.Largest), Math.Clamp(height, SmallestSide, LivePicture.Largest)));

    void Show(LivePicture picture)
    {
        Node.Get<Sprite>()!.Live = drawingTexture = picture;
        undoPixels.Clear();
        lockMaskPixels = null;
    }

    protected override void OnFrame()
    {
        drawingTexture.IsSeenLater = isZoomingOrPanning || !realTimeTexUpdate && Clock.Now < nextTextureUpdate;
        if (!drawingTexture.IsSeenLater) nextTextureUpdate = Clock.Now + textureUpdateSpeed;
    }

    public void SetPanZoomMode(bool state) => isZoomingOrPanning = state;

    Vector2 PixelAt(Vector3 world) => (world.Flat() - this_Coll2D!.Bounds.Min) / this_Coll2D.Bounds.Size * new Vector2(texWidth, texHeight);

    public Vector3 PixelToWorld(float x, float y) => (this_Coll2D!.Bounds.Min + this_Coll2D.Bounds.Size * new Vector2(x, y) / new Vector2(texWidth, texHeight)).At(0);

    bool IsInside(int x, int y) => x >= 0 && y >= 0 && x < texWidth && y < texHeight;

    public void ClearImage(bool updateUndoBuffer = true)
    {
        if (undoEnabled && updateUndoBuffer) GrabUndoBufferNow();
        if (_clearing is null) drawingTexture.Fill(clearColor);
        else ClearImageWithImage();
    }

    public void ClearImageWithImage() => Take(_clearing!);

    /// In place of what is painted. One of another size is fitted.
    public void SetPainting(LivePicture picture) => Take(Fitted(picture));

    LivePicture Fitted(LivePicture picture) => (picture.Width, picture.Height) == (texWidth, texHeight) ? picture : picture.Resized(texWidth, texHeight);

    void Take(LivePicture picture)
    {
        for (var y = 0; y < texHeight; y++) picture.Row(y).CopyTo(drawingTexture.Row(y));
        drawingTexture.Change(0, 0, texWidth, texHeight);
    }

    /// From now on this is what is there when it is cleared.
    public void SetCanvasImage(LivePicture picture)
    {
        _clearing = picture;
        SetSize(picture.Width, picture.Height);
        maskPixels = maskPixels is null ? null : Fitted(maskPixels);
        ClearImage(false);
    }

    /// A copy.
    public LivePicture GetCanvasAsTexture() => drawingTexture.Copy();

    /// As it is seen in the room, without the interface around it.
    public LivePicture GetScreenshot()
    {
        HideUI();
        var seen = LivePicture.Of(Camera.Main, (int)Camera.ScreenWidth, (int)Camera.ScreenHeight);
        ShowUI();
        var (from, to) = (Camera.Main.WorldToScreen(this_Coll2D!.Bounds.Min), Camera.Main.WorldToScreen(this_Coll2D.Bounds.Max));
        return seen.Part((int)from.X, (int)from.Y, (int)(to.X - from.X), (int)(to.Y - from.Y));
    }
}
