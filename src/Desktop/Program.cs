using Mossmere.Desktop;
using Mossmere.Game;
using Mossmere.Stage;

var options = Options.Read(args);
if (options is null) return 2;
using var copy = OneCopy.In(options.DataFolder);
if (copy is null) return 0;
using var log = new LogFile(Path.Combine(options.DataFolder, "log"));
using var window = Window.Open(options.InWindow);
if (window is null) return 1;
Theatre.Open(new(Assets.ShippedFolder, options.DataFolder));
Launch.Start();
using var loudspeaker = Loudspeaker.Open();
window.Show(loudspeaker);
Theatre.Close();
return 0;
