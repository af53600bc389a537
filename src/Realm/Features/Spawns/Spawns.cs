/*
 * Keeps the points at which creatures stand and renews the creatures of those that were changed.
 * Note makes a point for a map's creature when it first appears, and ties later ones of the same
 * entry to it. When the creature of a changed point falls, Renew waits and calls Fill, which
 * clears the point, picks a kind for the hour and posts it with the place, roles and round that
 * PostingOf reads from the settings. Points go with their instance, while paths stay.
 */
namespace Realm;

/// <summary>The points at which creatures come into the maps. Administrators can change them until the realm ends.</summary>
[Feature]
public sealed partial class Spawns(World world) : Feature(world)
{
    /// <summary>
    /// Stands for an hour that is not set; IsActive takes any negative hour that way.
    /// </summary>
    const int NoHour = -1;
    /// <summary>In seconds.</summary>
    const int LongestRest = 3600;

    sealed class Point(int id, Instance instance)
    {
        public int Id => id;
        public Instance Instance => instance;
        public Place Place { get; set; }
        public Turn Turn { get; set; } = Turn.None;
        /// <summary>As administrators send it and read it back.</summary>
        public Properties Settings { get; set; } = [];
        /// <summary>
        /// Can still name a creature that has left its instance, so look at its Instance before
        /// removing it.
        /// </summary>
        public Creature? Creature { get; set; }
        /// <summary>The map's own word on it; empty for a point that an administrator has added.</summary>
        public Definition Entry { get; init; } = Definition.Empty;
        /// <summary>Its creatures come by its own settings, and no longer by the map's.</summary>
        public bool IsChanged { get; set; }
        public bool IsGone { get; set; }
    }

    /// <summary>
    /// Ids start at 1, so the usual "patrolPath" of -1 finds none.
    /// </summary>
    sealed record Path(int Id, string Name, Mark[] Stops, bool Reverses);

    readonly List<Point> points = [];
    readonly List<Path> paths = [];
    /// <summary>
    /// One count for all instances, raised before use, so the first point is 1 and no number
    /// returns.
    /// </summary>
    int lastId;

    /// <summary>Whether an entry of the map no longer says what stands there.</summary>
    public bool HasChanged(Definition entry, Instance instance) =>
        points.Any(point => point.Entry == entry && point.Instance == instance && (point.IsChanged || point.IsGone));

    /// <summary>Notes the creatures of the maps, which are points as well.</summary>
    [On]
    void Note(Spawned spawned)
    {
        var creature = spawned.Creature;
        // Creatures without an entry are not the map's. That includes those that Fill brings to
        // added points, which Fill ties to the point itself.
        if (creature.Entry == Definition.Empty || creature.Instance is not { } instance) return;
        // Entry and instance together, since one entry may stand in several instances. Finding the
        // old point keeps its changes when the creature comes again.
        var point = points.Find(point => point.Instance == instance && point.Entry == creature.Entry);
        if (point is null)
            points.Add(point = new(++lastId, instance)
            {
                Entry = creature.Entry, Place = creature.Place, Turn = creature.Turn, Settings = Usual(creature),
            });
        point.Creature = creature;
    }

    /// <summary>
    /// Otherwise the list would hold on to ended instances and their creatures.
    /// </summary>
    [On] void Forget(InstanceEnded ended) => points.RemoveAll(point => point.Instance == ended.Instance);

    [On]
    void Renew(Fell fell)
    {
        if (points.Find(point => point.Creature == fell.Thing && point.IsChanged) is not { } point) return;
        var (least, most) = (point.Settings.Find<int>("respawnTime"), point.Settings.Find<int>("respawnTimeMax"));
        // The usual values give 50 + 60 = 110. A longest time below the shortest is raised to it:
        // 90 and 60 wait 50 + 90 = 140.
        point.Instance.After(point.Settings.Find<int>("despawnTime") + World.Dice.Between(least, Math.Max(least, most)), () =>
        {
            // During the wait the point may have been deleted, or filled again by an edit; without
            // this test the newcomer would be taken away.
            if (!point.IsGone && point.Creature == fell.Thing) Fill(point);
        });
    }

    /// <summary>Takes away who stands there, and brings one of the kinds that belong there at this hour.</summary>
    void Fill(Point point)
    {
        Clear(point);
        if (point.IsGone) return;
        var kinds = Kinds(point, IsActive(point) ? "mobTemplate" : "alternateMobTemplate");
        // Both bounds can come up, hence the - 1. Kinds keeps duplicates, so a kind entered in two
        // slots has twice the chance of one entered once.
        if (kinds.Length > 0)
            point.Creature = World.Get<Inhabitants>().Post(kinds[World.Dice.Between(0, kinds.Length - 1)], point.Instance, PostingOf(point), point.Entry);
    }

    static void Clear(Point point)
    {
        if (point.Creature is { Instance: not null } creature) point.Instance.Remove(creature);
        point.Creature = null;
    }

    /// <summary>
    /// The end hour is no longer active, and a span may run past midnight: from 20 to 6, hours 22
    /// and 3 are active and 12 is not. With an hour unset, or both the same, the point is active
    /// all day.
    /// </summary>
    bool IsActive(Point point)
    {
        var start = point.Settings.Find<int?>("spawnActiveStartHour") ?? NoHour;
        var end = point.Settings.Find<int?>("spawnActiveEndHour") ?? NoHour;
        var now = World.Get<Climate>().Time.Hour;
        return start < 0 || end < 0 || start == end || (start < end ? now >= start && now < end : now >= start || now < end);
    }

    /// <summary>
    /// A slot whose number finds no creature gives null, which OfType drops.
    /// </summary>
    Definition[] Kinds(Point point, string key) =>
        [.. Slots(key).Select(slot => World.Book.Find("creatures", point.Settings.Find<int?>(slot) ?? -1)).OfType<Definition>()];

    /// <summary>The first of the five has no number.</summary>
    static IEnumerable<string> Slots(string key) => Enumerable.Range(1, 5).Select(slot => slot == 1 ? key : $"{key}{slot}");

    Posting PostingOf(Point point)
    {
        // The rows are kept as the client sent them, so values that are not whole numbers are
        // dropped here.
        int[] Ids(string key) => [.. (point.Settings.Find<List<object?>>(key) ?? []).OfType<int>()];
        var gives = Ids("startsQuests");
        var ends = Ids("endsQuests");
        var tells = Ids("startsDialogues");
        // Without a table, ShopOf looks for place -2 and gets null, and so the merchant's role is
        // left out below.
        var shop = ShopOf(point.Settings.Find<int?>("merchantTable") ?? -1);
        var hasBank = (point.Settings.Find<List<object?>>("otherActions") ?? []).Contains("Bank");
        var roles = new List<string>();
        if (gives.Length + ends.Length > 0) roles.Add("quests");
        if (tells.Length > 0) roles.Add("elder");
        if (shop is not null) roles.Add("merchant");
        if (hasBank) roles.Add("vault");
        return new(point.Place, point.Turn)
        {
            Round = RoundOf(point), Roles = [.. roles], Shop = shop, Gives = gives, Ends = ends, Tells = tells,
            Holds = World.Book.Find("items", point.Settings.Find<int>("pickupItem"))?.Name, IsChest = point.Settings.Find<bool>("isChest"),
        };
    }

    Mark[] RoundOf(Point point)
    {
        // A path goes before roaming. One that reverses, with stops A B C D, becomes A B C D C B:
        // the way back omits both ends, so that a repeated round does not stop twice running at A
        // or D.
        if (paths.Find(path => path.Id == point.Settings.Find<int?>("patrolPath")) is { } path)
            return path.Reverses ? [.. path.Stops, .. path.Stops.Reverse().Skip(1).SkipLast(1)] : path.Stops;
        const int Walks = 4;
        // A radius of zero or less gives an empty round.
        if (point.Settings.Find<int>("roamRadius") is not (> 0 and var radius)) return [];
        var (least, most) = (RestOf("roamDelayMin"), RestOf("roamDelayMax"));
        // Four places within the radius, drawn afresh at each posting.
        return [.. Enumerable.Range(0, Walks).Select(_ => new Mark(
            point.Place + Turn.Facing(World.Dice.Between(0, 359)).Forward * (float)(radius * World.Dice.Fraction()), least, Math.Max(least, most)))];

        // From milliseconds to seconds, within an hour: 5000 becomes 5.
        float RestOf(string key) => Math.Clamp(point.Settings.Find<long>(key) / 1000f, 0, LongestRest);
    }

    /// <summary>
    /// Settings for a point that nobody has edited. With null, for an added point, there is no
    /// shop, bank or kind. A creature named like a shop gets that shop's table, its index plus 1.
    /// </summary>
    Properties Usual(Creature? creature)
    {
        var settings = new Properties
        {
            ["respawnTime"] = 60, ["respawnTimeMax"] = 60, ["despawnTime"] = 50, ["spawnActiveStartHour"] = NoHour, ["spawnActiveEndHour"] = NoHour,
            ["roamRadius"] = 0, ["roamDelayMin"] = 5000L, ["roamDelayMax"] = 5000L, ["patrolPath"] = -1, ["merchantTable"] = Array.IndexOf(Shops, creature?.Name) is >= 0 and var row ? row + 1 : -1,
            ["pickupItem"] = -1, ["isChest"] = false, ["startsQuests"] = new List<object?>(), ["endsQuests"] = new List<object?>(),
            ["startsDialogues"] = new List<object?>(),
            ["otherActions"] = new List<object?>(creature?.Roles.Contains("vault") is true ? ["Bank"] : []),
        };
        // The loop writes -1 to "mobTemplate" too, so the creature's own id has to follow it.
        foreach (var slot in Slots("mobTemplate").Concat(Slots("alternateMobTemplate"))) settings[slot] = -1;
        settings["mobTemplate"] = creature?.Definition.Id ?? -1;
        return settings;
    }

    string[] Shops => World.Get<Merchants>().Shops;

    /// <summary>Tables count from 1.</summary>
    string? ShopOf(int table) => Shops.ElementAtOrDefault(table - 1);
}
