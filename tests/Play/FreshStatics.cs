using System.Reflection;
using System.Runtime.CompilerServices;
using static System.Reflection.BindingFlags;

namespace Tests;

/// <summary>Gives the game its static fields back as a fresh process would have them, so that no test finds what another one left.</summary>
static class FreshStatics
{
    sealed record Holder(Type Type, FieldInfo[] Changeable);

    static readonly Dictionary<Assembly, Holder[]> known = [];

    /// <summary>The assemblies come from the bottom up.</summary>
    public static unsafe void For(IEnumerable<Assembly> assemblies)
    {
        foreach (var (type, changeable) in assemblies.Select(HoldersIn).ToArray().SelectMany(holders => holders))
        {
            foreach (var field in changeable) field.SetValue(null, null);
            // Invoke would do nothing: the runtime lets a static constructor run once only.
            if (type.TypeInitializer is { } start) ((delegate*<void>)start.MethodHandle.GetFunctionPointer())();
        }
    }

    /// <summary>Each type stands behind those whose statics its own are made from, or it would hold on to their old ones.</summary>
    static Holder[] HoldersIn(Assembly assembly)
    {
        if (known.TryGetValue(assembly, out var found)) return found;
        var waiting = assembly.GetTypes().SelectMany(WithGenericBases).Where(HoldsState).ToHashSet();
        var holders = new List<Holder>();
        void Take(Type type)
        {
            if (!waiting.Remove(type)) return;
            foreach (var source in StaticSources.Of(type)) Take(source);
            // The runtime's own run comes first, or it would follow ours and do everything twice.
            RuntimeHelpers.RunClassConstructor(type.TypeHandle);
            holders.Add(new(type, [.. Statics(type).Where(field => !field.IsInitOnly)]));
        }
        foreach (var type in waiting.ToArray()) Take(type);
        return known[assembly] = [.. holders];
    }

    /// <summary>A base such as <c>Window&lt;Bank&gt;</c> has statics of its own, but stands in no assembly's list.</summary>
    static IEnumerable<Type> WithGenericBases(Type type)
    {
        yield return type;
        for (var above = type.BaseType; above is not null; above = above.BaseType)
            if (above.IsGenericType && IsTheGames(above.Assembly)) yield return above;
    }

    /// <summary>The engine resets itself, and libraries are signed.</summary>
    static bool IsTheGames(Assembly assembly) => assembly != typeof(Engine).Assembly && assembly.GetName().GetPublicKeyToken() is not { Length: > 0 };

    static bool HoldsState(Type type)
    {
        if (type.ContainsGenericParameters || type.IsDefined(typeof(CompilerGeneratedAttribute), inherit: false)) return false;
        // The art's tables are the same in every run and slow to make. What it gathers in them, its own load hooks clear.
        var tablesStay = type.Assembly == typeof(Diya.Art.ArtMakers).Assembly;
        return Statics(type).Any(field => !field.IsInitOnly || !tablesStay && !field.FieldType.IsPrimitive && field.FieldType != typeof(string));
    }

    static IEnumerable<FieldInfo> Statics(Type type) => type.GetFields(Static | Public | NonPublic | DeclaredOnly).Where(field => !field.IsLiteral);
}
