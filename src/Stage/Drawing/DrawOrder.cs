namespace Mossmere.Stage;

/// Which of two objects is drawn in front, as the scene is at the call: camera, layer, nested group order, order, depth, place in the tree.
/// An object without a picture counts at its own place with order 0.
public static class DrawOrder
{
    /// Above 0 when a is in front of b.
    public static int Compare(Node a, Node b) => throw new NotImplementedException();
}
