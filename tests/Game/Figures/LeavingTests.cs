/*
 * Leaves the room while something is going on and checks what the return makes of it: clothes,
 * things worn and held, a swallow, a painted face, a mask, sleep and a drag. Each test starts with
 * one person in a jumper. LeaveAndReturn is the step under test, and after it figures and things
 * are found anew by kind, through Again or Playroom.Only. Lasting things must be as before, while
 * passing states must be either ended or taken up again properly.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

/// The room is left in the middle of something, and entered again.
public sealed class LeavingTests : IDisposable
{
    /// <summary>
    /// The kinds by which things are found again after the return.
    /// </summary>
    const int Mao = 1012, Apple = 5, SunHat = 1511, Glasses = 1521, Wings = 1567, Puff = 1581, Mask = 1525;

    readonly Playroom _room = new();
    readonly Character _mao;

    public LeavingTests() => _mao = _room.Person("human_mao", 0, "jumper");
    public void Dispose() => _room.Dispose();

    static Character Again => Playroom.Only<Character>(Mao);

    [Fact]
    public void A_dressed_figure_comes_back_with_all_it_wears_and_holds()
    {
        foreach (var (kind, part) in new[] { ("ornaments/sun_hat", "TopHeadPos"), ("ornaments/heart_glasses", "EyesPos"), ("wings/leaf", "wing"), ("food/apple", "LArm/HitArmPoint") })
            _room.Drag(_room.Make<Goods>(kind, -6), _mao.Node.FindChild(part)!);
        Theatre.Play(1);
        var before = Places();
        // The second round shows a shift or scale that is added anew at each return.
        for (var i = 0; i < 2; i++)
        {
            _room.LeaveAndReturn();
            Assert.Equal(before, Places());
            Assert.Equal("jumper", Again.bodyVessel!.clothesName);
            Assert.EndsWith("clothes/jumper/body", Again.Node.Part<Sprite>("CBody").Picture);
            Assert.Equal("feiwu", Playroom.Only<CharaWing>(Wings).Node.GetBelow<Rig>()!.Now?.Name);
        }
        Assert.Empty(_room.Errors);

        // One line for each thing: its place in the tree, position, scale, drawing order and
        // whether its collider is on. Adding 0f turns a rounded minus zero into zero, which would
        // otherwise make two equal places differ as text.
        static string Places() => string.Join('\n', new[] { SunHat, Glasses, Wings, Apple }.Select(kind => Playroom.Only<Goods>(kind))
            .Select(thing => $"{thing.Node.Path} {MathF.Round(thing.localPos.X, 2) + 0f} {MathF.Round(thing.localPos.Y, 2) + 0f} "
                + $"{thing.Node.WorldScale.X:0.00} {thing.ThisSortingOrder} {thing.this_Coll2D!.IsOn}"));
    }

    /// As one is who sits in the drawer.
    [Fact]
    public void What_a_small_figure_wears_and_holds_keeps_its_size()
    {
        _mao.localScale = new(0.5f, 0.5f, 0.5f);
        _mao.lHandVessel!.InVessel(_room.Make<Goods>("food/apple", -6), default);
        _mao.Node.GetBelow<CharaTouVessel>()!.InVessel(_room.Make<Goods>("ornaments/sun_hat", -6), default);
        for (var i = 0; i < 3; i++)
        {
            // The things keep their own scale below a parent of half size. The check stands before
            // the leaving, so it sees the fresh state first, then the state after one return and
            // after two.
            foreach (var thing in new[] { Playroom.Only<Goods>(Apple), Playroom.Only<Goods>(SunHat) }) Assert.Equal(thing.defScale, thing.endlocalScale);
            _room.LeaveAndReturn();
        }
    }

    /// Halfway into the mouth it is eaten: it is neither stuck there nor back on the floor.
    [Fact]
    public void In_mid_swallow()
    {
        var apple = _room.Make<Goods>("food/apple", -6);
        _room.Drag(apple, _mao.mouthVessel!.Node);
        // No time has passed since the drag, so the apple is in the mouth but not yet eaten.
        Assert.Same(_mao.mouthVessel, apple.parentVessel);
        _room.LeaveAndReturn();
        // The lookup may give null when none is in use, which counts as an empty list here.
        Assert.Empty(SpawnManager.Instance.GetUsingCacheBaseId(Apple) ?? []);
        Assert.Empty(Again.mouthVessel!.childGoodss);
    }

    /// The puff was held there for a moment, or let go at once.
    [Theory, InlineData(0.5f), InlineData(0)]
    public void While_its_face_is_painted(float held)
    {
        var puff = _room.Make<HuaZhuang>("ornaments/powder_puff", -6);
        _room.Press(puff);
        _room.Carry(_mao.mouthVessel!.Node.Position.Flat() + new Vector2(0, 1));
        Theatre.Play(held);
        _room.LetGo();
        // Letting go does not end the painting: the face is locked and the puff hangs on the
        // figure, even when it was not held there at all.
        Assert.Equal(("huazhuang", false), (_mao.GetNowFace(), _mao.canChangeFace));
        Assert.True(puff.Node.IsInside(_mao.Node));
        _room.LeaveAndReturn();
        // The lock must go together with the painted face. If it stayed, the figure would refuse
        // each later change of face.
        Assert.Equal(("moren", true), (Again.GetNowFace(), Again.canChangeFace));
        Assert.True(Playroom.Only<HuaZhuang>(Puff).Node.IsInside(Again.Node));
        Assert.True(Playroom.Only<HuaZhuang>(Puff).canTouch);
    }

    /// A mask that is wearing off begins anew, and is gone in the end.
    [Fact]
    public void With_a_mask_on_its_face()
    {
        var mask = _room.Make<TouShi_MianMo>("ornaments/carnival_mask", -6);
        _room.Drag(mask, _mao.Node.FindChild("EyesPos")!);
        Theatre.Play(2);
        _mao.SetChildCanDrag(true);
        // Even when the things on the figure may be dragged, a mask that is wearing off cannot be
        // taken hold of.
        Assert.False(mask.this_Coll2D!.IsOn);
        _room.LeaveAndReturn();
        Assert.True(Playroom.Only<TouShi_MianMo>(Mask).Node.IsInside(Again.Node));
        Theatre.Play(5);
        Assert.Empty(SpawnManager.Instance.GetUsingCacheBaseId(Mask) ?? []);
    }

    /// Taken out it is awake, whenever it was laid in.
    [Fact]
    public void While_an_animal_sleeps()
    {
        var cot = Assets.Load<Node>("templates/home/dog_basket")!.Copy(_room.Room);
        (cot.Position, cot.Name) = (new(5, -4, -4), "cot");
        // The copy comes straight from its template, so its vessels are set up by hand.
        foreach (var place in cot.GetAllBelow<Vessel>()) place.InitAll();
        _room.Drag(_mao, cot.Position.Flat() + new Vector2(0, 1));
        Theatre.Play(1);
        // The cot is for animals only. The person is then moved away, to leave it free for the
        // cat.
        Assert.False(_mao.parentVessel is NapVessel);
        _room.Drag(_mao, new Vector2(-7, 0));
        Theatre.Play(1);
        _room.Drag(_room.Make<Goods>("figures/animal_mao", -6), cot.Position.Flat() + new Vector2(0, 1));
        Theatre.Play(1);
        Assert.Equal(("shuijiao", true), (Scene.Find<Chara_Animal>()!.GetNowFace(), Scene.Find<Chara_Animal>()!.parentVessel is NapVessel));
        _room.LeaveAndReturn();
        var animal = Scene.Find<Chara_Animal>()!;
        Assert.Equal("shuijiao", animal.GetNowFace());
        _room.Drag(animal, new Vector2(-5, 0));
        Theatre.Play(1);
        // Waking has to undo all that sleep did, face, turn and closed mouth, though this figure
        // was already asleep when the room was entered.
        Assert.Equal(("moren", 0f, true), (animal.GetNowFace(), animal.Node.Turn, animal.mouthVessel!.canUseVessel));
    }

    [Fact]
    public void While_it_is_carried()
    {
        _room.Press(_mao);
        _room.Carry(new(2, 1));
        _room.LeaveAndReturn();
        // No finger holds it any more, and the larger size and drawing order of a carried figure
        // are gone. It stands on the floor, not at the height it was carried to.
        Assert.Equal((-1, 1f, "moren"), (Again.FingerID, Again.Node.LocalScale.X, Again.GetNowFace()));
        Assert.InRange(Again.pos.Y, -5, -2.4f);
        Assert.Equal(0, Again.ThisSortingOrder);
    }
}
