using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A shape that the board knows, and what becomes of it.
public sealed class RecoConfig : Component
{
    public string recognizedName = "";
    public int tarBaseId;
}

/// A board to draw on. While the vine gate is locked, a known shape becomes real; afterwards every stroke brings a surprise.
[NeedsComponent(typeof(Demo1)), NeedsComponent(typeof(RecoConfig))]
public sealed class CA_GuessPaint_LineRender : MyCollButton
{
    const float Known = 0.8f, Nearest = 0.01f, GrowTime = 0.5f;

    public bool canDraw = true;
    public float brushSize = 0.1f;
    public Color choosedColor = Color.White;
    public SoundType[] sounds = [];
    /// Shown until somebody draws.
    public List<Node> defObj = [];
    /// Of the latest line; each lies over the one before.
    public int sortingOrder;

    Demo1 recognize = null!;
    List<RecoConfig> recoConfigList = [];
    Line? ren;
    int audioId;
    /// A finger draws, and the view stands still.
    bool _isDrawing;
    /// Nothing is growing out of the board.
    bool isFin = true;

    static Castle? Room => RoomBase.Instance as Castle;

    /// A finger that rests on the board without a brush.
    public Action? onPressWithoutBrush;

    protected override void OnFirstFrame()
    {
        (recognize, recoConfigList) = (Node.Get<Demo1>()!, Node.GetAll<RecoConfig>());
        clickPlaySound = false;
    }

    protected override void MouseDown()
    {
        if (!canDraw)
        {
            onPressWithoutBrush.Raise();
            return;
        }
        EndStroke();
        _isDrawing = true;
        MoveCam.Instance.SetCanUse(false);
        if (sounds.Length > 0) audioId = AudioManager.Instance.PlaySound(Chance.AnyOf(sounds), loop: true);
        MyAnalytics.LogEvent("画壁画的次数");
        NewLine(mouseDownPos_W);
        recognize.AddStrokeId();
        foreach (var hint in defObj) hint.IsOn = false;
    }

    void NewLine(Vector2 first)
    {
        ren = new Node("line", Node).Add<Line>();
        (ren.InWorld, ren.Order, ren.Width) = (true, ++sortingOrder, brushSize);
        ren.Start = ren.End = choosedColor;
        ren.Points.Add(first);
    }

    protected override void OnFrame()
    {
        if (!_isDrawing) return;
        if (FingerID < 0) EndStroke();
        else if (Fingers.Find(FingerID) is { IsDown: true, HasMoved: true } finger) DrawTo(finger.Point);
    }

    void EndStroke()
    {
        if (!_isDrawing) return;
        (_isDrawing, ren) = (false, null);
        AudioManager.Instance.StopSound(audioId);
        MoveCam.Instance.SetCanUse(true);
    }

    /// Beside the board the line ends; back on it, it is a new line of the same stroke.
    void DrawTo(Vector2 screen)
    {
        var point = Camera.Main.ScreenToWorld(screen);
        if (!this_Coll2D!.Contains(point)) ren = null;
        else if (ren is null) NewLine(point);
        else if (Vector2.Distance(point, ren.Points[^1]) > Nearest)
        {
            ren.Points.Add(point);
            recognize.AddPoint(screen);
        }
    }

    protected override void MouseUp()
    {
        if (!_isDrawing) return;
        EndStroke();
        if (!isFin || Room is not { } castle) return;
        if (castle.isUnlockLeftDoor) GrowOut(Chance.AnyOf(MyConst.CA_PaintRewardFoods));
        else Recognize();
    }

    void Recognize()
    {
        var (best, score) = ("", Known);
        foreach (var name in recoConfigList.Select(known => known.recognizedName).Distinct())
            recognize.RecognizeLatest(name, likeness => { if (likeness > score) (best, score) = (name, likeness); });
        if (best != "") CreateStuff(best);
    }

    public void CreateStuff(string recognizedName)
    {
        AudioManager.Instance.PlaySound(SoundType.getSword);
        GrowOut(recoConfigList.Find(known => known.recognizedName == recognizedName)!.tarBaseId);
        MyAnalytics.LogEvent("画出宝剑的次数");
    }

    /// A new thing grows in the middle of the board, and falls.
    void GrowOut(int baseId)
    {
        var middle = this_Coll2D!.Bounds.Centre;
        if (SpawnManager.Instance.CreateObject(baseId, MyGlobal.Instance.activeRoom_Tf, middle.At(Node.Position.Z - 0.1f))?.entityBase is Goods goods)
        {
            isFin = goods.canRebuild = false;
            goods.pos -= new Vector3(0, goods.size.Y / 2, 0);
            goods.SetCanTouch(false);
            goods.Node.LocalScale = default;
            var growing = FinishNow.Register(() =>
            {
                goods.scaleTween = null;
                goods.localScale = goods.defScale;
                goods.SetCanTouch(true);
                goods.HitVessel();
                isFin = true;
            });
            goods.scaleTween = goods.Node.ScaleTo(goods.defScale, GrowTime).After(GrowTime).OnComplete(growing.End);
        }
        CleanAllLine();
        SpawnManager.Instance.CreatEffect(EffectBaseIdType.buLing, MyGlobal.Instance.activeRoom_Tf, middle.At(Node.Position.Z - 0.2f));
    }

    public void CleanAllLine()
    {
        foreach (var line in Node.GetAllBelow<Line>(inactiveToo: true)) line.Node.Remove();
        defObj.Clear();
        recognize.ClearClick();
        AudioManager.Instance.PlaySound(SoundType.blackboardEraser);
    }

    /// The brush may be put away in the middle of a stroke.
    public void SetCanDraw(bool canDraw)
    {
        this.canDraw = canDraw;
        if (!canDraw) EndStroke();
    }

    protected override void OnDisabled() => EndStroke();
}
