using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Make-up: held to a face for a moment it paints it, and ends up in the hand of whoever was painted.
[NeedsChild("huaZhuangPoint")]
public sealed class HuaZhuang : Toys
{
    const float Reach = 1, Pause = 0.2f;

    /// What it paints.
    [Names(AssetKind.Picture)] public string facePicture = "";
    /// Sounds as long as it is held.
    public SoundType dragPlaySound = SoundType.none;

    Node huaZhuangPoint = null!;
    Node? effect;
    Routine? _looking;
    int audioId;
    /// A release drops it, unless it has just found a hand.
    bool isHitAllVessel = true;

    protected override void OnFirstFrame()
    {
        huaZhuangPoint = Node.FindChild("huaZhuangPoint")!;
        effect = Node.GetBelow<Particles>(inactiveToo: true)?.Node;
        effect?.IsOn = false;
        MyOnTouchDown += Begin;
        MyOnTouchUp += End;
    }

    void Begin()
    {
        isHitAllVessel = true;
        effect?.IsOn = true;
        _looking = Run(HitTou());
        audioId = AudioManager.Instance.PlaySound(dragPlaySound, true);
    }

    void End()
    {
        effect?.IsOn = false;
        _looking?.Stop();
        AudioManager.Instance.StopSound(audioId);
        audioId = 0;
    }

    /// Quick hands let go at the face before it has looked twice.
    protected override void ToHitAllVessel()
    {
        if (isHitAllVessel && !IsTapped && HitTouOnDrag() is { } face) Paint(face);
        if (isHitAllVessel) base.ToHitAllVessel();
    }

    /// Two looks that find the same face.
    IEnumerator HitTou()
    {
        for (CharaTouVessel? before = null; ;)
        {
            var face = HitTouOnDrag();
            if (face is not null && face == before)
            {
                Paint(face);
                yield break;
            }
            before = face;
            yield return Wait.Seconds(Pause);
        }
    }

    /// The nearest face in reach that is awake.
    public CharaTouVessel? HitTouOnDrag() => MyGlobal.AllCharaVesselDic.GetValueOrDefault(_MyTitleEnum.characters_Tou)?.OfType<CharaTouVessel>()
        .Where(head => head.Node.IsActive && head.canUseVessel && head.insideVesselPar is Character { MayReact: true, parentVessel: not IBagBanContentVessel })
        .Where(head => Vector2.Distance(head.HitPointTf!.Position.Flat(), huaZhuangPoint.Position.Flat()) < Reach)
        .MinBy(head => head.Node.Position.Z);

    void Paint(CharaTouVessel head)
    {
        var character = (Character)head.insideVesselPar!;
        AudioManager.Instance.PlaySound(SoundType.huaZhuang);
        SpawnManager.Instance.CreatEffect(EffectBaseIdType.smoke_HuaZhuang, MyGlobal.Instance.activeRoom_Tf, head.HitPointTf!.Position);
        character.ShowPainted(facePicture);
        isHitAllVessel = false;
        TouchFrame.Instance.RemoveTouchItem_Up(this, true);
        HitSth.Instance._HitHand(character, this);
    }
}
