/*
 * Plays a visit in which goods are thrown away, change shape or are destroyed, restarts it, and
 * checks that Census.Lost tells of the destroyed ones alone. Find looks up goods by baseId,
 * inactive ones too, and Lose destroys what it finds.
 */
using Mossmere.Game;
using Mossmere.Stage;

namespace Mossmere.Workshop.Tests;

/// What random play calls lost.
public sealed class CensusTests : IDisposable
{
    readonly Visit _visit = new();

    public void Dispose() => _visit.Dispose();

    static Goods Find(int kind) => Scene.FindAll<Goods>(inactiveToo: true).Find(goods => goods.saveEntity.id.baseId == kind)!;

    static void Lose(int kind) => SpawnManager.Instance.MyDestory(Find(kind), isReal: true);

    [Fact]
    public void Lost_is_neither_who_changed_shape_nor_what_was_thrown_away_for_good()
    {
        const int xylophone = 15512, softToy = 3244, deer = 1017, cat = 1012, sheep = 1218, personInPig = 1024;
        _visit.Start("HunterStore");
        Find(xylophone).InTrash();
        CharaShapeCtrl.SwitchShape(CharaShapeCtrl.SwitchShape(Find(deer), CharaShapeType.orc, null)!, CharaShapeType.human, null);
        CharaShapeCtrl.SwitchShape(Find(sheep), CharaShapeType.human, null);
        foreach (var kind in new[] { softToy, cat, personInPig }) Lose(kind);
        _visit.Restart();
        // A fault begins with the baseId and a dash. The numbers are sorted, so the expected order
        // is 1012, 1024, 3244, not the order of losing.
        Assert.Equal([cat, personInPig, softToy], Census.Lost().Select(fault => int.Parse(fault.Split('-')[0])).Order());
    }
}
