using Mossmere.Stage;

namespace Mossmere.Game;

/// Of pictures with letters in them, one object for each language: shows those the child's game speaks.
public sealed class SetHintLanguage : Component
{
    /// In pairs.
    public Node[] englishs = [], chineses = [];

    protected override void OnFirstFrame()
    {
        if (englishs.Length != chineses.Length)
        {
            Log.Error("中英文个数不一样", Node.Path);
            return;
        }
        foreach (var chinese in chineses) chinese.IsOn = DontDestory.Instance.Iszh;
        foreach (var english in englishs) english.IsOn = !DontDestory.Instance.Iszh;
    }
}
