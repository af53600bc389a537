/*
 * Turns map descriptions into the data that the zone, region, music and PvP code reads. FieldOf
 * draws the sanctuaries on a square grid: Grid supplies the empty field, Mark sets a bit for each
 * covered cell, and a coarser table of bytes then holds distances. RegionsOf uses the same Grid
 * and Around, so its frames are counted in the same cells as the bits. Nothing is kept here, and
 * each call builds its result anew.
 */
using static Qel.MapDescription;

namespace Qel;

/// <summary>Works out zone fields, regions, playlists and the table of PvP zones from the maps' files.</summary>
public static class MapZones
{
    const float CellSize = 1.2f;

    public static OndaraZoneField FieldOf(MapDescription map)
    {
        var field = Grid(map);
        var sanctuaries = Array.FindAll(map.Zones, static zone => zone.Kind == ZoneKind.Sanctuary);
        // Without sanctuaries the field has neither layers nor distances, so IsSafe is false
        // everywhere and SignedDistanceToSafe is infinite.
        if (sanctuaries.Length == 0) return field;
        field.layers = [Mark(field, sanctuaries)];
        // OndaraZoneField.Tap works out the same side by the same whole division; the two must
        // agree, or rows are read askew.
        var side = field.grid / field.distanceDownsample;
        field.safeDistance = new byte[side * side];
        for (var i = 0; i < field.safeDistance.Length; i++)
        {
            // The half steps put the sample in the middle of its block, as SignedDistanceToSafe
            // expects. With side 256, sample 257 is column 1, row 1, and lies 1.5 * 4.8 = 7.2 m
            // from the origin on both axes.
            var middle = map.Origin + new Vector3(i % side + 0.5f, 0, i / side + 0.5f) * (CellSize * field.distanceDownsample);
            var cells = sanctuaries.Min(zone => zone.Distance(middle.X, middle.Z)) / CellSize;
            // A point 6 m outside is 5 cells away and is stored as 133. Beyond 128 cells inside or
            // 127 outside the value stays at its limit.
            field.safeDistance[i] = (byte)Math.Clamp(MathF.Round(cells) + OndaraZoneField.DistanceBias, 0, byte.MaxValue);
        }
        return field;
    }

    /// <summary>A map without quarters announces its sanctuaries.</summary>
    internal static QelZoneRegions.Map RegionsOf(MapDescription map)
    {
        var quarters = Array.FindAll(map.Zones, static zone => zone.Kind == ZoneKind.Quarter);
        // Once there is a single quarter, zones of other kinds give no region.
        return new() { mapName = map.Scene, mapId = map.Id,
            regions = [.. (quarters.Length > 0 ? quarters : map.Zones).Select(zone => Around(Grid(map), zone))] };
    }

    internal static QelMusicTable.Entry MusicOf(MapDescription map) => new()
    {
        scenes = [map.Scene],
        outside = Tracks(map.Music.Outside),
        safe = Tracks(map.Music.Safe),
        regions = [.. map.Zones.Select(static zone => new QelMusicTable.RegionMusic { region = zone.Name, tracks = Tracks(zone.Music) })],
    };

    static OndaraZoneField Grid(MapDescription map) => new()
    {
        mapName = map.Scene, mapId = map.Id, grid = (int)MathF.Round(map.Side / CellSize), cellSize = CellSize, origin = map.Origin, flipZ = false,
    };

    static OndaraZoneField.Layer Mark(OndaraZoneField field, Zone[] sanctuaries)
    {
        // Rounded up to whole bytes: 100 cells need 13.
        var bits = new byte[(field.grid * field.grid + 7) / 8];
        foreach (var zone in sanctuaries)
        {
            var frame = Around(field, zone);
            // A zone may reach over the map's edge, so its frame is cut to the grid before any bit
            // is written.
            for (var z = Math.Max(0, frame.z0); z <= Math.Min(frame.z1, field.grid - 1); z++)
                for (var x = Math.Max(0, frame.x0); x <= Math.Min(frame.x1, field.grid - 1); x++)
                {
                    var middle = field.CellToWorld(x, z);
                    var cell = x + z * field.grid;
                    // The frame only narrows the search; the zone's own distance decides. Cell 13
                    // is bit 5 of byte 1, the layout that OndaraZoneField.Contains reads.
                    if (zone.Distance(middle.X, middle.Z) <= 0) bits[cell >> 3] |= (byte)(1 << (cell & 7));
                }
        }
        return new() { name = OndaraZoneField.Safe, bits = bits };
    }

    static QelZoneRegions.Region Around(OndaraZoneField field, Zone zone)
    {
        var region = new QelZoneRegions.Region { name = zone.Name };
        // WorldToCell fills in the cell even off the grid, so its answer can be ignored here.
        field.WorldToCell(new(zone.Frame.X, 0, zone.Frame.Y), out region.x0, out region.z0);
        field.WorldToCell(new(zone.Frame.Right, 0, zone.Frame.Bottom), out region.x1, out region.z1);
        field.WorldToCell(zone.Position, out region.cx, out region.cz);
        return region;
    }

    static QelMusicTable.Clip[] Tracks(string[] keys) => [.. keys.Select(static key => new QelMusicTable.Clip { track = new(key) })];

    static QelPvpZones.Zone PvpZoneOf(PvpGround ground)
    {
        // Centred on the ground's height, so the box reaches 100 up and 100 down.
        const float Tall = 200;
        var middle = ground.Position;
        var frame = ground.Frame;
        QelPvpZones.Box box = new() { x = middle.X, y = middle.Y, z = middle.Z, sx = frame.Width, sy = Tall, sz = frame.Height };
        return new() { name = ground.Name, sides = ground.Sides, pays = ground.Pays, again = ground.Again, boxes = [box] };
    }

    /// <summary>
    /// Handed over as JSON text under the path from which QelPvpZones.Load reads it.
    /// </summary>
    [OnLoad(StartStep.GameParts)]
    static void OfferPvpTable() => Resources.AddMaker(QelPvpZones.ResourcePath, static _ => Json.Write(new QelPvpZones.Doc
    {
        scenes = [.. All.Select(static map => new QelPvpZones.SceneZones { scene = map.Scene, zones = [.. map.Pvp.Select(PvpZoneOf)] })],
    }));
}
