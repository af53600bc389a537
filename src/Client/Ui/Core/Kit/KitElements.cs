namespace Qel;

/// <summary>Makes the pieces of pages that are written in code. Classes are given as in a layout, with blanks between them.</summary>
public static class KitElements
{
    /// <summary>Stands between the parts of one line.</summary>
    public const string Dot = "  ·  ";

    /// <summary>Holds others and lets the pointer through. Children that are null are left out.</summary>
    public static Element Group(string classes, params IEnumerable<Element?> children)
    {
        var group = new Element { IgnoresPointer = true }.With(classes);
        foreach (var child in children.OfType<Element>()) group.Add(child);
        return group;
    }

    public static Element Spacer() => Group("k-grow");

    /// <summary>A text, which is never read as markup: most of what such a page shows comes from a catalogue or a server.</summary>
    public static Label Words(string? text, string classes) => new Label { RichText = false, Text = text ?? "", IgnoresPointer = true }.With(classes);

    public static Label? WordsIfAny(string? text, string classes) => string.IsNullOrEmpty(text) ? null : Words(text, classes);

    /// <summary>A button whose click does not reach the card that it stands on. Without an action it is switched off.</summary>
    public static Button Verb(string text, string classes, Action? pressed)
    {
        var button = new Button(text, pressed) { RichText = false, Enabled = pressed is not null }.With(classes);
        button.On<Click>(static click => click.Stop());
        return button;
    }

    /// <summary>The action with the tick that ordinary presses sound.</summary>
    public static Action Ticking(Action action) => () =>
    {
        QelUIAudio.Tick();
        action();
    };

    public static Element OnClick(this Element element, Action action)
    {
        element.IgnoresPointer = false;
        element.On<Click>(_ => action());
        return element;
    }

    public static T With<T>(this T element, string classes, bool when = true) where T : Element
    {
        if (!when) return element;
        foreach (var name in classes.Split(' ', StringSplitOptions.RemoveEmptyEntries)) element.Classes.Add(name);
        return element;
    }

    /// <summary>For an element that outlasts a paint: the class is also taken away.</summary>
    public static T InState<T>(this T element, string state, bool on) where T : Element
    {
        element.Classes.Set(state, on);
        return element;
    }

    /// <summary>A click ticks, acts, and is not also one on what holds the element.</summary>
    public static Element Tapped(this Element element, Action action)
    {
        element.On<Click>(static click => click.Stop());
        return element.OnClick(Ticking(action));
    }

    /// <summary>Shows a text of the game's own in a label of a row or a card; it is translated and read as markup.</summary>
    public static void Set(this Element host, string label, string text) => host.Need<Label>(label).Text = text;

    /// <summary>The same for a text with a name from the server or the catalogue in it, which must not be read as markup.</summary>
    public static void SetPlain(this Element host, string label, string text) => host.Need<Label>(label).Plain = QelLocalize.T(text);

    /// <summary>For a layer that lies over a window: acts on a click beside the card on it.</summary>
    public static void ClickBeside(this Wiring wiring, Element layer, Action act) => wiring.On<Click>(layer, click =>
    {
        if (click.Target == layer) act();
    });

    public static void Refill(this Element host, params IEnumerable<Element?> children)
    {
        host.Clear();
        foreach (var child in children.OfType<Element>()) host.Add(child);
    }

    /// <summary>The first text that says anything.</summary>
    public static string Either(string? text, string? otherwise) => string.IsNullOrEmpty(text) ? otherwise ?? "" : text;

    public static string Capitals(string? text) => text?.ToUpperInvariant() ?? "";
}
