namespace Selvane;

/// <summary>A class as one race has it.</summary>
public sealed class ClassData : IIcon
{
    public int id { get; set; } = -1;
    public string name { get; set; } = "";
    public string description { get; set; } = "";
    [MemoryOnly] public Sprite? icon { get; set; }
    public string iconData { get; set; } = "";
    public string? iconPath { get; set; } = "";
    [MemoryOnly] public bool iconloaded { get; set; }
    /// <summary>The genders open to this race and class, by id.</summary>
    public Dictionary<int, GenderData> genderList { get; set; } = [];
}
