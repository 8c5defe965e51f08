using Mossmere.Stage;

namespace Mossmere.Game;

/// A wheel of colours. The one under the pick point is chosen; only as many parts as are near it exist, and they take turns in showing the colours.
[NeedsChild("colorRing"), NeedsChild("pickPoint")]
public sealed class PickColorRing : Component
{
    const int lSectorCount = 5;
    const float Apart = 28;

    /// The last one chosen in this run.
    static int nowColorIndex;

    static PickColorRing() => Theatre.Closing += () => nowColorIndex = 0;

    /// A part of the wheel, upright, seen from the wheel's middle.
    public Node sectorTemplate = null!;
    public List<Color> ringColors = [];
    public Action<PCR_ColorSector>? onSeleSector;

    /// By their angle.
    readonly List<PCR_ColorSector> creSectors = [];
    PCR_ColorRing colorRing = null!;
    Node pickPoint = null!;

    public PCR_ColorSector seleSector { get; private set; } = null!;

    public void Init()
    {
        (colorRing, pickPoint) = (Node.Part<PCR_ColorRing>("colorRing"), Node.Child("pickPoint")!);
        colorRing.onRingRotate += OnRingRotate;
        colorRing.Init(this);
        nowColorIndex %= ringColors.Count;
        for (var place = -lSectorCount; place <= lSectorCount; place++)
        {
            var sector = sectorTemplate.Copy(colorRing.Node).Add<PCR_ColorSector>();
            sector.Node.IsOn = true;
            sector.pickColorRing = this;
            creSectors.Add(sector);
            Place(sector, place * Apart, nowColorIndex + place);
        }
        Select(creSectors[lSectorCount]);
    }

    void Place(PCR_ColorSector sector, float angle, int color)
    {
        sector.Node.LocalTurn = angle;
        sector.Node.LocalPosition = Angles.Around(sectorTemplate.LocalPosition.Flat(), default, angle).At(0);
        sector.SetColorIndex((color % ringColors.Count + ringColors.Count) % ringColors.Count);
    }

    void Select(PCR_ColorSector sector)
    {
        seleSector = sector;
        nowColorIndex = sector.colorIndex;
        onSeleSector.Raise(sector);
    }

    /// How far a part is from under the pick point, in degrees; how far the wheel must turn for it.
    public float AngleToPick(PCR_ColorSector sector) =>
        Angles.Between(sector.Node.LocalPosition.Flat(), colorRing.Node.ToLocal(pickPoint.Position).Flat());

    void OnRingRotate()
    {
        if (creSectors.MinBy(sector => MathF.Abs(AngleToPick(sector))) is not { } nearest || nearest == seleSector) return;
        Select(nearest);
        while (creSectors.IndexOf(seleSector) < lSectorCount) Move(creSectors[^1], 0, creSectors[0], -1);
        while (creSectors.IndexOf(seleSector) > lSectorCount) Move(creSectors[0], creSectors.Count - 1, creSectors[^1], 1);
    }

    /// From one end of the row to the other.
    void Move(PCR_ColorSector sector, int to, PCR_ColorSector beside, int way)
    {
        creSectors.Remove(sector);
        creSectors.Insert(to, sector);
        Place(sector, beside.Node.LocalTurn + way * Apart, beside.colorIndex + way);
    }
}

/// A part of the wheel.
public sealed class PCR_ColorSector : Component
{
    public PickColorRing pickColorRing = null!;

    public int colorIndex { get; private set; }

    public void SetColorIndex(int index)
    {
        colorIndex = index;
        Node.Get<Sprite>()!.Tint = GetColor();
    }

    public Color GetColor() => pickColorRing.ringColors[colorIndex];
}
