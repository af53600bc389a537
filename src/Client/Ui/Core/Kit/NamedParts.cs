namespace Qel;

/// <summary>The fixed elements of a layout by their names. Each is looked for once, so that a paint does not search past long lists.</summary>
public sealed class NamedParts(Element root)
{
    readonly Dictionary<string, Element> found = [];

    public Element this[string name] => Get<Element>(name);

    public T Get<T>(string name) where T : Element, new() =>
        found.GetValueOrDefault(name) as T ?? (T)(found[name] = root.Need<T>(name));

    /// <summary>Shows a text of the game's own, which is translated and read as markup.</summary>
    public void Set(string name, string text) => Get<Label>(name).Text = text;

    /// <summary>The same for a text with a name from the server in it, which must not be read as markup.</summary>
    public void SetPlain(string name, string text) => Get<Label>(name).Plain = QelLocalize.T(text);

    /// <summary>Shows letter for letter what another player is called or has written.</summary>
    public void SetVerbatim(string name, string text) => Get<Label>(name).Plain = text;

    public void Show(string name, bool shown) => this[name].Displayed = shown;

    public void Mark(string name, string look, bool on) => this[name].Classes.Set(look, on);

    /// <summary>Lets a button be pressed or not, which it also shows.</summary>
    public void Gate(string name, bool on, string offLook = "k-b--off")
    {
        this[name].Enabled = on;
        Mark(name, offLook, !on);
    }
}
