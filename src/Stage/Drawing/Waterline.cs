namespace Mossmere.Stage;

/// Shows its object, with all below it, as if it stood in water: under a wavy line it takes on the water's colour, or cannot be seen at all.
public sealed class Waterline : Component
{
    /// In the world.
    public float Height { get; set; }
    public Color Tint { get; set; } = Color.White;
    public float Strength { get; set; } = 0.5f;
    /// Nothing shows below the line.
    public bool Cuts { get; set; }
    /// How high the waves are, how fast, and how close to one another.
    public float Wave { get; set; } = 0.09f;
    public float Frequency { get; set; } = 5;
    public float Density { get; set; } = 3.53f;
}
