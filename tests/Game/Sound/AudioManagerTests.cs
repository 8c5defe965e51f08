/*
 * Plays sounds, spoken lines and music and checks the ids, the callbacks, the pool of players and
 * the fades. Sound begins through AudioManager.Instance, Theatre.Play or Theatre.Step lets time
 * pass, and callbacks made by See write their word into _seen in the order they run. The expected
 * ids and numbers of players count from nothing, so they rest on the new FreshStage that each test
 * gets.
 */
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

public sealed class AudioManagerTests : IDisposable
{
    readonly FreshStage _stage = new();
    readonly List<string> _seen = [];

    public void Dispose() => _stage.Dispose();

    static AudioManager Audio => AudioManager.Instance;
    Action See(string what) => () => _seen.Add(what);
    /// Of a sound that exists, and is not short.
    static float Length(SoundType sound) => Sounds.Length(Audio.GetAudioClip(sound)!);

    [Fact]
    public void Ids_count_up_and_only_a_natural_end_tells()
    {
        Assert.Equal(1, Audio.PlaySound(SoundType.click1));
        var late = Audio.PlaySound(SoundType.mao, 2, false);
        Assert.Equal(2, late);
        Assert.Equal(3, Audio.PlaySound(SoundType.gou, See("gou")));
        var stopped = Audio.PlaySound(SoundType.niu, See("niu"));
        // With no sound both calls give -1, but only PlayThrough runs its callback, and at once:
        // "over" stands before "gou", which has to wait for its end.
        Assert.Equal(-1, Audio.PlaySound(SoundType.none, See("none")));
        Assert.Equal(-1, Audio.PlayThrough(SoundType.none, See("over")));
        Audio.StopSound(stopped);
        Assert.True(Audio.IsPlaying(late));
        Audio.StopSound(late);
        Assert.False(Audio.IsPlaying(late));
        // Long enough for niu to have ended by itself, so its missing word shows that a stopped
        // sound does not tell.
        Theatre.Play(Length(SoundType.niu) + 1);
        Assert.Equal(["over", "gou"], _seen);
    }

    [Fact]
    public void A_player_rests_three_frames_and_a_crowd_is_thinned_out()
    {
        Theatre.Step();
        var first = Audio.PlaySound(SoundType.click1, 0, autoKill: true, loop: false)!;
        Audio.StopSound(first.audioId);
        Assert.NotSame(first, Audio.PlaySound(SoundType.click1, 0, autoKill: true, loop: false));
        // .05 s is three frames of 1/60 s. Before that the stopped player was not handed out, and
        // a second one had to be made.
        Theatre.Play(.05f);
        Assert.Same(first, Audio.PlaySound(SoundType.click1, 0, autoKill: true, loop: false));
        for (var i = 0; i < 12; i++) Audio.PlaySound(SoundType.click1);
        var loop = Audio.PlaySound(SoundType.waterPool, loop: true);
        // The two players from above, twelve clicks and the loop make 15. After 31 s four idle
        // ones are gone, while the loop keeps its player.
        Assert.Equal(15, Audio.SourceItems.Count);
        Theatre.Play(31);
        Assert.Equal(11, Audio.SourceItems.Count);
        Assert.True(Audio.IsPlaying(loop));
    }

    [Fact]
    public void A_spoken_line_cuts_off_the_one_before_and_is_heard_three_times_in_a_life()
    {
        Audio.PlayVoice(SoundType.c_Home, See("cut"));
        for (var time = 1; time <= 3; time++)
        {
            Assert.True(Audio.PlayVoice_limitTimes(SoundType.c_needKey, See($"{time}")) > 0);
            Theatre.Play(Length(SoundType.c_needKey) + .1f);
        }
        var speaking = Audio.PlayVoice(SoundType.c_goodJob, See("spoken"));
        // The fourth request gives -1, runs its callback at once and leaves the present speaker
        // alone. "cut" is never seen, because a line that is cut off does not tell.
        Assert.Equal(-1, Audio.PlayVoice_limitTimes(SoundType.c_needKey, See("at once")));
        Assert.True(Audio.IsPlaying(speaking));
        Assert.Equal(["1", "2", "3", "at once"], _seen);
        Theatre.Play(Length(SoundType.c_goodJob) + .1f);
        Assert.Equal("spoken", _seen[^1]);
    }

    [Fact]
    public void Music_changes_through_silence()
    {
        AudioManager.musicVolume = .8f;
        Audio.PlayMusic(SoundType.home_bg, loop: true);
        Theatre.Play(.4f);
        Assert.Equal("", Audio.GetNowMusicClipName());
        Theatre.Play(.7f);
        Assert.Equal(("home_bg", .8f), (Audio.GetNowMusicClipName(), Audio.musicAudioSource.volume));

        // Twice in a moment: the first change happens at once, then the second goes its way.
        Audio.PlayMusic(SoundType.castle_bg, loop: true);
        Theatre.Play(.1f);
        Audio.PlayMusic(SoundType.remain_bg, loop: true);
        Assert.Equal("castle_bg", Audio.GetNowMusicClipName());
        Theatre.Play(1.1f);
        Assert.Equal(("remain_bg", .8f), (Audio.GetNowMusicClipName(), Audio.musicAudioSource.volume));

        Audio.ChangeMusicVolume(.35f, isFade: true);
        Theatre.Play(.25f);
        // Strictly between .8 and .35: the fade is under way, neither skipped nor done.
        Assert.InRange(Audio.musicAudioSource.volume, .36f, .79f);
        Theatre.Play(.3f);
        Audio.ReleaseClip();
        Assert.Equal(("remain_bg", .35f), (Audio.GetNowMusicClipName(), Audio.musicAudioSource.volume));

        Audio.PlayMusic(SoundType.none, loop: true);
        Theatre.Play(.6f);
        // The .35 does not outlast the music it was set for: without music the source is back at
        // musicVolume.
        Assert.Equal(("", .8f), (Audio.GetNowMusicClipName(), Audio.musicAudioSource.volume));
    }
}
