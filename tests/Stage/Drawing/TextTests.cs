/*
 * Puts words on a bare node and checks the bounds they take and the colour they are drawn in. Say
 * builds each text at size 60, and the tests either compare the bounds of such texts or read a
 * drawn point back through Seen.
 */
namespace Mossmere.Stage.Tests;

public sealed class TextTests : DrawnScene
{
    static Text Say(string words, TextAlign align = TextAlign.Centre, float width = 0)
    {
        var text = new Node("text").Add<Text>();
        (text.Words, text.Size, text.Align, text.Width) = (words, 60, align, width);
        return text;
    }

    [Fact]
    public void Text_stands_around_its_place_as_aligned()
    {
        var (left, centre, right) = (Say("hello", TextAlign.Left).Bounds, Say("hello").Bounds, Say("hello", TextAlign.Right).Bounds);
        Assert.Equal([0, 0, 0], new[] { left.Min.X, centre.Centre.X, right.Max.X }.Select(x => MathF.Round(x, 3)));
        Assert.InRange(centre.Size.X, 1, 1.6f);
        Assert.Equal(0.6f, centre.Size.Y, 0.001f);
    }

    [Fact]
    public void Lines_break_between_words_and_where_the_words_say_so()
    {
        var (width, height) = (Say("one two").Bounds.Size.X, Say("one").Bounds.Size.Y);
        // Width counts hundredths of a unit where Bounds counts units, hence the 100; the 1 to
        // spare keeps rounding from splitting a pair. Four lines come out (one two, one two, one,
        // one), so three steps of 0.8 are added to the height of one.
        var lines = Say("one two one two one\none", width: width * 100 + 1).Bounds.Size;
        Assert.Equal(width, lines.X, 0.001f);
        Assert.Equal(height + 3 * 0.8f, lines.Y, 0.001f);
        var spaced = Say("hello");
        var before = spaced.Bounds.Size.X;
        spaced.Spacing = 10;
        // Five letters have four gaps between them, each wider by 10 hundredths: 0.4.
        Assert.Equal(before + 0.4f, spaced.Bounds.Size.X, 0.001f);
    }

    [Fact]
    public void Plain_letters_take_the_tint_as_their_colour_and_every_letter_is_known()
    {
        new Node("ground").Add<Patch>().Size = new(2000);
        var text = Say("I");
        text.Size = 400;
        Assert.True(Seen(0, 0).R < 0.3f);
        text.Tint = Red;
        Assert.Equal(Red, Seen(0, 0));
        Say("àâäåæąçćéèêëęíìîïłñńóòôöøœßśúûüÿźż «ÀÅÇÉŁÑÖØÜŻ» ¿¡ „“ ”… @ € £");
        // The text is drawn once before Errors is read, so that a letter which fails only in
        // drawing is caught too.
        Seen(0, 0);
        Assert.Empty(Errors);
    }
}
