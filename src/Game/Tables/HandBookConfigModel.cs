namespace Mossmere.Game;

/// A card of the collection book.
public sealed class HandBookConfigModel : IConfigModel
{
    /// Place in its tab; a negative one is never recorded.
    public int sortIndex;
    public int tarBaseId;
    public string codeName = "";
    public string name_zh = "";
    public string name_en = "";
    public GenderType gender;
    public string previewSprName = "";
    public TitleType belongTitle;
    public int levelStar;
    /// What characters, big fairies and wishing things like and dislike, by base id.
    public List<int> favFoodBaseIds = [], hateFoodBaseIds = [];
    /// What animals, little fairies and pet fairies like and dislike, by food number.
    public List<int> favFoodIds = [], hateFoodIds = [];
    public string detailSprName = "";
    public string roomPuzzleSprName = "";
    public HBRoomPuzzleType puzzleType;
}
