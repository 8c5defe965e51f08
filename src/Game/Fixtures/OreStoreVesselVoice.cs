namespace Mossmere.Game;

/// Asks for an ore stone as long as its place is empty.
public sealed class OreStoreVesselVoice : ClickPlayVoice
{
    static readonly SoundType[] _lines = [SoundType.c_hintPutOreStone1, SoundType.c_hintPutOreStone2];

    /// The one on the same object if none is named.
    public Vessel? oreStoneVessel;

    public OreStoreVesselVoice() => isLimitTimes = false;

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        oreStoneVessel ??= Node.Get<Vessel>();
    }

    public override void OnClick()
    {
        if (oreStoneVessel is not { childGoodss.Count: 0 }) return;
        soundType = AudioManager.RandomSoundType(_lines);
        base.OnClick();
    }
}
