using Mossmere.Game;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// The cast on one sheet, for makers to look at: every garment on figures of each build, every face, or everybody in their three shapes.
public static class CastSheet
{
    /// Pixels for a unit.
    const int AsPlayed = 100;

    static readonly string[] _models = ["human_mao", "human_lu", "orc_songshu", "animal_tuzi"];

    /// How limbs are held: arms, legs.
    static readonly Dictionary<string, (float Arm, float Leg)> _poses = new() { ["standing"] = (0, 0), ["seated"] = (0, 20), ["raised"] = (80, 0) };

    public static void Draw(string what, string file)
    {
        using var stage = new FreshStage();
        Board.Lay();
        var rows = what switch
        {
            "faces" => Faces(),
            "people" => People(),
            _ => Garments(_poses.TryGetValue(what, out var pose) ? pose : throw new FormatException($"no cast `{what}`{Near.Hint(what, ["faces", "people", .. _poses.Keys])}")),
        };
        Theatre.Play(0.7f);
        var (width, height) = (rows.Max(row => row.Count) * 2.3f, rows.Count * 4.1f);
        for (var y = 0; y < rows.Count; y++)
            for (var x = 0; x < rows[y].Count; x++)
                rows[y][x].Position = new((x + 0.5f) * 2.3f - width / 2, height / 2 - (y + 0.97f) * 4.1f, 0);
        height = Math.Max(height, width * 9 / 16);
        new Node("camera").Add<Camera>().HalfHeight = height / 2;
        Theatre.Step(() => Painter.Save(file, (int)(height * AsPlayed * 16 / 9), (int)(height * AsPlayed)));
    }

    static List<List<Node>> Garments((float Arm, float Leg) pose)
    {
        var names = ClothesDataConfig.Instance.allClothesData.allClothesDataDic.Keys.ToList();
        return [.. names.Chunk(19).SelectMany(some => _models.Select(model => some.Select(garment => Dressed(model, garment, pose)).ToList()))];
    }

    static Node Dressed(string model, string garment, (float Arm, float Leg) pose)
    {
        var figure = Make(model);
        if (model.StartsWith("animal", StringComparison.Ordinal))
        {
            figure.Part<Sprite>("bib").Picture = $"clothes/{garment}/bib";
            return figure;
        }
        var cut = ClothesDataConfig.Instance.Find(garment)!;
        ClothesDataConfig.Lay(figure, cut);
        var spread = cut.clothesType == clothesType.dress ? 0 : pose.Leg;
        foreach (var (limb, turn) in new[] { ("LArm", -pose.Arm), ("RArm", pose.Arm), ("LLeg", -spread), ("RLeg", spread) })
            figure.FindChild(limb)!.LocalTurn = turn;
        if (pose.Leg > 0)
            foreach (var leg in new[] { "LLeg", "RLeg" }) new Limb(figure.FindChild(leg)!).DrawUp(Limbs.DrawnUp, 0);
        return figure;
    }

    static List<List<Node>> People() =>
        [.. Assets.Addresses("templates/figures", ".xml").Select(address => address["templates/figures/".Length..])
            .GroupBy(name => name.Split('_')[0]).OrderByDescending(shape => shape.Key).Select(shape => shape.Select(Make).ToList())];

    static List<List<Node>> Faces() =>
        [.. _models[..3].Select(model => FaceNames(model).Select(face =>
        {
            var figure = Make(model);
            figure.Part<Rig>("face").Play(face, loop: true, blend: 0);
            return figure;
        }).ToList())];

    static IEnumerable<string> FaceNames(string model) => Assets.Load<Node>("templates/figures/" + model)!.Part<Rig>("face").Names;

    static Node Make(string model) => Assets.Load<Node>("templates/figures/" + model)!.Copy();
}
