namespace Mossmere.Game;

/// A thing thrown away that will come back where it first stood.
public sealed class ReSaveData
{
    public int baseId;
    public int insId;
    /// Its shipped record, once it was looked up.
    public BaseSaveData? saveData;
    /// The thing that its place belongs to, see SetParId.
    public int parBaseId;
    public int parInsId;

    public void SetParId()
    {
        if (SaveCtrl.AnchorOf(saveData?.parPath ?? "") is { } anchor) (parBaseId, parInsId) = (anchor.baseId, anchor.insId);
    }
}
