namespace Mossmere.Game;

/// What comes out of the pot when two foods do not go together. People and big fairies pull a face at it.
public sealed class DR_FailFood : Food
{
    const float FaceTime = 1.3f;

    public override void InitAll()
    {
        base.InitAll();
        onEatFood += OnEatFood;
    }

    /// The dish itself is eaten up by then.
    static void OnEatFood(Vessel mouth)
    {
        if ((mouth as CharaInsideVessel)?.insideVesselPar is FacedFigure eater) RoutineUtils.ThisDelayCall(eater, 0.5f, () => PullFaces(eater));
    }

    static void PullFaces(FacedFigure eater) =>
        eater.ChangeFaceAMinites(CharaFaceAnimType.tu_start, FaceTime, () =>
            eater.ChangeFaceAMinites(CharaFaceAnimType.tu, FaceTime, () => eater.ChangeFace(CharaFaceAnimType.moren, true), 0), 0);
}
