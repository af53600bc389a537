namespace Selvane;

/// <summary>A people that players can belong to.</summary>
public sealed class RaceData : IPictured
{
    public int id { get; set; } = -1;
    public string name { get; set; } = "";
    public string description { get; set; } = "";
    [MemoryOnly] public Sprite? icon { get; set; }
    [MemoryOnly] public bool iconloaded { get; set; }
    public string iconData { get; set; } = "";
    public string? iconPath { get; set; } = "";
    /// <summary>The classes open to this race, by id.</summary>
    public Dictionary<int, ClassData> classList { get; set; } = [];
    public long date { get; set; }

    /// <summary>Reads all races from a reply, which has a row for each class that a race offers.</summary>
    public static Dictionary<int, RaceData> ReadAll(DefinitionRow reply)
    {
        var races = new Dictionary<int, RaceData>();
        for (int row = 0, count = reply.Count("num"); row < count; row++)
        {
            var id = reply.Int($"raceId{row}");
            if (!races.TryGetValue(id, out var race)) races[id] = race = new() { id = id };
            race.Read(reply, row);
        }
        if (reply.Has("RaceToRemove"))
            foreach (var id in reply.Ids("RaceToRemove")) races.Remove(id);
        return races;
    }

    void Read(DefinitionRow reply, int row)
    {
        name = reply.Text($"raceName{row}");
        description = reply.Text($"raceDesc{row}");
        iconPath = reply.TextOrNone($"raceIconP{row}");
        iconData = reply.Picture($"raceIcon{row}");
        var offered = reply.Int($"classId{row}");
        if (!classList.TryGetValue(offered, out var known)) classList[offered] = known = new() { id = offered };
        known.Read(reply, row);
    }
}
