namespace Diya;

// Queries look below the element, parents before children. What is missing is null, never an error.
public partial class Element
{
    /// <summary>All elements below this one, in document order.</summary>
    public IEnumerable<Element> Descendants
    {
        get
        {
            for (var i = 0; i < Inner.Count; i++)
            {
                var child = Inner[i];
                yield return child;
                foreach (var below in child.Descendants) yield return below;
            }
        }
    }

    public Element? Find(string name) => Find<Element>(name ?? "");

    /// <summary>The first element of a type, and of a name when one is given. Elements without a name are not found by it.</summary>
    public T? Find<T>(string? name = null) where T : Element
    {
        if (name is "") return null;
        foreach (var child in Inner)
        {
            if (child is T found && (name is null || child.name == name)) return found;
            if (child.Find<T>(name) is { } below) return below;
        }
        return null;
    }

    public Element Need(string name) => Need<Element>(name);

    /// <summary>
    /// An element that the layout must have. A missing one is named in the log, and a loose one takes its place, so that the rest works.
    /// </summary>
    public T Need<T>(string name) where T : Element, new()
    {
        if (Find<T>(name) is { } found) return found;
        Log.Error($"There is no {typeof(T).Name} \"{name}\" in {(this is LayoutInstance made ? $"the layout \"{made.Layout.Name}\"" : this)}.");
        return new() { Name = name };
    }

    public Element? FindByClass(string name) => FindByClass<Element>(name);

    public T? FindByClass<T>(string name) where T : Element
    {
        foreach (var child in Inner)
        {
            if (child is T found && child.Classes.Has(name)) return found;
            if (child.FindByClass<T>(name) is { } below) return below;
        }
        return null;
    }

    /// <summary>Every element of a type, and with a class when one is given. The list is a copy: the tree may change while it is read.</summary>
    public List<T> FindAll<T>(string? withClass = null) where T : Element
    {
        var found = new List<T>();
        Collect(found, withClass);
        return found;
    }

    public List<Element> FindAllByClass(string name) => FindAll<Element>(name);

    void Collect<T>(List<T> found, string? withClass) where T : Element
    {
        foreach (var child in Inner)
        {
            if (child is T one && (withClass is null || child.Classes.Has(withClass))) found.Add(one);
            child.Collect(found, withClass);
        }
    }
}
