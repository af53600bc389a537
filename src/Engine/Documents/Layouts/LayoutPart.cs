using System.Reflection;

namespace Diya;

/// <summary>One element of a layout document, ready to be made again and again.</summary>
sealed class LayoutPart(ElementType type, string name, string classes, (MethodInvoker Set, object Value)[] values, string? use, LayoutPart[] parts)
{
    readonly string[] classes = classes.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    public Element Create()
    {
        var element = type.Create();
        if (name.Length > 0) element.Name = name;
        foreach (var one in classes) element.Classes.Add(one);
        foreach (var (set, value) in values) set.Invoke(element, value);
        if (use is not null) Resources.Load<Layout>(use)?.Fill(element);
        foreach (var part in parts) element.Add(part.Create());
        element.OnLoaded();
        return element;
    }
}
