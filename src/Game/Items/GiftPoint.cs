namespace Mossmere.Game;

/// A spot where a gift may appear.
public sealed class GiftPoint : BasicEntity;
