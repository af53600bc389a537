using System.Globalization;
using System.Reflection;

namespace Diya;

/// <summary>A kind of element that layout documents can name, with the properties that they can set.</summary>
sealed class ElementType
{
    static readonly Dictionary<string, Lazy<ElementType>> all = [];

    readonly ConstructorInvoker create;
    // Those of the base types first, each type's in the order of its code: the order in which they are set.
    readonly PropertyInfo[] properties;

    ElementType(Type type)
    {
        create = ConstructorInvoker.Create(type.GetConstructor([])!);
        var bases = new List<Type>();
        for (var level = type; level != typeof(object); level = level.BaseType!) bases.Insert(0, level);
        const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly;
        properties = [.. bases.SelectMany(level => level.GetProperties(Own).OrderBy(property => property.MetadataToken))
            .Where(property => property.SetMethod is { IsPublic: true } && property.GetIndexParameters().Length == 0)];
    }

    public static ElementType? Named(string name) => all.GetValueOrDefault(name)?.Value;
    public static ElementType Plain => all[nameof(Element)].Value;

    public Element Create() => (Element)create.Invoke();

    /// <summary>
    /// The place among the properties of the one that an attribute means: "Show-Title" is <c>ShowTitle</c>. -1 when there is none.
    /// </summary>
    public int Find(string attribute)
    {
        var name = attribute.Replace("-", "");
        return Array.FindLastIndex(properties, property => property.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
    }

    /// <summary>How to give a property a value that is written as text.</summary>
    public (MethodInvoker Set, object Value) Read(int property, string text)
    {
        var type = properties[property].PropertyType;
        return (MethodInvoker.Create(properties[property].SetMethod!), Read(Nullable.GetUnderlyingType(type) ?? type, text));
    }

    public static object Read(Type type, string text)
    {
        if (type == typeof(string)) return text;
        if (type == typeof(bool)) return bool.TryParse(text, out var on) ? on : throw StyleText.Not(text, "true or false");
        if (type == typeof(int))
            return int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var whole)
                ? whole
                : throw StyleText.Not(text, "a whole number");
        if (type == typeof(float)) return StyleText.Number(text);
        if (type == typeof(IReadOnlyList<string>)) return text.Split(',', StringSplitOptions.TrimEntries);
        if (type == typeof(Colour)) return StyleText.Colour(text);
        if (type.IsEnum)
            return Enum.TryParse(type, text.Replace("-", ""), true, out var value)
                ? value
                : throw StyleText.Not(text, $"one of {string.Join(", ", Enum.GetNames(type))}");
        throw new FormatException($"a {type.Name} cannot be written in a layout");
    }

    [OnLoad(StartStep.EngineParts)]
    static void Reset()
    {
        var types = Marks.KindsOf<Element>().Where(type => !type.IsNested).ToArray();
        Marks.NeedOwnNames("type of element", types.Select(type => (type.Name, (MemberInfo)type)));
        all.Clear();
        foreach (var type in types) all[type.Name] = new(() => new(type));
    }
}
