using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Thinks of something it wants. The bubble is made when first needed.
public interface IHintBubble
{
    HintBubble? hintBubble { get; set; }

    void HideHint() => hintBubble?.HideHint();
}

/// Wants one of the known kinds.
public interface IHintBubble_type : IHintBubble
{
    HintBubbleType bubbleType { get; }

    void ShowHint(Node par, Vector3 localPos, float delayHint)
    {
        hintBubble ??= HintBubble.Attach(par, localPos, order: 5);
        hintBubble?.ShowHint(bubbleType, delayHint);
    }
}

/// Wants a thing of a kind.
public interface IHintBubble_id : IHintBubble
{
    int tarHintBaseId { get; }

    void ShowHint(Node par, Vector3 localPos, float delayHint)
    {
        if (hintBubble is null)
        {
            hintBubble = HintBubble.Attach(par, localPos);
            hintBubble?.CreateHint(tarHintBaseId);
        }
        hintBubble?.ShowHint(delayHint);
    }
}
