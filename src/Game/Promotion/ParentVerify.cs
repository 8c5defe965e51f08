using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The gate before what is for grown-ups: a sum that a small child cannot do.
[NeedsChild("btnBack"), NeedsChild("qTxt"), NeedsChild("answerTxt"), NeedsChild("options")]
public sealed class ParentVerify : Component
{
    const float Thinks = 0.5f, ShakeSeconds = 1, PopSeconds = 0.3f;

    IReadOnlyList<Node> options = [];
    Text qTxt = null!, answerTxt = null!;
    int answerIndex, _sumsLeft;
    bool canCheck, _forgives;
    Action<bool>? onChecked;
    Tween? _shake;

    protected override void OnCreated()
    {
        Node.FindButton("btnBack", () => End(false));
        (qTxt, answerTxt) = (Node.Part<Text>("qTxt"), Node.Part<Text>("answerTxt"));
        options = Node.FindChild("options")!.Children;
        foreach (var (place, option) in options.Index()) Node.FindButton($"options/{option.Name}", () => Check(place));
    }

    /// The call hears whether a grown-up was there. A single sum is asked until it is right; of several, the first wrong answer closes the gate.
    public void Show(Action<bool> checkedCallback, int sums = 1)
    {
        (onChecked, _sumsLeft, _forgives) = (checkedCallback, sums, sums == 1);
        Node.IsOn = true;
        CreateQ();
    }

    void CreateQ()
    {
        answerTxt.Words = "";
        var a = 40 + Chance.Below(40);
        var b = 10 + Chance.Below(a - 20);
        qTxt.Words = $"{b} + {a - b} = ";
        var others = Chance.Shuffled(Enumerable.Range(0, 95).Where(number => number != a)).Take(options.Count - 1);
        var numbers = Chance.Shuffled(others.Append(a));
        foreach (var (place, option) in options.Index()) option.Children[0].Get<Text>()!.Words = $"{numbers[place]}";
        (answerIndex, canCheck) = (Array.IndexOf(numbers, a), true);
    }

    void Check(int place)
    {
        if (!canCheck) return;
        canCheck = false;
        answerTxt.Words = options[place].Children[0].Get<Text>()!.Words;
        if (place != answerIndex) Run(Refuse());
        else if (--_sumsLeft == 0) End(true);
        else RoutineUtils.ThisDelayCall(this, Thinks, () => AskNext(place));
    }

    /// The right answer stands elsewhere each time, so that a finger that taps on one spot does not get through.
    void AskNext(int lastPlace)
    {
        do CreateQ(); while (answerIndex == lastPlace);
        var tiles = options[0].Parent!;
        tiles.LocalScale = new(0.5f);
        tiles.ScaleTo(1, PopSeconds).With(Ease.OutBack);
    }

    IEnumerator Refuse()
    {
        yield return Wait.Seconds(Thinks);
        yield return _shake = answerTxt.Node.Parent!.Shake(ShakeSeconds, new(20, 0, 0), shakes: 8, randomness: 80);
        if (_forgives) CreateQ();
        else End(false);
    }

    void End(bool isGrownUp)
    {
        _shake?.Complete();
        Node.IsOn = false;
        onChecked.Raise(isGrownUp);
    }
}
