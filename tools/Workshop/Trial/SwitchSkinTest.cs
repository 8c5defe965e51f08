using Mossmere.Game;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// Tries on: some people in some garments, in every motion they have.
public sealed class SwitchSkinTest : Component
{
    /// Whose skin, and which clothes; counted from 1.
    public int[] pifu = [];
    public string[] yifu = [];
    public int pifuIndex = 1, yifuIndex = 1;
    public int animIndex;

    Rig? skAnim;
    IReadOnlyList<string> animNames = [];

    protected override void OnFirstFrame()
    {
        Dress();
        animNames = skAnim?.Names ?? [];
    }

    public void NextSkin()
    {
        pifuIndex = pifuIndex % pifu.Length + 1;
        Dress();
    }

    public void NextClothes()
    {
        yifuIndex = yifuIndex % yifu.Length + 1;
        Dress();
    }

    public void NextAnim()
    {
        animIndex = (animIndex + 1) % animNames.Count;
        skAnim?.Play(animNames[animIndex], loop: true);
    }

    /// What it does it goes on doing.
    void Dress()
    {
        var doing = skAnim?.Now?.Name;
        skAnim = Portrait.Draw(Node, pifu[pifuIndex - 1], new(2.6f, 3.6f), yifu[yifuIndex - 1])?.GetBelow<Rig>();
        if (doing is not null) skAnim?.Play(doing, loop: true);
    }
}
