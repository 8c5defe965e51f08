using Mossmere.Stage;

namespace Mossmere.Game;

/// A kettle of soup: dissolves food, and takes on its colour.
public class ColorSoupVessel : DissolvingVessel
{
    public Particles? hotSmokePart;
    public Sprite? soup_SR;
    public Color soupColor = Color.White;

    public ColorSoupVessel() => Mytitle = _MyTitleEnum.food;

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        soup_SR?.Tint = soupColor;
        onChildAdded += OnChildAdded;
    }

    void OnChildAdded(Goods goods)
    {
        goods.Node.SetAllCanTouch(false);
        AudioManager.Instance.PlaySound(SoundType.foodInPot);
        if (goods is Food { SoupColor: { } color }) ChangeColor(color);
        Dissolve.Begin(goods, 0.3f);
    }

    void ChangeColor(Color color)
    {
        soupColor = color;
        soup_SR?.TintTo(color, 1).After(0.3f);
        RoutineUtils.ThisDelayCall(this, 1, () => hotSmokePart?.StartColor = soupColor);
    }
}
