namespace Mossmere.Game;

/// Rows of food that a maker keeps apart from the table; the game itself reads only the table.
public sealed class FoodScriptObject
{
    public List<ConfigModel> foodConfigTables { get; } = [];
}
