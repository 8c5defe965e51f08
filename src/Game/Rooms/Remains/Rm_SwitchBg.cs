/*
 * Changes the room's background to a given weather. onChangeeWeather leads to OnSwitchBg, which
 * records the weather in the room, sets the music and then calls Show, at once on init or through
 * Change when pictures must load first. Show fades each layer sprite over with its copy from
 * _fronts, tones the stone and swaps the spectacles.
 */
using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The weather over the ruins: layers that go over into each other, a spectacle of its own and a music.
public sealed class Rm_SwitchBg : Component
{
    const float FadeTime = 1;

    public List<Sprite> zhu1SRs = [], zhu2SRs = [], cloudSRs = [], zhu3SRs = [], cloud1SRs = [], cloud2SRs = [], lan1SRs = [], lan2SRs = [], lan3SRs = [], skySRs = [];
    /// Of stone: these are only tinted.
    public List<Drawable> cloud3SRs = [];
    /// Below them lie the spectacles, each called after its weather.
    public List<Node> bg_Special = [];

    /// <summary>
    /// Each layer sprite with its transparent copy. It is filled once, on the first frame, and Show
    /// looks up every layer sprite in it, so a sprite put into a layer list later would make that
    /// lookup throw.
    /// </summary>
    readonly Dictionary<Sprite, Sprite> _fronts = [];
    /// <summary>
    /// The tone last reached. The tween reads and writes it, so a change that breaks off another
    /// goes on from the tone then seen.
    /// </summary>
    Color _stone = Color.White;
    Tween? _toning;
    Routine? _change;

    static RemainsCtrl? Remains => RoomBase.Instance as RemainsCtrl;
    static List<Rm_WeatherData> weatherDatas => ConfigManager.RowOf<RemainsConfigModel>(MyConst.Remains)?.weatherDatas ?? [];

    protected override void OnFirstFrame()
    {
        Remains?.onChangeeWeather += OnSwitchBg;
        foreach (var back in new[] { zhu1SRs, zhu2SRs, cloudSRs, zhu3SRs, cloud1SRs, cloud2SRs, lan1SRs, lan2SRs, lan3SRs, skySRs }.SelectMany(layer => layer))
            _fronts[back] = InitCreatSR(back);
    }

    static Sprite InitCreatSR(Sprite back)
    {
        var front = back.Node.Copy(back.Node.Parent).Get<Sprite>()!;
        // The copy is a sibling in the same place, so a small step in depth keeps the two apart.
        front.Node.LocalPosition -= new Vector3(0, 0, 0.1f);
        front.Alpha = 0;
        return front;
    }

    public void OnSwitchBg(bool isInit, WeatherType weatherType)
    {
        if (Remains is not { } remains) return;
        // Read before it is overwritten, because the music depends on both. None to rain adds
        // weather_rain, rain to snow puts weather_snow in its place, snow to none removes it, and
        // none to none does nothing.
        var old = remains.weatherType;
        remains.weatherType = weatherType;
        // Enum.Parse throws on an unknown name, so every weather but none needs a SoundType called
        // weather_ and its name.
        if (weatherType != WeatherType.none) RoomMusicGlobal.Instance?.AddMusicSound(Enum.Parse<SoundType>($"weather_{weatherType}"), isInPlaceOfLast: old != WeatherType.none);
        else if (old != WeatherType.none) RoomMusicGlobal.Instance?.RemoveLastSound();
        // A change still waiting for its pictures must not come in late over the newer weather.
        _change?.Stop();
        if (isInit) Show(weatherType, 0);
        else _change = Run(Change(weatherType));
    }

    /// It begins when its pictures are on the graphics card, so that nothing stutters.
    IEnumerator Change(WeatherType weatherType)
    {
        var pictures = Pictures.Bring([.. Layers(weatherType).Select(layer => layer.Picture), .. Pictures.Of(SpecialsOf(weatherType))]);
        yield return Wait.Until(() => pictures.IsCompleted);
        Show(weatherType, FadeTime);
    }

    void Show(WeatherType weatherType, float seconds)
    {
        foreach (var (backs, picture) in Layers(weatherType))
            foreach (var back in backs) back.To(_fronts[back], picture, seconds).With(Ease.InOutSine);
        // The data holds the colour without its #. If it cannot be parsed, the stone keeps its
        // tone.
        if (DataOf(weatherType) is { } data && Color.TryParse("#" + data.cloud3ColorStr, out var stone)) ChangeColorAnim(stone, seconds);
        // Spectacles of the new weather are left out, so raising the same weather again does not
        // switch them off.
        foreach (var old in Specials.Except(SpecialsOf(weatherType)).Where(static special => special.IsOn)) HideSpecial(old, seconds);
        foreach (var special in SpecialsOf(weatherType)) ShowSpecial(special, seconds);
    }

    IEnumerable<Node> Specials => bg_Special.SelectMany(static par => par.Children);
    /// <summary>
    /// The node's name must match the enum member's exactly, as in "rain"; a weather without such a
    /// node simply has no spectacle.
    /// </summary>
    IEnumerable<Node> SpecialsOf(WeatherType weatherType) => Specials.Where(special => special.Name == weatherType.ToString());

    static Rm_WeatherData? DataOf(WeatherType weatherType)
    {
        var data = weatherDatas.Find(data => data.weatherType == weatherType);
        // If the config row is missing, weatherDatas is empty and every weather ends up here.
        if (data is null) Log.Error($"nothing says how {weatherType} looks");
        return data;
    }

    /// Without data every layer keeps its look.
    List<(List<Sprite> Backs, string Picture)> Layers(WeatherType weatherType)
    {
        if (DataOf(weatherType) is not { } data) return [];
        var folder = ConfigManager.Instance.GetConfigModelItem(MyConst.Rm_bg_spriteAtlas)?.loadPath + "/";
        return
        [
            (zhu1SRs, folder + data.zhu1Spr), (zhu2SRs, folder + data.zhu2Spr), (cloudSRs, folder + data.cloudSpr), (zhu3SRs, folder + data.zhu3Spr),
            (cloud1SRs, folder + data.cloud1Spr), (cloud2SRs, folder + data.cloud2Spr),
            (lan1SRs, folder + data.lan1Spr), (lan2SRs, folder + data.lan2Spr), (lan3SRs, folder + data.lan3Spr), (skySRs, folder + data.skySpr),
        ];
    }

    /// How much each of them is seen stays its own matter.
    void ChangeColorAnim(Color stone, float seconds)
    {
        // Two tweens at once would both write _stone and pull the tint to and fro.
        _toning?.Kill();
        _toning = Tweens.Value(this, () => _stone, tone =>
        {
            _stone = tone;
            foreach (var piece in cloud3SRs) piece.Tint = tone.Fade(piece.Alpha);
        }, stone, seconds).With(Ease.InOutSine);
    }

    static void ShowSpecial(Node special, float seconds)
    {
        // HideSpecial leaves a delayed switch-off on this node. If the weather returns within that
        // second, it would turn the spectacle off again.
        special.KillTweens();
        special.IsOn = true;
        Particles.PlayAll(special);
        Fade(special, 0, 1, seconds);
    }

    /// What is in the air still falls while it fades.
    static void HideSpecial(Node special, float seconds)
    {
        Particles.StopAll(special);
        Fade(special, 1, 0, seconds);
        Tweens.Delay(special, seconds, () => special.IsOn = false);
    }

    static void Fade(Node special, float from, float to, float seconds)
    {
        foreach (var part in special.GetAllBelow<Drawable>(inactiveToo: true))
        {
            part.Alpha = from;
            part.FadeTo(to, seconds).With(Ease.InOutSine);
        }
    }
}
