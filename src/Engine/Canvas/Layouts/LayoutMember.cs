using System.Reflection;

namespace Diya;

/// <summary>A field, a property or an event that a canvas layout can set.</summary>
sealed class LayoutMember(MemberInfo member, Type type)
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly Dictionary<(Type, string), LayoutMember?> known = [];
    static Dictionary<string, Type>? components;

    public string Name => member.Name;
    public Type Type => type;
    public bool IsEvent => member is EventInfo;

    /// <summary>The type of a list's items; null when it is no list.</summary>
    public Type? ItemType { get; } = LayoutValues.ItemTypeOf(type);

    /// <summary>It names other elements or their methods, so it is set when the whole tree stands.</summary>
    public bool IsLate => IsEvent || (ItemType ?? type) is var held && (held == typeof(SceneObject) || held.IsAssignableTo(typeof(Component)));

    public static Type? ComponentNamed(string name) =>
        (components ??= Marks.KindsOf<Component>().Where(kind => !kind.IsNested).DistinctBy(kind => kind.Name).ToDictionary(kind => kind.Name))
        .GetValueOrDefault(name);

    /// <summary>Hyphens do not matter, nor do capitals unless two members differ by them alone.</summary>
    public static LayoutMember? Find(Type owner, string attribute)
    {
        if (known.TryGetValue((owner, attribute), out var found)) return found;
        var name = attribute.Replace("-", "");
        var fitting = Settable(owner).Where(one => one.Name.Equals(name, StringComparison.OrdinalIgnoreCase)).ToList();
        // A private field often stands behind the property of the same name.
        var open = fitting.FindAll(one => !one.IsPrivate);
        return known[(owner, attribute)] = open.Find(one => one.Name == name) ?? open.FirstOrDefault() ?? fitting.FirstOrDefault();
    }

    public void Set(object owner, object? value)
    {
        if (member is FieldInfo field) field.SetValue(owner, value);
        else if (member is PropertyInfo property) property.SetValue(owner, value);
        else ((EventInfo)member).AddEventHandler(owner, (Delegate?)value);
    }

    bool IsPrivate => member is FieldInfo { IsPublic: false };

    static IEnumerable<LayoutMember> Settable(Type owner)
    {
        for (var level = owner; level is not null; level = level.BaseType)
        {
            foreach (var one in level.GetMembers(Own))
            {
                if (one is EventInfo happening) yield return new(one, happening.EventHandlerType!);
                else if (one is PropertyInfo { SetMethod.IsPublic: true } property) yield return new(one, property.PropertyType);
                else if (one is FieldInfo { IsInitOnly: false } field && IsOpenTo(field)) yield return new(one, field.FieldType);
            }
        }
    }

    // The engine's own private fields are nobody's business; a component of the game may keep one for its layout alone.
    static bool IsOpenTo(FieldInfo field) => field.IsPublic || field.DeclaringType!.Assembly != typeof(LayoutMember).Assembly;

    [OnLoad(StartStep.EngineParts)]
    static void Reset() => components = null;
}
