/*
 * Answers which PvP zone a point lies in. Load reads the table once into byScene, and ForScene and
 * Named call it when needed. At takes the active scene's zones from Current and lets First test
 * them in order with Contains. Reset drops the table and the current scene's zones, so the next
 * question reads afresh.
 */
using System.Text.Json;

namespace Qel;

/// <summary>Where players may fight one another: for each scene its named zones, each made of boxes.</summary>
public static class QelPvpZones
{
    public const string ResourcePath = "Qel/Qel_PvpZones";

    public sealed class Doc
    {
        public SceneZones?[] scenes = [];
    }

    public sealed class SceneZones
    {
        public string? scene;
        /// <summary>Where they overlap, the earlier counts.</summary>
        public Zone[]? zones = [];
    }

    public sealed class Zone
    {
        public int region;
        public string? name, sides;
        /// <summary>The id of the currency that a kill brings; 0 for none.</summary>
        public int pays;
        /// <summary>Minutes until the same victim brings it again; 0 for every time.</summary>
        public int again;
        public Box[] boxes = [];

        /// <summary>
        /// Filled by the first Contains and then kept; later changes to the boxes are not seen
        /// while it is set.
        /// </summary>
        internal (Vector3 Centre, Vector3 Half, Quaternion? Inverse)[]? prepared;
    }

    /// <summary>Its centre, its whole size along its own axes, and its rotation.</summary>
    public sealed class Box
    {
        public float x, y, z, sx, sy, sz, qx, qy, qz, qw = 1;
    }

    static Dictionary<string, Zone[]>? byScene;
    static (Scene? Scene, Zone[] Zones) current;

    public static void Load()
    {
        if (byScene is not null) return;
        // Set before reading, so a missing or broken table leaves it empty and is neither read nor
        // warned of again until Reset.
        byScene = new(StringComparer.Ordinal);
        if (Resources.Load<string>(ResourcePath) is not { } text)
        {
            Log.Warning("[Qel PvP] no zone table at Resources/Qel/Qel_PvpZones — PvP zones are unknown to the client.");
            return;
        }
        try
        {
            // Entries without a scene name or zones are skipped, and null zones are dropped. A
            // scene listed twice keeps the later entry.
            foreach (var entry in Json.Read<Doc>(text).scenes)
                if (entry is { scene.Length: > 0, zones: { } zones }) byScene[entry.scene] = [.. zones.OfType<Zone>()];
        }
        catch (JsonException fault)
        {
            Log.Warning("[Qel PvP] the zone table cannot be read", fault);
        }
    }

    public static Zone[] ForScene(string? scene)
    {
        Load();
        return byScene!.GetValueOrDefault(scene ?? "") ?? [];
    }

    public static Zone[] Current()
    {
        // Looked up only when the active scene changes, so asking each frame is cheap.
        if (current.Scene != Scenes.Active) current = (Scenes.Active, ForScene(Scenes.Active.Name));
        return current.Zones;
    }

    public static Zone? At(Vector3 point) => First(Current(), point);

    public static Zone? First(Zone[] zones, Vector3 point)
    {
        foreach (var zone in zones)
            if (Contains(zone, point)) return zone;
        return null;
    }

    public static bool Contains(Zone zone, Vector3 point)
    {
        foreach (var (centre, half, inverse) in zone.prepared ??= [.. zone.boxes.OfType<Box>().Select(Prepare)])
        {
            // Undoes the box's turn about its centre, so that plain half sizes can be compared. If
            // a box 10 long in X is turned 90 degrees about Y, a point 4 m along world Z comes
            // back to 4 along X, within the half of 5.
            var off = inverse is { } back ? back * (point - centre) : point - centre;
            if (MathF.Abs(off.X) <= half.X && MathF.Abs(off.Y) <= half.Y && MathF.Abs(off.Z) <= half.Z) return true;
        }
        return false;
    }

    public static Zone? Named(string? name)
    {
        Load();
        // Searches the zones of all scenes, not just the active one.
        return string.IsNullOrEmpty(name) ? null
            : byScene!.Values.SelectMany(static zones => zones).FirstOrDefault(zone => name.Equals(zone.name, StringComparison.OrdinalIgnoreCase));
    }

    /// <summary>
    /// Negating the vector part inverts a rotation only if the quaternion has unit length. A qw
    /// near 1 or -1 means no turn, and null then spares the multiplication.
    /// </summary>
    static (Vector3, Vector3, Quaternion?) Prepare(Box box) => (new(box.x, box.y, box.z), new Vector3(box.sx, box.sy, box.sz) / 2,
        MathF.Abs(box.qw) > 0.999999f ? null : new Quaternion(-box.qx, -box.qy, -box.qz, box.qw));

    [OnLoad(StartStep.GameParts)]
    static void Reset()
    {
        byScene = null;
        current = default;
    }
}
