using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A broom from the workshop, put together of three parts. It sounds like its seat.
public sealed class Ho_FlyBroom : FlyBroom
{
    /// Of the seats, from the first on.
    static readonly SoundType[] _sounds =
    [
        SoundType.broom_red, SoundType.broom_purple, SoundType.broom_green, SoundType.broom_pink,
        SoundType.broom_yellow, SoundType.broom_blue, SoundType.broom_normal, SoundType.broom_normal,
    ];

    int audioId = -1;

    /// What it is made of, as stored.
    public List<int> nowBroBaseIds
    {
        get => nowBroElems.ConvertAll(part => part?.saveEntity.id.baseId ?? -1);
        set => nowBroElems = value.ConvertAll(id => Node.GetAllBelow<BasicEntity>(inactiveToo: true).Find(part => part.saveEntity.id.baseId == id));
    }

    public override void InitAll()
    {
        base.InitAll();
        onAddSpeed += PlayFlight;
        onFly += isFly => { if (!isFly) AudioManager.Instance.StopSound(audioId); };
    }

    /// A broom that comes back after it was thrown away has to be put together anew.
    public override void Init_DoneData()
    {
        if (saveEntity.saveData is Ho_FlyBroomSaveData { nowBroBaseIds: { Count: > 0 } parts } && nowBroElems.Contains(null)) SwitchBroElem(parts);
        base.Init_DoneData();
    }

    public override void OnCollect()
    {
        base.OnCollect();
        AudioManager.Instance.StopSound(audioId);
        nowBroElems = [];
    }

    void PlayFlight()
    {
        var seat = (nowBroElems.ElementAtOrDefault(1)?.saveEntity.id.baseId ?? -1) - MyConst.Ho_broomTail_red;
        if (seat >= 0 && seat < _sounds.Length) audioId = AudioManager.Instance.PlaySound_3D(_sounds[seat], pos.Flat(), false);
    }

    /// Makes its parts those of these base ids; a negative one takes a part away.
    public void SwitchBroElem(List<int> elemBaseIds)
    {
        while (nowBroElems.Count < elemBaseIds.Count) nowBroElems.Add(null);
        for (var i = 0; i < elemBaseIds.Count; i++)
        {
            var old = nowBroElems[i];
            if (elemBaseIds[i] >= 0 && old?.saveEntity.id.baseId == elemBaseIds[i]) continue;
            nowBroElems[i] = elemBaseIds[i] < 0 ? null : Join(elemBaseIds[i]);
            if (old is not null) SpawnManager.Instance.MyDestory(old, false);
        }
        MoveSeat();
    }

    BasicEntity? Join(int baseId)
    {
        if (SpawnManager.Instance.CreateObject(baseId, broomTf)?.entityBase is not BasicEntity part) return null;
        part.localPos = -(part.Node.FindChild("connectPoint")?.LocalPosition ?? default);
        (part.localAngle, part.localScale) = (default, Vector3.One);
        return part;
    }
}

public class Ho_FlyBroomSaveEntity(EEntityType type, IEntityBase owner) : GoodsSaveEntity(type, owner);

public class Ho_FlyBroomSaveData : GoodsSaveData
{
    /// -1 where a part is missing.
    [OfThing] public List<int> nowBroBaseIds = [];
}
