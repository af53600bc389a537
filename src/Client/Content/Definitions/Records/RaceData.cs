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
        foreach (var row in reply.List("num", static row => row))
        {
            var id = reply.Int($"raceId{row}");
            if (!races.TryGetValue(id, out var race)) races[id] = race = new() { id = id };
            race.name = reply.Text($"raceName{row}");
            race.description = reply.Text($"raceDesc{row}");
            race.iconPath = reply.TextOrNone($"raceIconP{row}");
            race.iconData = reply.Picture($"raceIcon{row}");
            var offered = ClassData.Read(reply, row);
            race.classList[offered.id] = offered;
        }
        if (reply.Has("RaceToRemove"))
            foreach (var id in reply.Ids("RaceToRemove")) races.Remove(id);
        return races;
    }
}
