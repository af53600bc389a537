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
}
