namespace Mossmere.Game;

/// The castle's drawing board with its brushes.
public sealed class CA_GuessPaint : MyPaint_Line;

public sealed class CA_GuessPaint_Brush : Brush_Line;
