namespace Qel;

/// <summary>The small parts of cells and cards. They let the pointer through to what they decorate.</summary>
static class Pieces
{
    /// <param name="classes">With spaces between them.</param>
    public static Label Word(string text, string classes) => Dress(new Label { Text = text }, classes);

    /// <param name="classes">With spaces between them.</param>
    public static Element Mark(string classes) => Dress(new Element(), classes);

    /// <summary>Adds a part, and hands it back.</summary>
    public static T Hold<T>(this Element parent, T part) where T : Element
    {
        parent.Add(part);
        return part;
    }

    static T Dress<T>(T part, string classes) where T : Element
    {
        part.IgnoresPointer = true;
        part.Classes.AddAll(classes);
        return part;
    }
}
