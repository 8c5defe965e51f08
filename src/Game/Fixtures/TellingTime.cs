/*
 * Speaks the local time as a row of sound clips when it is tapped. SpeakTime turns hour and minute
 * into words, and Speak plays each and waits for its length. While isFinished is false, further
 * calls of TellTime do nothing.
 */
using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A clock whose bird says what time it is.
public sealed class TellingTime : PlayAnimRandomReturn_Click
{
    const string Words = "time/en_sd_";

    bool isFinished = true;

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        OnMouseClick += TellTime;
    }

    /// Whoever hid the clock in mid-sentence finds it ready to speak.
    protected override void OnEnabled()
    {
        base.OnEnabled();
        isFinished = true;
    }

    public void TellTime()
    {
        if (isFinished) Run(Speak());
    }

    IEnumerator Speak()
    {
        isFinished = false;
        var now = Clock.LocalNow;
        foreach (var word in SpeakTime(now.Hour, now.Minute))
        {
            AudioManager.Instance.PlaySound(Words + word, true, false);
            yield return Wait.Seconds(Sounds.Length(Words + word));
        }
        isFinished = true;
    }

    /// <summary>
    /// 15:47 gives now, 3, 40, 7, pm. Hour 12 stays 12 and is pm; hour 0 is spoken as 0, with am.
    /// </summary>
    public static IEnumerable<string> SpeakTime(int hour, int minute) =>
        ["now", .. GetSayNumber(hour > 12 ? hour - 12 : hour), .. GetSayNumber(minute), hour < 12 ? "am" : "pm"];

    /// <summary>
    /// Up to 20, and for whole tens, one word is enough; 47 is split into 40 and 7.
    /// </summary>
    static IEnumerable<string> GetSayNumber(int number) =>
        number <= 20 ? [$"{number}"] : number % 10 == 0 ? [$"{number}"] : [$"{number - number % 10}", $"{number % 10}"];
}
