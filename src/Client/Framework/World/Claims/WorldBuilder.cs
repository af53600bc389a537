namespace Selvane;

/// <summary>What players build on their land.</summary>
[Service]
public sealed partial class WorldBuilder : Component
{
    readonly Dictionary<int, SelvaneBuildObjectTemplate> buildObjectTemplates = [];

    /// <summary>By their place in the server's list, not by their ids.</summary>
    public readonly Dictionary<int, OptionChoice> claimTypes = [], buildingCategory = [];

    public static WorldBuilder? Instance { get; private set; }
    public ClaimObject? SelectedObject { get; set; }

    /// <summary>Those that the client knows of.</summary>
    public List<Claim> Claims { get; } = [];

    public Claim? GetClaim(int claimId) => Claims.Find(claim => claim.id == claimId);

    public SelvaneBuildObjectTemplate? GetBuildObjectTemplate(int templateID)
    {
        if (buildObjectTemplates.TryGetValue(templateID, out var known)) return known;
        if (Definitions.LoadBuildObject(templateID) is { } defined) return buildObjectTemplates[templateID] = defined;
        Log.Error($"Build Object Template not found {templateID}");
        return null;
    }

    /// <summary>The name of a category by its id; empty for one that the server has not named.</summary>
    public string GetBuildingCategory(int id) => buildingCategory.Values.FirstOrDefault(category => category.id == id).name ?? "";

    protected override void OnStarted() => Instance ??= this;
}
