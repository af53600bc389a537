using static System.FormattableString;

namespace Qel;

/// <summary>GO: walks to the nearest place where an objective can be met, or says why not.</summary>
public static class QelQuestNav
{
    /// <summary>The distance to creatures at which a walk ends, in metres: who runs into a large one sees nothing but its back.</summary>
    const float Respect = 6;
    /// <summary>In metres: a player who has come so close to the people of a quest, and still sees none, is led right to their place.</summary>
    const float Beside = 9;
    /// <summary>The words of a quest about a place hold for so many metres around the spot that it names.</summary>
    const float Region = 60;

    public enum Result { Walking, OtherMap, Nowhere, NoPathing, NoPlayer }

    /// <summary>The outcome of the latest <see cref="Go"/>.</summary>
    public static Result Last { get; private set; }

    /// <summary>The latest <see cref="Go"/> has led somewhere, so that a window would now be in the way.</summary>
    public static bool ClosesWindowOnGo => Last is Result.Walking or Result.OtherMap;

    /// <summary>Gives the line to show.</summary>
    public static string Go(QuestObjective? o)
    {
        Last = Result.Nowhere;
        if (o is null) return "";
        var target = Target(o).ToUpperInvariant();
        if (QelSafeClient.Player?.Position is not { } here) return End(Result.NoPlayer, "GO WORKS ONCE YOU ARE IN THE WORLD");
        if (NearestHere(o, here, out var spot, out var metres)) return Walk(spot, target, metres, metres > Beside ? Respect : null);
        if (!o.HasWhere) return o.IsCrafted ? $"{target} IS CRAFTED  ·  NO MONSTER DROPS IT" : $"WHERE {target} IS FOUND IS NOT CHARTED YET";
        if (SameMap(o.where.scene, Scenes.Active.Name)) return Walk(o.where.Position, target, Vector3.Distance(here, o.where.Position));

        QelAtlasWindow.OpenTab(QelAtlasWindow.TabMaps);
        return End(Result.OtherMap, $"{target} IS HUNTED IN {RegionName(o.where.scene)}  ·  TRAVEL THERE FIRST");
    }

    /// <summary>Leads back to somebody who waits for the player, or says on which map.</summary>
    public static string GoTo(string person)
    {
        Last = Result.Nowhere;
        var target = person.ToUpperInvariant();
        if (QelSafeClient.Player?.Position is not { } here) return End(Result.NoPlayer, "GO WORKS ONCE YOU ARE IN THE WORLD");
        if (HomeOf(person) is not { } home) return $"WHERE {target} IS FOUND IS NOT CHARTED YET";
        if (SameMap(home.Scene, Scenes.Active.Name))
        {
            var spot = home.People.Where(one => one.Name == person).MinBy(one => (one.Position - here).Flat.Length)!.Position;
            return Walk(spot, target, (spot - here).Flat.Length);
        }
        QelAtlasWindow.OpenTab(QelAtlasWindow.TabMaps);
        return End(Result.OtherMap, $"{target} WAITS IN {RegionName(home.Scene)}  ·  TRAVEL THERE FIRST");
    }

    /// <summary>Of several maps the nearest: this one, one to which a portal leads from here, or one that has any.</summary>
    static MapDescription? HomeOf(string person)
    {
        var here = Scenes.Active.Name;
        var ways = MapDescription.Of(here)?.Portals.SelectMany(static portal => portal.Routes).ToArray() ?? [];
        return MapDescription.All.Where(map => Array.Exists(map.People, one => one.Name == person)).MinBy(Farness);

        int Farness(MapDescription map) =>
            SameMap(map.Scene, here) ? 0 : Array.Exists(ways, way => SameMap(way.Map, map.Scene)) ? 1 : map.Portals.Length > 0 ? 2 : 3;
    }

    /// <summary>The creature to look for; the item's own name when none drops it.</summary>
    public static string Target(QuestObjective? o) => (o is { IsKill: false, from: [var first, ..] } ? first : o?.name) ?? "";

    public static string RegionName(string? scene) => string.IsNullOrEmpty(scene) ? "" : QelAtlasWindow.PrettyScene(scene).ToUpperInvariant();

    public static bool SameMap(string? a, string? b) => !string.IsNullOrEmpty(a) && a.Equals(b, StringComparison.OrdinalIgnoreCase);

    /// <summary>Looks into the wayfinder's directory of this map. Distances are measured over the ground.</summary>
    public static bool NearestHere(QuestObjective o, Vector3 from, out Vector3 spot, out float metres)
    {
        spot = from;
        metres = float.MaxValue;
        if (QelWayfinderWindow.Instance?.directoryAsset is not { } directory) return false;
        var creatures = directory.All(OndaraFindKind.Mob).Select(static entry => (Key: QelQuestBook.NameKey(entry.name), Entry: entry)).ToList();
        foreach (var key in (o.IsKill ? [o.name] : o.from).Select(QelQuestBook.NameKey).Where(static key => key.Length > 0))
        {
            var name = creatures.Find(creature => creature.Key == key).Entry?.name ?? creatures.Find(creature => Close(creature.Key, key)).Entry?.name;
            var places = creatures.Where(creature => creature.Entry.name == name && IsMeant(creature.Entry, o))
                .SelectMany(static creature => creature.Entry.positions).ToList();
            foreach (var place in Meant(places, o))
                if ((place - from).Flat.Length is var distance && distance < metres) (spot, metres) = (place, distance);
        }
        return metres < float.MaxValue;
    }

    /// <summary>Whoever is sent to the young lions of one map is not led to the old ones of another.</summary>
    static bool IsMeant(OndaraDirectory.Entry creatures, QuestObjective o)
    {
        if (!o.HasWhere || MapDescription.Of(o.where.scene) is not { } home) return true;
        var kin = Array.FindAll(home.Spawns, one => one.Name == creatures.name);
        return kin.Length == 0 || Array.Exists(kin, one => one.Level == creatures.level);
    }

    /// <summary>The same creatures can live in the wood and behind a wall: whoever is sent to the wood is led there, and not to the nearer ones.</summary>
    static IEnumerable<Vector3> Meant(List<Vector3> places, QuestObjective o)
    {
        if (!o.HasWhere || !SameMap(o.where.scene, Scenes.Active.Name)) return places;
        var meant = places.FindAll(place => (place - o.where.Position).Flat.Length <= Region);
        return meant.Count > 0 ? meant : places;
    }

    /// <summary>Two names differ by no more than one letter in five, as "skeleton" and "skeletons" do.</summary>
    public static bool Close(string a, string b) =>
        a.Length > 0 && b.Length > 0 && Math.Abs(a.Length - b.Length) <= 2 && EditDistance(a, b) <= Math.Max(1, Math.Max(a.Length, b.Length) / 5);

    static int EditDistance(string a, string b)
    {
        int[] costs = [.. Enumerable.Range(0, b.Length + 1)];
        foreach (var letter in a)
        {
            var diagonal = costs[0]++;
            for (var at = 1; at <= b.Length; at++)
            {
                var replaced = diagonal + (letter == b[at - 1] ? 0 : 1);
                diagonal = costs[at];
                costs[at] = Math.Min(replaced, Math.Min(costs[at], costs[at - 1]) + 1);
            }
        }
        return costs[^1];
    }

    static string Walk(Vector3 spot, string target, float metres, float? standoff = null)
    {
        if (QelTuning.PathOn && Journeys.WalkTo(spot, standoff))
            return End(Result.Walking, Invariant($"WALKING TO {target}  ·  {MathF.Round(metres):0} M"));
        if (QelTuning.PathOn) Log.Info("[QEL Quest] GO: no OndaraPathFollower in this scene - auto-walk has nothing to drive.");
        return End(Result.NoPathing, "AUTO-WALK IS NOT AVAILABLE ON THIS MAP");
    }

    static string End(Result result, string line)
    {
        Last = result;
        return line;
    }
}
