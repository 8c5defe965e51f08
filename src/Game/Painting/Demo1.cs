using System.Numerics;
using System.Xml;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Tells how like a named shape a drawing is. A drawing board feeds it the strokes; above 0.8 counts as known.
public sealed class Demo1 : Component
{
    /// Addresses of gesture files. A file's name up to the first '-' is the shape's key.
    [Names(AssetKind.Text)] public List<string> gesturesXml = [];

    /// Nobody needs more for one of these shapes, and a board full of scribbles is still known at once.
    const int MostStrokes = 12;

    readonly Dictionary<string, Gesture> trainingSet = [];
    readonly List<DrawnPoint> points = [];
    int strokeId = -1;

    protected override void OnFirstFrame() => Load();

    /// The shipped ones first, then what somebody put into the data folder. The first that is broken or has a known key ends the loading.
    void Load()
    {
        var shipped = gesturesXml.Select(static address => (address, Assets.Load<string>(address)));
        var own = DataFiles.Names(".xml").Select(static name => (name, DataFiles.ReadText(name, Gesture.LongestFile)));
        foreach (var (file, text) in shipped.Concat(own))
            try { trainingSet.Add(Path.GetFileNameWithoutExtension(file).Split('-')[0], Gesture.Read(text ?? throw new FormatException("cannot be read"))); }
            catch (Exception fault) when (fault is XmlException or FormatException or ArgumentException)
            {
                Log.Error(fault.Message, file);
                return;
            }
    }

    /// A new stroke begins.
    public void AddStrokeId() => strokeId++;

    public void AddPoint(Vector2 screen) => points.Add(new(screen.X, -screen.Y, strokeId));

    /// Calls at once with the whole drawing's score, 0 to 1. Nobody is called when there is no such shape, or no drawing.
    public void RecognizeClick(string name, Action<float>? onRecognized) => Recognize(name, [points], onRecognized);

    /// The same with the best score of the last stroke, the last two and so on: what was scribbled before does no harm.
    public void RecognizeLatest(string name, Action<float>? onRecognized) =>
        Recognize(name, points.Select(static point => point.Stroke).Distinct().TakeLast(MostStrokes).Select(first => points.Where(point => point.Stroke >= first)), onRecognized);

    void Recognize(string name, IEnumerable<IEnumerable<DrawnPoint>> drawings, Action<float>? onRecognized)
    {
        // A tap draws nothing.
        if (points.Count == 0) return;
        if (!trainingSet.TryGetValue(name, out var gesture))
        {
            Log.Warn($"no shape `{name}`", Node.Path);
            return;
        }
        var score = gesture.Name == "" ? 0 : drawings.Max(drawing => ShapeCloud.Of(drawing)?.Likeness(gesture.Shape) ?? 0);
        Log.Info(FormattableString.Invariant($"{(gesture.Name == "" ? "No match" : gesture.Name)} {score:0.00}"));
        onRecognized.Raise(score);
    }

    public void ClearClick()
    {
        points.Clear();
        strokeId = -1;
    }
}
