using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A tap that fills the basin below it, and lets it run out when it is turned off.
public sealed class WaterPool : Component
{
    const float StreamTime = 0.5f, PoolTime = 2;
    static readonly Vector3 Dry = new(1, 0, 1);

    /// The first and the second child if none are named.
    public Node? water, pool;
    public bool isOpenWater;

    /// The lowest water that can be seen.
    Vector3 startPoolScale;
    Tween? pool_Tween, water_Tween;
    int audioId = -1;

    protected override void OnFirstFrame()
    {
        water ??= Node.Children[0];
        pool ??= Node.Children[1];
        startPoolScale = pool.LocalScale;
        (water.LocalScale, pool.LocalScale) = isOpenWater ? (Vector3.One, Vector3.One) : (Dry, default);
        this.Button().OnMouseClick += Toggle;
    }

    protected override void OnEnabled()
    {
        if (isOpenWater) Sound();
    }

    protected override void OnDisabled() => AudioManager.Instance.StopSound(audioId);

    void Sound()
    {
        AudioManager.Instance.StopSound(audioId);
        audioId = AudioManager.Instance.PlaySound_3D(SoundType.waterPool, Node.Position.Flat(), true);
    }

    void Toggle()
    {
        pool_Tween?.Kill();
        water_Tween?.Kill();
        isOpenWater = !isOpenWater;
        if (isOpenWater) TurnOn();
        else TurnOff();
    }

    void TurnOn()
    {
        Sound();
        water_Tween = water!.ScaleYTo(1, StreamTime).OnComplete(() =>
        {
            if (pool!.LocalScale == default) pool.LocalScale = startPoolScale;
            pool_Tween = pool.ScaleTo(1, PoolTime);
        });
    }

    void TurnOff()
    {
        AudioManager.Instance.StopSound(audioId);
        water!.LocalScale = Dry;
        pool_Tween = pool!.ScaleTo(startPoolScale, PoolTime).OnComplete(() => pool!.LocalScale = default);
    }
}
