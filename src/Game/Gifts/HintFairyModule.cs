namespace Mossmere.Game;

/// Brings the fairy that shows what can be had for a short film.
public sealed class HintFairyModule : IModule
{
    public Se_HintFairy? hintFairy { get; private set; }

    public void Start()
    {
        var screen = GameUI.Instance.Node;
        hintFairy = SpawnManager.Instance.CreateObject_Temp(MyConst.hintFairy, screen, screen.Position)?.entityBase as Se_HintFairy;
        hintFairy?.Init();
    }

    public void Delete()
    {
        hintFairy?.Node.Remove();
        hintFairy = null;
    }
}
