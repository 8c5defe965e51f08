/*
 * Draws a cup from separate pictures and keeps their names in fields, from which the look is
 * restored. A drop into snackVessel reaches AddSnack, where a straw becomes a mere picture and is
 * thrown away, while a snack stays an object of its own and hangs below downSnackPar or
 * topSnackPar. InitCycle sets the defaults; Init_DoneData draws what the name fields hold by then
 * and finds the snacks again below their parents. The cup owns its two snacks and takes them with
 * it into the trash.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// A cup of milk tea in layers: tea, milk, something at its bottom, something on top, and a straw.
[NeedsChild("tea"), NeedsChild("milk"), NeedsChild("topTea"), NeedsChild("straw"), NeedsChild("downSnackPar"), NeedsChild("topSnackPar"), NeedsChild("snackVessel")]
public sealed class ML_MilkTea : Food, IDragHitTar
{
    public enum SnackType { downSnack, topSnack }

    /// What goes into a cup.
    public interface IMilkTeeElem;

    const string PlainTea = "Mfx2_101-1";
    static readonly Color _plainTop = new(0x97 / 255f, 0xDF / 255f, 0xDE / 255f);

    /// Before the front of the cup lies what is on top, behind it what is at the bottom.
    const int DownOrder = 10, TopOrder = 30;

    /// The pictures of its layers, empty = no such layer.
    public string teaSprName = "", milkSprName = "", strawSprName = "";
    public Color topTeaColor;

    Sprite teaSR = null!, milkSR = null!, topTeaSR = null!, strawSR = null!;
    Node downSnackPar = null!, topSnackPar = null!;
    ML_MT_Snack? downSnack, topSnack;

    public override void InitAll()
    {
        base.InitAll();
        Sprite Layer(string name) => Node.Child(name)!.Get<Sprite>()!;
        (teaSR, milkSR, topTeaSR, strawSR) = (Layer("tea"), Layer("milk"), Layer("topTea"), Layer("straw"));
        (downSnackPar, topSnackPar) = (Node.Child("downSnackPar")!, Node.Child("topSnackPar")!);
        Node.Part<Vessel>("snackVessel").onChildAdded += AddSnack;
    }

    /// What a cup without a record holds.
    public override void InitCycle()
    {
        base.InitCycle();
        (teaSprName, milkSprName, strawSprName, topTeaColor) = (PlainTea, "", "", _plainTop);
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        (downSnack, topSnack) = (downSnackPar.GetBelow<ML_MT_Snack>(), topSnackPar.GetBelow<ML_MT_Snack>());
        SetTea(teaSprName, topTeaColor);
        // The cup's own tea goes along, so if no tea picture was found, SetMilk merely sets the
        // same tea again.
        SetMilk(milkSprName, teaSprName, topTeaColor);
        SetStraw(strawSprName);
    }

    /// <summary>
    /// Gives the full address in the atlas, or "" if the name is empty or no such picture exists,
    /// which leaves the layer without a picture.
    /// </summary>
    static string PictureOf(string name)
    {
        var address = $"{ConfigManager.Instance.GetConfigModelItem(MyConst.magicLane_dynamic_spriteAtlas)?.loadPath}/{name}";
        return name != "" && Pictures.Exists(address) ? address : "";
    }

    public void SetTea(string teaSprName, Color topTeaColor)
    {
        (this.teaSprName, this.topTeaColor) = (teaSprName, topTeaColor);
        teaSR.Picture = PictureOf(teaSprName);
        topTeaSR.Tint = topTeaColor;
    }

    /// Comes with tea where there is none.
    public void SetMilk(string milkSprName, string tea2SprName, Color topTeaColor)
    {
        this.milkSprName = milkSprName;
        milkSR.Picture = PictureOf(milkSprName);
        // Goes by the picture shown and not by the name, so a tea whose picture was not found
        // counts as none.
        if (teaSR.Picture == "") SetTea(tea2SprName, topTeaColor);
    }

    public void SetStraw(string strawSprName) => strawSR.Picture = PictureOf(this.strawSprName = strawSprName);

    /// What it shows, empty = no such layer.
    public void GetSaveData(out string teaSprName, out string milkSprName, out string strawSprName, out Color topTeaColor) =>
        (teaSprName, milkSprName, strawSprName, topTeaColor) = (Path.GetFileName(teaSR.Picture), Path.GetFileName(milkSR.Picture), Path.GetFileName(strawSR.Picture), topTeaSR.Tint);

    public void AddSnack(Goods inGoods)
    {
        if (inGoods is not IMilkTeeElem) return;
        MyAnalytics.LogEvent("给奶茶加料的次数");
        AudioManager.Instance.PlaySound(SoundType.putMilkTeaStuff);
        if (inGoods is ML_MT_Straw straw)
        {
            SetStraw(straw.SprName);
            straw.InTrash();
        }
        else if (inGoods is ML_MT_Snack snack) Add(snack);
    }

    /// In place of the last of its kind.
    void Add(ML_MT_Snack snack)
    {
        // It leaves snackVessel first, since from here on it belongs to the cup and hangs below
        // another parent. Without touch it cannot be dragged back out.
        snack.OutVessel(true);
        snack.SetCanTouch(false);
        // The shift that brings its Point onto the parent's origin: a Point at 0.2 above its own
        // origin makes it hang 0.2 lower.
        var place = -snack.Point;
        if (snack.snackType == SnackType.topSnack)
        {
            // The old one goes before the field is overwritten, because afterwards the cup has no
            // reference to it.
            topSnack?.InTrash();
            topSnack = snack;
            snack.HangBelow(topSnackPar);
            snack.ThisSortingOrder = TopOrder;
            HitSth.Instance.DropAnim_Nomal(snack, place, null);
            snack.Node.SetLocalPosZ(0);
            return;
        }
        downSnack?.InTrash();
        downSnack = snack;
        snack.HangBelow(downSnackPar);
        snack.ThisSortingOrder = DownOrder;
        // A tween left from the drop would pull against the two started here.
        snack.KillTweens();
        snack.move_Tween = snack.Node.LocalMoveTo(place, 0.3f);
        snack.scaleTween = snack.Node.ScaleTo(1, 0.2f);
    }

    public override void InTrash()
    {
        foreach (var snack in new[] { downSnack, topSnack }) snack?.InTrash();
        base.InTrash();
    }

    /// <summary>
    /// Forgets the snacks, so that a later Add or InTrash on this cup does not trash what it no
    /// longer holds.
    /// </summary>
    public override void OnCollect()
    {
        base.OnCollect();
        (downSnack, topSnack) = (null, null);
    }
}

public class ML_MilkTeaSaveEntity(EEntityType type, IEntityBase owner) : FoodSaveEntity(type, owner);

public class ML_MilkTeaSaveData : FoodSaveData
{
    [OfThing] public string teaSprName = "", milkSprName = "", strawSprName = "";
    [OfThing] public Color topTeaColor;
}
