using System.Reflection;

namespace Diya;

/// <summary>One element of a layout document, ready to be made again and again.</summary>
sealed record LayoutPart(ElementType Type, string Name, string[] Classes, (MethodInvoker Set, object Value)[] Values, LayoutPart[] Parts)
{
    /// <summary>Those of the layout that this element was taken from.</summary>
    public string[] Sheets { get; init; } = [];

    StyleSheet[]? loaded;

    public Element Create()
    {
        var element = Type.Create();
        if (Name.Length > 0) element.Name = Name;
        foreach (var one in Classes) element.Classes.Add(one);
        foreach (var sheet in loaded ??= Load(Sheets)) element.AddSheet(sheet);
        try
        {
            foreach (var (set, value) in Values) set.Invoke(element, value);
            foreach (var part in Parts) element.Add(part.Create());
            element.OnLoaded();
        }
        catch (Exception exception)
        {
            Log.Error($"{element} could not be made as its layout says", exception);
        }
        return element;
    }

    public static StyleSheet[] Load(string[] sheets) => [.. sheets.Select(Resources.Load<StyleSheet>).OfType<StyleSheet>()];
}
