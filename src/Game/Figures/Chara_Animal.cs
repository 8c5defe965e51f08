using Mossmere.Stage;
using static Mossmere.Game._MyTitleEnum;

namespace Mossmere.Game;

/// A character in the shape of its animal. It carries the person it was made from, who comes out again unchanged.
[NeedsComponent(typeof(Rig)), NeedsComponent(typeof(AnimalMouth))]
public class Chara_Animal : FacedFigure, IChara, IWanderProp
{
    const string PackName = "packVessel";

    Rig[] skAnim = [];
    AnimalMouth mouth = null!;

    /// Never shown: whoever is in it waits.
    public Vessel packVessel { get; private set; } = null!;

    protected override IReadOnlyList<Rig> Faces => skAnim;
    public Vessel? mouthVessel => mouth;
    public WanderProp wanderProp { get => field ??= new(this, Node, new(0.5f, 0.85f * size.Y, 0)); set; }

    public Chara_Animal() => hitTitles = [ground, groundVessel, rock, chair, shelf, justCharacter, door, bagBan];

    public override void InitAll()
    {
        packVessel = new Node(PackName, Node) { IsOn = false }.Add<Vessel>();
        base.InitAll();
        skAnim = [Node.GetBelow<Rig>(inactiveToo: true)!];
        mouth = Node.GetBelow<AnimalMouth>(inactiveToo: true)!;
        mouth.onChildAdded += OnEatFood;
        packVessel.onChildAdded += ShowBib;
        ChangeFace(Rest, true);
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        foreach (var packed in packVessel.childGoodss) ShowBib(packed);
    }

    /// The animal shows a little of what its person wears.
    void ShowBib(Goods packed) => ClothesDataConfig.Wear(Node, (packed as Character)?.bodyVessel?.clothesName);

    void OnEatFood(Goods inGoods)
    {
        ChangeFaceBack(CharaAnimalAnimType.chi, -1);
        if (inGoods is not Food food || hbConfigModel?.favFoodIds?.Contains(food.foodInfo.id) != true) return;
        foreach (var rig in skAnim)
        {
            rig.Queue(CharaAnimalAnimType.kaixin);
            rig.Queue(CharaAnimalAnimType.moren, loop: true);
        }
    }

    /// And then the face that was there before.
    public override List<RigPlay>? ChangeFaceAMinites(string animName, float duration, Action? endOfChange = null, float? blend = null)
    {
        var before = GetNowFace() ?? Rest;
        return canChangeFace ? ShowFor(animName, duration, () => ChangeFace(before, true), endOfChange, blend) : null;
    }

    /// It has no face of its own for "as always".
    public override void ChangeFaceAnimCommon(CommonAnimType animType, Action? onPlayFin)
    {
        if (animType == CommonAnimType.moren) onPlayFin?.Invoke();
        else base.ChangeFaceAnimCommon(animType, onPlayFin);
    }
}

public class Chara_AnimalSaveEntity(EEntityType type, IEntityBase owner) : BagBanGoods_BackSaveEntity(type, owner);

public class Chara_AnimalSaveData : BagBanGoods_BackSaveData;
