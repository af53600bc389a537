/*
 * Answers the requests by which players list, show, create, edit and delete the points where
 * creatures appear. These handlers begin with Demand, which lets an administrator or the holder of
 * a saved grant through and throws a Refusal for others. Create and Edit hand the request to Take,
 * which checks it, writes it onto the point and calls Fill to bring a creature at once. Delete
 * only marks a point, so the lookups here skip marked ones. The points and paths are the same
 * lists from which fallen creatures are renewed.
 */
namespace Realm;

// What the spawn editors ask for. Nobody else's word counts than that of the connection's own player.
public sealed partial class Spawns
{
    /// <summary>
    /// The lowest AdminLevel that passes Demand without a grant.
    /// </summary>
    const int Administrator = 5;
    /// <summary>
    /// The first limits the changed points of all instances together, the second the stops of one
    /// path; stops beyond it are dropped without a refusal.
    /// </summary>
    const int MostPoints = 500, MostStops = 100;
    /// <summary>In metres.</summary>
    const float Sight = 8;

    /// <summary>
    /// The flag starts false, so the record gives no right until GrantRight has flipped it.
    /// </summary>
    [Saved("developer")]
    sealed record Grant { public bool IsDeveloper { get; set; } }

    /// <summary>Values that an editor may leave out; then the point keeps its own.</summary>
    static readonly string[] numbers =
    [
        "respawnTime", "respawnTimeMax", "despawnTime", "spawnActiveStartHour", "spawnActiveEndHour",
        "roamRadius", "patrolPath", "merchantTable", "pickupItem",
        .. Slots("mobTemplate"), .. Slots("alternateMobTemplate"),
    ];

    /// <summary>Clients ask for the grant only in a world that has a number.</summary>
    [On]
    static void Introduce(Arriving arriving) => arriving.Player.Properties["world"] = 1;

    /// <summary>
    /// Flips the flag, so using it twice leaves the player as before.
    /// </summary>
    [Practice("developer")]
    static void GrantRight(Player player)
    {
        var grant = player.State<Grant>();
        grant.IsDeveloper = !grant.IsDeveloper;
        player.Inform(grant.IsDeveloper ? "You may edit the spawns now." : "You may no longer edit the spawns.");
    }

    /// <summary>
    /// Tells separately the two conditions of which Demand accepts either, so they must change
    /// together. It does not call Demand: a player without rights gets two false values and no
    /// refusal.
    /// </summary>
    [Request("sv.REQUEST_DEVELOPER_ACCESS")]
    static void TellAccess(Player player) => player.Tell("world_developer_response", new()
    {
        ["isAdmin"] = player.AdminLevel >= Administrator, ["isDeveloper"] = player.State<Grant>().IsDeveloper,
    });

    /// <summary>
    /// Throws instead of returning a result, so a handler has to call it before it reads or changes
    /// anything.
    /// </summary>
    static void Demand(Player player)
    {
        if (player.AdminLevel < Administrator && !player.State<Grant>().IsDeveloper) throw new Refusal("That is for those who run the world.");
    }

    /// <summary>
    /// Sends one reply for each kind named in the comma-separated "type": "mob,quests,mob" gives
    /// two replies. Unknown kinds are passed over. Merchant tables have no id of their own and take
    /// their row plus 1, which is how ShopOf reads them back.
    /// </summary>
    [Request("mob.GET_TEMPLATES")]
    void ListTemplates(Player player, Properties request)
    {
        Demand(player);
        foreach (var kind in request.Need<string>("type").Split(',').Distinct())
            if (kind == "mob") List(player, "mobTemplates", "numTemplates", World.Book["creatures"].Select(Describe));
            else if (kind == "quests") List(player, "questTemplates", "numTemplates", Titles("quest", World.Book["quests"]));
            else if (kind == "dialogues") List(player, "dialogueTemplates", "numTemplates", Titles("dialogue", World.Book["dialogues"]));
            else if (kind == "merchantTables")
                List(player, "merchantTables", "numTemplates", Shops.Select(static (shop, row) => Title("merchant", row, row + 1, shop)));
            else if (kind == "patrol")
                List(player, "patrolPoints", "numPatrols", paths.Select(static (path, row) => Title("patrol", row, path.Id, path.Name)));
    }

    /// <summary>
    /// The row is part of each key, so that many creatures fit into one flat reply: row 0 gives
    /// "mob_0Name". The ID is the number that the template slots of a point hold and Kinds looks
    /// up.
    /// </summary>
    static Properties Describe(Definition creature, int row) => new()
    {
        [$"mob_{row}Name"] = creature.Name, [$"mob_{row}ID"] = creature.Id, [$"mob_{row}SubTitle"] = "", [$"mob_{row}Species"] = "",
        [$"mob_{row}Subspecies"] = "",
        [$"mob_{row}Level"] = creature.Int("level", 1), [$"mob_{row}Attackable"] = creature.Flag("attackable"), [$"mob_{row}Faction"] = -1,
        [$"mob_{row}MobType"] = 0, [$"mob_{row}Scale"] = 1f, [$"mob_{row}NumDisplays"] = 1, [$"mob_{row}Display0"] = creature.Text("model"),
    };

    static IEnumerable<Properties> Titles(string kind, IEnumerable<Definition> entries) =>
        entries.Select((entry, row) => Title(kind, row, entry.Id, entry.Name));

    static Properties Title(string kind, int row, int id, string title) => new() { [$"{kind}_{row}Id"] = id, [$"{kind}_{row}Title"] = title };

    /// <summary>
    /// Counts while it merges, so a lazy sequence is run through just once. With no rows the reply
    /// still goes out, with a count of 0.
    /// </summary>
    static void List(Player player, string subtype, string countKey, IEnumerable<Properties> rows)
    {
        var reply = new Properties();
        var count = 0;
        foreach (var row in rows)
        {
            reply.AddRow("", row);
            count++;
        }
        reply[countKey] = count;
        player.Tell(subtype, reply);
    }

    [Request("sv.VIEW_MARKERS")]
    void ListMarkers(Player player)
    {
        Demand(player);
        // Gone points are left out before Select numbers the rest, so the rows run from 0 without
        // gaps.
        var here = points.Where(point => point.Instance == player.Instance && !point.IsGone);
        List(player, "add_visible_spawn_marker", "numMarkers", here.Select(static (point, row) => Marker(point, $"_{row}")));
    }

    /// <summary>
    /// The suffix is "_0", "_1" and so on in a list, and empty where one marker is told alone. The
    /// aggro radius is the same for all points and not one of their settings.
    /// </summary>
    static Properties Marker(Point point, string row) => new()
    {
        ["markerID" + row] = point.Id, ["markerLoc" + row] = point.Place, ["markerOrient" + row] = point.Turn,
        ["markerRoamRadius" + row] = point.Settings.Find<int>("roamRadius"), ["markerAggroRadius" + row] = (int)Sight,
    };

    /// <summary>
    /// Gives the same refusal for an unknown number, a deleted point and one in another instance,
    /// so players reach only points of the instance they are in.
    /// </summary>
    Point Find(Player player, int id) =>
        points.Find(point => point.Id == id && point.Instance == player.Instance && !point.IsGone)
            ?? throw new Refusal("There is no such spawn here.");

    [Request("sv.REQUEST_SPAWN_DATA")]
    void Show(Player player, Properties request)
    {
        Demand(player);
        var point = Find(player, request.Need<int>("markerID"));
        // The three extra keys go into a new Properties made for the reply, not into the point's
        // settings.
        player.Tell("spawn_data", new(point.Settings) { ["spawnID"] = point.Id, ["numSpawns"] = 1, ["spawnRadius"] = 0 });
    }

    [Request("mob.CREATE_MOB_SPAWN")]
    void Create(Player player, Properties request)
    {
        Demand(player);
        // Points of the maps count only once they are changed, and deleting a changed point makes
        // room again.
        if (points.Count(point => point.IsChanged && !point.IsGone) >= MostPoints) throw new Refusal("There are enough spawns now.");
        var point = new Point(++lastId, player.Instance) { Settings = Usual(null) };
        // Before the point joins the list: if Take refuses the request, no half-made point stays
        // behind, and only a number is used up.
        Take(player, point, request);
        points.Add(point);
        player.Tell("spawn_marker_added", Marker(point, ""));
    }

    [Request("sv.EDIT_SPAWN_MARKER")]
    void Edit(Player player, Properties request)
    {
        Demand(player);
        var point = Find(player, request.Need<int>("markerID"));
        Take(player, point, request);
        // The same message as for a new point; the marker carries the id it had before.
        player.Tell("spawn_marker_added", Marker(point, ""));
    }

    [Request("sv.DELETE_SPAWN_MARKER")]
    void Delete(Player player, Properties request)
    {
        Demand(player);
        var point = Find(player, request.Need<int>("markerID"));
        // The point stays in the list. HasChanged needs it to say that the map's entry no longer
        // holds, and a renewal still waiting sees the mark and brings nobody.
        point.IsGone = true;
        if (point.Creature is { Instance: not null } creature) point.Instance.Remove(creature);
        player.Tell("spawn_marker_deleted", new() { ["spawnID"] = point.Id });
    }

    void Take(Player player, Point point, Properties request)
    {
        var place = request.Need<Place>("loc");
        // One sum tests all three: a NaN or an infinity in any coordinate leaves it not finite,
        // and opposite infinities add up to NaN.
        if (!float.IsFinite(place.X + place.Y + place.Z)) throw new Refusal("That is nowhere.");
        var settings = new Properties(point.Settings);
        foreach (var key in numbers)
            if (request.Find<int?>(key) is { } number) settings[key] = number;
        // Milliseconds, kept as long because RestOf reads them back as that type; hence they are
        // not among the numbers above.
        foreach (var key in (string[])["roamDelayMin", "roamDelayMax"])
            if (request.Find<long?>(key) is { } time) settings[key] = time;
        // Unlike the numbers, the chest mark and the three lists below are written anew each time,
        // so an editor has to send them in full.
        settings["isChest"] = request.Find<bool>("isChest");
        settings["startsQuests"] = Rows(request, "startsQuestsCount", static row => $"startsQuest{row}ID");
        settings["endsQuests"] = Rows(request, "endsQuestsCount", static row => $"endsQuest{row}ID");
        settings["startsDialogues"] = Rows(request, "startsDialoguesCount", static row => $"startsDialogue{row}ID");
        // Left out, the count keeps the old actions, such as the bank; a count of 0 clears them.
        if (request.ContainsKey("otherActionsCount"))
            settings["otherActions"] = Rows(request, "otherActionsCount", static row => $"otherAction{row}");
        // Comes after the loop over the numbers, so that a path drawn in this request wins over a
        // "patrolPath" sent with it.
        if (ReadPath(request) is { } path)
        {
            paths.Add(path);
            settings["patrolPath"] = path.Id;
        }
        // The point itself changes only from here on; a request that fails above leaves it with
        // its old place and settings.
        point.Place = place;
        point.Turn = request.Find<Turn?>("orient") ?? Turn.None;
        point.Settings = settings;
        point.IsChanged = true;
        Fill(point);
        // Fill leaves no creature if none of the slots for this hour names a known kind.
        if (point.Creature is null) player.Inform("Nothing comes there at this hour.");
    }

    /// <summary>
    /// Each row needs an entry of its own, so the count is held to the size of the request: a count
    /// of 1000000 in a request of 12 entries tries 12 rows. Missing rows are skipped, and the list
    /// may be shorter than the count.
    /// </summary>
    static List<object?> Rows(Properties request, string countKey, Func<int, string> key) =>
        [.. Enumerable.Range(0, Math.Clamp(request.Find<int>(countKey), 0, request.Count))
            .Select(row => request.GetValueOrDefault(key(row))).Where(static value => value is not null)];

    Path? ReadPath(Properties request)
    {
        var count = Math.Clamp(request.Find<int>("patrolPointsCount"), 0, MostStops);
        if (count == 0) return null;
        Mark[] stops = [.. Enumerable.Range(0, count).Select(row => ReadStop(request, $"patrolPoint{row}"))];
        // Unique only while paths are never removed: after three paths the next is 4, and it is
        // called "Path 4" if no name was sent.
        var id = paths.Count + 1;
        return new(id, request.Find<string>("patrolPointName") is { Length: > 0 } name ? name : $"Path {id}", stops,
            request.Find<bool>("patrolPointsTravelReverse"));
    }

    /// <summary>
    /// Reads keys such as "patrolPoint0x". The rest, in seconds, serves as both the shortest and
    /// the longest stay, so it does not vary as it does for roaming creatures.
    /// </summary>
    static Mark ReadStop(Properties request, string key)
    {
        var rest = Math.Clamp(request.Find<int>(key + "linger"), 0, LongestRest);
        return new(new(request.Need<float>(key + "x"), request.Need<float>(key + "y"), request.Need<float>(key + "z")), rest, rest);
    }
}
