/*
 * Keeps the name of a seal's mark and shows the matching picture. SetMark serves new names as well
 * as the kept one, which Init_DoneData passes in again to restore the picture. Through IOwlLetter
 * the letter also gives the owl the node that sets how it hangs.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A letter, with the mark of the seal that was pressed on it.
[NeedsChild("mark"), NeedsChild("owlTake")]
public sealed class HS_Letter : Toys, HS_Owl.IOwlLetter
{
    /// The marks of all seals.
    [Names(AssetKind.Picture)] public List<string> markSprs = [];
    /// Empty = unsealed.
    public string markName = "";

    Sprite markSR = null!;

    public Node owlTakeTf => field ??= Node.FindChild("owlTake")!;

    public override void InitAll()
    {
        base.InitAll();
        markSR = Node.Part<Sprite>("mark");
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        SetMark(markName);
    }

    public void SetMark(string sprName)
    {
        if (sprName == "") return;
        markName = sprName;
        // The list holds paths and markName only the last part, so just that part is compared. The
        // name is kept even when no picture matches.
        markSR.Picture = markSprs.Find(mark => Path.GetFileName(mark) == sprName) ?? "";
    }

    /// <summary>
    /// The owl changes the scale of a letter it carries, so the scale is put back along with the
    /// mark.
    /// </summary>
    public override void OnCollect()
    {
        base.OnCollect();
        (markSR.Picture, markName, localScale) = ("", "", Vector3.One);
    }
}

public class HS_LetterSaveEntity(EEntityType type, IEntityBase owner) : GoodsSaveEntity(type, owner);

public class HS_LetterSaveData : GoodsSaveData
{
    [OfThing] public string markName = "";
}
