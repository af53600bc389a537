namespace Selvane;

/// <summary>A stat, and how its values are shown: servers send them as whole numbers.</summary>
public sealed class StatProfileData : IDefinition
{
    public int id { get; set; } = -1;
    public string name { get; set; } = "";
    /// <summary>Decimals shown.</summary>
    public int precision { get; set; }
    /// <summary>A stored value is divided by this to be shown.</summary>
    public float division { get; set; } = 1;
    public long date { get; set; }

    public static StatProfileData Read(DefinitionRow row) => new()
    {
        id = row.Int("id"),
        name = row.Text("name"),
        precision = row.Int("prec"),
        division = MathF.Pow(10, row.Int("prec")),
        date = row.Long("date"),
    };
}
