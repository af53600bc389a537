namespace Selvane;

/// <summary>One variety of a resource node, with its two pictures.</summary>
public sealed class RecourceNodeProfileSettingData
{
    public int id { get; set; } = -1;
    /// <summary>Shown at the pointer over such a node.</summary>
    [MemoryOnly] public Texture? cursorIcon { get; set; }
    public string cursorIconData { get; set; } = "";
    public string? cursorIconPath { get; set; } = "";
    /// <summary>Shown for the node in windows.</summary>
    [MemoryOnly] public Sprite? selectedIcon { get; set; }
    public string selectedIconData { get; set; } = "";
    public string? selectedIconPath { get; set; } = "";
    [MemoryOnly] public bool iconloaded { get; set; }
    public long date { get; set; }

    /// <summary>Reads a variety; its row also holds the "pid" and the "date" of its profile.</summary>
    public static RecourceNodeProfileSettingData Read(DefinitionRow row) => new()
    {
        id = row.Int("set"),
        cursorIconPath = row.TextOrNone("iconc"),
        cursorIconData = row.Picture("iconc2"),
        selectedIconPath = row.TextOrNone("icons"),
        selectedIconData = row.Picture("icons2"),
    };
}
