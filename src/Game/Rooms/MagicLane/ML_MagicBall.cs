using Mossmere.Stage;

namespace Mossmere.Game;

/// The crystal ball. A tap calls up a picture above it, another sends it away.
[NeedsChild("hintPoint")]
public sealed class ML_MagicBall : MyCollButton
{
    const int HintOrder = 1000;

    ML_MagicBallHintCtrl? magicBallHintCtrl;
    int audioId = -1;

    public override void InitAll()
    {
        base.InitAll();
        OnMouseClick += OnClick;
    }

    void OnClick()
    {
        magicBallHintCtrl ??= CallUp();
        if (magicBallHintCtrl is not { } hint) return;
        if (hint.isShow) AudioManager.Instance.StopSound(audioId);
        else audioId = AudioManager.Instance.PlaySound(SoundType.clickmagicHintBall);
        hint.ShowHideHint(!hint.isShow);
    }

    ML_MagicBallHintCtrl? CallUp()
    {
        var hint = SpawnManager.Instance.CreateObject_Temp(MyConst.ML_magicBallHint, Node.Parent, Node.Child("hintPoint")!.Position)?.entityBase as ML_MagicBallHintCtrl;
        hint?.SetLocalPosZ(0);
        hint?.Node.SetSortingOrder(HintOrder);
        return hint;
    }
}
