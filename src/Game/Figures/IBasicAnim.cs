namespace Mossmere.Game;

/// What can be asked of any figure's face.
public enum CommonAnimType { none, moren, bukaixin, kaixin }

/// Shows that it is pleased or not.
public interface IBasicAnim
{
    /// onPlayFin runs when the reaction is over.
    void ChangeFaceAnimCommon(CommonAnimType animType, Action? onPlayFin);
}
