using Mossmere.Stage;

namespace Mossmere.Game;

/// Marks what works on food.
public sealed class FoodOperating;

/// Hears of a food that is switched off.
public delegate void OnFoodDisAble(Node food);
