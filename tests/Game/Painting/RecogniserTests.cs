/*
 * Tests how the drawing board tells shapes apart, with drawings made by a seeded hand instead of a
 * child. Board loads the named gesture files, Draw feeds it strokes and Score asks how well the
 * drawing fits one shape. A score above 0.8 counts as known throughout. The tests cover clumsy
 * copies, scribbles, and broken gesture files in the data folder.
 */
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

public sealed class RecogniserTests : IDisposable
{
    const string Folder = "general/gestures/";

    readonly FreshStage _stage = new();
    /// <summary>
    /// Collects what the board reports through its callback. xUnit makes a new instance for each
    /// test case, so the list starts empty.
    /// </summary>
    readonly List<float> _scores = [];

    public void Dispose() => _stage.Dispose();

    static Demo1 Board(params string[] shapes)
    {
        var board = new Node("board").Add<Demo1>();
        // Filled before the first step, so that the board knows its files by the time the theatre
        // moves on.
        board.gesturesXml = [.. shapes.Select(shape => $"{Folder}{shape}.xml")];
        Theatre.Step();
        return board;
    }

    static void Draw(Demo1 board, List<DrawnPoint> drawing)
    {
        // GroupBy keeps the order of the strokes and of the points within them. AddStrokeId has to
        // come before the points, or they would join the stroke before.
        foreach (var stroke in drawing.GroupBy(point => point.Stroke))
        {
            board.AddStrokeId();
            // The board counts Y the other way round: a point at (50, 2) is handed over as (50,
            // -2).
            foreach (var point in stroke) board.AddPoint(new(point.X, -point.Y));
        }
    }

    float Score(Demo1 board, string shape)
    {
        // Counts on the callback being called before RecognizeClick returns; otherwise the last
        // entry would be that of an earlier question.
        board.RecognizeClick(shape, _scores.Add);
        return _scores[^1];
    }

    /// Twenty of each, every third in one stroke, and none is taken for another shape that a board may ask for instead.
    [Theory]
    [InlineData("sword", "drop heart star circle square triangle")]
    [InlineData("sword2", "drop heart star circle square triangle")]
    [InlineData("sword_outline", "drop heart star circle square triangle")]
    [InlineData("drop", "sword heart star square")]
    [InlineData("heart", "sword drop star circle square triangle")]
    [InlineData("star", "sword drop heart circle square triangle")]
    [InlineData("star2", "sword drop heart circle square triangle")]
    [InlineData("circle", "sword heart star square triangle")]
    [InlineData("square", "sword heart star triangle")]
    [InlineData("triangle", "sword heart star circle square")]
    public void A_clumsy_drawing_is_known(string shape, string others)
    {
        var board = Board([shape, .. others.Split(' ')]);
        for (var seed = 0; seed < 20; seed++)
        {
            board.ClearClick();
            // Of the seeds 0 to 19, the seven that 3 divides (0, 3 ... 18) draw in one stroke.
            Draw(board, new ClumsyHand(seed).Copy(shape, inOneStroke: seed % 3 == 0));
            Assert.True(Score(board, shape) > 0.8f, $"{shape} {seed}: {_scores[^1]}");
            foreach (var other in others.Split(' ')) Assert.False(Score(board, other) > 0.8f, $"{shape} {seed} is taken for {other}: {_scores[^1]}");
        }
    }

    [Theory]
    [InlineData("sword")]
    [InlineData("heart")]
    [InlineData("star")]
    public void A_scribble_is_not_known_and_does_no_harm_to_what_is_drawn_after_it(string shape)
    {
        var board = Board(shape);
        for (var kind = 0; kind < 40; kind++)
        {
            board.ClearClick();
            Draw(board, new ClumsyHand(kind).Scribble(kind));
            Assert.False(Score(board, shape) > 0.8f, $"scribble {kind}: {_scores[^1]}");
            // No ClearClick in between: the scribble is still on the board, and RecognizeLatest
            // has to judge the copy without it.
            Draw(board, new ClumsyHand(kind).Copy(shape, inOneStroke: false));
            board.RecognizeLatest(shape, _scores.Add);
            Assert.True(_scores[^1] > 0.8f, $"after scribble {kind}: {_scores[^1]}");
        }
    }

    [Theory]
    [InlineData("<Gesture Name=\"a\"><Stroke/><Point X=\"1,5\" Y=\"0\"/></Gesture>")]
    [InlineData("<!DOCTYPE a [<!ENTITY b SYSTEM \"file:///etc/hostname\">]><Gesture Name=\"a\"><Stroke/><Point X=\"0\" Y=\"0\"/><Point X=\"9\" Y=\"0\"/>&b;</Gesture>")]
    [InlineData("<Gesture Name=\"a\">")]
    [InlineData("")]
    public void A_broken_file_in_the_data_folder_costs_no_shipped_shape(string text)
    {
        File.WriteAllText(Path.Combine(Theatre.Settings.DataFolder, "a.xml"), text);
        // Its shape is asked for as b, the Name inside, and not by the name of the file.
        File.WriteAllText(Path.Combine(Theatre.Settings.DataFolder, "b-2.xml"), "<Gesture Name=\"b\"><Stroke/><Point X=\"0\" Y=\"0\"/><Point X=\"9\" Y=\"0.5\"/></Gesture>");
        var board = Board("heart");
        board.RecognizeClick("heart", _scores.Add);
        // An empty board reports no score at all, not even a low one.
        Assert.Empty(_scores);
        Draw(board, new ClumsyHand(1).Copy("heart", inOneStroke: true));
        foreach (var name in new[] { "heart", "a", "b" }) board.RecognizeClick(name, _scores.Add);
        // One of the three names brings a score. Although b-2.xml is whole, b is not expected to
        // answer until a.xml is gone and a new board is made.
        Assert.True(Assert.Single(_scores) > 0.8f);
        File.Delete(Path.Combine(Theatre.Settings.DataFolder, "a.xml"));
        // The new board is assigned while the arguments are worked out, so Score below asks that
        // one. The line rises 2 in 50, close to the 0.5 in 9 of b.
        Draw(board = Board("heart"), [new(0, 0, 0), new(50, 2, 0)]);
        Assert.True(Score(board, "b") > 0.9f);
    }
}
