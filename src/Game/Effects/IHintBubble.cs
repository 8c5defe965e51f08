using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Thinks of something it wants. The bubble is made when first needed.
public interface IHintBubble
{
    Node Node { get; }

    HintBubble? hintBubble => HintBubble.Below(Node);

    void HideHint() => hintBubble?.HideHint();
}

/// Wants one of the known kinds.
public interface IHintBubble_type : IHintBubble
{
    HintBubbleType bubbleType { get; }

    void ShowHint(Vector3 localPos, float delayHint) => HintBubble.Of(Node, localPos, order: 5)?.ShowHint(bubbleType, delayHint);
}

/// Wants a thing of a kind.
public interface IHintBubble_id : IHintBubble
{
    int tarHintBaseId { get; }

    void ShowHint(Vector3 localPos, float delayHint)
    {
        if (hintBubble is null) HintBubble.Of(Node, localPos)?.CreateHint(tarHintBaseId);
        hintBubble?.ShowHint(delayHint);
    }

    /// At a place of the room, with the thing in a size of its own.
    void ShowHint(Vector3 pos, float lScale, float delayHint)
    {
        if (hintBubble is null) HintBubble.Of(Node, Node.ToLocal(pos))?.Hang(tarHintBaseId, lScale);
        hintBubble?.ShowHint(delayHint);
    }
}
