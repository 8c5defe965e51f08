using Mossmere.Stage;

namespace Mossmere.Game;

/// A kettle of soup: dissolves food, and takes on its colour.
public class ColorSoupVessel : Vessel
{
    /// A food of this colour leaves the soup as it is.
    static readonly Color Colourless = new(0, 0, 0, 1);

    public Particles? hotSmokePart;
    public Sprite? soup_SR;
    public Color soupColor = Color.White;

    public ColorSoupVessel() => (Mytitle, pointCount) = (_MyTitleEnum.food, 1);

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        soup_SR?.Tint = soupColor;
        onChildAdded += OnChildAdded;
    }

    public override bool CanInVessel(Goods goods) => goods.CanInTrash() && base.CanInVessel(goods);

    void OnChildAdded(Goods goods)
    {
        foreach (var part in goods.Node.GetAllBelow<Goods>(inactiveToo: true)) part.SetCanTouch(false);
        AudioManager.Instance.PlaySound(SoundType.foodInPot);
        if (goods is Food { foodInfo: { baseId: > 0, color: var color } } && color != Colourless) ChangeColor(color);
        Dissolve.Begin(goods, 0.3f);
    }

    void ChangeColor(Color color)
    {
        soupColor = color;
        soup_SR?.TintTo(color, 1).After(0.3f);
        RoutineUtils.ThisDelayCall(this, 1, () => hotSmokePart?.StartColor = soupColor);
    }
}
