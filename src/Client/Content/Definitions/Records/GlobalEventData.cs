namespace Selvane;

/// <summary>The emblem of an event that reaches all players.</summary>
public sealed class GlobalEventData : IPictured
{
    public int id { get; set; } = -1;
    [MemoryOnly] public Sprite? icon { get; set; }
    public string iconData { get; set; } = "";
    public string? iconPath { get; set; } = "";
    [MemoryOnly] public bool iconloaded { get; set; }
    public long date { get; set; }

    public static GlobalEventData Read(DefinitionRow row) => new()
    {
        id = row.Int("id"),
        iconPath = row.TextOrNone("icon"),
        date = row.Long("date"),
    };
}
