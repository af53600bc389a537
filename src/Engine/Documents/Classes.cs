/*
 * Keeps an element's class names as a list without duplicates, in which upper and lower case
 * differ. AddAll, Set and Toggle all go through Add or Remove, and these call Changed only when
 * the list really became different, so the element and its texts hear of nothing else.
 */
using System.Collections;

namespace Diya;

/// <summary>The classes of an element, in the order they came. Setting what is set already costs nothing.</summary>
public sealed class Classes : IReadOnlyList<string>
{
    readonly Element element;
    readonly List<string> names = [];

    internal Classes(Element element) => this.element = element;

    public int Count => names.Count;
    public string this[int index] => names[index];

    public bool Has(string name) => names.Contains(name);

    public bool HasAny(HashSet<string> wanted)
    {
        foreach (var name in names)
            if (wanted.Contains(name)) return true;
        return false;
    }

    public void Add(string name)
    {
        if (name.Length == 0 || names.Contains(name)) return;
        names.Add(name);
        Changed(name);
    }

    /// <summary>Adds several, as a layout document writes them: with spaces between.</summary>
    public void AddAll(string namesWithSpaces)
    {
        foreach (var name in namesWithSpaces.Split(' ', StringSplitOptions.RemoveEmptyEntries)) Add(name);
    }

    public void Remove(string name)
    {
        if (names.Remove(name)) Changed(name);
    }

    void Changed(string name)
    {
        element.MarkMatching(name);
        // Outside a panel no text is refreshed, and inside one only for the names in
        // WordingClasses.
        if (element.Panel is not null && TextElement.WordingClasses.Contains(name)) TextElement.RefreshFrom(element);
    }

    public void Set(string name, bool on)
    {
        if (on) Add(name);
        else Remove(name);
    }

    public void Toggle(string name) => Set(name, !Has(name));

    /// <summary>
    /// Hands out the list's own struct enumerator, so a foreach over this type allocates nothing.
    /// Adding or removing a class during the loop makes its next step throw.
    /// </summary>
    public List<string>.Enumerator GetEnumerator() => names.GetEnumerator();
    IEnumerator<string> IEnumerable<string>.GetEnumerator() => names.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => names.GetEnumerator();
}
