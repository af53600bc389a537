namespace Diya;

/// <summary>A layout may put several components of this kind on one element. Of any other, a second tag means the one that is there.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class RepeatableAttribute : Attribute;

sealed record LayoutPlace(string File, int Line)
{
    public Fault Fault(string what) => new(File, Line, what);
}

/// <summary>One element of a canvas layout, with everything that it uses filled in.</summary>
sealed class BoxPlan
{
    public List<Type> Components { get; } = [];

    /// <summary>In the order in which they are made.</summary>
    public List<Setting> Settings { get; } = [];

    public List<BoxPlan> Children { get; } = [];

    /// <summary>Trees that stand in no scene, for components to make copies of.</summary>
    public List<BoxPlan> Templates { get; } = [];

    /// <summary>An attribute that has found its member.</summary>
    /// <param name="Owner">The place among the components, or <see cref="Shorthand"/> or <see cref="Box"/>.</param>
    /// <param name="Value">Null for what is known only when the tree stands: references and calls.</param>
    public sealed record Setting(int Owner, LayoutMember Member, string Text, object? Value, LayoutPlace Place)
    {
        public const int Shorthand = -2, Box = -1;
    }
}
