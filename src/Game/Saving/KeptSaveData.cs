using Mossmere.Stage;

namespace Mossmere.Game;

/// A record that this version of the game cannot read. It is written back as it stood; its thing gets its defaults meanwhile.
public sealed class KeptSaveData : BaseSaveData, IKeptRecord
{
    public string StoredText { get; set; } = "";

    public override void GenerateSaveDataFromEntity(BaseSaveEntity saveEntity) { }

    public override void ApplySaveDataToEntity(BaseSaveEntity saveEntity) => saveEntity.Init_FirstRun();
}
