using Mossmere.Stage;

namespace Mossmere.Game;

/// The ruins. Weather machine and sky, stage and dancers meet here.
public sealed class RemainsCtrl : RoomBase
{
    /// What the stage is dressed in.
    public enum StageType { def, red, purple, green, pink }

    /// What the empty place of a room's slab looks like. One for each stands beside this.
    public sealed class MudSlabData : Component
    {
        public RoomNameType slabType;
        [Names(AssetKind.Picture)] public string vesselPreSpr = "";
    }

    const float DressingTime = 1;

    public Rm_SlabPuzzle? slabPuzzle;

    public List<MudSlabData> mudSlabData => Node.GetAll<MudSlabData>();
    public Rm_Stage? stage { get; private set; }
    public WeatherType weatherType { get; set; }

    /// Whether it is to be there at once, and which.
    public Action<bool, WeatherType>? onChangeeWeather;
    public Action<bool, StageType>? onSwitchStage;
    public Func<StageType>? getNowStageType;
    /// The dance begins or ends.
    public Action<bool>? onDance;
    /// An instrument begins or ends.
    public Action<SoundType, bool>? onPlayStageMusic;
    /// Whether those on the stage may wish for something.
    public Action<bool>? onSwitchStageWander;

    /// For what is dressed together with the stage: its style, and the seconds in which it changes.
    public static void FollowStage(Action<StageType, float> show) =>
        (Instance as RemainsCtrl)?.onSwitchStage += (isInit, type) => show(type, isInit ? 0 : DressingTime);

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        onChangeeWeather.Raise(true, weatherType);
        stage = Node.GetBelow<Rm_Stage>();
    }
}

static class StageTypeExtensions
{
    /// What belongs to a style; looks are told in the order of the styles.
    public static T Of<T>(this RemainsCtrl.StageType type, params ReadOnlySpan<T> looks) => looks[(int)type];
}

public class RemainsCtrlSaveEntity(EEntityType type, IEntityBase owner) : RoomBaseSaveEntity(type, owner);

public class RemainsCtrlSaveData : RoomBaseSaveData
{
    [OfThing] public WeatherType weatherType;
}
