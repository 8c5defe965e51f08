namespace Mossmere.Game;

/// A board on which lines are drawn. A brush is as wide as its line.
public class MyPaint_Line : MyPainter;

public class Brush_Line : Brush;
