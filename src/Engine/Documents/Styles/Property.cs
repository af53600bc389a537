namespace Diya;

/// <summary>What has to be done anew when a property changes.</summary>
[Flags]
enum Affects : byte
{
    Nothing = 0,
    /// <summary>Sizes and places.</summary>
    Layout = 1,
    /// <summary>The element's own picture.</summary>
    Paint = 2,
    /// <summary>Only where and how strongly the finished picture is shown.</summary>
    Transform = 4,
    /// <summary>The text's own size.</summary>
    Text = 8,
}

/// <summary>One style property: its name in sheets, where its value lies, and what depends on it.</summary>
abstract class Property
{
    static readonly List<Property> all = [];

    protected Property(string name, Affects affects, bool inherited)
    {
        (Name, Affects, Inherited) = (name, affects, inherited);
        Index = all.Count;
        all.Add(this);
    }

    public string Name { get; }
    public int Index { get; }
    public Affects Affects { get; }
    /// <summary>Children take it over unless they say otherwise.</summary>
    public bool Inherited { get; }

    public static IReadOnlyList<Property> All => all;

    public abstract void Copy(StyleData from, StyleData to);
    public abstract bool Same(StyleData a, StyleData b);
}

sealed class Property<T>(string name, Affects affects, Property<T>.Place place, bool inherited = false) : Property(name, affects, inherited)
{
    public delegate ref T Place(StyleData data);

    public ref T In(StyleData data) => ref place(data);

    public override void Copy(StyleData from, StyleData to) => place(to) = place(from);
    public override bool Same(StyleData a, StyleData b) => EqualityComparer<T>.Default.Equals(place(a), place(b));
}
