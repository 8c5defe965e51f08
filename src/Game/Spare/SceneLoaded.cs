using Mossmere.Stage;

namespace Mossmere.Game;

/// Marks an object that came with its scene.
public sealed class SceneLoaded : Component;
