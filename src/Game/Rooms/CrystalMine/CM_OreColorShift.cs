/*
 * Recolours the stone lying in oreVessel when a colour button is clicked. InitAll ties a button to
 * each key of the first palette; a click runs ChangeColor, which waits, flashes laser and
 * particles in the chosen colour, waits again and then looks for a stone to recolour. The palettes
 * are static, and the mirror and the shape machine read them too, through GetOreColor.
 */
using System.Collections;
using Mossmere.Stage;
using static Mossmere.Game.SpOreColorType;

namespace Mossmere.Game;

/// Gives the stone in its bowl the colour of the button that is pressed. The buttons are called as the colours are.
[NeedsChild("oreVessel"), NeedsChild("laser"), NeedsChild("laserPs"), NeedsChild("chameleon")]
public sealed class CM_OreColorShift : BasicEntity
{
    /// <summary>
    /// Two waits in a row, in seconds: the flash comes 0.3 after the click and the stone changes
    /// 0.6 after the flash, so 0.9 after the click.
    /// </summary>
    const float FlashAfter = 0.3f, ColoredAfter = 0.6f;

    /// The main colours and the light ones.
    public static readonly IReadOnlyList<Dictionary<SpOreColorType, string>> oreColorData =
    [
        new() { [blue] = "#009DFA", [purple] = "#DF73ED", [green] = "#7FEA21", [purpleRed] = "#FF37A4", [yellow] = "#FFC600", [red] = "#FC3E37" },
        new() { [blue] = "#45D7FF", [purple] = "#FBB3FF", [green] = "#C6FF7B", [purpleRed] = "#FF83CA", [yellow] = "#FFFF12", [red] = "#FF7F87" },
    ];

    Vessel oreVessel = null!;
    List<MyCollButton> buttons = [];

    /// White for none.
    public static Color GetOreColor(SpOreColorType colorType, int mainIndex) => oreColorData[mainIndex].GetValueOrDefault(colorType, "#FFFFFF").TryParseHtmlString();

    public override void InitAll()
    {
        base.InitAll();
        oreVessel = Node.Part<Vessel>("oreVessel");
        // A colour added to the first palette needs a child button spelled like its enum name.
        foreach (var color in oreColorData[0].Keys)
        {
            var button = Node.Child(color.ToString())!.Get<MyCollButton>()!;
            button.OnMouseClick += () => ClickChangeColor(color);
            buttons.Add(button);
        }
    }

    void SetBusy(bool isBusy) => buttons.ForEach(button => button.SetBusy(isBusy));

    public void ClickChangeColor(SpOreColorType color)
    {
        MyAnalytics.LogEvent("水晶变色机器的点击次数");
        Run(ChangeColor(color));
    }

    IEnumerator ChangeColor(SpOreColorType color)
    {
        SetBusy(true);
        yield return Wait.Seconds(FlashAfter);
        Flash(GetOreColor(color, 0));
        SetBusy(false);
        yield return Wait.Seconds(ColoredAfter);
        // Looked up after both waits, so what counts is the stone in the bowl now, not the one at
        // the click. With an empty bowl, or a first item that is no IOreStone, the flash is shown
        // but no use is counted.
        if (oreVessel.childGoodss is not [var goods, ..] || goods is not IOreStone stone) yield break;
        MyAnalytics.LogEvent("给水晶变色的次数");
        goods.CountUse();
        stone.SwitchOreShape(SpOreShapeType.none, color);
    }

    void Flash(Color color)
    {
        Node.Part<Sprite>("laser").Tint = color;
        var flash = Node.Part<Particles>("laserPs");
        flash.StartColor = color;
        flash.StopEmitting();
        flash.Play();
        AudioManager.Instance.PlaySound(SoundType.colorMachineFlash);
        Node.Part<PlayAnimRandomReturn_Click>("chameleon").PlayInstead("kan");
    }
}
