using Mossmere.Game;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// Every figure in every garment and every motion, one after the other.
public sealed class SwitchSkinTest : Component
{
    public Node place = null!;
    public Button nextSkin = null!, nextClothes = null!, nextAnim = null!;

    int pifuIndex, yifuIndex, animIndex;

    protected override void OnFirstFrame()
    {
        var people = ConfigManager.Instance.GetConfigModels(ConfigTableType.Chara).Cast<CharaConfigModel>().Select(row => row.baseId).ToArray();
        var garments = ClothesDataConfig.Instance.allClothesData.allClothesDataDic.Keys.ToArray();
        nextSkin.Clicked += () => Show(ref pifuIndex);
        nextClothes.Clicked += () => Show(ref yifuIndex);
        nextAnim.Clicked += () => Show(ref animIndex);

        void Show(ref int next)
        {
            next++;
            var rig = Portrait.Draw(place, people[pifuIndex % people.Length], new(2.6f, 3.6f), garments[yifuIndex % garments.Length])?.GetBelow<Rig>();
            if (rig is null) return;
            var motion = rig.Names[animIndex % rig.Names.Count];
            rig.Play(motion, loop: true);
            Log.Info($"{people[pifuIndex % people.Length]} {garments[yifuIndex % garments.Length]} {motion}");
        }
    }
}
