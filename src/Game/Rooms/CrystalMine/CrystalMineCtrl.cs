using Mossmere.Stage;

namespace Mossmere.Game;

/// The mine, above the ground and below. Its feather goes from one to the other, and tells all whom that concerns.
[NeedsChild("earth")]
public sealed class CrystalMineCtrl : RoomBase
{
    /// The steps of the feather's way: down, and up again.
    public enum UndergroundSwitType { enter, enterFin, escape, escapeFin }

    /// What a gem wand does.
    public enum WandWorkType { turnHuge, turnMini, turnInvisibly, addEffect }

    /// The cave has its own music, from the height at which the view comes into it.
    const float MusicBegins = -28, MusicEnds = -27.7f;
    /// Night falls only above the ground: from here on down nothing but earth is in view, then the cave.
    const float NightEnds = -13;

    /// Bells and levers that send the feather off, or call it.
    public List<MyCollButton> inUnderGroundBtns = [];
    /// What is let go over them falls into the cave. The feather leaves them free only while it is up.
    public List<EndToTargetVessel> chasmOutVessel = [];

    /// Nothing of what is above the ground lies so low.
    const float CaveBegins = -20;

    bool isPlayUnderBg;

    public static CrystalMineConfigModel? configModel => ConfigManager.RowOf<CrystalMineConfigModel>(MyConst.CrystalMine);

    public CM_Feather feather => field ??= Node.GetBelow<CM_Feather>(inactiveToo: true)!;
    public List<OreStoneSeat> stoneSeatList { get; } = [];
    /// The child is in the cave.
    public bool isUnder { get; private set; }
    public Action<UndergroundSwitType>? onSwitUpDown;

    public override Node GroundAt(float height) => height < CaveBegins ? Node.GetBelow<CM_Underground>(inactiveToo: true)!.Node : Node;

    public override void InitAll()
    {
        base.InitAll();
        onSwitUpDown += OnSwitchUpDown;
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        stoneSeatList.AddRange(Node.GetAllBelow<OreStoneSeat>(inactiveToo: true));
        SetUnder(!feather.isUp);
    }

    public void OnSwitchUpDown(UndergroundSwitType step)
    {
        if (step == UndergroundSwitType.enterFin) SetUnder(true);
        if (step == UndergroundSwitType.escape) SetUnder(false);
        // What passes by on the way.
        Node.Child("earth")!.IsOn = step is UndergroundSwitType.enter or UndergroundSwitType.escape;
    }

    void SetUnder(bool isUnder)
    {
        this.isUnder = isUnder;
        foreach (var chasm in chasmOutVessel) chasm.Node.IsOn = !isUnder;
    }

    protected override void OnFrame()
    {
        var height = SceneProperty.Instance.camPos.Y;
        MyGlobalLight.Instance.ShowHideDarkImg(height > NightEnds);
        if (isPlayUnderBg && height > MusicEnds) RoomMusicGlobal.Instance?.RemoveMusicSound(SoundType.undergroundBg);
        else if (!isPlayUnderBg && isUnder && height < MusicBegins) RoomMusicGlobal.Instance?.AddMusicSound(SoundType.undergroundBg);
        else return;
        isPlayUnderBg = !isPlayUnderBg;
    }

    /// Every rock that was opened grows back.
    public void ResetAllStoneSeat() => stoneSeatList.ForEach(rock => rock.ResetStoneSeat(onlyKnockOpend: true));
}
