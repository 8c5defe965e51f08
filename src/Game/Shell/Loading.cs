using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The screen over every room switch. Its bar never jumps: it runs towards what its caller reports, and creeps while the caller is busy.
public sealed class Loading : BasicEntity
{
    const float CreepUntil = 0.9f, DefaultPause = 0.5f;

    /// What one showing needs: the progress from 0 to 1, calls at the start and when the bar is full, and when it may close.
    readonly record struct DataLoad(Func<float> updateProgressHandle, Action? startHandle, Action? finishedHandle, Vector2 runSpeedRange, Func<bool>? allowClose);

    static Loading? instance;

    DataLoad dataLoad;
    GoData? loadPanel;
    /// What the main camera shows when it is not covered.
    int _layers;
    Sprite? _fillImg;
    Frame? _hintRTf;

    /// Rides on the interface camera, in front of everything.
    public static Loading Instance
    {
        get
        {
            if (instance is { IsGone: false }) return instance;
            var above = SceneProperty.Instance.uiCam.Node;
            instance = SpawnManager.Instance.CreateObject_Temp(MyConst.loading, above, above.Position)?.entityBase as Loading ?? new Node("loading_screen", above).Add<Loading>();
            instance.Node.SetLayerOfAll(SceneProperty.UiLayer);
            instance.Node.IsOn = false;
            return instance;
        }
    }

    public bool IsShown { get; private set; }

    /// Gets its pictures ready before it is shown. They make room again while a room is played.
    public static Task GetReady() => SpawnManager.Instance.LoadAbSync(MyConst.fillLoad) is not { } panel ? Task.CompletedTask
        : Pictures.Bring([.. Pictures.Of(panel), .. panel.GetAllBelow<LoadingZi>(inactiveToo: true).SelectMany(hint => hint.hint_en)]);

    static Camera MainCam => SceneProperty.Instance.MainCam;
    Node CanvasPar => Node.Child("Canvas") ?? Node;
    Sprite? FillImg => _fillImg is { IsGone: false } ? _fillImg : _fillImg = loadPanel?.obj.FindChild("fillImg")?.Get<Sprite>();
    Frame? HintRTf => _hintRTf is { IsGone: false } ? _hintRTf : _hintRTf = loadPanel?.obj.FindChild("progress_hint")?.Get<Frame>();

    /// Speeds in bar widths a second: x while the caller is busy, y towards its progress.
    public void Load_ByProgress(Func<float> updateProgress, Vector2 runSpeedRange, Action? onStart, Action? onFinished, Func<bool>? allowClose)
    {
        if (IsShown)
        {
            Log.Error("已经有LoadPanel了，掉了两次加载场景？");
            return;
        }
        dataLoad = new(updateProgress, onStart, onFinished, runSpeedRange, allowClose);
        (IsShown, Node.IsOn) = (true, true);
        (_layers, MainCam.LayerMask) = (MainCam.LayerMask, 0);
        loadPanel = SpawnManager.Instance.CreateObject_Temp(MyConst.fillLoad, CanvasPar, CanvasPar.Position);
        loadPanel?.obj.SetLayerOfAll(Node.Layer);
        RoutineUtils.StartRoutine_z(LoadByProgress());
    }

    IEnumerator LoadByProgress()
    {
        ShowProgress(0);
        yield return null;
        dataLoad.startHandle.Raise();
        for (var toProgress = 0f; toProgress < 1; toProgress += Clock.Step * SpeedAt(toProgress))
        {
            ShowProgress(toProgress);
            yield return null;
        }
        ShowProgress(1);
        dataLoad.finishedHandle.Raise();
        if (dataLoad.allowClose is { } allowClose) yield return Wait.Until(allowClose);
        else yield return Wait.Seconds(DefaultPause);
        Close();
    }

    float SpeedAt(float toProgress)
    {
        var target = dataLoad.updateProgressHandle();
        return target > toProgress ? dataLoad.runSpeedRange.Y : target < 1 && toProgress < CreepUntil ? dataLoad.runSpeedRange.X : 0;
    }

    void ShowProgress(float progress)
    {
        if (FillImg is not { } bar) return;
        bar.Fill = progress;
        if (HintRTf is { } hint && bar.Node.Get<Frame>() is { } way)
            hint.Anchored = hint.Anchored with { X = way.Anchored.X + way.Size.X * (progress - 0.5f) };
    }

    void Close()
    {
        (IsShown, Node.IsOn) = (false, false);
        MainCam.LayerMask = _layers;
        if (loadPanel is not null) SpawnManager.Instance.MyDestory(loadPanel.entityBase, false);
        (loadPanel, _fillImg, _hintRTf) = (null, null, null);
    }
}
