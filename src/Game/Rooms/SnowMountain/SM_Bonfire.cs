/*
 * Keeps the fire's sound going while the bonfire is open. OnChanged stops the sound held in
 * audioId before it starts another, so two never overlap, and OnDele silences it when the bonfire
 * goes.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// Open means that it burns.
public sealed class SM_Bonfire : OpenCloseShelf
{
    int audioId = -1;

    public SM_Bonfire() => (openShlf_Sound, closeShlf_Sound) = (SoundType.lightFire, SoundType.putOutFire);

    protected override void OnChanged()
    {
        AudioManager.Instance.StopSound(audioId);
        if (isOpened) audioId = AudioManager.Instance.PlaySound_3D(SoundType.onFire, pos.Flat(), true);
    }

    public override void OnDele()
    {
        base.OnDele();
        AudioManager.Instance.StopSound(audioId);
    }
}
