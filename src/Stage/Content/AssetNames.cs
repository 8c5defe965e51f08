/*
 * Checks an asset address by the rules of its kind and words the complaint about a missing one,
 * with the nearest known address as a hint.
 */
namespace Mossmere.Stage;

/// Whether an address leads somewhere, and what a maker may have meant.
static class AssetNames
{
    public static bool Exists(AssetKind kind, string address) => kind switch
    {
        AssetKind.Picture => Pictures.Exists(address),
        AssetKind.Sound => Sounds.Exists(address),
        AssetKind.Rig => Assets.Exists(address + ".rig"),
        AssetKind.Template => Assets.Exists(address + ".xml"),
        _ => Assets.Exists(address),
    };

    public static string Fault(AssetKind kind, string address) => $"no {kind.ToString().ToLowerInvariant()} `{address}`{Near.Hint(address, Known(kind))}";

    /// <summary>
    /// Must give addresses as makers write them, or the hint misleads: pictures lose their folder,
    /// so `art/tree/oak` is offered as `tree/oak`.
    /// </summary>
    static IEnumerable<string> Known(AssetKind kind) => kind switch
    {
        AssetKind.Picture => Assets.Addresses("art", ".svg").Select(file => file["art/".Length..]),
        AssetKind.Rig => Assets.Addresses("rigs", ".rig"),
        AssetKind.Template => Assets.Addresses("templates", ".xml"),
        AssetKind.Sound => Sounds.Addresses,
        _ => Assets.Addresses("", ""),
    };
}
