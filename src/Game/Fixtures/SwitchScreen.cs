using Mossmere.Stage;

namespace Mossmere.Game;

/// A screen, or a frame, that shows its next picture at every tap.
public sealed class SwitchScreen : PlayAnimRandomReturn_Click
{
    /// An empty one = the screen is blank.
    [Names(AssetKind.Picture)] public List<string> screenSprs = [];
    public Sprite? screen_SR;
    /// Shown while the screen is blank.
    public Node? eye_Obj;
    public int nowIndex;

    public override void InitAll()
    {
        base.InitAll();
        OnMouseClick += MouseClick;
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        nowIndex = Math.Clamp(nowIndex, 0, screenSprs.Count - 1);
        ChangeScreen();
    }

    void MouseClick()
    {
        nowIndex = (nowIndex + 1) % screenSprs.Count;
        ChangeScreen();
    }

    public void ChangeScreen()
    {
        screen_SR?.Picture = screenSprs[nowIndex];
        eye_Obj?.IsOn = screenSprs[nowIndex] == "";
    }
}

public class SwitchScreenSaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner);

public class SwitchScreenSaveData : BasicSaveData
{
    [OfThing] public int nowIndex;
}
