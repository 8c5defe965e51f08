using System.Text;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Whole files.
public static class FileBinaryConvertHelper
{
    /// Nothing when there is no such file.
    public static byte[] File2Bytes(string path) => File.Exists(path) ? File.ReadAllBytes(path) : [];

    /// The old file stays until the new one is complete.
    public static void Bytes2File(byte[] buff, string savepath)
    {
        var fresh = savepath + ".new";
        File.WriteAllBytes(fresh, buff);
        File.Move(fresh, savepath, overwrite: true);
    }
}

/// Records as bytes and back. Classes outside the closed table of records are refused.
public static class ByteConvertHelper
{
    public static byte[] Object2Bytes(BaseSaveData obj) => Encoding.UTF8.GetBytes(Records.ToText(obj));

    public static BaseSaveData? Bytes2Object(byte[] buff)
    {
        try
        {
            if (Records.FromText<BaseSaveData>(Encoding.UTF8.GetString(buff)) is { } record and not KeptSaveData) return record;
            Log.Error("these bytes hold no record of a known class");
        }
        catch (ContentFault fault) { Log.Error(fault.Message); }
        return null;
    }
}
