using System.Collections.Concurrent;
using System.Reflection;

namespace Diya;

/// <summary>A static method, and one of its marks.</summary>
public sealed record MarkedMethod<T>(MethodInfo Method, T Mark) where T : Attribute;

/// <summary>A type, and one of its marks.</summary>
public sealed record MarkedType<T>(Type Type, T Mark) where T : Attribute;

/// <summary>
/// Finds what carries an attribute, so that no list has to name it. An assembly is searched once in a process, however often the engine starts.
/// Everything comes in the order of the assemblies, the engine's own first.
/// </summary>
public static class Marks
{
    static readonly ConcurrentDictionary<Assembly, MarkIndex> indexes = [];
    static readonly ConcurrentDictionary<(Assembly, string Question), Array> answers = [];

    static IEnumerable<Assembly> Assemblies => Engine.Options.Assemblies.Prepend(typeof(Engine).Assembly);

    /// <summary>The static methods with such a mark, once for each of their marks.</summary>
    public static IEnumerable<MarkedMethod<T>> OnMethods<T>() where T : Attribute => Ask($"methods {typeof(T)}", static index =>
        from method in index.MarkedWith(typeof(T)).OfType<MethodInfo>()
        where method.IsStatic && !method.DeclaringType!.ContainsGenericParameters
        from mark in method.GetCustomAttributes<T>(inherit: false)
        select new MarkedMethod<T>(method, mark));

    /// <summary>The types that carry such a mark themselves, once for each of their marks.</summary>
    public static IEnumerable<MarkedType<T>> OnTypes<T>() where T : Attribute => Ask($"types {typeof(T)}", static index =>
        from type in index.MarkedWith(typeof(T)).OfType<Type>()
        where !type.ContainsGenericParameters
        from mark in type.GetCustomAttributes<T>(inherit: false)
        select new MarkedType<T>(type, mark));

    /// <summary>The types of a kind that can be made without arguments.</summary>
    public static IEnumerable<Type> KindsOf<T>() where T : class => Ask($"kinds {typeof(T)}", static index =>
        index.Below(typeof(T)).Where(type => !type.IsAbstract && type.GetConstructor([]) is not null));

    /// <summary>Stops the start when two things that are found by their name have the same one: nobody would notice which of them wins.</summary>
    public static void NeedOwnNames(string kind, IEnumerable<(string Name, MemberInfo Owner)> named)
    {
        var alike = named.GroupBy(thing => thing.Name, StringComparer.OrdinalIgnoreCase).FirstOrDefault(things => things.Count() > 1);
        if (alike is null) return;
        var owners = alike.Select(thing => thing.Owner is Type type ? type.FullName : $"{thing.Owner.DeclaringType!.Name}.{thing.Owner.Name}");
        throw new StartFailure($"There is more than one {kind} \"{alike.Key}\": {string.Join(" and ", owners)}.");
    }

    static IEnumerable<T> Ask<T>(string question, Func<MarkIndex, IEnumerable<T>> search) => Assemblies.SelectMany(assembly =>
        (T[])answers.GetOrAdd((assembly, question), _ => search(indexes.GetOrAdd(assembly, static assembly => new(assembly))).ToArray()));
}
