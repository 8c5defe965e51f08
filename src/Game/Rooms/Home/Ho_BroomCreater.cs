using Mossmere.Stage;

namespace Mossmere.Game;

/// The broom workshop: each of its three buttons changes a part of the broom in its holder. Whoever takes the broom out has it; the next press makes a new one.
[NeedsChild("bro1Btn"), NeedsChild("bro2Btn"), NeedsChild("bro3Btn"), NeedsChild("broomVessel"), NeedsChild("ps")]
public sealed class Ho_BroomCreater : BasicEntity
{
    /// The handles, seats and tails to choose from.
    public List<int> bro1BaseIds = [], bro2BaseIds = [], bro3BaseIds = [];

    Vessel broomVessel = null!;
    Node psTf = null!;

    /// The present choice in each of the three lists; anything else than three changes nothing.
    public List<int> nowBroIdIndexs
    {
        get;
        set { if (value.Count == 3) field = [.. value.Zip(Choices, (choice, choices) => Math.Clamp(choice, 0, Math.Max(0, choices.Count - 1)))]; }
    } = [0, 0, 0];

    List<int>[] Choices => [bro1BaseIds, bro2BaseIds, bro3BaseIds];
    Ho_FlyBroom? editdBroom => broomVessel.childGoodss.OfType<Ho_FlyBroom>().LastOrDefault();

    public override void InitAll()
    {
        base.InitAll();
        (broomVessel, psTf) = (Node.Part<Vessel>("broomVessel"), Node.FindChild("ps")!);
        for (var i = 0; i < 3; i++)
        {
            var part = i;
            Node.FindChild($"bro{i + 1}Btn")!.GetBelow<MyCollButton>()!.OnMouseClick += () => SwitchBro(part);
        }
        broomVessel.onChildAdded += OnAdded;
        broomVessel.onChildRemoved += OnRemoved;
        broomVessel.Node.LocalMoveYTo(broomVessel.Node.LocalPosition.Y + 0.4f, 1.5f).Sway();
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        psTf.IsOn = editdBroom is not null;
        editdBroom?.onFly.Raise(true);
    }

    /// A broom that was made before goes on from what it is.
    void OnAdded(Goods goods)
    {
        if (goods is not Ho_FlyBroom broom) return;
        nowBroIdIndexs = [.. broom.nowBroBaseIds.Zip(Choices, (part, choices) => choices.IndexOf(part))];
        broom.onFly.Raise(true);
        psTf.IsOn = true;
    }

    void OnRemoved(Goods goods)
    {
        (goods as Ho_FlyBroom)?.onFly.Raise(false);
        psTf.IsOn = editdBroom is not null;
        MyAnalytics.LogEvent("制作出扫把的次数");
    }

    /// The next choice of a part: handle, seat or tail.
    public void SwitchBro(int index)
    {
        nowBroIdIndexs[index] = (nowBroIdIndexs[index] + 1) % Choices[index].Count;
        SwitchBro();
    }

    public void SwitchBro()
    {
        var parts = nowBroIdIndexs.Zip(Choices, (choice, choices) => choices[choice]).ToList();
        var broom = editdBroom ?? Make();
        broom?.SwitchBroElem(parts);
        broom?.onFly.Raise(true);
    }

    Ho_FlyBroom? Make()
    {
        if (SpawnManager.Instance.CreateObject(MyConst.Ho_flyBroom, null, broomVessel.pos)?.entityBase is not Ho_FlyBroom broom) return null;
        broomVessel.InVessel(broom);
        return broom;
    }
}

public class Ho_BroomCreaterSaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner)
{
    public override void Init_FirstRun()
    {
        base.Init_FirstRun();
        ((Ho_BroomCreater)entityBase).SwitchBro();
    }
}

public class Ho_BroomCreaterSaveData : BasicSaveData
{
    /// The three choices, in spite of its name.
    [OfThing(nameof(Ho_BroomCreater.nowBroIdIndexs))] public List<int> nowBroBaseIds = [];
}
