namespace Qel;

/// <summary>The faces of all titles, found by a title's name. Their pictures are given back while no window shows them.</summary>
public static class QelTitleBadges
{
    public const string Path = "QelTitleBadges", Folder = "TitleBadges/";
    const float UnloadAfterSeconds = 8;

    public sealed record Badge(int catalogId, string name, string category, string unlock, string slug)
    {
        public string key { get; } = Key(name);
    }

    /// <summary>The pictures by their slugs, also by those that have none, so that each is missed once.</summary>
    static readonly Dictionary<string, Picture?> art = [];
    static List<Badge>? all;
    static Dictionary<string, Badge>? byKey;
    static Sweeper? sweeper;

    /// <summary>In the order of the file.</summary>
    public static IReadOnlyList<Badge> All => all ??= Read();

    /// <summary>A name without its case, blanks and punctuation.</summary>
    public static string Key(string? name) => string.Concat((name ?? "").Where(char.IsLetterOrDigit)).ToLowerInvariant();

    public static Badge? For(string? name)
    {
        byKey ??= All.DistinctBy(static badge => badge.key).ToDictionary(static badge => badge.key);
        return byKey.GetValueOrDefault(Key(name));
    }

    public static Picture? ArtFor(string? name) => ArtOf(For(name));

    public static Picture? ArtOf(Badge? badge)
    {
        if (badge is not { slug: [_, ..] slug }) return null;
        if (art.TryGetValue(slug, out var known)) return known;
        var picture = art[slug] = Resources.Load<Picture>(Folder + slug);
        if (picture is null) Log.Warning($"[QEL Ledger] no badge art at Resources/TitleBadges/{slug}");
        else sweeper = sweeper.Live() ?? Sweeper.Make();
        return picture;
    }

    static List<Badge> Read()
    {
        if (Resources.Load<string>(Path) is not [_, ..] text)
        {
            Log.Warning("[QEL Ledger] Resources/QelTitleBadges.txt is missing - names will draw without their badges. The ledger still works.");
            return [];
        }
        List<Badge> badges = [];
        foreach (var line in text.Split('\n', StringSplitOptions.TrimEntries).Where(static line => !line.StartsWith('#')))
        {
            if (line.Split('|', StringSplitOptions.TrimEntries) is [var id, var name, var category, var unlock, var slug, ..])
                badges.Add(new(id.AsInt() ?? 0, name, category, unlock, slug));
        }
        Log.Info($"[QEL Ledger] the collection: {badges.Count} badges.");
        return badges;
    }

    static void Unload()
    {
        foreach (var (slug, picture) in art.Where(static entry => entry.Value is not null).ToArray())
        {
            art.Remove(slug);
            Resources.Unload(picture);
        }
    }

    [OnLoad(StartStep.GameParts)]
    static void Reset() => art.Clear();

    /// <summary>
    /// Gives back the pictures that are no longer shown. It lives from the first that is loaded until all are given back.
    /// </summary>
    sealed class Sweeper : Component
    {
        double? idleSince;

        static bool AreBadgesShown => QelLedgerWindow.IsOpen || QelCumulativeWindow.IsOpen || QelOverlay.IsCelebrating
            || Door<IAlmanacDoor>.Window is { IsOpen: true };

        public static Sweeper Make()
        {
            var owner = new SceneObject("QEL Badge Sweeper");
            owner.Keep();
            return owner.Add<Sweeper>();
        }

        protected override void OnFrame()
        {
            idleSince = AreBadgesShown ? null : idleSince ?? Clock.UnscaledTime;
            if (idleSince is null || Clock.UnscaledTime - idleSince < UnloadAfterSeconds) return;
            Unload();
            sweeper = null;
            Object.Destroy();
        }
    }
}
