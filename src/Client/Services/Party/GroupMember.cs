namespace Selvane;

/// <summary>Somebody else in the player's party, who may be far out of sight.</summary>
public sealed class GroupMember
{
    public required OID oid;
    public required string name;
    /// <summary>Whether the member is online, as the server counts it.</summary>
    public int status;
    /// <summary>The party's messages do not tell them.</summary>
    public int raceID, classID;
    /// <summary>The stats by their names, "level", "effects" and "portrait". Under a name with "_t" stands when that value came.</summary>
    public readonly Dictionary<string, EncodedValue> properties = [];

    /// <summary>A stat as the player is to read it; 0 when it is not known.</summary>
    public float GetPropertyStatWithPrecision(string propName)
    {
        if (properties.TryGetValue(propName, out var value))
            return SelvanePrefabManager.Instance?.GetStatValueWithPrecision(propName, value.ToInt()) ?? value.ToInt();
        SelvaneLogger.LogWarning($"Property {propName}");
        return 0;
    }

    internal static GroupMember Read(ReplyReader entry)
    {
        var member = new GroupMember { oid = entry.Need<OID>("memberOid"), status = entry.Need<int>("status"), name = entry.Need<string>("name") };
        foreach (var (stat, value) in StatsOf(entry).Where(stat => stat.Name != "effects")) member.properties[stat] = value;
        member.TakeLooks(entry);
        return member;
    }

    internal void Update(ReplyReader change)
    {
        var stats = StatsOf(change);
        status = change.Optional("status", status);
        foreach (var (stat, value) in stats) (properties[stat], properties[$"{stat}_t"]) = (value, (float)Clock.Time);
        TakeLooks(change);
    }

    static (string Name, EncodedValue Value)[] StatsOf(ReplyReader entry) =>
        [.. entry.NeedRows("statCount").Select(row => (entry.Need<string>($"stat{row}"), entry[$"stat{row}Value"]))];

    void TakeLooks(ReplyReader entry)
    {
        foreach (var key in (ReadOnlySpan<string>)["level", "effects", "portrait"])
            if (entry.Has(key)) properties[key] = entry[key];
        if (entry.Has("effects")) properties["effects_t"] = (float)Clock.Time;
    }
}
