namespace Selvane;

/// <summary>How the client gets and keeps its definitions: "Settings/PrefabManagerSettings".</summary>
public sealed record PrefabManagerSettings
{
    /// <summary>Fetches all icons at the start, behind a screen that counts them.</summary>
    public bool loadOnStartup { get; init; }
    /// <summary>Forgets what earlier runs have stored.</summary>
    public bool forceLoadAllPrefabsFromServer { get; init; }
    /// <summary>Keeps icons in their definitions instead of the icon cache.</summary>
    public bool useOldStoreIconsInDefinitions { get; init; }
}
