/*
 * Tints the rig white by day and nightColor by night. The first frame takes isDay from the room's
 * save and tints at once; later changes come through onChangeDayNight.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// Clouds, tinted by night.
[NeedsComponent(typeof(Rig))]
public sealed class SM_Cloud_ps : Component
{
    public ChangeWeather? changeWeather;
    public Color nightColor = new(0.298f, 0.533f, 1);

    protected override void OnFirstFrame()
    {
        changeWeather?.onChangeDayNight += SwitchDayNight;
        SwitchDayNight(SaveManager.Instance.DataInfo_Room.isDay, isInit: true);
    }

    void SwitchDayNight(bool isDay, bool isInit) => Node.Get<Rig>()!.TintTo(isDay ? Color.White : nightColor, isInit ? 0 : 1);
}
