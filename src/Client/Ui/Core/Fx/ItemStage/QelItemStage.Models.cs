using System.Globalization;
using Selvane;

namespace Qel;

// Which model stands for an item.
public sealed partial class QelItemStage
{
    const string Folder = "Resources/", Ending = ".prefab";

    static Dictionary<int, string>? catalog;

    /// <summary>The path of the model that an item is shown with; null when it has none of its own.</summary>
    public static string? CatalogPath(int templateId) => (catalog ??= ReadCatalog()).GetValueOrDefault(templateId);

    static Dictionary<int, string> ReadCatalog()
    {
        var paths = new Dictionary<int, string>();
        // Comments and empty lines do not begin with a number.
        foreach (var line in (Resources.Load<string>("QelCraftModels") ?? "").Split('\n'))
        {
            if (line.Split('|', StringSplitOptions.TrimEntries) is [var first, _, _, { Length: > 0 } path, ..]
                && int.TryParse(first, CultureInfo.InvariantCulture, out var id)) paths[id] = path;
        }
        Log.Info($"[QEL Craft] model catalog: {paths.Count} craftables carry a model of their own.");
        return paths;
    }

    /// <summary>"Items/Sword" for "Assets/Resources/Items/Sword.prefab"; null for what names nothing among the resources.</summary>
    public static string? ResourcePathOf(string? authoredPath)
    {
        var path = authoredPath ?? "";
        if (path.IndexOf(Folder, StringComparison.OrdinalIgnoreCase) is >= 0 and var at) path = path[(at + Folder.Length)..];
        if (path.EndsWith(Ending, StringComparison.OrdinalIgnoreCase)) path = path[..^Ending.Length];
        return Harmless(path);
    }

    /// <summary>Paths come from the server: none may lead upwards, or begin at a root or a drive.</summary>
    static string? Harmless(string? path) =>
        path is null or "" or ['/' or '\\', ..] || path.Contains(':') || path.Split('/', '\\').Contains("..") ? null : path;

    static Template? LoadTemplate(string? path) => Resources.Load<Template>(Harmless(path));

    /// <summary>The name of the part of a body that shows a display.</summary>
    public static string? PartName(EquipmentDisplay display) => display.ChildName is { Length: > 0 } name ? name : null;

    /// <summary>The display that needs a body to be seen; null for an item that is shown by itself.</summary>
    public static EquipmentDisplay? WornDisplay(Template? template)
    {
        var displays = DisplaysOf(template);
        if (displays.Find(one => one is { equipDisplayType: EquipDisplayType.ModularArmor, model: null }) is { } armour) return armour;
        if (displays.Exists(one => one is { equipDisplayType: EquipDisplayType.AttachedObject, model: not null })) return null;
        return displays.Find(one => one.equipDisplayType == EquipDisplayType.ActivatedModel && PartName(one) is not null);
    }

    public static Template? MeshOf(Template? template) => DisplaysOf(template).Find(one => one.model is not null)?.model;

    static List<EquipmentDisplay> DisplaysOf(Template? template) => [.. template?.Sample.GetAll<EquipmentDisplay>() ?? []];
}
