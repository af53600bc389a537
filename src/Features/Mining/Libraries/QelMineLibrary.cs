namespace Qel;

/// <summary>The looks and sounds of veins, stones and pickaxes. Any list may be short or missing: what it lacks is not shown.</summary>
public sealed class QelMineLibrary
{
    public const string Address = "QelMine/Library";
    public const int ShapeCount = 6, PaletteCount = 6;

    static readonly LibraryLoader<QelMineLibrary> loader = new(Address, "[QEL Mine]");

    /// <summary>Whole and broken, for each shape.</summary>
    public Template?[]? shapes, pieces;
    /// <summary>For each palette. The first is also the shard.</summary>
    public Template?[]? gems;
    /// <summary>All palettes of the first shape, then those of the second.</summary>
    public Material?[]? mats;
    public Material? shardMat, stoneMat, stoneCrystal;
    public Template? fxDebris, fxSparkle, fxGlowDust, fxGlowLines, stoneRune;
    public SoundClip?[]? hits, shatters, pickups;

    public Template?[]? picks;
    public int[]? pickTids;
    /// <summary>How a pickaxe lies in the hand: a row for each of <see cref="pickTids"/>, a column for each of these.</summary>
    public int[]? fitRaces;
    public Vector3[]? fitPos, fitEuler;
    public float[]? fitScale;

    public Clip? miningClip;
    public Picture? autoGlyph;

    public static QelMineLibrary? Loaded => loader.Loaded;
    public static event Action? Ready { add => loader.Ready += value; remove => loader.Ready -= value; }

    public static void Request() => loader.Request();
    public static SoundClip? Any(SoundClip?[]? clips) => Chance.Pick(clips ?? []);

    /// <summary>Shapes and palettes count from 1.</summary>
    public Material? Mat(int shape, int palette) =>
        mats?.ElementAtOrDefault((Math.Clamp(shape, 1, ShapeCount) - 1) * PaletteCount + Math.Clamp(palette, 1, PaletteCount) - 1);

    public Template? Gem(int palette) => gems?.ElementAtOrDefault(palette - 1);

    /// <summary>The first stands in for one that is not listed.</summary>
    public Template? Pick(int tid) => tid > 0 ? ParallelLists.Find(pickTids, picks, tid) : null;

    /// <summary>A pickaxe or a tribe that is not listed gets the first one's place.</summary>
    public bool PickFit(int pickTid, int race, out Vector3 pos, out Quaternion rot, out float scale)
    {
        pos = Vector3.Zero;
        rot = Quaternion.Identity;
        scale = 1;
        if (fitRaces is not [_, ..] || pickTids is null || fitPos is null || fitEuler is null || fitScale is null) return false;
        var cell = Math.Max(Array.IndexOf(pickTids, pickTid), 0) * fitRaces.Length + Math.Max(Array.IndexOf(fitRaces, race), 0);
        if (cell >= fitPos.Length || cell >= fitEuler.Length || cell >= fitScale.Length) return false;
        pos = fitPos[cell];
        rot = Quaternion.FromAngles(fitEuler[cell]);
        scale = fitScale[cell];
        return scale > 0;
    }
}
