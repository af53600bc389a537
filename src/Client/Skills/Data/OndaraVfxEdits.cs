/*
 * Holds the authors' changes to effects, loaded as one shared resource on first use. Lookup goes
 * through Instance to Find, which keeps a dictionary over the placements and rebuilds it when
 * their number has changed. Additions and reviews are searched directly in their lists.
 */
using static System.FormattableString;

namespace Qel;

/// <summary>The authors' work on effects: changes in the framework's effect files, additions to skills, and reviews.</summary>
public sealed class OndaraVfxEdits
{
    public const string Path = "Skills/OndaraVfxEdits";
    /// <summary>
    /// No list has this count, so the first Find builds the index.
    /// </summary>
    const int Stale = -1;

    static OndaraVfxEdits? loaded;

    public List<VfxPlacementEdit?> placements = [];
    public List<VfxAddition> additions = [];
    public List<VfxReview> reviews = [];

    readonly Dictionary<string, VfxPlacementEdit> index = [];
    int indexed = Stale;

    /// <summary>
    /// A load that gives null is not remembered; the next access tries again.
    /// </summary>
    public static OndaraVfxEdits? Instance => loaded ??= Resources.Load<OndaraVfxEdits>(Path);

    public static void Reload() => loaded = null;

    /// <summary>
    /// The letter before the number keeps emitter 2 ("#e2") apart from projectile 2 ("#p2") of the
    /// same path.
    /// </summary>
    public static string EmitterKey(string path, int i) => Invariant($"slv:{path}#e{i}");
    public static string ProjectileKey(string path, int i) => Invariant($"slv:{path}#p{i}");
    public static string SoundKey(string path, int i) => Invariant($"slv:{path}#s{i}");

    /// <summary>Finds the edit of an effect, if it changes something.</summary>
    public static VfxPlacementEdit? Lookup(string? key) => Instance?.Find(key) is { IsActive: true } edit ? edit : null;

    public static void AdditionsFor(int pcSkillId, string stage, bool selvaneActive, List<VfxAddition> into)
    {
        // Cleared before anything else, so a reused list holds no leftovers even when there are no
        // edits.
        into.Clear();
        if (Instance is not { } edits) return;
        foreach (var addition in edits.additions)
        {
            var isForStage = addition.pcSkillId == pcSkillId && addition.stage.Equals(stage, StringComparison.OrdinalIgnoreCase);
            if (isForStage && addition.AppliesTo(selvaneActive)) into.Add(addition);
        }
    }

    public VfxPlacementEdit? Find(string? key)
    {
        if (string.IsNullOrEmpty(key)) return null;
        if (indexed != placements.Count) Index();
        return index.GetValueOrDefault(key);
    }

    public VfxReview? Review(int pcSkillId) => reviews.Find(review => review.pcSkillId == pcSkillId);

    /// <summary>
    /// Counts review records, so unreviewed ones are left out: 3 confirmed, 2 needing work and 4
    /// unreviewed give 5 reviewed.
    /// </summary>
    public void Progress(out int confirmed, out int needsWork, out int reviewed)
    {
        confirmed = reviews.Count(review => review.status == VfxReviewStatus.Confirmed);
        needsWork = reviews.Count(review => review.status == VfxReviewStatus.NeedsWork);
        reviewed = confirmed + needsWork;
    }

    void Index()
    {
        index.Clear();
        // Null entries and empty keys are skipped; of two edits with one key the later wins.
        foreach (var edit in placements)
            if (edit is { key.Length: > 0 }) index[edit.key] = edit;
        indexed = placements.Count;
    }
}
