using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Gives milk to the cup under its tap, and tea with it where there is none.
[NeedsChild("milkTeaVessel"), NeedsChild("handle"), NeedsChild("milk")]
public sealed class ML_MT_MilkMachine : BasicEntity
{
    public string milkSpeName = "", tea2SprName = "";
    public Color topTeaColor = Color.White;

    Node handleTf = null!, milkTf = null!;
    float milkDefScaleY;
    ML_MilkTea? nowMilkTea;
    Routine? addMilkCoro;
    Tween? handleRotateTween, milkScaleYTween;

    public override void InitAll()
    {
        base.InitAll();
        (handleTf, milkTf) = (Node.Child("handle")!, Node.Child("milk")!);
        var milkTeaVessel = Node.Part<Vessel>("milkTeaVessel");
        milkDefScaleY = milkTf.LocalScale.Y;
        milkTf.LocalScale = milkTf.LocalScale with { Y = 0 };
        milkTeaVessel.onChildAddedFin += OnAddMilkTea;
        milkTeaVessel.onChildRemoved += OnRemoveMilkTea;
    }

    public void OnAddMilkTea(Goods inGoods)
    {
        nowMilkTea = inGoods as ML_MilkTea ?? nowMilkTea;
        addMilkCoro?.Stop();
        addMilkCoro = Run(AddMilk());
    }

    /// Whoever takes the cup away too early gets none.
    public void OnRemoveMilkTea(Goods outGoods)
    {
        if (outGoods != nowMilkTea) return;
        nowMilkTea = null;
        addMilkCoro?.Stop();
        Pour(false);
    }

    public IEnumerator AddMilk()
    {
        MyAnalytics.LogEvent("接奶茶的次数");
        AudioManager.Instance.PlaySound(SoundType.milkMachineAddMilk);
        Pour(true);
        yield return Wait.Seconds(0.5f);
        nowMilkTea?.SetMilk(milkSpeName, tea2SprName, topTeaColor);
        Pour(false);
    }

    void Pour(bool isPouring)
    {
        handleRotateTween?.Kill();
        milkScaleYTween?.Kill();
        handleRotateTween = handleTf.LocalTurnTo(isPouring ? -20 : 0, 0.2f);
        milkScaleYTween = milkTf.ScaleYTo(isPouring ? milkDefScaleY : 0, 0.2f);
    }
}
