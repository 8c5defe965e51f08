/*
 * Checks that a stroke painted on a sheet survives leaving the room, restarting the game and save
 * files that another program holds for a while. The cases come from the shipped templates, so a
 * template that has a sheet but no entry in _places fails until somebody adds one. Each case
 * starts a visit in a temporary data folder, opens the sheet through its entry, draws a circle and
 * later looks for its exact colour in the pictures on show.
 */
using System.Text.RegularExpressions;
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

/// Whatever can be painted on, wherever it is in the game.
public sealed class SheetsTests : IDisposable
{
    /// For each template with a sheet the room where it is met, and what brings it before the child.
    static readonly Dictionary<string, (string Room, Action Open)> _places = new()
    {
        ["beach/easel"] = ("MermaidBeach", () => { }),
        ["panels/UI_HandBook"] = ("Home", () =>
        {
            GameUI.Instance.ShowUI(UIPanelEnum.UI_HandBook);
            UI_HandBook.Instance!.titleItems[(int)TitleType.room].SwitchTitle();
        }),
        ["panels/UI_PostCard"] = ("HunterStore", () => Scene.Find<HS_PostCardBtn>()!.OpenPostCardUI()),
    };

    readonly string _data = Directory.CreateTempSubdirectory("sheets").FullName;
    readonly Visit _visit;

    public SheetsTests() => _visit = new(_data);

    public void Dispose()
    {
        _visit.Dispose();
        Directory.Delete(_data, recursive: true);
        // Checked last, so that errors noted while the visit closes count too, and a failure here
        // leaves no folder behind.
        Assert.Empty(_visit.Errors);
    }

    public static TheoryData<string> Templates
    {
        get
        {
            var kinds = typeof(Goods).Assembly.GetTypes().Where(type => type == typeof(HB_PaintImg) || type.IsAssignableTo(typeof(Daubix_TouchItem))).Select(type => type.Name);
            // The word boundary keeps a kind's name from matching a longer name that merely begins
            // with it.
            var sheet = new Regex($@"<({string.Join('|', kinds)})\b");
            var folder = Path.Combine(Assets.ShippedFolder, "templates");
            // The file beach/easel.xml below the folder becomes "beach/easel", the form of the
            // keys in _places, whichever slash the system uses.
            return [.. Directory.GetFiles(folder, "*.xml", SearchOption.AllDirectories).Where(file => sheet.IsMatch(File.ReadAllText(file)))
                .Select(file => Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/'))];
        }
    }

    static void Paint(Pixel paint)
    {
        if (Scene.Find<HB_PaintImg>() is { } page)
        {
            page.SetPaintColor(paint);
            page.DrawCircle(400, 300);
        }
        else if (Scene.Find<Daubix_TouchItem>() is { } sheet)
        {
            sheet.SetPaintColor(paint);
            sheet.DrawCircle(400, 300);
        }
    }

    /// <summary>
    /// One pixel of exactly this colour is enough, so a paint must be chosen that no other active
    /// picture contains.
    /// </summary>
    static bool IsSeen(Pixel paint) => Scene.FindAll<Sprite>().Exists(sprite =>
        sprite is { IsActive: true, Live: { } picture } && Enumerable.Range(0, picture.Height).Any(row => picture.Row(row).Contains(paint)));

    [Theory, MemberData(nameof(Templates))]
    public void What_is_painted_is_kept_however_the_child_is_called_away_from_it(string template)
    {
        Assert.True(_places.TryGetValue(template, out var place), "nobody has tried yet whether this sheet is kept");
        _visit.Start(place.Room);
        var paint = new Pixel(1, 2, 3);
        foreach (var leave in new[] { () => _visit.Go("SelectRoom"), _visit.Restart })
        {
            place.Open();
            Paint(paint);
            leave();
            _visit.Go(place.Room);
            // Some sheets are on show as soon as the room is entered, others have to be opened
            // again.
            if (!IsSeen(paint)) place.Open();
            Assert.True(IsSeen(paint));
            GameUI.Instance.HideAllUI();
            // The second round needs a colour of its own, or the stroke kept from the first would
            // satisfy it.
            paint = new(4, 5, 6);
        }
    }

    /// A virus scanner or a backup.
    [Theory, MemberData(nameof(Templates))]
    public void What_another_program_holds_comes_when_it_is_free_and_takes_no_stroke_before(string template)
    {
        var (room, open) = _places[template];
        _visit.Start(room);
        open();
        Paint(new(1, 2, 3));
        _visit.Go("SelectRoom");
        // ToList opens the files here and now; a lazy query would hold none of them during the
        // visits.
        var held = Directory.GetFiles(_data, "*.png").Select(file => new FileStream(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None)).ToList();
        for (var visits = 0; visits < 2; visits++)
        {
            _visit.Go("SelectRoom");
            _visit.Go(room);
            if (template != "panels/UI_PostCard") open();
            Theatre.Play(3);
            Assert.False(IsSeen(new(1, 2, 3)));
            Assert.DoesNotContain(Scene.FindAll<TouchArea>(), area => area.IsActive && area.Node.Get<HB_PaintImg>() is not null);
            Assert.DoesNotContain(Scene.FindAll<Daubix_TouchItem>(), sheet => sheet.IsActive);
        }
        // Nothing is entered or opened after this: the sheet on show has to fetch its picture by
        // itself within 0.2 seconds.
        held.ForEach(file => file.Dispose());
        Theatre.Play(0.2f);
        Assert.True(IsSeen(new(1, 2, 3)));
        Assert.Empty(Directory.GetFiles(_data, "*.damaged"));
    }
}
