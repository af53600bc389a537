namespace Selvane;

public sealed class CurrencyPrefabData : IPictured
{
    public int id { get; set; } = -1;
    public string name { get; set; } = "";
    public string description { get; set; } = "";
    [MemoryOnly] public Sprite? icon { get; set; }
    public string iconData { get; set; } = "";
    public string? iconPath { get; set; } = "";
    [MemoryOnly] public bool iconloaded { get; set; }
    /// <summary>Currencies of one group are shown side by side.</summary>
    public int group { get; set; } = 1;
    public int position { get; set; } = 1;
    /// <summary>The next larger currency; -1 for none.</summary>
    public int convertsTo { get; set; } = -1;
    /// <summary>How much of this one makes one of the next.</summary>
    public int conversionAmountReq { get; set; } = 1;
    public long max { get; set; } = 999999;
    public long date { get; set; }

    public static CurrencyPrefabData Read(DefinitionRow row) => new()
    {
        id = row.Int("id"),
        name = row.Text("name"),
        iconPath = row.TextOrNone("icon"),
        description = row.Text("desc"),
        max = row.Long("max"),
        group = row.Int("group"),
        position = row.Int("pos"),
        convertsTo = row.Int("convId"),
        conversionAmountReq = row.Int("convAmo"),
        date = row.Long("date"),
    };

    public Currency Make() => new()
    {
        id = id,
        name = name,
        group = group,
        position = position,
        convertsTo = convertsTo,
        conversionAmountReq = conversionAmountReq,
        max = max,
    };
}
