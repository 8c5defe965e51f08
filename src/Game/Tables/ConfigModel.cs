namespace Mossmere.Game;

/// A row of a table.
public interface IConfigModel;

/// A row that stands for a kind of thing.
public class ConfigModel : IConfigModel
{
    /// Unique over all tables.
    public int baseId;
    /// The address of its template, empty for what is never made.
    public string loadPath = "";
}
