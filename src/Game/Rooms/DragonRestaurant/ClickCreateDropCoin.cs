using Mossmere.Stage;

namespace Mossmere.Game;

/// Lets a coin drop wherever it is tapped. A container on the same object tells how deep the coin lies.
public sealed class ClickCreateDropCoin : MyCollButton
{
    protected override void OnFirstFrame() => OnMouseClick += DropCoin;

    void DropCoin()
    {
        AudioManager.Instance.PlaySound(AudioManager.RandomSoundType([SoundType.clickCoin1, SoundType.clickCoin2]));
        if (SpawnManager.Instance.CreateObject_Temp(MyConst.DR_DropCoin, Node, clickPos_W)?.entityBase is DR_DropCoinEffect coin)
            HitSth.SortingTar(Node.Get<Vessel>(), coin.localPos, coin);
    }
}
