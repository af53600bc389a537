namespace Diya;

// A name means the nearest element that has it: at or below the one that speaks, else below its parent, and so on up to the layout's root.
sealed partial class CanvasBuilder
{
    const string AllChildren = "/*";

    object? Resolve(SceneObject from, LayoutMember member, string text) => member.ItemType is not { } itemType
        ? text == "" ? null : PartOf(Named(from, text), member.Type)
        : LayoutValues.ListOf(member.Type, LayoutValues.Items(text).SelectMany(name => AllNamed(from, name)).Select(one => PartOf(one, itemType)));

    IEnumerable<SceneObject> AllNamed(SceneObject from, string name) =>
        name.EndsWith(AllChildren) ? Named(from, name[..^AllChildren.Length]).Children : [Named(from, name)];

    SceneObject Named(SceneObject from, string path)
    {
        if (path == ".") return from;
        var steps = path.Split('/', 2);
        foreach (var around in Outwards(from))
        {
            var first = around.FindNearest(steps[0]) ?? hosts.Keys.FirstOrDefault(made => hosts[made] == around && made.Name == steps[0]);
            if ((steps.Length == 1 ? first : first?.Find(steps[1])) is { } found) return found;
        }
        return Resources.Load<Template>(path)?.Sample ?? throw new FormatException($"there is no element \"{path}\"");
    }

    IEnumerable<SceneObject> Outwards(SceneObject from)
    {
        for (var at = from; at is not null; at = at == root ? null : at.Parent ?? hosts.GetValueOrDefault(at)) yield return at;
    }

    /// <summary>The element itself, or the first such component at or below it: a button's name also means its caption.</summary>
    static EngineObject PartOf(SceneObject element, Type type) => type == typeof(SceneObject) ? element
        : element.Tree().SelectMany(one => one.Components).FirstOrDefault(type.IsInstanceOfType)
        ?? throw new FormatException($"\"{element.Name}\" has no {type.Name}");

    /// <summary>Calls such as "Close", "Choose(2)" or "Purse.Toggle", with commas between them.</summary>
    void Bind(Component source, LayoutMember happening, string text)
    {
        foreach (var written in LayoutValues.Items(text))
        {
            var (call, argument) = written.EndsWith(')') && written.Split('(', 2) is [var left, var right] ? (left, right[..^1]) : (written, null);
            var dot = call.LastIndexOf('.');
            var asked = dot < 0 ? Outwards(source.Object) : [Named(source.Object, call[..dot])];
            var binding = new LayoutCall { Source = source, Event = happening.Name, Method = call[(dot + 1)..], Argument = argument };
            binding.Target = asked.SelectMany(one => one.Components).FirstOrDefault(part => part != source && binding.ListenerOn(part) is not null)
                ?? throw new FormatException($"nothing here has a \"{written}\" that it could call");
            source.Object.Add<LayoutCall>(made => made.TakeOver(binding)).Connect();
        }
    }
}
