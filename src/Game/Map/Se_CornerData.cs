using Mossmere.Stage;

namespace Mossmere.Game;

/// A place on the rings of the map.
public sealed class Se_CornerData
{
    public RoomNameType tarRoomType;
    /// Address of its picture.
    [Names(AssetKind.Picture)] public string sprName = "";
    /// The place that the outer ring has here; the rows' own order is that of the inner ring.
    public RoomNameType outsideRoomType;
}

public sealed partial class SelectRoomConfigModel
{
    public List<Se_CornerData> cornerData = [];
}
