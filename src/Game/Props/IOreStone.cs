namespace Mossmere.Game;

/// How a stone is cut. Those from the rocks are not.
public enum SpOreShapeType { none, defShape, star, square, heart, triangle, circle, moon }

public enum SpOreColorType { none, blue, purple, green, purpleRed, yellow, red }

/// Any stone that places for ore take.
public interface IOreStone
{
    SpOreShapeType oreShapeType { get; set; }
    SpOreColorType oreColorType { get; set; }

    /// none = as it is.
    void SwitchOreShape(SpOreShapeType oreShapeType, SpOreColorType oreColorType);
}
