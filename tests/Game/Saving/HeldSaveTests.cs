/*
 * Starts the game while the save, or a copy of it with the ending .new, is locked, and checks that
 * it waits with a picture on the screen and goes on with the old progress once the lock is gone.
 */
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

public sealed class HeldSaveTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("held").FullName;

    public void Dispose()
    {
        Theatre.Close();
        Directory.Delete(_folder, recursive: true);
    }

    /// Longer than anything else is waited for. Meanwhile there is something to see. The held one may still be on its way to the old one's place.
    [Theory, InlineData(""), InlineData(".new")]
    public void Who_starts_while_another_program_holds_the_save_plays_on_with_it(string ending)
    {
        var file = Path.Combine(_folder, "save.json");
        Theatre.Open(new(Assets.ShippedFolder, _folder));
        SaveManager.Instance.DataInfo.openGameTimes = 7;
        SaveManager.Instance.SaveMyDataInfo();
        Theatre.Open(Theatre.Settings);
        // The copy has to exist, as FileMode.Open throws on a missing file.
        if (ending != "") File.Copy(file, file + ending);
        using (new FileStream(file + ending, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            Launch.Start();
            Theatre.Play(3 * DataFiles.Patience);
            Assert.Null(Scene.Find<Start_Anim>());
            Assert.NotNull(Scene.Find<Sprite>());
        }
        Theatre.Play(1);
        Assert.NotNull(Scene.Find<Start_Anim>());
        // The 7 saved above and one for this start, so the saved count was loaded and not a new
        // one.
        Assert.Equal(8, SaveManager.Instance.DataInfo.openGameTimes);
        Assert.True(SaveManager.Instance.IsKept);
        Assert.Equal(SceneProperty.Instance.MainCam, Scene.Find<CamMatchWidth>()!.Node.Get<Camera>());
    }
}
