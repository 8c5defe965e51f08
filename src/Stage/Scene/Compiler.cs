using System.Reflection;
using System.Runtime.CompilerServices;

namespace Mossmere.Stage;

/// Whatever runs for the first time is compiled first. In play that took up to 10 ms, in the very frame in which a finger did something new.
public static class Compiler
{
    const BindingFlags All = BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// Until the game has started, which needs all threads.
    static readonly TimeSpan _start = TimeSpan.FromSeconds(2);

    /// Compiles the stage and all that plays on it, beside the game.
    public static async Task Begin(Assembly game)
    {
        await Task.Delay(_start);
        await Backstage.Run(() => Compile(game));
    }

    static void Compile(Assembly game)
    {
        foreach (var type in new[] { typeof(Compiler).Assembly, game }.SelectMany(static part => part.GetTypes()).Where(static type => !type.ContainsGenericParameters))
            foreach (var method in type.GetMethods(All).Concat<MethodBase>(type.GetConstructors(All)))
                if (!method.ContainsGenericParameters && method.GetMethodBody() is not null) RuntimeHelpers.PrepareMethod(method.MethodHandle);
    }
}
