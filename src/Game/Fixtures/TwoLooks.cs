using Mossmere.Stage;

namespace Mossmere.Game;

/// A fixture that is open or closed and shows its child "Opened" or "Closed". A tap on it switches,
/// or on the look that is there when the fixture itself is no button.
public abstract class TwoLooks : BasicEntity
{
    public bool isOpened;
    /// False = locked: taps change nothing.
    public bool canUse = true;
    /// With the new state; also when a room is rebuilt, and when the state stays the same.
    public Action<bool>? onOpenCloseShelf;

    public Node? opened_Obj { get; private set; }
    public Node? closed_Obj { get; private set; }

    protected abstract SoundType SoundOf(bool isOpening);

    public void SetCanUse(bool canUse) => this.canUse = canUse;

    public override void InitAll()
    {
        base.InitAll();
        (opened_Obj, closed_Obj) = (Node.FindChild("Opened"), Node.FindChild("Closed"));
        Node?[] buttons = Node.Get<MyCollButton>() is null ? [opened_Obj, closed_Obj] : [Node];
        foreach (var button in buttons.Select(look => look?.Get<MyCollButton>()).OfType<MyCollButton>())
            button.OnMouseClick += () => ChangeState(!isOpened, false);
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        ChangeState(isOpened, true);
    }

    /// With isInit the state is only shown: silently, and although it may be locked.
    public virtual void ChangeState(bool isOpened, bool isInit)
    {
        if (!isInit && !canUse) return;
        this.isOpened = isOpened;
        if (!isInit) AudioManager.Instance.PlaySound(SoundOf(isOpened));
        closed_Obj?.IsOn = !isOpened;
        opened_Obj?.IsOn = isOpened;
        OnChanged();
        onOpenCloseShelf.Raise(isOpened);
    }

    /// Before anybody is told.
    protected virtual void OnChanged() { }
}

public abstract class TwoLooksSaveData : BasicSaveData
{
    [OfThing] public bool isOpened;
    [OfThing] public bool canUse = true;
}
