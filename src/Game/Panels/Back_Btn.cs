using Mossmere.Stage;

namespace Mossmere.Game;

/// The back button in the corner of the screen. It shows itself in the rooms whose properties ask for it.
public sealed class Back_Btn : BackScene
{
    /// A child taps twice: the tap after the one that closed something in front must not lead out of the room.
    const float Pause = 0.8f;

    Button backBtn = null!;
    Frame _frame = null!;
    float startAnchPosY;
    Tween? moveYTween;
    float _nextPress;
    bool _isGoingBack;

    /// Whoever takes over the press answers true when it was dealt with.
    public Func<bool>? onBackShifty;

    protected override void OnFirstFrame()
    {
        (backBtn, _frame) = (this.AddOrGetComponent<Button>(), this.AddOrGetComponent<Frame>());
        startAnchPosY = _frame.Anchored.Y;
        EventManager.Instance.Register(EventID.StartLoading, OnStartLoadingScene);
        EventManager.Instance.Register(EventID.DoneLoading, OnLoadSceneDone);
        backBtn.Clicked += DontDestory.Instance.PlayClickSound;
        backBtn.Clicked += Press;
        GameUI.Instance.onHideUI += _ => Rest();
    }

    void Rest() => _nextPress = Clock.Now + Pause;

    /// One press, one step: another finger, or the same one again, waits until the child has arrived.
    void Press()
    {
        _isGoingBack &= DontDestory.Instance.IsSwitching;
        if (Clock.Now >= _nextPress && !_isGoingBack) GoBack();
    }

    public override void GoBack()
    {
        AudioManager.Instance.PlaySound(SoundType.backBtn);
        if (onBackShifty?.Invoke() == true) Rest();
        else
        {
            _isGoingBack = true;
            base.GoBack();
        }
    }

    public void SetBtnCanUse(bool canUse) => backBtn.Clickable = canUse;
    public Back_Btn GetBackBtn() => this;

    /// Slides the button in or out.
    public void ShowHideBtn(bool isShow)
    {
        moveYTween?.Kill();
        if (!isShow) SetBtnCanUse(false);
        moveYTween = Tweens.Value(this, () => _frame.Anchored.Y, y => _frame.Anchored = _frame.Anchored with { Y = y }, isShow ? startAnchPosY : -startAnchPosY, 1);
        if (isShow) moveYTween.OnComplete(() => SetBtnCanUse(true));
    }

    public void OnStartLoadingScene() => SetBtnCanUse(true);

    public void OnLoadSceneDone(object[] args) => Node.IsOn = RoomPropertyConfigModel.Of((RoomNameType)args[0])?.isShowBackBtn == true;
}
