/*
 * Keeps a cup's drink, its pictures and isEmpty in step, with ChangeCupState as the way in for
 * filling, drinking, binning and loading. While dragged, an empty cup looks for a machine and a
 * full one for a mouth. Fill adds the sound, which loading leaves out.
 */
using Mossmere.Stage;
using static Mossmere.Game._MyTitleEnum;

namespace Mossmere.Game;

/// A machine that pours into any cup held under it.
public interface IDragAddCupWater_Machine : IDragHitTar
{
    string waterName { get; }
}

/// Holds one drink. A drink named like a colour tints the plain one, any other has a picture of its own among the cup's children.
public class Cup : Goods, IDragHitTar
{
    public string? waterName;
    public bool isEmpty { get; private set; } = true;

    /// The pictures of drinks.
    List<Node> waterList => field ??= [.. Node.Children.Where(child => child.Name.Contains("cup"))];
    Sprite? waterColorSR => field ??= Node.Child("cupWhite")?.Get<Sprite>();

    public Cup()
    {
        (hitTitles, hitCharaTitles) = ([ground, groundVessel, rock, chair, trash, shelf, cup], [characters_hand]);
        canRebuild = true;
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        // The stored name alone shows nothing; this switches on the picture and sets isEmpty to
        // match.
        ChangeCupState(waterName);
    }

    protected override void ToHitVesselOnDrag()
    {
        // Decided once per call, so a cup filled here is not offered to a mouth before the next
        // call.
        if (isEmpty) FillFromMachine();
        else DragToDrink();
        base.ToHitVesselOnDrag();
    }

    void FillFromMachine()
    {
        foreach (var machine in HitSth.Instance.HitSthOnDrag<IDragAddCupWater_Machine>(this_Coll2D!))
            if (CanAddWater(machine.waterName)) Fill(machine.waterName);
    }

    public void Fill(string waterName)
    {
        AudioManager.Instance.PlaySound(SoundType.addCoffee);
        ChangeCupState(waterName);
    }

    /// Drunk while it is still held.
    public virtual void DragToDrink()
    {
        if (!HitSth.Instance._HitMouth_OnDrag(this, out var mouth)) return;
        // Emptied first, so EatFood receives a cup whose waterName is already null.
        ChangeCupState(null);
        mouth!.EatFood(this);
    }

    public void ChangeCupState(string? waterName)
    {
        this.waterName = waterName;
        if (string.IsNullOrEmpty(waterName)) SetEmpty();
        else SetFull(waterName);
    }

    /// <summary>
    /// A colour passes by its '#' alone, while a name must occur in a picture's name, as "Tea" does
    /// in "cupTea".
    /// </summary>
    public virtual bool CanAddWater(string waterName) => waterName.StartsWith('#') || waterList.Exists(water => water.Name.Contains(waterName));

    public virtual void SetFull(string waterName)
    {
        if (waterName.StartsWith('#'))
        {
            // A colour that cannot be read, or a cup without the plain picture, leaves isEmpty and
            // the pictures as they were.
            if (waterColorSR is null || !Color.TryParse(waterName, out var tint)) return;
            waterColorSR.Node.IsOn = true;
            waterColorSR.Tint = tint;
        }
        else if (waterList.Find(water => water.Name == "cup" + waterName) is { } water) water.IsOn = true;
        else return;
        isEmpty = false;
    }

    public virtual void SetEmpty()
    {
        isEmpty = true;
        foreach (var water in waterList) water.IsOn = false;
        // The drink "White" shows this same sprite without setting a tint, so a colour left from
        // before would stain it.
        waterColorSR?.Tint = Color.White;
    }

    protected override void InTrashReset()
    {
        base.InTrashReset();
        ChangeCupState(null);
    }
}

public class CupSaveEntity(EEntityType type, IEntityBase owner) : GoodsSaveEntity(type, owner);

public class CupSaveData : GoodsSaveData
{
    [OfThing] public string? waterName;
}
