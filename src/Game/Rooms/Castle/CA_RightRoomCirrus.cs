/*
 * Shows the tower's vines until the princess is saved. InitAll gathers the children that carry a
 * Sprite, Init_Done shows or hides them by the castle's state, and CutAllCirrus hides them
 * together or lets Fall replace them in random order.
 */
using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The vines of the tower sleep as long as the princess does. Then they fall, one after another.
public sealed class CA_RightRoomCirrus : BasicEntity
{
    const float Pause = 0.2f;

    Castle? castle;
    List<Node> cirrusList = [];

    public override void InitAll()
    {
        base.InitAll();
        castle = Node.GetAbove<Castle>();
        cirrusList = [.. Node.Children.Where(vine => vine.Get<Sprite>() is not null)];
        castle?.onSavedPrincess += CutAllCirrus;
        EventManager.Instance.Register(EventID.Init_Done, Init_Done);
    }

    /// <summary>
    /// Without a castle the pattern fails too, and the vines are hidden.
    /// </summary>
    void Init_Done() => cirrusList.ForEach(vine => vine.IsOn = castle is { isSavedPrincess: false });

    public void CutAllCirrus(bool isInit)
    {
        if (isInit) cirrusList.ForEach(vine => vine.IsOn = false);
        else Run(Fall());
    }

    IEnumerator Fall()
    {
        foreach (var vine in Chance.Shuffled(cirrusList))
        {
            CA_CirrusSmokeEffect.Instead(vine);
            // With 5 vines the last goes 0.8 seconds after the first.
            yield return Wait.Seconds(Pause);
        }
    }
}
