/*
 * Shows one picture of a list and steps through it in a ring. On the first frame Arrow gives each
 * button its sway, sound and handler; both handlers go through Switch, which moves nowIndex and
 * redraws.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// The picture of a postcard; two arrows change it.
[NeedsComponent(typeof(Sprite))]
public sealed class HS_PC_SwitchImg : Component
{
    public Node lBtn = null!, rBtn = null!;
    /// <summary>
    /// Needs at least one picture, as Show reads an entry on the first frame.
    /// </summary>
    [Names(AssetKind.Picture)] public List<string> sprList = [];

    int nowIndex;

    protected override void OnFirstFrame()
    {
        Arrow(lBtn, LClick);
        Arrow(rBtn, RClick);
        Show();
    }

    /// <summary>
    /// One step back, written as steps forward: with 5 pictures, from 0 to (0 + 4) % 5 = 4.
    /// </summary>
    public void LClick() => Switch(sprList.Count - 1);
    public void RClick() => Switch(1);

    void Switch(int by)
    {
        nowIndex = (nowIndex + by) % sprList.Count;
        Show();
    }

    void Show() => Node.Get<Sprite>()!.Picture = sprList[nowIndex];

    /// An arrow that grows and shrinks for ever.
    public static void Arrow(Node arrow, Action clicked)
    {
        // Taken from the arrow's own scale, so one mirrored with -1 grows to -1.2 and keeps its
        // direction.
        arrow.ScaleTo(1.2f * arrow.LocalScale, 1).Sway();
        arrow.Get<Button>()!.Clicked += () =>
        {
            AudioManager.Instance.PlaySound(SoundType.switchBtn);
            clicked();
        };
    }
}
