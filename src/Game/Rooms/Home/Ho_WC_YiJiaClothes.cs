using Mossmere.Stage;

namespace Mossmere.Game;

/// The hanger of the loom. Only the loom dresses it, and says when its garment may be taken.
public sealed class Ho_WC_YiJiaClothes : WardrobeClothes_CharaLike
{
    public Action? onDressOffClothes;

    public override void InitAll()
    {
        base.InitAll();
        bodyVessel.SetVesselCanUse(false);
        foreach (var part in Node.GetAllBelow<Drawable>(inactiveToo: true)) part.MaskUse = MaskUse.Inside;
    }

    public override bool OnChangeClothes(string? clothesName, bool isInit)
    {
        base.OnChangeClothes(clothesName, isInit);
        if (!isInit)
        {
            SetCanTouch(false);
            if (this.clothesName == "") onDressOffClothes.Raise();
        }
        ClothesDataConfig.Lay(Node, ClothesDataConfig.Instance.Find(clothesName));
        return false;
    }

    public void SetClothes(string clothesName) => bodyVessel.ChangeClothes(clothesName, null, false);

    /// Its garment falls down before the loom.
    public void ResetYiJia() => bodyVessel.ChangeClothes("", garment =>
    {
        garment.HitVessel(new(Node.Position.X, Node.Parent!.Position.Y - Chance.Between(0.1f, 0.2f)));
        return false;
    }, false);
}
