/*
 * Checks the log file of a launch, its behaviour when the disk refuses, its limits on number and
 * size, and the events sent through MyAnalytics. The constructor sets the clock before it adds
 * MyLogSave, because the file takes its name from that time. Most tests write through Log and read
 * the file back through Written.
 */
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

public sealed class LogTests : IDisposable
{
    readonly string _data = Directory.CreateTempSubdirectory("log").FullName;

    public LogTests()
    {
        Theatre.Open(new("", _data));
        // The date is meant as local time and converted to universal time, so the file name and
        // the stamps show 12:34:56 in whatever time zone the tests run.
        Clock.SetDate(new DateTime(2026, 5, 4, 12, 34, 56).ToUniversalTime());
        new Node("log").Add<MyLogSave>();
    }

    public void Dispose()
    {
        Theatre.Close();
        if (Directory.Exists(_data)) Directory.Delete(_data, recursive: true);
    }

    string Written => File.ReadAllText(Path.Combine(_data, "output_20260504_123456.log"));

    [Fact]
    public void Each_launch_has_a_file_that_begins_with_a_test()
    {
        Log.Warn("the oven smokes", "Home/stove");
        Assert.Equal("【12:34:56】【Log】日志存储测试\n\n\n【12:34:56】【Warning】the oven smokes\nHome/stove\n\n", Written.ReplaceLineEndings("\n"));
    }

    [Fact]
    public void What_cannot_be_written_waits_and_never_stops_the_game()
    {
        var file = Directory.GetFiles(_data)[0];
        File.Delete(file);
        // A folder with the file's name makes writing fail. "first" must be held back then and
        // reach the disk together with "second", once the folder is gone.
        Directory.CreateDirectory(file);
        Log.Info("first");
        Directory.Delete(file);
        Log.Info("second");
        Assert.Contains("first", Written);
        Assert.Contains("second", Written);
    }

    [Fact]
    public void Neither_years_of_play_nor_what_fails_in_every_frame_fill_the_disk()
    {
        for (var day = 1; day <= 30; day++) File.WriteAllText(Path.Combine(_data, $"output_202604{day:00}_120000.log"), "");
        File.WriteAllText(Path.Combine(_data, "a_letter.log"), "");
        new Node("next launch").Add<MyLogSave>();
        var names = Directory.GetFiles(_data).Select(Path.GetFileName).ToList();
        // What is left is the letter, which is no log of a launch, and 20 logs: the 19 from 12 to
        // 30 April and the one of 4 May. The older ones are deleted.
        Assert.Equal((21, true, false, true), (names.Count, names.Contains("a_letter.log"), names.Contains("output_20260411_120000.log"), names.Contains("output_20260412_120000.log")));

        // This is 10,485,760 characters in one entry; after it the file takes no more.
        Log.Info(new string('x', 10 << 20));
        Log.Info("and again");
        Assert.DoesNotContain("and again", Written);
    }

    [Fact]
    public void Events_are_told_once_the_service_runs_and_times_once_they_were_started()
    {
        var told = new List<string>();
        void Note(LogEntry entry) => told.Add(entry.Text);
        Log.Written += Note;
        MyAnalytics.LogEvent("too early");
        MyAnalytics.Instance.InitAnalytics();
        MyAnalytics.StartTime("swing");
        Theatre.Play(2);
        MyAnalytics.EndTime("swing");
        // The first EndTime uses up the start, so the second finds no such key and says so instead
        // of giving a time.
        MyAnalytics.EndTime("swing");
        Log.Written -= Note;
        Assert.Equal(["swing time=2", "Analytics 时间 键名不存在   swing"], told);
    }
}
