using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A roll that lets down a new sheet whenever one is torn off, until too many lie about. A sheet in the bin is a sheet on the roll.
public class ToiletPaper : Component
{
    const float GlideTime = 0.5f;

    /// The base id of a sheet.
    public int toCreate_Obj;
    /// Where a sheet begins, from the roll's place, and where it hangs below the roll.
    public Vector3 startLocalPos, endLocalPos;
    public int maxCount = 10;
    public bool isDownRebuild = true;
    /// With the sheets that are left.
    public Action<int>? onChangePaperCount;

    /// The one that hangs.
    public Goods? createdPaper { get; internal set; }
    /// That are out, with the one that hangs.
    public int createdCount { get; private set; }

    protected override void OnFirstFrame() => CreatePaper(true);

    public virtual void CreatePaper(bool isInit)
    {
        if (createdCount < maxCount && createdPaper is null) HangSheet(isInit);
        onChangePaperCount.Raise(maxCount - createdCount);
    }

    void HangSheet(bool isInit)
    {
        if (SpawnManager.Instance.CreateObject_Temp(toCreate_Obj, Node, Node.Position + startLocalPos)?.entityBase is not Goods sheet) return;
        if (!isInit) AudioManager.Instance.PlaySound(SoundType.toiletPaper);
        createdPaper = sheet;
        createdCount++;
        sheet.move_Tween = sheet.Node.LocalMoveTo(endLocalPos, GlideTime);
        sheet.Node.Get<ToiletPaperItem>()!.Init(this, isDownRebuild);
    }

    /// A sheet has come back.
    public virtual void AddPaper()
    {
        createdCount--;
        if (createdPaper is null) CreatePaper(false);
        else onChangePaperCount.Raise(maxCount - createdCount);
    }
}

/// A sheet, which tells its roll when it is torn off and when it is thrown away.
public sealed class ToiletPaperItem : Component
{
    ToiletPaper toiltePaper = null!;
    Goods thisGoods = null!;
    bool isDownRebuild;

    public void Init(ToiletPaper roll, bool isDownRebuild)
    {
        (toiltePaper, this.isDownRebuild, thisGoods) = (roll, isDownRebuild, Node.Get<Goods>()!);
        // It may have hung here before.
        thisGoods.MyOnTouchDown -= OnTouchDown;
        thisGoods.onInTrash -= OnInTrash;
        thisGoods.MyOnTouchDown += OnTouchDown;
        thisGoods.onInTrash += OnInTrash;
    }

    public void OnTouchDown()
    {
        thisGoods.MyOnTouchDown -= OnTouchDown;
        toiltePaper.createdPaper = null;
        if (isDownRebuild) toiltePaper.CreatePaper(false);
    }

    public void OnInTrash()
    {
        thisGoods.onInTrash -= OnInTrash;
        if (!toiltePaper.Node.IsGone) toiltePaper.AddPaper();
    }
}
