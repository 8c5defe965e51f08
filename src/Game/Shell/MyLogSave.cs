using System.Text;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Writes everything that is logged into a file, one for each launch. The last ones stay.
public sealed class MyLogSave : Component
{
    /// What a full disk may leave unwritten.
    const int MostKept = 1 << 16;
    /// Characters of a file: what fails in every frame must not fill the disk.
    const int Longest = 8 << 20;
    const int Launches = 20;

    readonly Lock _turn = new();
    /// Entries not yet written.
    readonly StringBuilder m_logStr = new();
    string m_logFileSavePath = "";
    int _written;

    protected override void OnCreated()
    {
        foreach (var old in DataFiles.Names(".log").Where(static name => name.StartsWith("output_", StringComparison.Ordinal)).SkipLast(Launches)) DataFiles.Delete(old);
        m_logFileSavePath = Path.Combine(Theatre.Settings.DataFolder, FormattableString.Invariant($"output_{Clock.LocalNow:yyyyMMdd_HHmmss}.log"));
        Log.Info(m_logFileSavePath);
        Log.Written += Save;
        Log.Info("日志存储测试");
    }

    protected override void OnRemoved() => Log.Written -= Save;

    void Save(LogEntry entry)
    {
        var level = entry.Level == LogLevel.Info ? "Log" : entry.Level.ToString();
        lock (_turn)
        {
            if (_written > Longest) return;
            m_logStr.Append(FormattableString.Invariant($"【{Clock.LocalNow:HH:mm:ss}】【{level}】{entry.Text}\n{entry.Place}\n"));
            try
            {
                Directory.CreateDirectory(Theatre.Settings.DataFolder);
                File.AppendAllText(m_logFileSavePath, m_logStr + Environment.NewLine);
                _written += m_logStr.Length;
                m_logStr.Clear();
            }
            catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
            {
                if (m_logStr.Length > MostKept) m_logStr.Clear();
            }
        }
    }
}
