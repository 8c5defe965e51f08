/*
 * Builds its buttons on the first frame, each a child node that runs the action given to Offer.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// For makers: three buttons that try the pages about other games.
public sealed class CPDemo : Component
{
    const float Apart = 110;

    public Node? startPage, loadingPage;

    protected override void OnFirstFrame()
    {
        Offer(0, "开始测试", () =>
        {
            CPManager.Instance.DoInit();
            LoadingCpManager.Instance.DoInit();
        });
        Offer(1, "开场", OnPrivacyAgreed);
        // Each press flips the page; without a page the right side is not evaluated either.
        Offer(2, "转场", () => loadingPage?.IsOn = !loadingPage.IsOn);
    }

    public void OnPrivacyAgreed() => startPage?.IsOn = true;

    /// <summary>
    /// Places count downwards: 0, 1 and 2 sit at 0, -110 and -220.
    /// </summary>
    void Offer(int place, string words, Action pressed)
    {
        var button = new Node(words, Node);
        button.Add<Frame>().Anchored = new(0, -place * Apart);
        button.Add<Text>().Words = words;
        button.Add<Button>().Does(pressed);
    }
}
