using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A slope. Whatever lands where it goes down slides to its foot, and on past those who came before.
public sealed class SM_SkiingVessel : Vessel
{
    /// Everybody would like to go a little farther than the foot: so who finds it taken rather steps on than back.
    const float Beyond = 0.05f;

    /// Units a second.
    public float moveSpeed = 1;
    /// The line of the snow, from left to right.
    public List<Node> points = [];
    /// The foot of what stands along the way, from left to right: who slides past is as deep as that.
    public List<Node> sortPoints = [];
    public SoundType skiingSound = SoundType.none;

    readonly Dictionary<Goods, Routine> skiingAnimCoroDic = [];
    int audioId = -1;

    List<Vector2> Line => [.. points.Select(point => point.LocalPosition.Flat())];

    public override void InitAll()
    {
        base.InitAll();
        onChildAddedFin += ChildAddFin;
        onChildRemoved += ChildRemoved;
        // Before a friend goes into the drawer: he is to come back to the foot.
        EventManager.Instance.PreRegister(EventID.SaveRoomData_Before, SaveRoomData_Before);
    }

    public override void OnDele()
    {
        base.OnDele();
        AudioManager.Instance.StopSound(audioId);
    }

    /// Onto the snow below the point, beside those who stand there because it is level.
    public override Vector3 GetEndPosInVessel(Goods goods, Vector3 dropPos)
    {
        var line = Line;
        var x = Math.Clamp(Node.ToLocal(dropPos).X, line[0].X, line[^1].X);
        var place = new Vector2(x, MyHelper.HeightAt(x, line));
        x = goods.HasFace ? HitSth.BesideFaces(goods, place, line[0].X, line[^1].X, there => there with { Y = MyHelper.HeightAt(there.X, line) }, isLine: true).Place.X
            : HitSth.Beside(goods, place, childGoodss.Except(skiingAnimCoroDic.Keys), line[0].X, line[^1].X);
        return new(x, MyHelper.HeightAt(x, line), 0);
    }

    void ChildAddFin(Goods goods)
    {
        var line = Line;
        var next = line.FindIndex(point => point.X > goods.localPos.X);
        if (next <= 0 || line[next].Y >= line[next - 1].Y) return;
        skiingAnimCoroDic[goods] = Run(SkiingAnim(next, goods));
        if (!AudioManager.Instance.IsPlaying(audioId)) audioId = AudioManager.Instance.PlaySound(skiingSound, loop: true);
    }

    IEnumerator SkiingAnim(int next, Goods goods)
    {
        MyAnalytics.LogEvent("滑雪的次数");
        var (line, tilt) = (Line, goods is SM_Skis);
        for (; next < line.Count; next++)
        {
            var way = line[next] - goods.localPos.Flat();
            if (tilt) goods.rotateTween = goods.Node.LocalTurnTo(Angles.Between(Vector2.UnitX, way), 0.3f);
            var slide = goods.Node.LocalMoveTo(line[next].At(goods.localPos.Z), way.Length() / moveSpeed).With(Ease.Linear)
                .OnStep(() => SortGoods(goods));
            goods.move_Tween = slide;
            yield return slide;
        }
        LeaveBelow(goods);
    }

    void SortGoods(Goods goods)
    {
        var (line, place) = (sortPoints.ConvertAll(point => point.LocalPosition.Flat()), goods.localPos.Flat());
        if (line.Count > 1) HitSth.SortingGoods(this, line.Zip(line.Skip(1), (from, to) => MyHelper.pointToLineDist_Point(place, from, to))
            .MinBy(point => Vector2.Distance(point, place)).At(0), goods);
    }

    void LeaveBelow(Goods goods)
    {
        goods.OutVessel(false);
        goods.DropInGroundLine(points[^1].Position.Flat() + new Vector2(Beyond, 0));
    }

    void ChildRemoved(Goods goods)
    {
        if (skiingAnimCoroDic.Remove(goods, out var sliding)) sliding.Stop();
        if (skiingAnimCoroDic.Count == 0) AudioManager.Instance.StopSound(audioId);
    }

    /// Nobody stays on the way: they are below already, also who was still falling onto the snow.
    void SaveRoomData_Before()
    {
        foreach (var goods in childGoodss.Where(goods => !skiingAnimCoroDic.ContainsKey(goods)).ToList())
        {
            goods.moveX_Tween?.Complete();
            goods.moveY_Tween?.Complete();
        }
        foreach (var goods in skiingAnimCoroDic.Keys.ToList())
        {
            LeaveBelow(goods);
            var end = goods.endlocalPos;
            goods.KillTweens();
            goods.localPos = end;
        }
    }
}
