/*
 * Turns the XML text of a layout into a tree of LayoutPart records, from which elements can be
 * made again and again. The static Read opens a reader for each text; ReadParts and ReadPart then
 * call each other down the tree, all moving the same forward-only XmlReader, so each must leave it
 * where the next expects it. ReadUse takes in another layout by calling Read again, with a
 * TemplateUse that carries the given attributes and children. Faults go to the report callback and
 * reading goes on, but malformed XML ends the text it stands in.
 */
using System.Reflection;
using System.Xml;

namespace Diya;

/// <summary>Reads layout documents. It goes on after a fault: an unknown element becomes a plain one.</summary>
sealed class LayoutReader
{
    readonly XmlReader xml;
    readonly IXmlLineInfo place;
    readonly string file;
    readonly TemplateUse use;
    readonly Action<Fault> report;

    LayoutReader(XmlReader xml, string file, TemplateUse use, Action<Fault> report)
    {
        this.xml = xml;
        place = (IXmlLineInfo)xml;
        this.file = file;
        this.use = use;
        this.report = report;
    }

    public static Layout Read(string text, string file, Action<Fault> report)
    {
        var (sheets, parts) = Read(text, file, TemplateUse.None, report);
        return new(file, text, sheets, parts);
    }

    static (string[] Sheets, LayoutPart[] Parts) Read(string text, string file, TemplateUse use, Action<Fault> report)
    {
        using var xml = XmlReader.Create(new StringReader(text),
            new() { IgnoreComments = true, IgnoreWhitespace = true, IgnoreProcessingInstructions = true });
        var reader = new LayoutReader(xml, file, use, report);
        string[] sheets = [];
        var parts = new List<LayoutPart>();
        try
        {
            xml.MoveToContent();
            if (xml.Name != "Layout") reader.Report($"it begins with <{xml.Name}>, not with <Layout>");
            sheets = Words(xml.GetAttribute("sheets") ?? "");
            foreach (var sheet in sheets)
                if (!DocumentFiles.HasSheet(sheet)) reader.Report($"there is no style sheet \"{sheet}\"");
            reader.ReadParts(parts);
        }
        catch (XmlException exception)
        {
            // Only finished top-level elements are in the list by now: one that was still open is
            // lost with its children, while the sheets stay.
            report(new(file, exception.LineNumber, exception.Message));
        }
        return (sheets, [.. parts]);
    }

    static string[] Words(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    void Report(string what) => report(new(file, place.LineNumber, what));

    /// <summary>Reads the children of the element that was just begun.</summary>
    void ReadParts(List<LayoutPart> parts)
    {
        // An empty element has no end tag to stop at, so the loop would take its siblings for
        // children. The reader must stand on the element, not on an attribute, for this test to
        // hold.
        if (xml.IsEmptyElement) return;
        while (xml.Read() && xml.NodeType != XmlNodeType.EndElement)
        {
            if (xml.NodeType == XmlNodeType.Element) parts.Add(ReadPart());
            else Report($"\"{xml.Value.Trim()}\" stands outside of any attribute");
        }
    }

    LayoutPart ReadPart()
    {
        if (xml.Name == "Use") return ReadUse();
        string name = "", classes = "";
        var holdsInside = false;
        var type = ElementType.Named(xml.Name);
        if (type is null)
        {
            Report($"there is no element type \"{xml.Name}\"");
            type = ElementType.Plain;
        }
        // Sorted by the property's place in its type, so values are set in that order, however the
        // attributes are written. Of Show-Title and ShowTitle on one element, the later wins.
        var values = new SortedList<int, (MethodInvoker, object)>();
        while (xml.MoveToNextAttribute())
        {
            switch (xml.Name)
            {
                case "name": name = use.Fill(xml.Value); break;
                case "class": classes = use.Fill(xml.Value); break;
                case "inside" when xml.Value == "here": holdsInside = true; break;
                default: ReadValue(type, values); break;
            }
        }
        xml.MoveToElement();
        var parts = new List<LayoutPart>();
        ReadParts(parts);
        if (holdsInside)
        {
            // These follow the element's own children. The flag reaches the ReadUse that began
            // this template, which then does not add them again.
            parts.AddRange(use.Inside);
            use.HasPlacedInside = true;
        }
        return new(type, name, Words(classes), [.. values.Values], [.. parts]);
    }

    /// <summary>
    /// A layout within this one. When it is a single element, it becomes that element, with the name given here and the classes of both;
    /// else an element around all of it.
    /// </summary>
    LayoutPart ReadUse()
    {
        string name = "", classes = "", layout = "";
        var given = new Dictionary<string, string>();
        while (xml.MoveToNextAttribute())
        {
            var value = use.Fill(xml.Value);
            switch (xml.Name)
            {
                case "name": name = value; break;
                case "class": classes = value; break;
                case "layout": layout = value; break;
                default: given[xml.Name] = value; break;
            }
        }
        xml.MoveToElement();
        // Kept now, because reading the children moves the reader past the line that the faults
        // below should name.
        var line = place.LineNumber;
        var inside = new List<LayoutPart>();
        // Filled with the values of the layout they are written in, not with those given to the
        // template.
        ReadParts(inside);
        var template = DocumentFiles.TextOfLayout(layout);
        // Depth grows by 1 with each layout inside another, which ends a layout that uses itself.
        // The given children still appear, in a plain element.
        if (template is null || use.Depth >= TemplateUse.Deepest)
        {
            report(new(file, line, template is null ? $"there is no layout \"{layout}\"" : $"the layout \"{layout}\" uses itself"));
            return new(ElementType.Plain, name, Words(classes), [], [.. inside]);
        }
        var filled = new TemplateUse(given, [.. inside], use.Depth + 1);
        var (sheets, parts) = Read(template, $"layouts/{layout}.xml", filled, report);
        foreach (var unused in filled.Unused) report(new(file, line, $"the layout \"{layout}\" asks for no \"{unused}\""));
        var part = parts.Length == 1 ? parts[0] : new(ElementType.Plain, "", [], [], parts);
        // A template's single element of class "row", used with class "wide", gets both, "row"
        // first. Its sheets from a Use of its own come after the template's.
        return part with
        {
            Name = name.Length > 0 ? name : part.Name,
            Classes = [.. part.Classes, .. Words(classes)],
            Parts = filled.HasPlacedInside ? part.Parts : [.. part.Parts, .. inside],
            Sheets = [.. sheets, .. part.Sheets],
        };
    }

    void ReadValue(ElementType type, SortedList<int, (MethodInvoker, object)> values)
    {
        var text = use.Fill(xml.Value);
        var attribute = xml.Name;
        // So pointer="ignore" sets IgnoresPointer to true; other text passes unchanged and must
        // read as true or false.
        if (attribute == "pointer") (attribute, text) = (nameof(Element.IgnoresPointer), text == "ignore" ? "true" : text);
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
