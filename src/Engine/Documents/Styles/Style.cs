/*
 * Keeps what code has set on one element: Data holds the values and Given tells which of them
 * count. The getters ask Given first, so a value left in Data after Unset still reads as null.
 * Write and Unset mark the element only when something changes.
 */
namespace Diya;

public sealed partial class Style
{
    readonly Element element;

    internal readonly StyleData Data = new();
    internal PropertySet Given;

    internal Style(Element element) => this.element = element;

    /// <summary>Takes over everything that another element's code has set, and nothing else.</summary>
    public void CopyFrom(Style other)
    {
        // Walks both sets, so that what is set only here is unset as well.
        foreach (var property in Given | other.Given)
        {
            if (!other.Given.Has(property))
            {
                Unset(property);
            }
            else if (!Given.Has(property) || !property.Same(Data, other.Data))
            {
                property.Copy(other.Data, Data);
                Given.Add(property);
                element.MarkStyle(property);
            }
        }
    }

    T? Get<T>(Property<T> property) where T : class => Given.Has(property) ? property.In(Data) : null;
    T? GetValue<T>(Property<T> property) where T : struct => Given.Has(property) ? property.In(Data) : null;

    void Set<T>(Property<T> property, T? value) where T : class
    {
        if (value is null) Unset(property);
        else Write(property, value);
    }

    void SetValue<T>(Property<T> property, T? value) where T : struct
    {
        if (value is not { } given) Unset(property);
        // What follows from a size that is not known yet is no number, and changes nothing.
        else if (given is not (float.NaN or Vector2 { X: float.NaN } or Vector2 { Y: float.NaN })) Write(property, given);
    }

    void Write<T>(Property<T> property, T value)
    {
        ref var place = ref property.In(Data);
        // Equal values are skipped only if already given. Opacity = 1 on a fresh Style matches the
        // starting value, yet must enter Given to count over the sheets.
        if (Given.Has(property) && Property<T>.Same(place, value)) return;
        place = value;
        Given.Add(property);
        element.MarkStyle(property);
    }

    void Unset(Property property)
    {
        if (!Given.Has(property)) return;
        Given.Remove(property);
        element.MarkStyle(property);
    }
}
