/*
 * Runs the game through App.Run and exits with its result.
 */
using Mossmere.Desktop;
using Mossmere.Game;

return App.Run(args, Launch.Start);
