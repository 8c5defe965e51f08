namespace Mossmere.Game;

/// A hook on the wall, on which a broom cannot fly away.
public sealed class Ho_WallBroomVessel : Vessel_PRS
{
    public Ho_WallBroomVessel() => Mytitle = _MyTitleEnum.broom;

    public override void InitAll()
    {
        base.InitAll();
        onChildRemoved += _ => MyAnalytics.LogEvent("墙上扫把的点击次数");
    }
}
