using Mossmere.Stage;

namespace Mossmere.Game;

/// A travelling figure whose face shows its mood. At most one timed face runs; whatever comes next ends it first.
public abstract class FacedFigure : BagBanGoods_Back, IBasicAnim
{
    protected const string Rest = CharaFaceAnimType.moren;

    Routine? changeFace_Coro;
    /// What must run when the timed face ends, by itself or cut short.
    Action? onChangeFaceFin;

    protected FacedFigure() => (belongTitle, isAlignCenter) = (BagBanTitleType.chara, false);

    /// False locks the face: nothing changes it, and no callback comes.
    public bool canChangeFace = true;

    protected override bool IsCounted => true;

    /// The rigs that show it, always in step.
    protected abstract IReadOnlyList<Rig> Faces { get; }

    public string? GetNowFace() => Faces.FirstOrDefault()?.Now?.Name;
    public void SetFaceCanChanged(bool canChangeFace) => this.canChangeFace = canChangeFace;

    /// Awake, and nobody is painting it.
    public bool MayReact => GetNowFace() is not (CharaFaceAnimType.shuijiao or CharaFaceAnimType.shuijiao_upright or CharaFaceAnimType.huazhuang);

    /// None while locked. Each figure rests in a moment of its own, so that no two blink together.
    public virtual List<RigPlay>? ChangeFace(string animName, bool isLoop, float? blend = null)
    {
        if (!canChangeFace) return null;
        EndTimedFace();
        var plays = Faces.Select(face => face.Play(animName, isLoop, blend)).OfType<RigPlay>().ToList();
        if (animName != Rest || plays.Count == 0) return plays;
        var start = Chance.Between(0, plays[0].Length);
        foreach (var play in plays) play.Time = start;
        return plays;
    }

    /// For a time, below 0 for 2 to 4 seconds, and then at rest again. endOfChange is dropped when another face comes before.
    public void ChangeFaceBack(string animName, float duration, Action? endOfChange = null)
    {
        if (canChangeFace) ShowFor(animName, duration, () => ChangeFace(Rest, true), endOfChange);
    }

    /// For a time; endOfChange says what comes then, and runs once also when another face comes before.
    public virtual List<RigPlay>? ChangeFaceAMinites(string animName, float duration, Action? endOfChange = null, float? blend = null) =>
        canChangeFace ? ShowFor(animName, duration, endOfChange, null, blend) : null;

    /// Once, and then the face that was there before.
    public List<RigPlay>? ChangeFace(string animName, Action? endOfChange)
    {
        if (!canChangeFace) return null;
        EndTimedFace();
        var before = GetNowFace() ?? Rest;
        var plays = ChangeFace(animName, false)!;
        onChangeFaceFin = () => ChangeFace(before, true);
        if (plays.Count > 0) plays[0].Completed += _ => EndByItself(endOfChange);
        return plays;
    }

    public virtual void ChangeFaceAnimCommon(CommonAnimType animType, Action? onPlayFin)
    {
        if (animType == CommonAnimType.moren) ChangeFace(Rest, onPlayFin);
        else if (animType != CommonAnimType.none) ChangeFaceBack(animType.ToString(), -1, onPlayFin);
    }

    public override void OnCollect()
    {
        base.OnCollect();
        ForgetTimedFace();
        canChangeFace = true;
    }

    public override void OnDele()
    {
        base.OnDele();
        ForgetTimedFace();
    }

    protected List<RigPlay>? ShowFor(string animName, float duration, Action? finish, Action? then, float? blend = null)
    {
        EndTimedFace();
        var plays = ChangeFace(animName, true, blend);
        if (duration < 0) duration = Chance.Between(2, 4);
        onChangeFaceFin = finish;
        changeFace_Coro = RoutineUtils.DelayCall(this, duration, () => EndByItself(then));
        return plays;
    }

    void EndByItself(Action? then)
    {
        changeFace_Coro = null;
        var finish = onChangeFaceFin;
        onChangeFaceFin = null;
        finish?.Invoke();
        then?.Invoke();
    }

    /// A finish that sets a finish of its own loses it: another face is about to come.
    void EndTimedFace()
    {
        if (changeFace_Coro is null) return;
        changeFace_Coro.Stop();
        changeFace_Coro = null;
        onChangeFaceFin?.Invoke();
        onChangeFaceFin = null;
    }

    void ForgetTimedFace()
    {
        changeFace_Coro?.Stop();
        (changeFace_Coro, onChangeFaceFin) = (null, null);
    }
}
