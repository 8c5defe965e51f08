namespace Mossmere.Stage;

/// All pictures by address: "food/apple", or in another hue "food/apple@berry".
public static class Pictures
{
    public static bool Exists(string address) => throw new NotImplementedException();

    /// What it covers around its pivot, in units, y up. Nothing when there is no such picture, which is logged once.
    public static Bounds Box(string address) => throw new NotImplementedException();

    /// Gets pictures ready beside the thread, at the size they are shown at; the task ends when all are.
    public static Task Prepare(IEnumerable<string> addresses) => throw new NotImplementedException();
}
