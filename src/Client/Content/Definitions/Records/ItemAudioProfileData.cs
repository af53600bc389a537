namespace Selvane;

/// <summary>How an item sounds: each text names a sound.</summary>
public sealed class ItemAudioProfileData : IDefinition
{
    public int id { get; set; }
    public string? name { get; set; }
    public string? use { get; set; }
    public string? drag_begin { get; set; }
    public string? drag_end { get; set; }
    public string? delete { get; set; }
    public string? broke { get; set; }
    public string? pick_up { get; set; }
    public string? fall { get; set; }
    public string? drop { get; set; }
    public long date { get; set; }

    public static ItemAudioProfileData Read(DefinitionRow row) => new()
    {
        id = row.Int("id"),
        name = row.Text("name"),
        use = row.Text("u"),
        drag_begin = row.Text("db"),
        drag_end = row.Text("de"),
        delete = row.Text("d"),
        broke = row.Text("b"),
        pick_up = row.Text("pu"),
        fall = row.Text("f"),
        drop = row.Text("dr"),
        date = row.Long("date"),
    };
}
