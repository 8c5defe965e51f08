using Mossmere.Stage;

namespace Mossmere.Game;

/// Something that works beside whichever room is played in.
public interface IModule
{
    void Start();
    void Delete();
}

/// Makes the modules once, and starts them when all are there. Until its first frame there are none.
public sealed class ModuleManager : SceneSingleton<ModuleManager>
{
    public WanderModule? wanderModule { get; set; }
    public HintFairyModule? hintFairyModule { get; set; }
    public MovingVesselModule? movingVesselModule { get; set; }
    public GroundGiftModule? groundGiftmModule { get; set; }
    public FlyGiftModule? flyGiftModule { get; set; }
    public VibrationModule? vibrationModule { get; set; }

    IEnumerable<IModule> InOrder => new IModule?[] { wanderModule, hintFairyModule, movingVesselModule, groundGiftmModule, flyGiftModule, vibrationModule }.OfType<IModule>();

    protected override void OnFirstFrame()
    {
        (wanderModule, hintFairyModule, movingVesselModule) = (new(), new(), new());
        (groundGiftmModule, flyGiftModule, vibrationModule) = (new(), new(), new());
        foreach (var module in InOrder) ((Action)module.Start).Raise();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        foreach (var module in InOrder) ((Action)module.Delete).Raise();
    }
}
