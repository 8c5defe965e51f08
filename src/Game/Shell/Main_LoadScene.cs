namespace Mossmere.Game;

/// A thing of the room that leads to another room when it is tapped.
public sealed class Main_LoadScene : TouchItem
{
    public RoomNameType targetSceneName;

    protected override void OnFirstFrame() => MyOnTouchClick += () => DontDestory.Instance.LoadScene(targetSceneName, true);
}
