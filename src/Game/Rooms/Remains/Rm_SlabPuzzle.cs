using Mossmere.Stage;

namespace Mossmere.Game;

/// The wall with the places of nine slabs. When the last is filled, thorns open, the ground heals, and a tree grows through which one comes to the hidden room.
public sealed class Rm_SlabPuzzle : BasicEntity
{
    const float FadeTime = 1, SproutTime = 0.5f, GrowTime = 5, Seedling = 0.1f;
    const string Opening = "kai";

    public Sprite greySR = null!, treeSR = null!, wholeLandSR = null!, brokenLandSR = null!;
    public Rig greySkAnim = null!;

    MyCollButton treeBtn = null!;

    public List<Rm_MudSlabVessel> slabVessels { get; private set; } = [];
    bool isUnlockAll => slabVessels.TrueForAll(place => place.childGoodss.Count > 0);

    public override void InitAll()
    {
        base.InitAll();
        slabVessels = Node.GetAllBelow<Rm_MudSlabVessel>();
        foreach (var place in slabVessels) place.onChildAddedFin += OnAddSlab;
        treeBtn = treeSR.Node.Get<MyCollButton>()!;
        treeBtn.OnMouseClick += OnClickTree;
        greySkAnim.Completed += play => { if (play.Name == Opening) greySkAnim.Node.IsOn = false; };
        EventManager.Instance.Register(EventID.Init_Done, Init_Done);
    }

    /// The slabs are in their places by now.
    void Init_Done()
    {
        greySR.Node.IsOn = greySkAnim.Node.IsOn = brokenLandSR.Node.IsOn = !isUnlockAll;
        treeSR.Node.IsOn = wholeLandSR.Node.IsOn = treeBtn.canClick = isUnlockAll;
    }

    void OnAddSlab(Goods slab)
    {
        if (isUnlockAll) OpenWay();
    }

    void OpenWay()
    {
        MyAnalytics.LogEvent("打开藤蔓的人数");
        AudioManager.Instance.PlaySound(SoundType.treeGrowup);
        greySR.FadeTo(0, FadeTime).OnComplete(() => greySR.Node.IsOn = false);
        greySkAnim.Play(Opening);
        wholeLandSR.Node.IsOn = true;
        brokenLandSR.FadeTo(0, FadeTime).OnComplete(() => brokenLandSR.Node.IsOn = false);
        GrowTree();
        // Whoever put in the last slab may have only the wall before him.
        MoveCam.Instance.GlideTo(treeSR.Node.Position.X);
    }

    void GrowTree()
    {
        var tree = treeSR.Node;
        (tree.IsOn, tree.LocalScale, treeSR.Alpha) = (true, new(Seedling), 0);
        Particles.PlayAll(tree);
        treeSR.FadeTo(1, SproutTime);
        tree.ScaleTo(1, GrowTime).OnComplete(() => treeBtn.canClick = true);
    }

    static void OnClickTree() => DontDestory.Instance.LoadScene(RoomNameType.HiddenRoom, true);
}
