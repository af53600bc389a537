using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Diya;

/// <summary>
/// An index of an assembly's attributes and base types, read from its tables. To ask each of its thousands of types would load them all, which takes
/// a good part of the game's start; so only those are loaded that are found here.
/// </summary>
sealed class MarkIndex
{
    readonly Module module;
    readonly MetadataReader tables = null!;
    /// <summary>Of an assembly that was made at run time, which has no tables.</summary>
    readonly Type[]? made;
    /// <summary>
    /// Marked types and methods, by the constructor of the mark. Both are known by their tokens: the framework brings lists of numbers ready for use,
    /// while those of handles would be compiled at the start of each game.
    /// </summary>
    readonly Dictionary<int, List<int>> marked = [];

    public unsafe MarkIndex(Assembly assembly)
    {
        module = assembly.ManifestModule;
        // The tables lie in memory for as long as the assembly is loaded.
        if (!assembly.TryGetRawMetadata(out var start, out var length))
        {
            made = assembly.GetTypes();
            return;
        }
        tables = new(start, length);
        foreach (var handle in tables.CustomAttributes)
        {
            var mark = tables.GetCustomAttribute(handle);
            if (mark.Parent.Kind is not (HandleKind.MethodDefinition or HandleKind.TypeDefinition)) continue;
            var constructor = MetadataTokens.GetToken(mark.Constructor);
            if (!marked.TryGetValue(constructor, out var owners)) marked[constructor] = owners = [];
            owners.Add(MetadataTokens.GetToken(mark.Parent));
        }
    }

    /// <summary>The types, and then the methods, that carry an attribute of exactly this type, in the order of their declaration.</summary>
    public IEnumerable<MemberInfo> MarkedWith(Type attribute)
    {
        if (made is not null)
            return made.SelectMany(static type =>
                type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                .Concat<MemberInfo>(made);
        var found = new List<int>();
        foreach (var (constructor, owners) in marked)
            if (IsNamed(TypeOf(MetadataTokens.EntityHandle(constructor)), attribute)) found.AddRange(owners);
        found.Sort();
        return found.Distinct().Select(owner => module.ResolveMember(owner)!);
    }

    /// <summary>The types that descend from a class; those with open type parameters are none that could be made.</summary>
    public IEnumerable<Type> Below(Type ancestor)
    {
        foreach (var type in made ?? [])
            if (type.IsAssignableTo(ancestor) && !type.ContainsGenericParameters) yield return type;
        if (made is not null) yield break;
        var known = new Dictionary<int, bool>();
        foreach (var handle in tables.TypeDefinitions)
        {
            if (tables.GetTypeDefinition(handle).GetGenericParameters().Count == 0 && Descends(handle)) yield return Load(handle);
        }

        bool Descends(EntityHandle type)
        {
            if (type.IsNil) return false;
            var token = MetadataTokens.GetToken(type);
            if (known.TryGetValue(token, out var answer)) return answer;
            return known[token] = type.Kind == HandleKind.TypeDefinition
                ? IsNamed(type, ancestor) && module.Assembly == ancestor.Assembly
                || Descends(tables.GetTypeDefinition((TypeDefinitionHandle)type).BaseType)
                : Load(type).IsAssignableTo(ancestor);
        }
    }

    Type Load(EntityHandle type) => module.ResolveType(MetadataTokens.GetToken(type));

    EntityHandle TypeOf(EntityHandle constructor) => constructor.Kind == HandleKind.MethodDefinition
        ? tables.GetMethodDefinition((MethodDefinitionHandle)constructor).GetDeclaringType()
        : tables.GetMemberReference((MemberReferenceHandle)constructor).Parent;

    bool IsNamed(EntityHandle type, Type wanted)
    {
        var (space, name) = type.Kind switch
        {
            HandleKind.TypeDefinition when tables.GetTypeDefinition((TypeDefinitionHandle)type) is var own => (own.Namespace, own.Name),
            HandleKind.TypeReference when tables.GetTypeReference((TypeReferenceHandle)type) is var other => (other.Namespace, other.Name),
            _ => default,
        };
        return !name.IsNil && tables.StringComparer.Equals(name, wanted.Name) && tables.StringComparer.Equals(space, wanted.Namespace ?? "");
    }
}
