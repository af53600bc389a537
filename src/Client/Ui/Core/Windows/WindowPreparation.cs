using System.Reflection;
using System.Runtime.CompilerServices;

namespace Qel;

/// <summary>
/// Most of what a new window costs is that its code is compiled. That can be done beside the game: what its making needs while the player
/// signs in, and what its first opening needs once he stands in the world.
/// </summary>
static class WindowPreparation
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    const MethodAttributes WithoutCode = MethodAttributes.Abstract | MethodAttributes.PinvokeImpl;

    /// <summary>No window, but the first death must not stutter either.</summary>
    static readonly (Type, string) veil = (typeof(QelDeathVeil), QelDeathVeil.LayoutName);

    static readonly HashSet<Type> ready = [];
    static Task last = Task.CompletedTask;

    public static Task ForMaking(Type[] windows) => Task.Run(() =>
    {
        foreach (var window in windows)
        {
            MethodBase?[] first = [window.GetConstructor([]), window.GetMethod("Listen", BindingFlags.Instance | BindingFlags.NonPublic)];
            var typeArguments = Array.ConvertAll(window.GenericTypeArguments, type => type.TypeHandle);
            foreach (var method in first.Where(method => method?.DeclaringType == window))
                RuntimeHelpers.PrepareMethod(method!.MethodHandle, typeArguments);
        }
    });

    /// <summary>
    /// Prepares all windows that were never open. Their layouts are read as well, in each scene anew: in between they are let go.
    /// </summary>
    public static async Task ForOpening()
    {
        // Tests and the tour do not wait for anything.
        if (Clock.SteppedBy is not null) return;
        while (SceneCover.IsShown) await Task.Yield();
        var windows = GameWindow.All.Where(static window => !window.IsBuilt).Select(static window => (window.GetType(), window.LayoutName));
        (Type, string)[] all = [.. windows, veil];
        last = last.ContinueWith(_ => Prepare(all), TaskScheduler.Default);
    }

    static void Prepare((Type Type, string Layout)[] windows)
    {
        foreach (var (type, layout) in windows)
        {
            Layout.ReadAhead(layout);
            Prepare(type);
        }
    }

    /// <summary>Prepares a class, with its closures and the parts that it is made of.</summary>
    static void Prepare(Type type)
    {
        if (type.ContainsGenericParameters || type.IsSubclassOf(typeof(Delegate)) || !ready.Add(type)) return;
        foreach (var method in type.GetMembers(Own).OfType<MethodBase>())
            if (!method.ContainsGenericParameters && (method.Attributes & WithoutCode) == 0) RuntimeHelpers.PrepareMethod(method.MethodHandle);
        foreach (var inner in type.GetNestedTypes(Own)) Prepare(inner);
        foreach (var field in type.GetFields(Own))
            if (IsPart(field.FieldType, type)) Prepare(field.FieldType);
    }

    /// <summary>Whether a class is a part of the window. Components have a life of their own, as services and other windows.</summary>
    static bool IsPart(Type type, Type owner) =>
        type is { IsClass: true, IsArray: false, IsGenericType: false } && type.Assembly == owner.Assembly && !type.IsSubclassOf(typeof(Component));
}
