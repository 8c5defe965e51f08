using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// What the map says and shows when it opens: in the first run it leads the child home.
public sealed partial class SelectRoom
{
    void DoneLoading() => _welcome = Run(
        isNeedNoobHint ? GuideHome()
        : !NoobGuideCtrl.Instance.isFinAllNoobGuide ? GoOnAtHome()
        : Say(SoundType.c_welcomeBack));

    /// Goes on when the line has ended, was cut off or does not exist.
    static IEnumerator Say(SoundType line)
    {
        var voice = AudioManager.Instance.PlayVoice(line);
        yield return Wait.While(() => AudioManager.Instance.IsPlaying(voice));
    }

    /// The outer ring has to be turned until the home is at the top; then only the home can be entered.
    IEnumerator GuideHome()
    {
        outsideRing.childCorners.ForEach(corner => corner.canClick = false);
        // The child had turned it there at its last visit.
        if (outsideRing.noobRotateRight) InviteHome();
        yield return Say(SoundType.c_welcomeRodedEvezaviz);
        var voice = AudioManager.Instance.PlayVoice_limitTimes(SoundType.c_rotateRing);
        yield return Wait.While(() => AudioManager.Instance.IsPlaying(voice));
        foreach (var corner in outsideRing.childCorners) (corner.canClick, corner.canEnterRoom) = (true, outsideRing.noobRotateRight && corner.tarRoomType == RoomNameType.Home);
        AllRingRotateFin(RingType.outSide);
    }

    /// The home's own guide was left half done: there it goes on by itself.
    IEnumerator GoOnAtHome()
    {
        if (outsideRing.seleCorner.tarRoomType != RoomNameType.Home) yield break;
        outsideRing.childCorners.ForEach(corner => corner.canClick = false);
        selePs.Position = outsideRing.seleCorner.topPoint.Position;
        selePs.IsOn = true;
        yield return Say(SoundType.c_welcomeRodedEvezaviz);
        AudioManager.Instance.ChangeMusicVolume(VoiceMusicVolume, false);
        yield return Say(SoundType.c_Home);
        AudioManager.Instance.ChangeMusicVolume(1, false);
        DontDestory.Instance.LoadScene(RoomNameType.Home, true);
    }

    /// A ring is at rest. The hand taps on the home until that is entered; before, it goes along the ring that the child tried last.
    void AllRingRotateFin(RingType last)
    {
        if (!isNeedNoobHint || _isEntering || _welcome is null) return;
        if (outsideRing.noobRotateRight) InviteHome();
        else if (!insideRing.isRotating && !outsideRing.isRotating) StartCircleDragHint(insideRing.noobRotateRight ? RingType.outSide : last);
    }

    /// It can be entered whatever is still being said.
    void InviteHome()
    {
        var home = outsideRing.seleCorner;
        home.canClick = home.canEnterRoom = true;
        NoobGuideCtrl.Instance.StartClickHint(() => home.topPoint.Position);
    }

    /// A hand goes along the ring, the way it should be turned.
    public void StartCircleDragHint(RingType ringType)
    {
        var middle = outsideRing.Node.Position;
        if (ringType == RingType.outSide) NoobGuideCtrl.Instance.StartCircleDragHint(middle, new(0, outsideRing.radius, 0), -36, 0, 1);
        else NoobGuideCtrl.Instance.StartCircleDragHint(middle, new(0, insideRing.radius, 0), 55, -10, 1);
    }

    /// A ring is touched.
    public void EndCircleDragHint()
    {
        if (isNeedNoobHint && !outsideRing.noobRotateRight) NoobGuideCtrl.Instance.EndHint();
    }
}
