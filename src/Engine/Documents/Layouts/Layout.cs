namespace Diya;

/// <summary>
/// A layout document: a tree of elements that can be made any number of times. Those below content/layouts are had with
/// <c>Layout.Need("travel/scene-loader")</c>.
/// </summary>
public sealed class Layout : EngineObject
{
    readonly LayoutPart[] parts;
    readonly string[] sheets;
    StyleSheet[]? loaded;

    internal Layout(string name, string text, string[] sheets, LayoutPart[] parts)
    {
        Name = Path.GetFileNameWithoutExtension(name);
        Text = text;
        this.sheets = sheets;
        this.parts = parts;
    }

    public override string Name { get; set; }

    /// <summary>As it was written: other layouts fill it in anew where they use it.</summary>
    internal string Text { get; }

    /// <summary>Reads a layout's text. What is wrong in it is named in the log with its line; the rest is there.</summary>
    public static Layout Parse(string text, string name = "layout") => LayoutReader.Read(text, name, Fault.Log);

    /// <summary>
    /// One of the content's layouts, which must be there. A missing one is named in the log, and an empty one takes its place, so that the
    /// rest works. Where it may be missing, ask <c>Resources.Load</c>.
    /// </summary>
    public static Layout Need(string name)
    {
        if (Resources.Load<Layout>(name) is { } found) return found;
        Log.Error($"There is no layout \"{name}\".");
        return new(name, "", [], []);
    }

    /// <summary>Reads one of the content's layouts before anybody asks for it; on any thread, beside the frame.</summary>
    public static void ReadAhead(string name) => DocumentFiles.ReadAhead(name);

    /// <summary>Makes the tree below an element of its own, which carries the layout's style sheets.</summary>
    public LayoutInstance Create()
    {
        var root = new LayoutInstance(this);
        Fill(root);
        return root;
    }

    /// <summary>Makes the one element that a template consists of, such as a row of a list; more than one get an element around them.</summary>
    public Element CreateOne()
    {
        if (parts.Length != 1) return Create();
        var element = parts[0].Create();
        foreach (var sheet in loaded ??= LayoutPart.Load(sheets)) element.AddSheet(sheet);
        return element;
    }

    /// <summary>Makes the tree right below another element, which gets the layout's style sheets as well.</summary>
    public void Fill(Element parent)
    {
        foreach (var sheet in loaded ??= LayoutPart.Load(sheets)) parent.AddSheet(sheet);
        foreach (var part in parts) parent.Add(part.Create());
    }
}
