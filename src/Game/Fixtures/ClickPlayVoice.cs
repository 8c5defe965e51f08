using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A spot that says its line when it is touched, whatever lies in front of it. It keeps quiet during the first-run guides.
public class ClickPlayVoice : Component
{
    public bool ignoreUI;
    public bool canPlayVoice = true;
    /// The line is heard three times in a child's life.
    public bool isLimitTimes = true;
    public SoundType soundType = SoundType.none;

    TouchFrame? touches;

    public Collider? coll2D { get; private set; }

    protected override void OnFirstFrame()
    {
        coll2D = Node.Get<Collider>();
        touches = TouchFrame.Instance;
        touches.onTouchDown += OnTouchDown;
    }

    protected override void OnRemoved()
    {
        touches?.onTouchDown -= OnTouchDown;
    }

    public virtual void OnTouchDown(Vector2 touchPos)
    {
        var world = SceneProperty.Instance.MainCam.ScreenToWorld(touchPos);
        if (coll2D is { IsActive: true } spot && spot.Contains(world) && !IsHitUI(touchPos)) OnClick();
    }

    public virtual bool IsHitUI(Vector2 screenPos) => !ignoreUI && DontDestory.IsPointerHitUI(screenPos);

    public virtual void OnClick()
    {
        if (!canPlayVoice || !NoobGuideCtrl.Instance.isFinAllNoobGuide) return;
        if (isLimitTimes) AudioManager.Instance.PlayVoice_limitTimes(soundType);
        else AudioManager.Instance.PlayVoice(soundType);
    }
}
