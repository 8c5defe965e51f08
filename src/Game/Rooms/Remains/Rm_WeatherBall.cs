namespace Mossmere.Game;

/// A weather in a glass ball, for the weather machine.
public sealed class Rm_WeatherBall : Toys
{
    public WeatherType weatherType;

    public Rm_WeatherBall() => hitTitles.Add(_MyTitleEnum.weatherBall);
}
