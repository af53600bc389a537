using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Diya;

/// <summary>Turns the tags of a canvas layout into a plan. It goes on after a fault: an unknown tag becomes a plain box.</summary>
sealed partial class CanvasLayoutReader(Action<Fault> report)
{
    const string Kit = CanvasLayouts.Folder + "/kit/";

    /// <summary>The layout that is being read: what it was given, the variables it knows, and where the children of its use go.</summary>
    sealed class Scope(TemplateUse use, Variables variables)
    {
        public TemplateUse Use => use;
        public Variables Variables => variables;
        public BoxPlan? Inside { get; set; }
    }

    /// <summary>The layouts that those read so far have used.</summary>
    public HashSet<string> Used { get; } = new(StringComparer.OrdinalIgnoreCase);

    public BoxPlan? ReadFile(string path) => CanvasLayouts.Find(path, report) is { } top ? Read(top, new([], [], 0), out _) : null;
    public BoxPlan ReadText(string text, string name) => Read(CanvasLayouts.ToTree(text, name, report), new([], [], 0), out _);

    BoxPlan Read(XElement top, TemplateUse use, out BoxPlan inside)
    {
        var layout = top.Elements().FirstOrDefault();
        if (layout is not { Name.LocalName: "CanvasLayout" } || layout.Elements().Count() != 1)
        {
            if (layout is not null) Report(layout, "a layout is one box within <CanvasLayout>");
            if (layout is not { HasElements: true }) return inside = new();
        }
        var scope = new Scope(use, VariablesOf(layout));
        var plan = ReadBox(layout.Elements().First(), scope);
        inside = scope.Inside ?? plan;
        return plan;
    }

    Variables VariablesOf(XElement layout)
    {
        var variables = Variables.None;
        foreach (var name in (layout.Attribute("sheets")?.Value ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (Resources.Load<StyleSheet>(name) is { } sheet) variables = new(sheet.Variables, variables);
            else Report(layout, $"there is no style sheet \"{name}\"");
        }
        return variables;
    }

    BoxPlan ReadBox(XElement tag, Scope scope)
    {
        var attributes = Attributes(tag, scope);
        var plan = new BoxPlan();
        var inside = plan;
        if (tag.Name != "Box")
        {
            var path = tag.Name == "Use" && attributes.Remove("layout", out var named) ? named : KitPath(tag);
            plan = ReadUse(tag, path, attributes, scope, out inside);
        }
        if (attributes.Remove("inside")) scope.Inside = inside;

        // The components first, since an attribute of the box may mean one of them.
        var components = tag.Elements().Where(IsComponent).Select(part => (Tag: part, Owner: AddComponent(plan, part))).ToArray();
        foreach (var (name, text) in attributes) Set(plan, null, name, text, tag);
        foreach (var (part, owner) in components)
        {
            foreach (var (name, text) in Attributes(part, scope)) Set(plan, owner, name, text, part);
        }
        foreach (var child in tag.Elements().Where(child => !IsComponent(child))) ReadChild(child, scope, plan, inside);
        return plan;
    }

    void ReadChild(XElement tag, Scope scope, BoxPlan plan, BoxPlan inside)
    {
        if (tag.Name == "Template") plan.Templates.AddRange(tag.Elements().Select(template => ReadBox(template, scope)));
        else if (tag.Name != "All") inside.Children.Add(ReadBox(tag, scope));
        else inside.Children.AddRange(Resources.FilesBelow(tag.Attribute("of")?.Value ?? "?")
            .Select(path => ReadUse(tag, path, [], scope, out _)));
    }

    /// <summary>Takes out of the attributes what the used layout asks for.</summary>
    BoxPlan ReadUse(XElement tag, string path, Dictionary<string, string> attributes, Scope scope, out BoxPlan inside)
    {
        var top = CanvasLayouts.Find(path, report);
        if (top is null || scope.Use.Depth >= TemplateUse.Deepest)
        {
            Report(tag, top is not null ? $"the layout \"{path}\" uses itself"
                : tag.Name == "Use" ? $"there is no layout \"{path}\"" : $"there is no component \"{tag.Name}\", and no layout \"{path}\"");
            foreach (var name in attributes.Keys.Where(name => name != "name").ToArray()) attributes.Remove(name);
            return inside = new();
        }
        Used.Add(path);
        var use = new TemplateUse(attributes, [], scope.Use.Depth + 1);
        var plan = Read(top, use, out inside);
        foreach (var taken in attributes.Keys.Except(use.Unused).ToArray()) attributes.Remove(taken);
        return plan;
    }

    /// <summary>
    /// A tag's attributes, filled in. One that comes out empty is left out, so that a layout can pass on what it may not be given.
    /// </summary>
    Dictionary<string, string> Attributes(XElement tag, Scope scope)
    {
        var attributes = new Dictionary<string, string>();
        foreach (var attribute in tag.Attributes())
        {
            try
            {
                var text = scope.Variables.Fill(scope.Use.Fill(attribute.Value));
                if (text.Length > 0 || attribute.Value.Length == 0) attributes[attribute.Name.LocalName] = text;
            }
            catch (FormatException exception)
            {
                Report(tag, $"{attribute.Name}: {exception.Message}");
            }
        }
        return attributes;
    }

    static int AddComponent(BoxPlan plan, XElement tag)
    {
        var type = LayoutMember.ComponentNamed(tag.Name.LocalName)!;
        if (type.IsDefined(typeof(RepeatableAttribute), inherit: true) || !plan.Components.Contains(type)) plan.Components.Add(type);
        return plan.Components.LastIndexOf(type);
    }

    /// <summary>Without an owner, the attribute is for the box, or else for the first of its components that has such a member.</summary>
    void Set(BoxPlan plan, int? owner, string name, string text, XElement tag)
    {
        Type[] types = [typeof(BoxShorthands), typeof(CanvasBox), .. plan.Components];
        for (var at = owner ?? BoxPlan.Setting.Shorthand; at <= (owner ?? plan.Components.Count - 1); at++)
        {
            if (LayoutMember.Find(types[at - BoxPlan.Setting.Shorthand], name) is not { } member) continue;
            if (at == BoxPlan.Setting.Box && member.Name == nameof(Component.Enabled)) continue;
            try
            {
                // Before all that reads the box, or the stack around it would have taken its anchors by then.
                var place = member.Name != nameof(CanvasBox.IsLoose) ? plan.Settings.Count
                    : plan.Settings.FindLastIndex(earlier => earlier.Member.Name == member.Name) + 1;
                var value = member.IsLate ? null : LayoutValues.Read(member.Type, text);
                plan.Settings.Insert(place, new(at, member, text, value, PlaceOf(tag)));
            }
            catch (FormatException exception)
            {
                Report(tag, $"{name}: {exception.Message}");
            }
            return;
        }
        Report(tag, $"there is no attribute \"{name}\"");
    }

    static bool IsComponent(XElement tag) =>
        LayoutMember.ComponentNamed(tag.Name.LocalName) is not null && Resources.Load<string>(KitPath(tag)) is null;

    static string KitPath(XElement tag) => Kit + WordStarts().Replace(tag.Name.LocalName, "-$0").ToLowerInvariant();
    static LayoutPlace PlaceOf(XElement tag) => tag.Annotation<LayoutPlace>()!;
    void Report(XElement tag, string what) => report(PlaceOf(tag).Fault(what));

    [GeneratedRegex("(?<=.)[A-Z]")]
    private static partial Regex WordStarts();
}
