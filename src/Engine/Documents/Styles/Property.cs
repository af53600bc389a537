namespace Diya;

/// <summary>The work that has to be done anew when a property changes.</summary>
[Flags]
enum Affects : byte
{
    Nothing = 0,
    /// <summary>Sizes and places.</summary>
    Layout = 1,
    /// <summary>The element's own picture.</summary>
    Paint = 2,
    /// <summary>Only where and how strongly the finished picture is shown, with all that is in it.</summary>
    Showing = 4,
    /// <summary>How the element's text is set, and so its size.</summary>
    Text = 8,
    /// <summary>How its letters are coloured and where they stand.</summary>
    Ink = 16,
}

/// <summary>One style property: its name in sheets, where its value lies, how it is read, and what depends on it.</summary>
abstract class Property
{
    static readonly List<Property> all = [];

    private protected Property(string name, Affects affects, bool inherited)
    {
        Name = name;
        Affects = affects;
        Index = all.Count;
        all.Add(this);
        if (inherited) Inherited.Add(this);
    }

    public string Name { get; }
    public int Index { get; }
    public Affects Affects { get; }

    public static IReadOnlyList<Property> All => all;

    /// <summary>Those that children take over unless they say otherwise.</summary>
    public static PropertySet Inherited;

    public abstract bool Same(StyleData a, StyleData b);
    public abstract void Copy(StyleData from, StyleData to);

    /// <summary>Reads a value as style sheets write it; throws a <see cref="FormatException"/> that says what is wrong.</summary>
    public abstract Setter Read(string text);

    /// <summary>A glide from one style's value to another's; null when there is nothing in between.</summary>
    public abstract Glide? Glide(StyleData from, StyleData to, in Transition how);
}

/// <summary>A value for one property, read from a sheet.</summary>
abstract class Setter
{
    public abstract void Apply(StyleData to, ref PropertySet given);
}

sealed class Property<T>(string name, Affects affects, Func<string, T> read, Property<T>.Place place, bool inherited = false)
    : Property(name, affects, inherited)
{
    public delegate ref T Place(StyleData data);

    static readonly EqualityComparer<T> equality = Equality.Of<T>();
    static readonly Func<T, T, float, T>? blend = Blends.Of<T>();

    public ref T In(StyleData data) => ref place(data);

    public static bool Same(T a, T b) => equality.Equals(a, b);
    public override bool Same(StyleData a, StyleData b) => equality.Equals(place(a), place(b));
    public override void Copy(StyleData from, StyleData to) => place(to) = place(from);

    public override Setter Read(string text) => new Value(this, read(text));

    public override Glide? Glide(StyleData from, StyleData to, in Transition how) =>
        blend is null ? null : new Glide<T>(this, place(from), place(to), blend, how);

    sealed class Value(Property<T> property, T value) : Setter
    {
        public override void Apply(StyleData to, ref PropertySet given)
        {
            property.In(to) = value;
            given.Add(property);
        }
    }
}
