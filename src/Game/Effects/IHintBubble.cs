using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Thinks of something it wants. The bubble is made when first needed.
public interface IHintBubble
{
    HintBubble? hintBubble { get; set; }

    void HideHint() => hintBubble?.HideHint();

    protected static HintBubble? Make(Node par) => SpawnManager.Instance.CreateObject_Temp(MyConst.hintBubbleBaseId, par, par.Position)?.entityBase as HintBubble;
}

/// Wants one of the known kinds.
public interface IHintBubble_type : IHintBubble
{
    HintBubbleType bubbleType { get; }

    void ShowHint(Node par, Vector3 localPos, float delayHint)
    {
        if (hintBubble is null && (hintBubble = Make(par)) is { } made)
        {
            (made.localPos, made.localAngle) = (localPos, default);
            if (made.Node.Get<SortGroup>() is { } group) group.Order = 5;
        }
        hintBubble?.ShowHint(bubbleType, delayHint);
    }
}

/// Wants a thing of a kind.
public interface IHintBubble_id : IHintBubble
{
    int tarHintBaseId { get; }

    void ShowHint(Node par, Vector3 localPos, float delayHint)
    {
        if (hintBubble is null && (hintBubble = Make(par)) is { } made)
        {
            (made.localPos, made.localAngle) = (localPos, default);
            made.CreateHint(tarHintBaseId);
        }
        hintBubble?.ShowHint(delayHint);
    }
}
