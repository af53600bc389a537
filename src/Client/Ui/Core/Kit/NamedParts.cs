namespace Qel;

/// <summary>The fixed elements of a layout by their names. Each is looked for once, so that a paint does not search past long lists.</summary>
public sealed class NamedParts(Element root)
{
    readonly Dictionary<string, Element> found = [];

    public Element this[string name] => Get<Element>(name);

    public T Get<T>(string name) where T : Element, new() =>
        found.GetValueOrDefault(name) as T ?? (T)(found[name] = root.Need<T>(name));

    /// <summary>A text of the game's own, which is translated and read as markup.</summary>
    public void Write(string name, string text) => Get<Label>(name).Text = text;

    /// <summary>A text with something in it that others have written.</summary>
    public void WritePlain(string name, string text) => Get<Label>(name).Plain = text;

    public void Show(string name, bool shown) => this[name].Displayed = shown;

    public void Mark(string name, string look, bool on) => this[name].Classes.Set(look, on);
}
