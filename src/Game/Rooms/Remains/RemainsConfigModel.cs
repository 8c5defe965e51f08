namespace Mossmere.Game;

/// The weathers of the ruins; none = a plain day.
public enum WeatherType { none, clearDay, rain, snow, auroraNight, rainbow, fireworkNight, magicNotes, fantasticBeasts }

/// The ruins' own row says how each weather looks.
public sealed partial class RemainsConfigModel
{
    public List<Rm_WeatherData> weatherDatas = [];
}

/// One picture a layer, in the folder of the backgrounds, and the colour of all that is of stone.
public sealed class Rm_WeatherData
{
    public WeatherType weatherType;
    public string zhu1Spr = "", zhu2Spr = "", cloudSpr = "", zhu3Spr = "", cloud1Spr = "", cloud2Spr = "", lan1Spr = "", lan2Spr = "", lan3Spr = "", skySpr = "";
    /// Without its "#".
    public string cloud3ColorStr = "";
}
