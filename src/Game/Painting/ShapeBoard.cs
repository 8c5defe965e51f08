using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A board that knows shapes: what is drawn well becomes a real thing, which grows out of the board and falls.
[NeedsComponent(typeof(Demo1))]
public abstract class ShapeBoard : Paint_LineRenderer
{
    protected const float Known = 0.8f;
    const float GrowTime = 0.5f;

    protected Demo1 recognize { get; private set; } = null!;
    /// Nothing is growing out of the board.
    protected bool isFin { get; private set; } = true;

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        recognize = Node.Get<Demo1>()!;
    }

    protected override void OnStroke() => recognize.AddStrokeId();
    protected override void OnPoint(Vector2 screen) => recognize.AddPoint(screen);

    /// So far beside the middle. It cannot be taken before it has grown.
    protected void GrowOut(int baseId, float aside = 0)
    {
        var middle = this_Coll2D!.Bounds.Centre + new Vector2(aside, 0);
        if (SpawnManager.Instance.CreateObject(baseId, MyGlobal.Instance.activeRoom_Tf, middle.At(Node.Position.Z - 0.1f))?.entityBase is Goods goods)
        {
            isFin = false;
            goods.pos -= new Vector3(0, goods.size.Y / 2, 0);
            goods.SetCanTouch(false);
            goods.Node.LocalScale = default;
            var growing = FinishNow.Register(() =>
            {
                goods.scaleTween = null;
                goods.localScale = goods.defScale;
                goods.SetCanTouch(true);
                goods.HitVessel();
                isFin = true;
                OnGrown();
            });
            goods.scaleTween = goods.Node.ScaleTo(goods.defScale, GrowTime).After(GrowTime).OnComplete(growing.End);
        }
        CleanAllLine();
        SpawnManager.Instance.CreatEffect(EffectBaseIdType.buLing, MyGlobal.Instance.activeRoom_Tf, middle.At(Node.Position.Z - 0.2f));
    }

    protected virtual void OnGrown() { }

    public override void CleanAllLine()
    {
        base.CleanAllLine();
        recognize.ClearClick();
    }
}
