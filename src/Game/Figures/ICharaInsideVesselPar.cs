namespace Mossmere.Game;

/// Whoever wears, holds and eats things: the owner of body-part containers.
public interface ICharaInsideVesselPar
{
    /// By kind, in the order in which they hang below the owner.
    Dictionary<_MyTitleEnum, List<CharaInsideVessel>> childCharaVesselDic { get; }
}

public static class InterfaceExtension
{
    /// While off, they refuse everything and keep what they hold.
    public static void SetInsideVesselCanUse(this ICharaInsideVesselPar insideVesselPar, bool canUse)
    {
        foreach (var vessel in insideVesselPar.All()) vessel.canUseVessel = canUse;
    }

    /// The hands only.
    public static void SetInsideHandVesselCanUse(this ICharaInsideVesselPar insideVesselPar, bool canUse)
    {
        foreach (var hand in insideVesselPar.All().OfType<CharaHandVessel>()) hand.canUseVessel = canUse;
    }

    /// The first body part of a kind.
    public static T? First<T>(this ICharaInsideVesselPar insideVesselPar, _MyTitleEnum kind) where T : CharaInsideVessel =>
        insideVesselPar.childCharaVesselDic.GetValueOrDefault(kind)?.FirstOrDefault() as T;

    static IEnumerable<CharaInsideVessel> All(this ICharaInsideVesselPar insideVesselPar) => insideVesselPar.childCharaVesselDic.Values.SelectMany(kind => kind);
}
