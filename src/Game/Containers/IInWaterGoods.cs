using Mossmere.Stage;

namespace Mossmere.Game;

/// Can look wet, with all it carries.
public interface IInWaterGoods
{
    Node Node { get; }
    /// The water it stands in; none = it is dry.
    Waterline? mpb { get; set; }
}
