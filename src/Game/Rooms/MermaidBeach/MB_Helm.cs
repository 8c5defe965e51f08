using Mossmere.Stage;

namespace Mossmere.Game;

/// The wheel of the old ship. Once round, and the sail is taken in and set again.
[NeedsComponent(typeof(DragRotate))]
public sealed class MB_Helm : BasicEntity
{
    /// What is left to see of the sail when it is taken in.
    const float Furled = 0.08f;

    public Node sail = null!;

    int audioId = -1;

    public override void InitAll()
    {
        base.InitAll();
        var wheel = Node.Get<DragRotate>()!;
        wheel.OnDragRotate += Turn;
        wheel.MyOnTouchUp += StopSound;
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        ShowSail();
    }

    void Turn()
    {
        var isStill = MathF.Abs(Angles.Difference(endlocalAngle.Z, localAngle.Z)) < 0.01f;
        endlocalAngle = localAngle;
        ShowSail();
        if (isStill) StopSound();
        else if (!AudioManager.Instance.IsPlaying(audioId)) audioId = AudioManager.Instance.PlaySound(SoundType.rotateRing, loop: true);
    }

    void ShowSail() => sail.LocalScale = sail.LocalScale with { Y = float.Lerp(Furled, 1, (1 + MathF.Cos(float.DegreesToRadians(localAngle.Z))) / 2) };

    void StopSound() => AudioManager.Instance.StopSound(audioId);
}
