namespace Mossmere.Game;

/// The tabs of the collection book.
public enum TitleType { humanLike, fairy, animal, magicProp, food, room }
