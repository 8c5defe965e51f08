using Mossmere.Stage;

namespace Mossmere.Game;

/// A manager of which there is one: the one standing in the scene, or one made when first asked for.
public abstract class SceneSingleton<T> : Component where T : SceneSingleton<T>, new()
{
    static T? instance;

    public static T Instance
    {
        get
        {
            if (instance is { IsGone: false }) return instance;
            instance = Scene.Find<T>() ?? new Node("Singleton of " + typeof(T).Name).Add<T>();
            instance.Init();
            return instance;
        }
    }

    /// Start-up work, run whenever an instance is first asked for; running it again must do no harm.
    public virtual void Init() { }

    protected override void OnRemoved() => instance = null;
}
