using System.Xml;
using System.Xml.Linq;

namespace Diya;

/// <summary>The canvas layouts of the game's content. Each is a template: <c>Resources.Load&lt;Template&gt;("canvas/purse")</c>.</summary>
public static class CanvasLayouts
{
    internal const string Folder = "canvas";

    static readonly Dictionary<string, XElement> parsed = [];

    /// <summary>Reads a layout's text. What is wrong in it is named in the log with its line; the rest is there.</summary>
    public static Template Parse(string text, string name = "layout") => Make(name, new CanvasLayoutReader(Fault.Log).ReadText(text, name));

    /// <summary>Builds every layout and tells what is wrong in it: for a test that guards all of them.</summary>
    internal static List<Fault> Check()
    {
        var faults = new List<Fault>();
        parsed.Clear();
        var reader = new CanvasLayoutReader(faults.Add);
        var all = Resources.FilesBelow(Folder).ToDictionary(path => path, reader.ReadFile);

        // One that others use may refer to what stands around it there.
        foreach (var (path, plan) in all)
            if (!reader.Used.Contains(path)) SceneObject.BuildApart(path, root => CanvasBuilder.Build(plan!, root, faults.Add));
        return [.. faults.Distinct()];
    }

    /// <summary>Null when there is no such file.</summary>
    internal static XElement? Find(string path, Action<Fault> report) =>
        parsed.GetValueOrDefault(path) ?? (Resources.Load<string>(path) is { } text ? parsed[path] = ToTree(text, path + ".xml", report) : null);

    /// <summary>Reads a layout's tags; of a text that breaks off, all that stand before the fault.</summary>
    internal static XElement ToTree(string text, string file, Action<Fault> report)
    {
        var top = new XElement("Top");
        using var xml = XmlReader.Create(new StringReader(text), new() { IgnoreComments = true, IgnoreWhitespace = true });
        var place = (IXmlLineInfo)xml;
        try
        {
            for (var open = top; xml.Read();)
            {
                if (xml.NodeType == XmlNodeType.EndElement) open = open.Parent!;
                else if (xml.NodeType == XmlNodeType.Text)
                    report(new(file, place.LineNumber, $"\"{xml.Value.Trim()}\" stands outside of any attribute"));
                else if (xml.NodeType == XmlNodeType.Element) open = Open(xml, open, file);
            }
        }
        catch (XmlException exception)
        {
            report(new(file, exception.LineNumber, exception.Message));
        }
        return top;
    }

    /// <summary>Adds the tag that was just begun, and answers what the next one belongs into.</summary>
    static XElement Open(XmlReader xml, XElement parent, string file)
    {
        var tag = new XElement(xml.LocalName);
        var isEmpty = xml.IsEmptyElement;
        tag.AddAnnotation(new LayoutPlace(file, ((IXmlLineInfo)xml).LineNumber));
        while (xml.MoveToNextAttribute()) tag.SetAttributeValue(xml.LocalName, xml.Value);
        parent.Add(tag);
        return isEmpty ? parent : tag;
    }

    /// <summary>One that is read when something is first made of it: settings name layouts that only one set-up shows.</summary>
    static Template? Late(string path)
    {
        if (Resources.Load<string>(path) is null) return null;
        BoxPlan? plan = null;
        return new(Path.GetFileName(path),
            root => CanvasBuilder.Build(plan ??= new CanvasLayoutReader(Fault.Log).ReadFile(path)!, root, Fault.Log));
    }

    static Template Make(string path, BoxPlan plan) => new(Path.GetFileName(path), root => CanvasBuilder.Build(plan, root, Fault.Log));

    [OnLoad(StartStep.EngineParts)]
    static void Reset()
    {
        parsed.Clear();
        Resources.AddMaker(Folder + "/", Late);
    }
}
