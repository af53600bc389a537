namespace Selvane;

/// <summary>A set of equipment slots, by name.</summary>
public sealed class SlotsProfileData : IDefinition
{
    public int id { get; set; }
    public string? name { get; set; }
    public long date { get; set; }
    public List<string> slots { get; set; } = [];
}
