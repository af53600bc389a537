namespace Selvane;

public sealed partial class SelvanePrefabManager
{
    bool hasAllStats;

    /// <summary>Its definition was not kept from an earlier run, and may still be on its way.</summary>
    public bool AwaitsStat(string name) => !hasAllStats && GetStatProfile(name) is null;

    /// <summary>The name of a stat that must be known.</summary>
    public string GetStat(int id) => prefabsdatadata.statProfiles[id].name;

    /// <summary>Null when the server has not defined it.</summary>
    public StatProfileData? FindStat(int id) => prefabsdatadata.statProfiles.GetValueOrDefault(id);

    public StatProfileData? GetStatProfile(string name)
    {
        foreach (var stat in prefabsdatadata.statProfiles.Values)
            if (stat.name == name) return stat;
        return null;
    }

    /// <summary>A stored value as it is shown.</summary>
    public float GetStatValueWithPrecision(string name, int value)
    {
        if (GetStatProfile(name) is { } stat)
            return (float)Math.Round((double)(value / stat.division), Math.Clamp(stat.precision, 0, 15), MidpointRounding.ToEven);
        Log.Warning($"No Stat Definition for {name}");
        return value;
    }
}
