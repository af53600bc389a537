namespace Selvane;

/// <summary>A gender as one race and class have it.</summary>
public sealed class GenderData : IIcon
{
    public int id { get; set; } = -1;
    public string name { get; set; } = "";
    /// <summary>The template of the character's body.</summary>
    public string prefab { get; set; } = "";
    [MemoryOnly] public Sprite? icon { get; set; }
    public string iconData { get; set; } = "";
    public string? iconPath { get; set; } = "";
    [MemoryOnly] public bool iconloaded { get; set; }

    /// <summary>Reads a gender from a reply about races, by the number of its row and its own.</summary>
    public static GenderData Read(DefinitionRow reply, string number) => new()
    {
        id = reply.Int($"genId{number}"),
        name = reply.Text($"genName{number}"),
        prefab = reply.Text($"genPrefab{number}"),
        iconPath = reply.TextOrNone($"genIconP{number}"),
        iconData = reply.Picture($"genIcon{number}"),
    };
}
