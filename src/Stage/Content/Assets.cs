namespace Mossmere.Stage;

/// A load under way.
public sealed class AssetLoad<T> where T : class
{
    public bool IsDone => throw new NotImplementedException();
    public T? Result => throw new NotImplementedException();
}

/// What is shipped, by address below the asset root and never outside it. Kinds: Node (a template, to be copied), string, byte[].
/// Templates have no ending in their address; texts and bytes have theirs.
public static class Assets
{
    /// At once. A failure is logged and gives none.
    public static T? Load<T>(string address) where T : class => throw new NotImplementedException();
    /// Beside the thread; the callback always comes on a later frame.
    public static AssetLoad<T> LoadLater<T>(string address, Action<AssetLoad<T>>? done = null) where T : class => throw new NotImplementedException();
    /// All of one folder.
    public static List<T> LoadAll<T>(string folder) where T : class => throw new NotImplementedException();
    /// Each load is given back once; what nobody holds is forgotten.
    public static void Release(object asset) => throw new NotImplementedException();
    public static bool Exists(string address) => throw new NotImplementedException();
}
