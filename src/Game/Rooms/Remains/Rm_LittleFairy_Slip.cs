using Mossmere.Stage;

namespace Mossmere.Game;

/// A little fairy with a living hair clip. Both answer a tap.
public sealed class Rm_LittleFairy_Slip : LittleFairy
{
    const string Tapped = "dianji";

    public Rig slipHairSkAnim = null!;

    public override void InitAll()
    {
        base.InitAll();
        this.Button().OnMouseClick += OnClick;
    }

    void OnClick()
    {
        skAnim.PlayOnce(Tapped, animName_moren);
        slipHairSkAnim.Play(Tapped);
    }
}
