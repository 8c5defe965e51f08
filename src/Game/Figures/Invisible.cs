using Mossmere.Stage;

namespace Mossmere.Game;

/// Only a glimmer of it is left, under the hat and behind whatever it holds.
public sealed class Invisible : Spell
{
    const float Glimmer = 0.2f, LastStars = 4;

    protected override void Begin() => Turn(Figure, true);
    protected override void Undo(bool atOnce) => Turn(Figure, false);

    /// For good, until it is turned back.
    public static void Turn(Goods figure, bool isInvisibly)
    {
        SpawnManager.Instance.CreatEffect(EffectBaseIdType.changeClothes, null, figure.pos);
        if (isInvisibly) Sparkle(figure);
        else foreach (var stars in figure.Node.GetAllBelow<Effect>().FindAll(IsSparkling)) FadeOut(stars);
        foreach (var look in LooksOf(figure.Node)) look.Alpha = isInvisibly ? Glimmer : 1;
    }

    static void Sparkle(Goods figure)
    {
        var middle = (figure.this_Coll2D?.Bounds.Centre ?? figure.pos.Flat()).At(figure.pos.Z);
        (SpawnManager.Instance.CreatEffect(EffectBaseIdType.turnInvisibleStar, figure.Node, middle)?.entityBase as Effect)?.DelayDestroy(Effect.DestroyType.collect, -1);
    }

    static bool IsSparkling(Effect effect) =>
        Math.Abs(effect.saveEntity.id.baseId) == (int)EffectBaseIdType.turnInvisibleStar && effect.Node.GetAllBelow<Particles>().Exists(stars => stars.IsEmitting);

    static void FadeOut(Effect stars)
    {
        Particles.StopAll(stars.Node);
        stars.DelayDestroy(Effect.DestroyType.collect, LastStars);
    }

    /// Its own pictures, clothes included, but not those of things on it.
    static IEnumerable<Drawable> LooksOf(Node part) =>
        part.GetAll<Drawable>().Concat(part.Children.Where(child => !IsThing(child)).SelectMany(LooksOf));

    static bool IsThing(Node node) => node.GetAll<IEntityBase>().Exists(entity => entity.saveEntity.id.baseId != 0);
}
