using Mossmere.Stage;

namespace Mossmere.Game;

/// Two lions turn their heads at a tap. When both look the right way, the rainbow curtain comes down.
[NeedsComponent(typeof(LionHeadConfig))]
public sealed class CA_LionPuzzle : BasicEntity
{
    public enum LionDirType { forword, up, left, right }

    /// How a head looks that turns there.
    public sealed class LionHeadConfig : Component
    {
        public LionDirType lionLookDirType;
        [Names(AssetKind.Picture)] public string lionHeadSpr = "";
    }

    public MyCollButton lLionBtn = null!, rLionBtn = null!;
    public LionDirType lLionLookDirType_Correct, rLionLookDirType_Correct;
    public LionDirType lLionLookDirType, rLionLookDirType;

    Castle? castle;
    List<LionHeadConfig> lionHeadConfigs = [];
    bool isSolved;

    public override void InitAll()
    {
        base.InitAll();
        (castle, lionHeadConfigs) = (Node.GetAbove<Castle>(), Node.GetAll<LionHeadConfig>());
        lLionBtn.OnMouseClick += () => Turn(ref lLionLookDirType);
        rLionBtn.OnMouseClick += () => Turn(ref rLionLookDirType);
        EventManager.Instance.Register(EventID.Init_Done, Init_Done);
    }

    void Init_Done()
    {
        ShowHeads();
        DecideSolve(true);
    }

    void ShowHeads()
    {
        Show(lLionBtn, lLionLookDirType);
        Show(rLionBtn, rLionLookDirType);
    }

    void Show(MyCollButton head, LionDirType way) => head.Node.Get<Sprite>()!.Picture = lionHeadConfigs.Find(look => look.lionLookDirType == way)!.lionHeadSpr;

    void Turn(ref LionDirType way)
    {
        AudioManager.Instance.PlayVoice_limitTimes(SoundType.c_clickRightDoor);
        way = way == LionDirType.right ? LionDirType.forword : way + 1;
        ShowHeads();
        DecideSolve(false);
    }

    public void DecideSolve(bool isInit)
    {
        var wasSolved = isSolved;
        isSolved = (lLionLookDirType, rLionLookDirType) == (lLionLookDirType_Correct, rLionLookDirType_Correct);
        if (isSolved || isInit || wasSolved) castle?.onDoLionPuzzle.Raise(isSolved, isInit);
    }
}

public class CA_LionPuzzleSaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner);

public class CA_LionPuzzleSaveData : BasicSaveData
{
    [OfThing] public CA_LionPuzzle.LionDirType lLionLookDirType, rLionLookDirType;
}
