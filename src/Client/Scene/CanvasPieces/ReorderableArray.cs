using System.Collections.ObjectModel;

namespace Selvane;

/// <summary>A list of settings that somebody can put in order; each kind has a class of its own.</summary>
public abstract class ReorderableArray<T> : Collection<T>, ICloneable
{
    public int Length => Count;

    /// <summary>A plain list of the same things.</summary>
    public object Clone() => new List<T>(this);

    public void CopyFrom(IEnumerable<T> elements)
    {
        Clear();
        foreach (var element in elements) Add(element);
    }

    public T[] ToArray() => [.. this];
}
