/*
 * The portal fairy's event unlocks the flowers and, without a stored choice, picks the first one.
 * Each choice goes through SetPortalLocation, which switches particles, colours and view, and
 * opens the door if no flower was chosen before. A tap on the door changes the room, empties the
 * fairy's vessel and forgets the flower. The flowers, bgSprs and psColors share one index, so the
 * latter two need an entry for each flower.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// A window to other places. It opens for an ore stone; each flower shows a place, and a tap on the window leads there.
[NeedsChild("bg"), NeedsChild("portalDoor")]
public sealed class Ho_PortalWindow : BasicEntity
{
    const float SwitchTime = 0.5f, Paler = 0.2f;

    public List<Ho_PW_Flower> flowers = [];
    public Ho_PortalNPC portalNPC = null!;
    /// What each flower shows.
    [Names(AssetKind.Picture)] public List<string> bgSprs = [];
    /// The first begins with the first view.
    public List<Particles> portalPsList = [];
    /// Of each flower.
    public List<Color> psColors = [];
    public Node enterArrowsTf = null!;

    MyCollButton portalDoor = null!;
    /// The new view comes before the old one, which goes.
    Sprite bgSR = null!, bgSR_back = null!;
    /// <summary>
    /// False while one view fades into the next.
    /// </summary>
    bool canSwitchPortalLoation = true;
    Ho_PW_Flower? seleFlower;

    /// When the room was last left; -1 = none.
    int seleFlowerIndex = -1;

    public override void InitAll()
    {
        base.InitAll();
        bgSR = Node.Part<Sprite>("bg");
        bgSR_back = bgSR.Node.Copy(bgSR.Node.Parent, bgSR.Node.Position).Get<Sprite>()!;
        bgSR_back.Order--;
        bgSR_back.Alpha = 0;
        portalDoor = Node.Part<MyCollButton>("portalDoor");
        portalDoor.OnMouseClick += EnterPortal;
        portalNPC.onInitiatePortal += InitiatePortal;
        for (var i = 0; i < flowers.Count; i++)
        {
            // A copy for the handler: the loop variable is shared, so each flower would otherwise
            // pass flowers.Count.
            var index = i;
            flowers[i].OnMouseClick += () => SetPortalLocation(index);
        }
        SetOpen(false);
        bgSR.Node.IsOn = bgSR_back.Node.IsOn = false;
        EventManager.Instance.Register(EventID.SaveRoomData_Before, SaveRoomData_Before);
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        // An index stored when there were more flowers falls back to the last: 6 becomes 3 if
        // there are 4.
        if (seleFlowerIndex >= 0) SetPortalLocation(Math.Min(seleFlowerIndex, flowers.Count - 1));
    }

    void SaveRoomData_Before() => seleFlowerIndex = seleFlower is null ? -1 : flowers.IndexOf(seleFlower);

    /// <summary>
    /// Tap, arrows and first particles change together, so the door looks open just when it can be
    /// entered.
    /// </summary>
    void SetOpen(bool isOpen) => portalDoor.canClick = enterArrowsTf.IsOn = portalPsList[0].Node.IsOn = isOpen;

    void InitiatePortal(bool isInit)
    {
        if (!isInit) AudioManager.Instance.PlaySound(SoundType.Ho_openProtal);
        foreach (var flower in flowers) flower.AllowPortal();
        // A stored choice is left to Init_DoneData. Choosing the first flower here would lock
        // switching for half a second, and the stored one could be turned away.
        if (seleFlowerIndex < 0) SetPortalLocation(0);
    }

    public void SetPortalLocation(int flowerIndex)
    {
        // A tap during a fade is dropped, not kept for later.
        if (!canSwitchPortalLoation) return;
        canSwitchPortalLoation = false;
        foreach (var flower in flowers) flower.ps.StopEmitting();
        flowers[flowerIndex].ps.Play();
        Colour(psColors[flowerIndex]);
        ShowView(bgSprs[flowerIndex]);
        // Must come before seleFlower is set, as null is what marks the first choice.
        if (seleFlower is null) SetOpen(true);
        seleFlower = flowers[flowerIndex];
    }

    void Colour(Color color)
    {
        var pale = color.Paler(Paler);
        for (var i = 0; i < portalPsList.Count; i++)
        {
            var particles = portalPsList[i];
            particles.StartColor = i switch { 0 or 2 => pale, 1 => color, _ => Color.White };
            // Changes the last colour alone and keeps its alpha, so the particles fade out as
            // before; an empty list is passed over.
            if (particles.ColorOverLife is [.., var last]) particles.ColorOverLife[^1] = pale.Fade(last.A);
        }
    }

    void ShowView(string picture)
    {
        bgSR.Picture = picture;
        bgSR.Node.IsOn = bgSR_back.Node.IsOn = true;
        bgSR.Alpha = 0;
        bgSR.FadeTo(1, SwitchTime);
        // Afterwards the back sprite takes over the new picture at full alpha and the front one is
        // switched off. The next switch can then fade in over it. The first time the back has
        // alpha 0, so the view comes out of nothing.
        bgSR_back.FadeTo(0, SwitchTime).OnComplete(() =>
        {
            canSwitchPortalLoation = true;
            bgSR_back.Picture = picture;
            bgSR_back.Alpha = 1;
            bgSR.Node.IsOn = false;
        });
    }

    /// A flower without a place of its own leads to one of the others. The way costs the stone.
    void EnterPortal()
    {
        if (seleFlower is not { } chosen) return;
        // A second tap must not enter again while the room changes.
        portalDoor.canClick = false;
        MyAnalytics.LogEvent("传送的次数");
        var places = flowers.Select(flower => flower.tarRoomType).Where(place => place != RoomNameType.None).ToArray();
        if (places.Length == 0)
        {
            DontDestory.Instance.ReInRoom(RoomNameType.SelectRoom, true);
            return;
        }
        // If the flowers lead to A, None and B, the second one goes to A or B by chance.
        DontDestory.Instance.ReInRoom(chosen.tarRoomType != RoomNameType.None ? chosen.tarRoomType : Chance.AnyOf(places), true);
        portalNPC.ResetNPC();
        // A save from here on stores -1, which fits the emptied vessel.
        seleFlower = null;
    }
}

public class Ho_PortalWindowSaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner);

public class Ho_PortalWindowSaveData : BasicSaveData
{
    [OfThing] public int seleFlowerIndex = -1;
}
