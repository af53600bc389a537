namespace Selvane;

/// <summary>A people that players can belong to.</summary>
public sealed class RaceData : IPictured
{
    public int id { get; set; } = -1;
    public string name { get; set; } = "";
    public string description { get; set; } = "";
    [MemoryOnly] public Sprite? icon { get; set; }
    [MemoryOnly] public bool iconloaded { get; set; }
    public string iconData { get; set; } = "";
    public string? iconPath { get; set; } = "";
    /// <summary>The classes open to this race, by id.</summary>
    public Dictionary<int, ClassData> classList { get; set; } = [];
    public long date { get; set; }
}
