using Mossmere.Stage;

namespace Mossmere.Game;

/// Opens the collection book.
public sealed class HandBookBtn : Component
{
    protected override void OnFirstFrame() => this.AddOrGetComponent<Button>().Clicked += () =>
    {
        DontDestory.Instance.PlayClickSound();
        GameUI.Instance.ShowUI_DisallowMultiple(UIPanelEnum.UI_HandBook);
    };

    public void ShowHideBtn(bool isShow) => Node.IsOn = isShow;
}
