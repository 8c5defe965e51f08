using Mossmere.Stage;

namespace Mossmere.Game;

/// A lamp that a tap switches. Its first child is its light; the whole room is a little darker while it is off.
public class OpenLight : MyCollButton
{
    public SoundType playSound = SoundType.clickLight;
    public bool isLighting = true;
    /// How many steps of the room's darkness it is worth.
    public float multiple = 1;
    public Action? onSwitch;

    Node? lightObj;

    public override void InitAll()
    {
        base.InitAll();
        lightObj = Node.Children.FirstOrDefault();
        clickPlaySound = false;
        OnMouseClick += () =>
        {
            isLighting = !isLighting;
            SwitchLight();
        };
    }

    /// A room is as bright as its walls with all lamps lit, so only those that are off count.
    public override void Init_DoneData()
    {
        base.Init_DoneData();
        ShowLight();
        if (!isLighting) ChangeRoom();
    }

    public virtual void SwitchLight()
    {
        AudioManager.Instance.PlaySound(playSound);
        ShowLight();
        ChangeRoom();
        onSwitch.Raise();
    }

    void ShowLight()
    {
        lightObj?.IsOn = isLighting;
    }

    void ChangeRoom() => MyGlobalLight.Instance.ChangeLight(!isLighting, multiple);
}

public class OpenLightSaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner);

public class OpenLightSaveData : BasicSaveData
{
    [OfThing] public bool isLighting = true;
}
