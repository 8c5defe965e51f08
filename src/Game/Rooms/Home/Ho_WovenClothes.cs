/*
 * Runs one weaving from a cotton's arrival to a garment that can be taken. OnAddedCotton drops the
 * old garment and locks the button; when the cotton has sunk in, OnAddCottonFin closes the cup,
 * hangs up the new garment and calls Weave. Three tweens then move the thread and the mask, and
 * the end of woveYTween calls Finish, which opens the cup again. When the garment is taken,
 * onDressOffClothes leads to ResetMachine, which makes the button clickable.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The loom: weaves a cotton into its garment, which hangs there until somebody takes it or the next cotton comes.
[NeedsChild("wovenPs"), NeedsChild("starPs"), NeedsComponent(typeof(Rig)), NeedsComponent(typeof(MyCollButton))]
public sealed class Ho_WovenClothes : MulEntity
{
    const int linePointCount = 50;
    const float WeavingTime = 3, ShuttleTime = 0.15f;

    public Ho_WC_YiJiaClothes yiJiaClothes = null!;
    public Ho_WC_CottonVessel cottonVessel = null!;
    /// The thread. Its first point is where it comes from.
    public Line lineRenderer = null!;
    /// Its lower edge uncovers the garment.
    public Node maskTf = null!;
    /// Two corners of what is woven.
    public Node point_ld = null!, point_ru = null!;

    Particles wovenPs = null!, starPs = null!;
    Rig skAnim = null!;
    MyCollButton wovenBtn = null!;
    Vector3 _shuttlePlace;
    Tween? woveXTween, woveYTween, maskMoveYTween;

    bool IsBare => yiJiaClothes.clothesName == "";

    public override void InitAll()
    {
        base.InitAll();
        (wovenPs, starPs) = (Node.Part<Particles>("wovenPs"), Node.Part<Particles>("starPs"));
        (skAnim, wovenBtn) = (Node.GetBelow<Rig>(inactiveToo: true)!, Node.GetBelow<MyCollButton>(inactiveToo: true)!);
        _shuttlePlace = skAnim.Node.LocalPosition;
        // UpdateLineRender writes to indexes 1 to 49, so the points get their full number here,
        // folded onto the source.
        lineRenderer.Points = [.. Enumerable.Repeat(lineRenderer.Points[0], linePointCount)];
        lineRenderer.Node.IsOn = wovenPs.Node.IsOn = false;
        cottonVessel.onChildAdded += OnAddedCotton;
        cottonVessel.onChildAddedFin += OnAddCottonFin;
        yiJiaClothes.onDressOffClothes += ResetMachine;
        wovenBtn.OnMouseClick += OnClick;
        // A cotton may have come in while the clip played, so the button returns only if hanger
        // and cup are both empty.
        skAnim.Completed += play => { if (play.Name == "dj") wovenBtn.canClick = IsBare && cottonVessel.childGoodss.Count == 0; };
        yiJiaClothes.SetCanTouch(false);
    }

    /// A garment that was being woven is begun anew.
    public override void Init_DoneData()
    {
        base.Init_DoneData();
        // Finish trashes the cotton, so one still in the cup means its weaving did not end. No
        // drop raises the event now, so OnAddCottonFin is called directly.
        if (cottonVessel.childGoodss is [Prop_Cotton cotton, ..])
        {
            yiJiaClothes.bodyVessel.ChangeClothes("", null, true);
            ResetMachine();
            wovenBtn.canClick = false;
            OnAddCottonFin(cotton);
        }
        else if (!IsBare) MoveMask(point_ld);
    }

    void MoveMask(Node edge) => maskTf.LocalPosition = maskTf.LocalPosition with { Y = edge.LocalPosition.Y };

    void OnAddedCotton(Goods cotton)
    {
        if (!IsBare)
        {
            ResetMachine();
            yiJiaClothes.ResetYiJia();
        }
        // Has to follow the branch above, where ResetMachine turns the button on.
        wovenBtn.canClick = false;
        cotton.SetCanTouch(false);
    }

    void OnAddCottonFin(Goods goods)
    {
        if (goods is not Prop_Cotton cotton) return;
        cotton.CountUse();
        MyAnalytics.LogEvent("纺织机做衣服的次数");
        // Comes before the thread is shown and the shrink begins, because it hides the thread and
        // resets the cup's scale.
        StopWeaving();
        wovenPs.Node.IsOn = lineRenderer.Node.IsOn = true;
        wovenPs.Play();
        cottonVessel.SetVesselCanUse(false);
        yiJiaClothes.SetClothes(cotton.tarClothesName);
        yiJiaClothes.SetCanTouch(false);
        lineRenderer.Gradient = cotton.lineColor;
        cottonVessel.scaleTween = cottonVessel.Node.ScaleTo(0, WeavingTime).With(Ease.InQuad);
        AudioManager.Instance.PlaySound(SoundType.wovenClothesFin);
        Weave(cotton);
    }

    /// The thread runs to and fro, and down with the mask.
    void Weave(Prop_Cotton cotton)
    {
        var (bottom, right) = (point_ld.LocalPosition.Y, point_ru.LocalPosition.X);
        var (x, y) = (point_ld.LocalPosition.X, point_ru.LocalPosition.Y);
        // The mask starts at the upper corner and takes the same 3 linear seconds down as the
        // thread, so the two keep level.
        MoveMask(point_ru);
        maskMoveYTween = maskTf.LocalMoveYTo(bottom, WeavingTime).With(Ease.Linear);
        // At 0.15 seconds a crossing, about 20 crossings fit into the 3 seconds. This tween only
        // changes x; the step of woveYTween draws with both values.
        woveXTween = Tweens.Value(Node, () => x, value => x = value, right, ShuttleTime).Sway();
        woveYTween = Tweens.Value(Node, () => y, value => y = value, bottom, WeavingTime).With(Ease.Linear)
            .OnStep(() => UpdateLineRender(x, y)).OnComplete(() => Finish(cotton));
    }

    void Finish(Prop_Cotton cotton)
    {
        AudioManager.Instance.PlayVoice_limitTimes(SoundType.c_wovenClothesFin);
        yiJiaClothes.SetCanTouch(true);
        cotton.InTrash();
        StopWeaving();
        cottonVessel.SetVesselCanUse(true);
        skAnim.Node.LocalMoveTo(_shuttlePlace, 0.3f);
        starPs.Play();
    }

    void StopWeaving()
    {
        foreach (var motion in new[] { woveXTween, woveYTween, maskMoveYTween }) motion?.Kill();
        cottonVessel.ResetScale();
        lineRenderer.Node.IsOn = false;
        wovenPs.StopEmitting();
    }

    public void UpdateLineRender(float x, float y)
    {
        var (start, end) = (lineRenderer.Points[0], new Vector2(x, y));
        // Dividing by 49 puts the last point exactly on the shuttle: i = 49 gives 1, i = 7 gives
        // 1/7. The f keeps the division from being cut down to 0.
        for (var i = 1; i < linePointCount; i++) lineRenderer.Points[i] = Vector2.Lerp(start, end, i / (linePointCount - 1f));
        wovenPs.Node.LocalPosition = skAnim.Node.LocalPosition = end.At(0);
    }

    void ResetMachine()
    {
        cottonVessel.ResetScale();
        wovenPs.Node.IsOn = false;
        wovenBtn.canClick = true;
    }

    void OnClick()
    {
        AudioManager.Instance.PlaySound(SoundType.clickWovenMachine);
        // Blocks further presses until the Completed handler allows them again.
        wovenBtn.canClick = false;
        skAnim.Play("dj");
    }
}
