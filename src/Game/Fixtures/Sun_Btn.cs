using Mossmere.Stage;

namespace Mossmere.Game;

/// The sun's button. It is not felt through a wall.
public class Sun_Btn : MyCollButton
{
    public Collider? wallcoll2D;
    public Action? onClickSun;

    protected override void OnFirstFrame() => OnMouseClick += () =>
    {
        if (!Hits.Along(clickPos_W.Flat(), new(0, -1), 0.1f).Exists(hit => hit.Collider == wallcoll2D)) onClickSun.Raise();
    };
}
