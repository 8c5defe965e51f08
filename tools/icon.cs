#:project ../src/Stage/Stage.csproj
// Draws the icon that Mossmere.exe has in its folder. After a change of ui/icon.svg: dotnet run tools/icon.cs
using Mossmere.Stage;

Theatre.Open(new("Assets/GameResources", ""));
int[] sizes = [16, 24, 32, 48, 64, 128, 256];
var pictures = Array.ConvertAll(sizes, static size => LivePicture.Of("ui/icon", size, size)!.ToPng());
using var file = new BinaryWriter(File.Create("src/Desktop/Mossmere.ico"));
file.Write([0, 0, 1, 0, (byte)sizes.Length, 0]);
var place = 6 + 16 * sizes.Length;
foreach (var (size, picture) in sizes.Zip(pictures))
{
    // A side of 256 is written as 0.
    file.Write([(byte)size, (byte)size, 0, 0, 1, 0, 32, 0]);
    file.Write(picture.Length);
    file.Write(place);
    place += picture.Length;
}
foreach (var picture in pictures) file.Write(picture);
