using System.Reflection;
using System.Xml;

namespace Diya;

/// <summary>Reads layout documents. It goes on after a fault: an unknown element becomes a plain one.</summary>
sealed class LayoutReader
{
    readonly XmlReader xml;
    readonly IXmlLineInfo place;
    readonly string file;
    readonly Action<Fault> report;

    LayoutReader(XmlReader xml, string file, Action<Fault> report) => (this.xml, place, this.file, this.report) = (xml, (IXmlLineInfo)xml, file, report);

    public static Layout Read(string text, string file, Action<Fault> report)
    {
        using var xml = XmlReader.Create(new StringReader(text), new() { IgnoreComments = true, IgnoreWhitespace = true, IgnoreProcessingInstructions = true });
        var reader = new LayoutReader(xml, file, report);
        var sheets = "";
        var parts = new List<LayoutPart>();
        try
        {
            xml.MoveToContent();
            if (xml.Name != "Layout") reader.Report($"it begins with <{xml.Name}>, not with <Layout>");
            sheets = xml.GetAttribute("sheets") ?? "";
            foreach (var sheet in sheets.Split(' ', StringSplitOptions.RemoveEmptyEntries))
                if (!DocumentFiles.HasSheet(sheet)) reader.Report($"there is no style sheet \"{sheet}\"");
            reader.ReadParts(parts);
        }
        catch (XmlException exception)
        {
            report(new(file, exception.LineNumber, exception.Message));
        }
        return new(file, sheets.Split(' ', StringSplitOptions.RemoveEmptyEntries), [.. parts]);
    }

    void Report(string what) => report(new(file, place.LineNumber, what));

    /// <summary>What stands inside the element that was just begun.</summary>
    void ReadParts(List<LayoutPart> parts)
    {
        if (xml.IsEmptyElement) return;
        while (xml.Read() && xml.NodeType != XmlNodeType.EndElement)
        {
            if (xml.NodeType == XmlNodeType.Element) parts.Add(ReadPart());
            else Report($"\"{xml.Value.Trim()}\" stands outside of any attribute");
        }
    }

    LayoutPart ReadPart()
    {
        string name = "", classes = "";
        string? use = null;
        var isUse = xml.Name == "Use";
        var type = ElementType.Named(isUse ? nameof(Element) : xml.Name);
        if (type is null)
        {
            Report($"there is no element type \"{xml.Name}\"");
            type = ElementType.Plain;
        }
        var values = new SortedList<int, (MethodInvoker, object)>();
        while (xml.MoveToNextAttribute())
        {
            switch (xml.Name)
            {
                case "name": name = xml.Value; break;
                case "class": classes = xml.Value; break;
                case "layout" when isUse: use = xml.Value; break;
                default: ReadValue(type, values); break;
            }
        }
        xml.MoveToElement();
        if (isUse && !DocumentFiles.HasLayout(use ?? "")) Report($"there is no layout \"{use}\"");
        var parts = new List<LayoutPart>();
        ReadParts(parts);
        return new(type, name, classes, [.. values.Values], use, [.. parts]);
    }

    void ReadValue(ElementType type, SortedList<int, (MethodInvoker, object)> values)
    {
        var (attribute, text) = xml.Name == "pointer" ? (nameof(Element.IgnoresPointer), xml.Value == "ignore" ? "true" : xml.Value) : (xml.Name, xml.Value);
        var property = type.Find(attribute);
        try
        {
            if (property < 0) Report($"there is no attribute \"{xml.Name}\"");
            else values[property] = type.Read(property, text);
        }
        catch (FormatException exception)
        {
            Report($"{xml.Name}: {exception.Message}");
        }
    }
}
