using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Shows what the fairy thinks of, and tells her whether the child wants it.
[NeedsChild("confirmBtn"), NeedsChild("closeBtn"), NeedsChild("stuffPar")]
public sealed class UI_JumpTarRoom : UIBase
{
    static readonly Vector2 Box = new(3.85f, 3.2f);

    Node stuffPar = null!;
    Action<Se_HintFairy.HF_HintDetail, bool>? onClosePanel;
    Se_HintFairy.HF_HintDetail hintDetail = null!;

    public override void InitAll()
    {
        base.InitAll();
        stuffPar = Node.FindChild("stuffPar")!;
        FindButton("confirmBtn", () => Answer(true));
        FindButton("closeBtn", () => Answer(false));
    }

    /// What she thinks of, and who hears the answer.
    public override void Show(object[] args)
    {
        base.Show(args);
        (hintDetail, onClosePanel) = ((Se_HintFairy.HF_HintDetail)args[0], args.ElementAtOrDefault(1) as Action<Se_HintFairy.HF_HintDetail, bool>);
        hintDetail.Draw(stuffPar, Box);
    }

    void Answer(bool isConfirmed)
    {
        var asked = onClosePanel;
        onClosePanel = null;
        CloseThis();
        asked.Raise(hintDetail, isConfirmed);
    }
}
