/*
 * Switches its own node on or off after each loading, by the room in args[0], and opens the book
 * on a click.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// Opens the collection book, everywhere but on the title.
public sealed class HandBookBtn : Component
{
    protected override void OnFirstFrame()
    {
        this.AddOrGetComponent<Button>().Clicked += BtnClick;
        EventManager.Instance.Register(EventID.DoneLoading, OnLoadSceneDone);
    }

    /// <summary>
    /// Takes back what the first frame registered, so that no later loading calls a removed button.
    /// </summary>
    protected override void OnRemoved() => EventManager.Instance.UnRegister(EventID.DoneLoading, OnLoadSceneDone);

    void OnLoadSceneDone(object[] args) => ShowHideBtn((RoomNameType)args[0] != RoomNameType.StartRoom);

    static void BtnClick() => GameUI.Instance.ShowUI_DisallowMultiple(UIPanelEnum.UI_HandBook);

    public void ShowHideBtn(bool isShow) => Node.IsOn = isShow;
}
