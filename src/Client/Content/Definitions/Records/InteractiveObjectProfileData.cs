namespace Selvane;

/// <summary>A kind of thing in the world that players can use, and what they need for it.</summary>
public sealed class InteractiveObjectProfileData : IDefinition
{
    public int id { get; set; }
    public string? name { get; set; }
    public string? interactionType { get; set; }
    public int useLimit { get; set; }
    public int minLevel { get; set; }
    public int maxLevel { get; set; }
    public int questRequirement { get; set; }
    public int itemRequirement { get; set; }
    public int itemCountRequirement { get; set; }
    public bool itemRequirementGet { get; set; } = true;
    public int currencyRequirement { get; set; }
    public int currencyCountRequirement { get; set; }
    public bool currencyRequirementGet { get; set; } = true;
    public string iconData { get; set; } = "";
    public string? iconPath { get; set; } = "";
    public float interactDistance { get; set; }
    public long date { get; set; }

    public static InteractiveObjectProfileData Read(DefinitionRow row) => new()
    {
        id = row.Int("id"),
        name = row.Text("name"),
        interactionType = row.Text("it"),
        minLevel = row.Int("nl"),
        maxLevel = row.Int("ml"),
        useLimit = row.Int("ul"),
        questRequirement = row.Int("qr"),
        itemRequirement = row.Int("ir"),
        itemRequirementGet = row.Flag("irg"),
        itemCountRequirement = row.Int("icr"),
        currencyRequirement = row.Int("cr"),
        currencyRequirementGet = row.Flag("crg"),
        currencyCountRequirement = row.Int("ccr"),
        interactDistance = row.Float("r"),
        iconPath = row.TextOrNone("icon"),
        date = row.Long("date"),
    };
}
