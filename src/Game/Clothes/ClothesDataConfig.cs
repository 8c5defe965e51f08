using Mossmere.Stage;

namespace Mossmere.Game;

/// How every garment is cut, and its pictures.
public sealed class ClothesDataConfig : SceneSingleton<ClothesDataConfig>
{
    const string Folded = "_hold";

    string _folder = "";

    public AllClothesData allClothesData { get; set; } = new();

    public override void Init()
    {
        _folder = ConfigManager.Instance.GetConfigModelItem(MyConst.clothesSpriteAtlasId)?.loadPath ?? "";
        if (SpawnManager.Instance.LoadAb<string>(MyConst.clothesConfigId) is not { } text)
        {
            Log.Error("还没有衣服数据");
            return;
        }
        try { allClothesData = Records.FromText<AllClothesData>(text, "clothes") ?? new(); }
        catch (ContentFault fault) { Log.Error(fault.Message); }
        SpawnManager.Instance.ReleaseAb(text);
    }

    /// The picture of a part, "jumper/body", or of the whole garment as it is carried, "jumper_hold". Empty when there is none.
    public string GetClothesSpr(string clothesPieceName)
    {
        if (clothesPieceName.EndsWith(Folded, StringComparison.Ordinal)) clothesPieceName = clothesPieceName[..^Folded.Length] + "/folded";
        var address = $"{_folder}/{clothesPieceName}";
        return Pictures.Exists(address) ? address : "";
    }

    /// None, and a line in the log, for a garment that nobody has cut.
    public ClothesData? Find(string? clothesName)
    {
        if (string.IsNullOrEmpty(clothesName)) return null;
        if (allClothesData.allClothesDataDic.TryGetValue(clothesName, out var garment)) return garment;
        Log.Error($"no garment `{clothesName}`{Near.Hint(clothesName, allClothesData.allClothesDataDic.Keys)}");
        return null;
    }

    /// On a person part by part, on an animal as a bib.
    public static void Wear(Node figure, string? clothesName)
    {
        if (figure.FindChild("bib")?.Get<Sprite>() is { } bib) bib.Picture = string.IsNullOrEmpty(clothesName) ? "" : Instance.GetClothesSpr(clothesName + "/bib");
        else Lay(figure, Instance.Find(clothesName));
    }

    /// Lays a garment part by part on a figure, or takes off what it wears.
    public static void Lay(Node figure, ClothesData? garment)
    {
        foreach (var part in Enum.GetValues<BodyEnum>())
            if (figure.FindInChild<Sprite>(part.ToString()) is { } sprite)
                Lay(sprite, garment?.clothesPosDic.GetValueOrDefault(part));
    }

    static void Lay(Sprite sprite, ClothesPartData? part)
    {
        sprite.Picture = part is { sprName: { Length: > 0 } name } ? Instance.GetClothesSpr(name) : "";
        if (sprite.Picture != "")
        {
            sprite.FlipX = part!.isFlipX;
            sprite.Node.LocalPosition = part.clothesPos.At(0);
        }
        if (SkinUnder(sprite) is { } skin) Join(sprite, skin);
    }

    /// The bare limb or trunk that a part covers.
    static Sprite? SkinUnder(Sprite sprite) => sprite.Node.Parent?.Get<Sprite>() ?? sprite.Node.Parent?.Child("skin")?.Get<Sprite>();

    /// A garment's part and the skin under it are one picture wherever they lie on each other: twelve people in a room are many pictures.
    static void Join(Sprite sprite, Sprite skin)
    {
        var isOne = sprite.Picture != "" && skin.Picture != "" && !sprite.FlipX && sprite.Node.LocalPosition == default;
        skin.IsOn = !isOne;
        if (isOne) sprite.Picture = $"{skin.Picture}+{sprite.Picture}";
    }
}
