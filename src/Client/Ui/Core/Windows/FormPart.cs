namespace Qel;

/// <summary>A part of a window that is painted like a form is filled in: by writing into its named elements.</summary>
public class FormPart
{
    // Its lists can come to hold thousands of elements, which no paint should search through.
    readonly Dictionary<string, Element> named = [];

    public FormPart(Element root)
    {
        Root = root;
        foreach (var element in root.Descendants.Where(element => element.Name.Length > 0)) named.TryAdd(element.Name, element);
    }

    public Element Root { get; }

    /// <summary>The class of a button that <see cref="Gate(Element, bool)"/> has switched off.</summary>
    public string OffClass { get; init; } = "k-b--off";

    public Element Piece(string name) => Piece<Element>(name);

    /// <summary>A missing one is named in the log, and a loose one takes its place.</summary>
    public T Piece<T>(string name) where T : Element, new() => named.GetValueOrDefault(name) as T ?? Root.Need<T>(name);

    /// <summary>Shows a text of the game's own, which is translated and read as markup.</summary>
    public void Set(string label, string text) => Piece<Label>(label).Text = text;

    public void Show(string name, bool on) => Piece(name).Displayed = on;

    public void Tone(string name, string look, bool on) => Piece(name).Classes.Set(look, on);

    public void Gate(string button, bool on) => Gate(Piece(button), on);

    public void Gate(Element button, bool on)
    {
        button.Enabled = on;
        button.Classes.Set(OffClass, !on);
    }
}
