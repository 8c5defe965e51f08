using Mossmere.Stage;

namespace Mossmere.Game;

/// Foams, and its shower runs, as long as somebody sits in it. A tap on the shower turns the water on and off.
public sealed class BathTub : Component
{
    /// The children "Bubble" and "Waterdrops" if none are named.
    public Node? bubble_Part, water_Part;
    /// Its seats; the container on the same object if none are named.
    public List<Vessel> vessel = [];
    public MyCollButton? pentou;

    int audioId = -1;

    bool IsBathing => vessel.Exists(seat => seat.childGoodss.Count > 0);

    protected override void OnCreated() => EventManager.Instance.Register(EventID.Init_Done, ShowBath);

    protected override void OnFirstFrame()
    {
        if (vessel.Count == 0) vessel = [Node.Get<Vessel>()!];
        bubble_Part ??= Node.FindChild("Bubble");
        water_Part ??= Node.FindChild("Waterdrops");
        foreach (var seat in vessel)
        {
            seat.onChildAdded += _ => ShowBath();
            seat.onChildRemoved += _ => ShowBath();
        }
        pentou?.OnMouseClick += () => OpenCloseWater(!water_Part!.IsOn);
    }

    protected override void OnEnabled()
    {
        if (IsBathing) Sound();
    }

    protected override void OnDisabled() => AudioManager.Instance.StopSound(audioId);

    void ShowBath()
    {
        bubble_Part?.IsOn = IsBathing;
        OpenCloseWater(IsBathing);
    }

    public void OpenCloseWater(bool isOpen)
    {
        water_Part?.IsOn = isOpen;
        if (isOpen) Sound();
        else AudioManager.Instance.StopSound(audioId);
    }

    void Sound()
    {
        AudioManager.Instance.StopSound(audioId);
        audioId = AudioManager.Instance.PlaySound_3D(SoundType.huasa, Node.Position.Flat(), true);
    }
}
