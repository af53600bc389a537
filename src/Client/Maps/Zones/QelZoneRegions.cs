namespace Qel;

/// <summary>The named parts of each map's safe area, as rectangles of its zone field's cells.</summary>
public sealed class QelZoneRegions
{
    public sealed class Map
    {
        public string? mapName;
        public int mapId;
        public Region?[] regions = [];
    }

    public sealed class Region
    {
        public string? name, nameEs;
        /// <summary>The first and the last column and row.</summary>
        public int x0, x1, z0, z1;
        /// <summary>Where regions overlap, the one whose centre is nearer counts.</summary>
        public int cx, cz;
        public int cells;
    }

    public Map[] maps = [];

    public Map? Find(OndaraZoneField? field)
    {
        if (field is null) return null;
        foreach (var map in maps)
        {
            var hasItsName = !string.IsNullOrEmpty(map.mapName) && map.mapName.Equals(field.mapName, StringComparison.OrdinalIgnoreCase);
            if (hasItsName || map.mapId != 0 && map.mapId == field.mapId) return map;
        }
        return null;
    }

    /// <summary>The number of the region that a point lies in; -1 for none.</summary>
    public static int Resolve(Map? map, OndaraZoneField? field, Vector3 point)
    {
        if (map is null || field is null || !field.WorldToCell(point, out var x, out var z)) return -1;
        var (best, nearest) = (-1, long.MaxValue);
        for (var i = 0; i < map.regions.Length; i++)
        {
            if (map.regions[i] is not { } region || x < region.x0 || x > region.x1 || z < region.z0 || z > region.z1) continue;
            long across = (long)x - region.cx, along = (long)z - region.cz, away = across * across + along * along;
            if (away < nearest) (best, nearest) = (i, away);
        }
        return best;
    }
}
