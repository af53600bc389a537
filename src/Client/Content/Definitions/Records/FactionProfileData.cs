namespace Selvane;

public sealed class FactionProfileData : IDefinition
{
    public int id { get; set; }
    public string? name { get; set; }
    public string? color { get; set; }
    [MemoryOnly] public Sprite? icon { get; set; }
    public string iconData { get; set; } = "";
    public string? iconPath { get; set; } = "";
    public long date { get; set; }

    public static FactionProfileData Read(DefinitionRow row) => new()
    {
        id = row.Int("id"),
        name = row.Text("name"),
        color = row.Text("color"),
        iconPath = row.TextOrNone("icon"),
        iconData = row.Picture("icon2"),
        date = row.Long("date"),
    };
}
