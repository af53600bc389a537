namespace Qel;

public enum OndaraFindKind { Npc, Mob, Material, Place }

/// <summary>The people and things of a map, each with every spot at which to look for them.</summary>
public sealed class OndaraDirectory
{
    public sealed class Entry
    {
        public string name = "";
        public OndaraFindKind kind = OndaraFindKind.Mob;
        public List<Vector3> positions = [];
        /// <summary>A role or a remark.</summary>
        public string note = "";
        /// <summary>0 for none.</summary>
        public int level;

        public bool CanBeFound => name.Length > 0 && positions.Count > 0;
    }

    public string mapName = "MainWorld";
    public List<Entry> entries = [];

    public IEnumerable<Entry> All(OndaraFindKind kind) => entries.Where(entry => entry.kind == kind && entry.CanBeFound);

    /// <summary>Whether every word of the query stands somewhere in the name.</summary>
    public static bool Matches(string name, string? query) =>
        (query ?? "").Split([' ', '\t'], StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
            .All(word => QelLocalize.Holds(name, word));

    /// <summary>Over the ground. An entry without a spot gives the start, at the largest distance there is.</summary>
    public static Vector3 Nearest(Entry? entry, Vector3 from, out float distance)
    {
        distance = float.MaxValue;
        if (entry is not { positions.Count: > 0 }) return from;
        var nearest = entry.positions.MinBy(position => (position - from).Flat.SquaredLength);
        distance = (nearest - from).Flat.Length;
        return nearest;
    }
}
