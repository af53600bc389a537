namespace Selvane;

// What can be built at all. The definition server tells, and the client keeps it between runs.
public sealed partial class WorldBuilder
{
    /// <summary>In place of a category: everything that the active claim has room for.</summary>
    public const int EveryCategory = -2;

    readonly Dictionary<int, SelvaneBuildObjectTemplate> buildObjectTemplates = [];

    static SelvanePrefabManager Definitions => SelvanePrefabManager.Instance!;

    public SelvaneBuildObjectTemplate? GetBuildObjectTemplate(int templateID)
    {
        if (buildObjectTemplates.TryGetValue(templateID, out var known)) return known;
        if (Definitions.LoadBuildObject(templateID) is { } defined) return buildObjectTemplates[templateID] = defined;
        Log.Error($"Build Object Template not found {templateID}");
        return null;
    }

    public SelvaneBuildObjectTemplate? GetBuildObjectTemplate(ClaimObject piece) => GetBuildObjectTemplate(piece.templateID);

    /// <summary>The pieces that can be built on the active claim, by its building category.</summary>
    public List<SelvaneBuildObjectTemplate> GetBuildObjectsOfCategory(int category, bool nonItemsOnly) =>
        Offer(category, nonItemsOnly, template => template.category == category);

    /// <summary>The same by what kind of object it is. One can be of several.</summary>
    public List<SelvaneBuildObjectTemplate> GetBuildObjectsOfObjectCategory(int category, bool nonItemsOnly) =>
        Offer(category, nonItemsOnly, template => template.objectCategory.Contains(category));

    List<SelvaneBuildObjectTemplate> Offer(int category, bool nonItemsOnly, Predicate<SelvaneBuildObjectTemplate> fits)
    {
        if (activeClaim is not { } claim) return [];
        bool HasRoom(SelvaneBuildObjectTemplate template) => claim.limits.Count == 0 || claim.limits.ContainsKey(template.category);
        return [.. buildObjectTemplates.Values.Where(template => (fits(template) || category == EveryCategory && HasRoom(template))
            && MayStandOn(template, claim) && !(nonItemsOnly && template.onlyAvailableFromItem))];
    }

    /// <summary>Whether a claim is of a type for which something is made. "Any" goes with all others.</summary>
    public bool MayStandOn(SelvaneBuildObjectTemplate template, Claim claim)
    {
        if (template.validClaimTypes.Contains(claim.claimType)) return true;
        var any = GetAnyClaimType();
        return claim.claimType == any || template.validClaimTypes.Contains(any);
    }

    [Notice]
    public void ClientReady()
    {
        Log.Info("WorldBuilder ClientReady");
        SelvaneNetworkHelper.Instance!.RegisterPrefabMessageHandler("BuildingObject", HandleBuildObjectPrefabData);
        SelvaneNetworkHelper.Instance.RegisterPrefabMessageHandler("BuildingObjectIcon", HandleBuilObjIcon);
    }

    public void HandleBuildObjectPrefabData(Dictionary<string, EncodedValue> properties) =>
        DefinitionReply.Read("Exception loading building object prefab data ", () =>
    {
        if (!Definitions.ReceiveBuildObjects(properties)) return;
        buildObjectTemplates.Clear();
        foreach (var template in Definitions.LoadAllBuildObject()) buildObjectTemplates[template.id] = template;
        SelvaneEventSystem.DispatchEvent(EVENTS.BUILDER_UPDATE, "");
    });

    public void HandleBuilObjIcon(Dictionary<string, EncodedValue> properties) =>
        DefinitionReply.Read("Exception loading building object icon prefab data ", () =>
    {
        Definitions.ReceiveBuildObjectIcons(properties);
        SelvaneEventSystem.DispatchEvent(EVENTS.BUILDER_ICON_UPDATE, "");
    });
}
