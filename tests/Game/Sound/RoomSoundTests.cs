/*
 * Checks how a room chooses its music, how a sound with a place follows its node, and how a tapped
 * thing starts its sound afresh. The tests build nodes on a FreshStage, change them or send
 * events, and then ask AudioManager what plays. Some player ids are written out as 1, 2 and 3, so
 * no other sound may be started through the manager before them.
 */
using System.Numerics;
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

public sealed class RoomSoundTests : IDisposable
{
    readonly FreshStage _stage = new();

    public void Dispose() => _stage.Dispose();

    static string Music()
    {
        // Music changes through silence, so the new name is there only after a while; 1.1 s
        // outlasts the change.
        Theatre.Play(1.1f);
        return AudioManager.Instance.GetNowMusicClipName();
    }

    [Fact]
    public void What_was_asked_for_last_plays_and_the_rooms_own_music_beneath_it()
    {
        MyGlobal.Instance.activeRoomType = RoomNameType.CrystalMine;
        var music = new Node("room").Add<RoomMusicGlobal>();
        Theatre.Step();
        Assert.Same(music, RoomMusicGlobal.Instance);

        music.AddMusicSound(SoundType.undergroundBg);
        music.AddMusicSound(SoundType.weather_rain);
        Assert.Equal("weather_rain", Music());
        music.RemoveMusicSound(SoundType.undergroundBg);
        Assert.Equal("weather_rain", Music());
        // Nothing else is composed in between.
        List<string> begun = [];
        void Note(string address) => begun.Add(address);
        Sounds.Began += Note;
        music.AddMusicSound(SoundType.weather_snow, isInPlaceOfLast: true);
        Assert.Equal("weather_snow", Music());
        Sounds.Began -= Note;
        // Snow takes the place of rain in one step. Removing rain first could let the room's own
        // music begin in between, and two addresses would be noted.
        Assert.Single(begun);
        // Rain was replaced, not covered, and undergroundBg is already gone, so nothing is left
        // above the room's own music.
        music.RemoveLastSound();
        Assert.Equal("crystalMine_bg", Music());

        // Left with other music playing, the room hands over its own; shown again, it goes on with the other.
        music.AddMusicSound(SoundType.undergroundBg);
        DontDestory.Instance.lastSceneName = RoomNameType.CrystalMine;
        EventManager.Instance.Send(EventID.StartLoading);
        Assert.Equal("crystalMine_bg", Music());
        // The end of loading for another room changes nothing; the event must name this one.
        EventManager.Instance.Send(EventID.CloseLoading, RoomNameType.Home);
        Assert.Equal("crystalMine_bg", Music());
        EventManager.Instance.Send(EventID.CloseLoading, RoomNameType.CrystalMine);
        Assert.Equal("undergroundBg", Music());
        music.Node.Remove();
        Theatre.Step();
        Assert.Null(RoomMusicGlobal.Instance);
    }

    [Fact]
    public void A_waterfall_sounds_while_it_is_there_and_takes_its_player_nowhere()
    {
        Sounds.Length("effects/waterFall");
        var waterfall = Node.Prototype("waterfall");
        waterfall.Add<St_3DSound>().soundType = SoundType.waterFall;
        var live = waterfall.Copy(position: new Vector3(30, 4, 0));
        Assert.Equal(0, Loudest());
        live.Position = new(3, 4, 0);
        Assert.True(Loudest() > .01f);

        live.IsOn = false;
        // Switching off stops player 1, and switching on takes a new id instead of waking the old
        // one.
        Assert.False(AudioManager.Instance.IsPlaying(1));
        live.IsOn = true;
        Assert.True(AudioManager.Instance.IsPlaying(2));
        live.Remove();
        Theatre.Step();
        // The players must hang below the manager's node again, or they would be lost with the
        // waterfall that was removed.
        Assert.All(AudioManager.Instance.SourceItems, item => Assert.Same(AudioManager.Instance.Node, item.Node.Parent));
        Theatre.Play(.2f);
        Assert.All(AudioManager.Instance.SourceItems, item => Assert.True(item.isCollect));
    }

    [Fact]
    public void Tapped_again_it_begins_anew()
    {
        var bird = new Node("bird").Add<ClickPlaySound>();
        bird.soundType = SoundType.niao;
        bird.clickPlaySound = false;
        bird.InitAll();
        for (var taps = 0; taps < 3; taps++) bird.OnMouseUp_.Raise();
        // No frame passes between the taps, so 1 and 2 are silent because the next tap stopped
        // them, not because they ended.
        Assert.Equal([false, false, true], new[] { 1, 2, 3 }.Select(AudioManager.Instance.IsPlaying));
    }

    static float Loudest()
    {
        var heard = new float[Sounds.Rate];
        Theatre.Step();
        Sounds.Mix(heard.AsSpan(0, 9600));
        Sounds.Mix(heard);
        // A wave swings both ways, so the peak is taken from absolute values; 0 means complete
        // silence.
        return heard.Max(MathF.Abs);
    }
}
