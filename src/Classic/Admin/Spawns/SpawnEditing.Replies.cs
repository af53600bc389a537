/*
 * Turns the server's replies into the catalogues, markers and spawn data that the editors show.
 * Listen ties each kind of reply to a handler; catalogues are replaced as a whole, while markers
 * go through ReadMarker and Put, which keep mobSpawns and the objects in the world in step. A
 * marker has to be known before its spawn data comes, because TakeSpawn fills an entry of
 * mobSpawns and then raises SpawnDataCame for the view.
 */
namespace Selvane;

// What the server tells. Each reply is read whole before it takes the place of the last, so a broken one changes nothing.
public sealed partial class SpawnEditing
{
    public void Listen(Wiring wiring)
    {
        // Registered without Take, because CheckAccess asks while the editor is still closed and
        // Take would drop the answer.
        wiring.Reply("world_developer_response", reply => hasAccess = reply.Flag("isAdmin") || reply.Flag("isDeveloper"));
        // The editors are in one game side by side, and only the open one has asked.
        void Take(string subtype, Action<ReplyReader> take) => wiring.Reply(subtype, reply =>
        {
            if (isOpen()) take(reply);
        });
        Take("mobTemplates", reply =>
        {
            mobTemplates = [.. reply.NeedRows("numTemplates")
                .Select(row => new MobTemplate(reply.Need<int>($"mob_{row}ID"), reply.Text($"mob_{row}Name")))];
            Tell("mob templates", mobTemplates.Count);
        });
        Take("questTemplates", reply => Tell("quest templates",
            (questTemplates = ReadTitles(reply, "quest", static (id, title) => new QuestTemplate(id, title))).Count));
        Take("dialogueTemplates", reply =>
            Tell("dialogue templates",
                (dialogueTemplates = ReadTitles(reply, "dialogue", static (id, title) => new DialogueTemplate(id, title))).Count));
        Take("merchantTables", reply =>
            Tell("merchant tables",
                (merchantTables = ReadTitles(reply, "merchant", static (id, title) => new MerchantTableTemplate(id, title))).Count));
        Take("patrolPoints", TakePaths);
        Take("add_visible_spawn_marker", TakeMarkers);
        Take("spawn_data", TakeSpawn);
        // The plain editor hears of no single additions or deletions; the server changes its set
        // of markers only by a whole new list.
        if (isPlain) return;
        Take("spawn_marker_added", reply =>
        {
            SelvaneLogger.LogDebugMessage("Got spawn added");
            Put(ReadMarker(reply, ""));
        });
        Take("spawn_marker_deleted", reply =>
        {
            SelvaneLogger.LogDebugMessage("Got spawn marker delete");
            var id = reply.Need<int>("spawnID");
            Remove(id);
            SelvaneLogger.LogDebugMessage($"Removed spawn: {id}");
        });
    }

    static void Tell(string what, int count) => ClientAPI.Write($"Number of {what} added: {count}");

    /// <summary>
    /// With kind "quest", row 2 is read from quest_2Id and quest_2Title. Creatures use mob_2ID and
    /// mob_2Name instead, so they are read on their own.
    /// </summary>
    static List<T> ReadTitles<T>(ReplyReader reply, string kind, Func<int, string, T> make) =>
        [.. reply.NeedRows("numTemplates").Select(row => make(reply.Need<int>($"{kind}_{row}Id"), reply.Text($"{kind}_{row}Title")))];

    void TakePaths(ReplyReader reply)
    {
        var paths = new Dictionary<int, PatrolPath>();
        foreach (var row in reply.NeedRows("numPatrols"))
        {
            var id = reply.Need<int>($"patrol_{row}Id");
            // A repeated id keeps its last title, so the count told below can be less than
            // numPatrols.
            paths[id] = new(id, reply.Text($"patrol_{row}Title"));
        }
        patrolPaths = paths;
        Tell("patrol paths", paths.Count);
    }

    void TakeMarkers(ReplyReader reply)
    {
        MobSpawn[] spawns = [.. reply.NeedRows("numMarkers").Select(row => ReadMarker(reply, $"_{row}"))];
        SelvaneLogger.LogDebugMessage("Got spawn list");
        // This destroys the marker of the spawn in hand too, but spawnInCreation still holds that
        // object; an entry of the new list with the same ID is another one.
        ClearSpawns();
        foreach (var spawn in spawns) Put(spawn);
    }

    static MobSpawn ReadMarker(ReplyReader reply, string row) => new()
    {
        ID = reply.Need<int>("markerID" + row),
        position = reply.Need<Vector3>("markerLoc" + row),
        orientation = reply.Need<Quaternion>("markerOrient" + row),
        roamRadius = reply.Int("markerRoamRadius" + row),
        aggroRadius = reply.Int("markerAggroRadius" + row),
    };

    void Put(MobSpawn spawn)
    {
        // An earlier spawn with this ID loses its marker first; once overwritten in mobSpawns,
        // nothing there could lead to that marker any more.
        Remove(spawn.ID);
        spawn.CreateMarkerObject(Art("SpawnMarker"));
        if (!isPlain)
        {
            // The areas are made as children of the marker, so CreateMarkerObject has to run
            // before them.
            spawn.CreateRoamObject(Art("RoamArea"));
            spawn.CreateAggroObject(Art("AggroArea"));
            spawn.ShowMarker(showingMarker);
            spawn.ShowRoam(showingRoam);
            spawn.ShowAggro(showingAggro);
        }
        mobSpawns[spawn.ID] = spawn;
        SelvaneLogger.LogDebugMessage($"Added spawn: {spawn.ID}");
    }

    void Remove(int id)
    {
        if (mobSpawns.Remove(id, out var spawn)) spawn.DeleteMarker();
    }

    void TakeSpawn(ReplyReader reply)
    {
        // Data for a spawn that is not in mobSpawns is ignored, and the view stays as it was.
        if (!mobSpawns.TryGetValue(reply.Need<int>("spawnID"), out var spawn)) return;
        // What was drawn for another one goes with it.
        if (spawn != spawnInCreation) Leave(spawn);
        spawn.despawnTime = reply.Int("despawnTime", spawn.despawnTime);
        spawn.respawnTime = reply.Int("respawnTime", spawn.respawnTime);
        // Falls back on the respawnTime just read, so it must come after it: 90 without a maximum
        // gives 90 for both.
        spawn.respawnTimeMax = reply.Int("respawnTimeMax", spawn.respawnTime);
        for (var slot = 0; slot < MobSpawn.Slots; slot++)
        {
            // Slot 0 reads "mobTemplate", slot 1 "mobTemplate2", slot 4 "mobTemplate5". A missing
            // key empties the slot.
            spawn.mobTemplateID[slot] = reply.Int("mobTemplate" + Suffix(slot), -1);
            spawn.alternateMobTemplateID[slot] = reply.Int("alternateMobTemplate" + Suffix(slot), -1);
        }
        // Not every server tells them.
        spawn.roamDelayMin = reply.Long("roamDelayMin", (long)(spawn.roamDelayMin * 1000)) / 1000f;
        // Messages carry milliseconds, the spawn seconds: 7500 becomes 7.5. A missing value goes
        // there and back, 5 to 5000 to 5.
        spawn.roamDelayMax = reply.Long("roamDelayMax", (long)(spawn.roamDelayMax * 1000)) / 1000f;
        spawn.roamRadius = reply.Int("roamRadius");
        spawn.patrolPath = reply.Int("patrolPath", -1);
        spawn.spawnActiveStartHour = SpawnForm.Text(reply.Int("spawnActiveStartHour", -1));
        spawn.spawnActiveEndHour = SpawnForm.Text(reply.Int("spawnActiveEndHour", -1));
        spawn.merchantTable = reply.Int("merchantTable", -1);
        spawn.pickupItemID = reply.Int("pickupItem", -1);
        spawn.isChest = reply.Flag("isChest");
        Fill(spawn.startsQuests, "startsQuests");
        Fill(spawn.endsQuests, "endsQuests");
        Fill(spawn.startsDialogues, "startsDialogues");
        Fill(spawn.otherActions, "otherActions");
        // Comes last, since the view turns to the form on it and must find every field filled.
        SpawnDataCame?.Invoke();

        void Fill<T>(List<T> list, string key) where T : notnull
        {
            // The same list is refilled, never exchanged, because a SpawnChoice made by Several
            // holds on to it. A missing key leaves it empty, and entries of another type are
            // skipped.
            list.Clear();
            foreach (var entry in reply[key].Boxed as IEnumerable<EncodedValue> ?? [])
                if (entry.Is(out T? value)) list.Add(value);
        }
    }
}
