namespace Selvane;

/// <summary>Something that lasts on a character, for good or ill.</summary>
public sealed class EffectsPrefabData : IPictured
{
    public int id { get; set; }
    public string? name { get; set; }
    [MemoryOnly] public Sprite? icon { get; set; }
    public string iconData { get; set; } = "";
    public string? iconPath { get; set; } = "";
    [MemoryOnly] public bool iconloaded { get; set; }
    public string? tooltip { get; set; }
    public long date { get; set; }
    /// <summary>Whether players see it.</summary>
    public bool show { get; set; } = true;
    public bool isBuff { get; set; }
    public int stackLimit { get; set; } = 1;
    public bool stackTime { get; set; }
    public bool allowMultiple { get; set; }

    public static EffectsPrefabData Read(DefinitionRow row) => new()
    {
        id = row.Int("id"),
        name = row.Text("name"),
        iconPath = row.TextOrNone("icon"),
        tooltip = row.Text("tooltip"),
        isBuff = row.Flag("buff"),
        stackLimit = row.Int("stackL"),
        stackTime = row.Flag("stackT"),
        allowMultiple = row.Flag("aM"),
        show = !row.Has("show") || row.Flag("show"),
        date = row.Long("date"),
    };

    public SelvaneEffect Make() => new()
    {
        id = id,
        name = name ?? "",
        tooltip = tooltip ?? "",
        isBuff = isBuff,
        show = show,
        stackLimit = stackLimit,
        stackTime = stackTime,
        allowMultiple = allowMultiple,
    };
}
