/*
 * Shows three neighbouring boards out of a ring and parks the others at height 10. Shown turns a
 * place into a board, counted from nowIndex, and HeightOf gives the height of a place;
 * Init_DoneData and Turn both build on these two. A turn moves four boards at once, the three that
 * will be in view and the one that leaves, and isMoveFin holds off further clicks until the
 * leaving one has arrived.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// The storage rack: its boards go round, three are in view, and the others wait out of sight with all that lies on them.
public sealed class HS_GiftBanCtrl : BasicEntity
{
    const int showBanCount = 3;
    const float SwitchDuration = 1.67f, Parked = 10;

    public MyCollButton downBtn = null!, upBtn = null!;
    /// Wheels that turn with the boards.
    public Rig? wheels;
    public float banDistanceY = 1.91f;
    /// The board in the lowest place.
    public int nowIndex;

    readonly List<HS_GiftBanVessel> allBanVessels = [];
    float beginLY;
    bool isMoveFin = true;

    /// <summary>
    /// Wraps round the end of the list: with 5 boards and nowIndex 4, places 0, 1 and 2 are boards
    /// 4, 0 and 1.
    /// </summary>
    HS_GiftBanVessel Shown(int place) => allBanVessels[(nowIndex + place) % allBanVessels.Count];

    /// <summary>
    /// Also used for the places just out of view: -1 is one step below the lowest, 3 one step above
    /// the highest.
    /// </summary>
    float HeightOf(int place) => beginLY + banDistanceY * place;

    public override void InitAll()
    {
        base.InitAll();
        allBanVessels.AddRange(Node.GetOfChildren<HS_GiftBanVessel>());
        // Has to be read before Init_DoneData moves the boards: the first one's height in the
        // scene becomes that of place 0.
        beginLY = allBanVessels[0].Node.LocalPosition.Y;
        downBtn.OnMouseClick += ShelfMoveDown;
        upBtn.OnMouseClick += ShelfMoveUp;
        foreach (var board in allBanVessels) board.onChildAdded += _ => MyAnalytics.LogEvent("物品放到收纳架上的次数");
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        // The index is part of the saved data, so it is brought within the list before Shown
        // counts from it.
        nowIndex = Math.Clamp(nowIndex, 0, allBanVessels.Count - 1);
        foreach (var board in allBanVessels) board.Node.SetLocalPosY(Parked);
        for (var place = 0; place < showBanCount; place++)
        {
            Shown(place).Node.SetLocalPosY(HeightOf(place));
            Shown(place).sortingGroup.Order = OrderOf(place);
        }
    }

    static int OrderOf(int place) => 5 * place + 5;

    public void ShelfMoveDown() => Turn(down: true);

    public void ShelfMoveUp() => Turn(down: false);

    /// With one board hidden at least: the one that leaves cannot come in at the other end.
    void Turn(bool down)
    {
        if (!isMoveFin || allBanVessels.Count <= showBanCount) return;
        isMoveFin = false;
        wheels?.Play(down ? "xia" : "shang");
        // Picked before nowIndex changes, because afterwards Shown gives another board for the
        // same place.
        var leaving = Shown(down ? 0 : showBanCount - 1);
        // Going on by Count - 1 is one step back: with 5 boards, from 0 to (0 + 4) % 5 = 4.
        nowIndex = (nowIndex + (down ? 1 : allBanVessels.Count - 1)) % allBanVessels.Count;
        var (above, below) = (HeightOf(showBanCount), HeightOf(-1));
        // The board that comes in jumps from its parking height to just outside the view, on the
        // side where it enters, so that it slides in by one step like the rest.
        Shown(down ? showBanCount - 1 : 0).Node.SetLocalPosY(down ? above : below);
        for (var place = 0; place < showBanCount; place++) Move(Shown(place), OrderOf(place), -0.2f * place, HeightOf(place));
        // Order and depth continue the series of the places in view: place -1 gives order 0 and z
        // 0.2, place 3 gives order 20 and z -0.6.
        Move(leaving, down ? 0 : 20, down ? 0.2f : -0.6f, down ? below : above).OnComplete(() =>
        {
            leaving.Node.SetLocalPosY(Parked);
            isMoveFin = true;
        });
    }

    static Tween Move(HS_GiftBanVessel board, int order, float z, float y)
    {
        board.sortingGroup.Order = order;
        board.Node.SetLocalPosZ(z);
        return board.Node.LocalMoveYTo(y, SwitchDuration);
    }
}

public class HS_GiftBanCtrlSaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner);

public class HS_GiftBanCtrlSaveData : BasicSaveData
{
    [OfThing] public int nowIndex;
}

/// A board of the storage rack.
public sealed class HS_GiftBanVessel : Vessel
{
    public SortGroup sortingGroup { get; private set; } = null!;

    public override void InitAll()
    {
        base.InitAll();
        sortingGroup = Node.Get<SortGroup>()!;
    }
}
