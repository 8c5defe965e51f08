/*
 * Checks what a camera shows: its height for a screen shape, the black strip at a notch, and which
 * language's pictures stay on. Each test adds the component in question to the camera's node and
 * then reads the camera, the painted colours or the picture nodes. The tests for notch and
 * language need a step of the theatre after that, while the camera's height is read at once.
 */
using Mossmere.Stage;
using Mossmere.Stage.Tests;

namespace Mossmere.Game.Tests;

/// The view is 16 by 9; pictures may have been painted for another shape.
public sealed class ScreenFitTests : DrawnScene
{
    [Theory]
    [InlineData(1920, 1080, true, 5.4, 2.7)]
    [InlineData(2560, 1080, true, 7.2, 3.6)]
    [InlineData(2560, 1080, false, 5.4, 3.6)]
    [InlineData(1440, 1080, true, 5.4, 2.025)]
    public void A_camera_shows_the_width_its_pictures_were_painted_for(float width, float height, bool isExpand, float expanded, float halved)
    {
        // 2560 by 1080 is a third wider than 1920 by 1080, so 5.4 grows to 7.2, but only with
        // isExpand; the narrower 1440 leaves 5.4 as it is.
        Camera.Node.Add(new CamMatchWidth { width = width, height = height, isExpand = isExpand });
        Assert.Equal(expanded, Camera.HalfHeight, 0.001f);
        // Undoes what the first component did, so that the second is not measured from 7.2.
        Camera.HalfHeight = 5.4f;
        Camera.Node.Add(new CameraUtil { width = width, height = height });
        Assert.Equal(halved, Camera.HalfHeight, 0.001f);
    }

    [Fact]
    public void Under_a_notch_it_is_black()
    {
        Square(Red, size: 40);
        Camera.Node.Add<NotchScreen_Cam>();
        Theatre.Step();
        var screen = NotchScreen.Instance;
        screen.safeArea = new(new(192, 0), new(1824, 1080));
        Assert.Equal([Red, Red, Red], AcrossTheScreen());
        screen.onScreenRotate.Raise(screen.LandScapeLeftRect);
        Assert.Equal([Black, Red, Red], AcrossTheScreen());
        screen.onScreenRotate.Raise(screen.LandScapeRightRect);
        Assert.Equal([Red, Red, Black], AcrossTheScreen());
        Camera.Node.Get<NotchScreen_Cam>()!.Remove();
        // An event without listeners is null, so this proves that removal unsubscribes.
        Assert.Null(screen.onScreenRotate);

        static Color[] AcrossTheScreen() => SeenAt(new(-9.4f, 0), default, new(9.4f, 0));
    }

    [Theory]
    [InlineData(2, "english0 english1", false)]
    [InlineData(1, "english0 english1 chinese0", true)]
    public void Pictures_with_letters_speak_English(int chinese, string shown, bool isFault)
    {
        Node[] Make(string name, int count) => [.. Enumerable.Range(0, count).Select(number => new Node(name + number))];
        var (englishs, chineses) = (Make("english", 2), Make("chinese", chinese));
        Camera.Node.Add(new SetHintLanguage { englishs = englishs, chineses = chineses });
        Theatre.Step();
        Assert.Equal(shown, string.Join(' ', englishs.Concat(chineses).Where(picture => picture.IsOn).Select(picture => picture.Name)));
        Assert.Equal(isFault, Errors.Contains("中英文个数不一样"));
    }
}
