namespace Selvane;

public sealed partial class SelvanePrefabManager
{
    readonly Dictionary<int, StatProfileData> statProfiles = [];

    public void SaveStat(StatProfileData stat) => statProfiles[stat.id] = stat;

    public string GetStat(int id) => statProfiles[id].name;

    /// <summary>Null when the server has not defined it.</summary>
    public StatProfileData? FindStat(int id) => statProfiles.GetValueOrDefault(id);

    public StatProfileData? GetStatProfile(string name) => statProfiles.Values.FirstOrDefault(stat => stat.name == name);

    /// <summary>A stored value as it is shown.</summary>
    public float GetStatValueWithPrecision(string name, int value)
    {
        if (GetStatProfile(name) is { } stat) return (float)Math.Round((double)(value / stat.division), stat.precision, MidpointRounding.ToEven);
        Log.Warning($"No Stat Definition for {name}");
        return value;
    }
}
