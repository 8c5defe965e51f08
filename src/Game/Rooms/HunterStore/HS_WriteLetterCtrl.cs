using Mossmere.Stage;

namespace Mossmere.Game;

/// The writing desk. A tap on the pen writes a letter; it comes under the press, and a tap on that seals it.
[NeedsChild("letterParVessel"), NeedsCall("putLetter"), NeedsCall("readyStamp")]
public sealed class HS_WriteLetterCtrl : Component
{
    /// Where the seal meets the letter.
    const float Pressed = 0.583f;

    public MyCollButton writeBtn = null!, putLetterBtn = null!, printBtn = null!;
    public Rig timelinePlayer = null!;

    HS_LetterPrintVessel letterPrintVessel = null!;
    Vessel letterParVessel = null!;
    bool isReadyStamp;
    HS_Letter? letter;
    Unfinished? _waiting;

    protected override void OnFirstFrame()
    {
        letterPrintVessel = printBtn.Node.Get<HS_LetterPrintVessel>()!;
        letterParVessel = Node.Part<Vessel>("letterParVessel");
        timelinePlayer.WhenCalled("putLetter", OnReadyPutInLetter);
        timelinePlayer.WhenCalled("readyStamp", OnReadyStamp);
        writeBtn.OnMouseClick += WriteBtnClick;
        printBtn.OnMouseClick += printBtnClick;
        putLetterBtn.canClick = printBtn.canClick = false;
    }

    public void WriteBtnClick()
    {
        MyAnalytics.LogEvent("写信的次数");
        AudioManager.Instance.PlaySound(SoundType.writeLetter);
        timelinePlayer.PlayOnce("write", "moren");
        writeBtn.SetBusy(true);
        putLetterBtn.canClick = true;
        _waiting = FinishNow.Register(LayDownLetter);
    }

    void LayDownLetter()
    {
        letter = SpawnManager.Instance.CreateObject(MyConst.HS_letter_01, letterParVessel.Node, letterParVessel.pos)?.entityBase as HS_Letter;
        if (letter is not null) letterParVessel.InVessel_Rebuild(letter);
    }

    /// The film puts it into its envelope, whether the child taps that or not.
    public void OnReadyPutInLetter()
    {
        AudioManager.Instance.PlaySound(SoundType.putLetterInEnvelope);
        (putLetterBtn.canClick, printBtn.canClick) = (false, true);
    }

    /// Who leaves now finds it on the desk and may take it as it is.
    public void OnReadyStamp()
    {
        AudioManager.Instance.PlayVoice_limitTimes(SoundType.c_doLetterPrint);
        _waiting!.End();
        isReadyStamp = letter is not null;
        if (letter is not { } written) return;
        written.SetCanTouch(false);
        _waiting = FinishNow.Register(() => written.SetCanTouch(true));
    }

    public void printBtnClick()
    {
        if (!isReadyStamp || letter is null) return;
        MyAnalytics.LogEvent("邮件盖火漆的次数");
        AudioManager.Instance.PlaySound(SoundType.stampLetter);
        isReadyStamp = false;
        printBtn.SetBusy(true);
        StampLetter(letter);
    }

    /// Without a seal in it the press goes down all the same.
    void StampLetter(HS_Letter written)
    {
        var press = letterPrintVessel.Node;
        var height = press.LocalPosition.Y;
        void Seal() => written.SetMark(Path.GetFileName((letterPrintVessel.childGoodss.FirstOrDefault() as HS_LetterPrint)?.printSpr ?? ""));
        _waiting?.Dispose();
        var isSealed = FinishNow.Register(Seal);
        var isDone = FinishNow.Register(() => GiveOut(written));
        press.LocalMoveYTo(Pressed, 0.2f).With(Ease.InQuad).OnComplete(() =>
        {
            isSealed.End();
            press.LocalMoveYTo(height, 0.5f).With(Ease.OutQuad).After(0.5f).OnComplete(isDone.End);
        });
    }

    void GiveOut(HS_Letter written)
    {
        written.SetCanTouch(true);
        writeBtn.SetBusy(false);
        printBtn.SetBusy(false);
        // Without a letter a tap is for the frame behind it.
        printBtn.canClick = false;
        written.OutVessel(false);
        written.HitVessel();
    }
}
