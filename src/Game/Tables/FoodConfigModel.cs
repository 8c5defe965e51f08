using Mossmere.Stage;

namespace Mossmere.Game;

/// none, a whole ingredient, a cut piece, a dish, anything else.
public enum FoodStateType { none, element, cut, compose, other }

/// Whose mouths take a food.
[Flags]
public enum FoodEatType { human = 1, animal = 2 }

/// A food in one state.
public sealed class FoodConfigModel : ConfigModel
{
    /// Shared by the food's whole, cut and composed rows.
    public string foodName = "";
    public string name = "";
    /// The food's own number, shared by its rows; a negative one takes no part in composing.
    public short id;
    /// The food numbers of the two ingredients, in either order.
    public int cid1, cid2;
    public string cidNames = "";
    /// Not 0: it can lie in a cut pile.
    public byte stack;
    /// What it tints a soup with.
    public Color color;
    public FoodStateType foodType;
    public FoodEatType foodEatType;

    /// An HTML colour, with or without "#"; anything else is no colour at all.
    public static Color colorParser(string text) =>
        Color.TryParse(text.StartsWith('#') ? text : "#" + text, out var color) ? color : default;
}
