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
}
