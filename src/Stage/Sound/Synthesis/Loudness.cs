namespace Mossmere.Stage;

/// How loud a sound is to an ear: weighted as in broadcasting (ITU-R BS.1770 at 48 kHz), in LUFS.
static class Loudness
{
    const int Step = Sounds.Rate / 20;

    /// The whole piece without its silences, or the loudest 0.2 seconds.
    public static float Of(Recording recording, bool whole)
    {
        var energy = new double[(recording.Length + Step - 1) / Step];
        for (var channel = 0; channel < recording.Channels; channel++) AddEnergy(recording, channel, energy);
        var window = Math.Min(whole ? 8 : 4, energy.Length);
        var blocks = new double[energy.Length - window + 1];
        for (var i = 0; i < blocks.Length; i++)
            blocks[i] = energy.AsSpan(i, window).ToArray().Sum() / ((whole ? 8 : 4) * Step) + 1e-12;
        if (!whole) return Level(blocks.Max());
        var gate = blocks.Average() * .1;
        return Level(blocks.Where(block => block >= gate).Average());
    }

    /// High shelf, then high-pass.
    static void AddEnergy(Recording recording, int channel, double[] energy)
    {
        float a1 = 0, a2 = 0, b1 = 0, b2 = 0, c1 = 0, c2 = 0;
        for (var i = 0; i < recording.Length; i++)
        {
            float x = recording[i * recording.Channels + channel], y = 1.5351249f * x - 2.6916962f * a1 + 1.1983928f * a2 + 1.6906593f * b1 - .7324808f * b2;
            (a2, a1) = (a1, x);
            var z = y - 2 * b1 + b2 + 1.9900475f * c1 - .9900723f * c2;
            (b2, b1, c2, c1) = (b1, y, c1, z);
            energy[i / Step] += z * z;
        }
    }

    static float Level(double power) => (float)(-.691 + 10 * Math.Log10(power));
}
