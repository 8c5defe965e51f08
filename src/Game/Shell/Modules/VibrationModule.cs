using Mossmere.Stage;

namespace Mossmere.Game;

/// Short pulses to be felt, where the computer has something to give them with.
public sealed class VibrationModule : IModule
{
    /// Off = only TriggerDefault is felt.
    public bool canVibration = true;

    public void Start() { }
    public void Delete() { }

    /// The device's own plain vibration.
    public void TriggerDefault() => Host.Vibrate(1, 0.4f);

    public void TriggerVibrate() => Pulse(1, 0.4f);
    public void TriggerSelection() => Pulse(0.2f, 0.01f);
    public void TriggerSuccess() => Pulse(0.6f, 0.12f);
    public void TriggerWarning() => Pulse(0.8f, 0.16f);
    public void TriggerFailure() => Pulse(1, 0.2f);
    public void TriggerLightImpact() => Pulse(0.35f, 0.02f);
    public void TriggerMediumImpact() => Pulse(0.6f, 0.03f);
    public void TriggerHeavyImpact() => Pulse(1, 0.04f);

    void Pulse(float strength, float seconds)
    {
        if (canVibration) Host.Vibrate(strength, seconds);
    }
}
