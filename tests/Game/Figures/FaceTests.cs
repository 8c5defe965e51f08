/*
 * Checks how a figure's face changes and returns: for a time, for one showing, while locked, on
 * leaving and while eating. Tell makes callbacks that note which face is on when they run, and
 * Expect compares the present face and all notes so far. Together they show whether a callback
 * came before or after the change of face.
 */
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

public sealed class FaceTests : IDisposable
{
    readonly Playroom _room = new();
    readonly List<string> _told = [];
    readonly Character _mao;

    public FaceTests() => _mao = _room.Person("human_mao", 0);
    public void Dispose() => _room.Dispose();

    /// <summary>
    /// The face is read when the callback runs, not when it is made.
    /// </summary>
    Action Tell(string word) => () => _told.Add($"{word} in {_mao.GetNowFace()}");

    /// <summary>
    /// The notes are not cleared in between, so each call lists all that was told since the test
    /// began. With no words given, nothing may have been told.
    /// </summary>
    void Expect(string face, params string[] told)
    {
        Assert.Equal(face, _mao.GetNowFace());
        Assert.Equal(told, _told);
    }

    [Fact]
    public void A_timed_face_goes_back_and_then_tells()
    {
        _mao.ChangeFaceBack("kaixin", 1, Tell("back"));
        Theatre.Play(0.9f);
        Expect("kaixin");
        Theatre.Play(0.2f);
        Expect("moren", "back in moren");
        // Unlike ChangeFaceBack, this one leaves the face on when its time is over, so the
        // callback still finds chi.
        _mao.ChangeFaceAMinites("chi", 1, Tell("over"));
        Theatre.Play(1.1f);
        Expect("chi", "back in moren", "over in chi");
    }

    /// The one is dropped, the other must be told before the new face comes.
    [Fact]
    public void A_face_that_is_cut_short()
    {
        _mao.ChangeFaceBack("kaixin", 1, Tell("back"));
        _mao.ChangeFace("chi", true);
        Theatre.Play(2);
        Expect("chi");
        // Here the cut runs the callback at once, while bukaixin is still on. Playing on shows
        // that the old timer does not tell it a second time.
        _mao.ChangeFaceAMinites("bukaixin", 1, Tell("over"));
        _mao.ChangeFace("exin", true);
        Expect("exin", "over in bukaixin");
        Theatre.Play(2);
        Expect("exin", "over in bukaixin");
    }

    [Fact]
    public void A_face_shown_once_gives_way_to_the_one_before()
    {
        // This lasting face, not moren, is what the single showing has to return to.
        _mao.ChangeFace("chi", true);
        _mao.ChangeFace("kaixin", Tell("played"));
        Theatre.Play(4);
        Expect("chi", "played in chi");
    }

    [Fact]
    public void A_locked_face_does_nothing_and_tells_nobody()
    {
        _mao.SetFaceCanChanged(false);
        _mao.ChangeFaceBack("kaixin", 0.1f, Tell("back"));
        // A refused change gives null and drops its callback, so a caller must not wait for it.
        Assert.Null(_mao.ChangeFaceAMinites("kaixin", 0.1f, Tell("over")));
        Assert.Null(_mao.ChangeFace("kaixin", Tell("played")));
        Theatre.Play(3);
        Expect("moren");
    }

    /// Its timer must not outlive it.
    [Fact]
    public void A_figure_that_leaves_forgets_its_face()
    {
        _mao.ChangeFaceAMinites("kaixin", 1, Tell("over"));
        SpawnManager.Instance.MyDestory(_mao, isReal: true);
        Theatre.Play(2);
        Assert.Empty(_told);
        Assert.Empty(_room.Errors);
    }

    /// What it likes, hates and does not mind.
    [Theory]
    [InlineData("favFoodBaseIds", "chi kaixin2 moren"), InlineData("hateFoodBaseIds", "chi exin|bukaixin moren"), InlineData("", "chi kaixin moren")]
    public void Food_is_chewed_and_judged(string list, string faces)
    {
        var book = _mao.hbConfigModel!;
        // Without a list name, the first food that is in neither list is taken.
        var food = list == "favFoodBaseIds" ? book.favFoodBaseIds[0] : list == "hateFoodBaseIds" ? book.hateFoodBaseIds[0]
            : MyConst.wanderFoods.Find(food => !book.favFoodBaseIds.Contains(food) && !book.hateFoodBaseIds.Contains(food));
        var meal = (Goods)SpawnManager.Instance.CreateObject(food, _room.Room, new(4, -4, -4))!.entityBase;
        _room.Drag(meal, _mao.mouthVessel!.Node);
        var seen = new List<string>();
        // Only a face that differs from the last one is added, so 300 steps shrink to a short row
        // such as chi kaixin2 moren.
        for (var i = 0; i < 300; i++, Theatre.Step())
            if (seen.LastOrDefault() != _mao.GetNowFace()) seen.Add(_mao.GetNowFace()!);
        // Hated food may bring either of two faces. The brackets keep the choice to that one word;
        // without them the pattern would split into "^chi exin" or "bukaixin moren$".
        Assert.Matches($"^{faces.Replace("exin|bukaixin", "(exin|bukaixin)")}$", string.Join(' ', seen));
        Assert.False(meal.Node.IsActive);
    }
}
