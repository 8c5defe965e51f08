/*
 * Takes in only what an owl can carry and sets its flag by the count of goods inside, in
 * Init_DoneData and after each arrival or removal. PlaceFor holds the test of the type, and
 * CanInVessel uses it before it asks the base class, so the rule stands in one place.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// The letter box. Its flag is up as long as something waits in it.
[NeedsChild("flag")]
public sealed class HS_LetterBoxVessel : Vessel, IAwaits
{
    public override void InitAll()
    {
        base.InitAll();
        onChildAdded += _ =>
        {
            MyAnalytics.LogEvent("邮件放到邮筒的次数");
            ShowFlag();
        };
        onChildRemoved += _ => ShowFlag();
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        ShowFlag();
    }

    void ShowFlag() => Node.Child("flag")!.IsOn = childGoodss.Count > 0;

    public Vessel? PlaceFor(Goods goods) => goods is HS_Owl.IOwlLetter ? this : null;

    public override bool CanInVessel(Goods goods) => PlaceFor(goods) is not null && base.CanInVessel(goods);
}
