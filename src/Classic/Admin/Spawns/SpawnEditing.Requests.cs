/*
 * Puts an editor's wishes into messages for the server. Creating and updating share TrySend, which
 * writes spawnInCreation and its drawn walk into one flat dictionary with numbered keys. A true
 * result means only that the message went out; what the server makes of it arrives later, through
 * the handlers that Listen has registered.
 */
namespace Selvane;

// What it asks of the server, which decides about every right itself.
public sealed partial class SpawnEditing
{
    const int Administrator = 5;

    public bool hasAccess { get; private set; }
    public bool accessChecked { get; private set; }

    /// <summary>Asks once for somebody who is no administrator; the answer comes too late for this call.</summary>
    public void CheckAccess()
    {
        if (accessChecked || ClientAPI.GetPlayerObject() is not { } player || !player.PropertyExists("adminLevel")) return;
        if (player.GetProperty("adminLevel").ToInt() == Administrator) hasAccess = true;
        else if (!player.PropertyExists("world")) return;
        else if (player.GetProperty("world").ToInt() is > 0 and var world)
            Send("sv.REQUEST_DEVELOPER_ACCESS", new() { ["senderOid"] = Sender, ["world"] = world });
        // Also reached when world is 0 or less, where nothing is asked; later calls then do
        // nothing. A missing player or property has returned above, so the next call tries again.
        accessChecked = true;
    }

    public void GetMobTemplates()
    {
        AskFor("mob,quests,dialogues,merchantTables,patrol");
        Send("sv.VIEW_MARKERS", new() { ["senderOid"] = Sender });
    }

    /// <summary>
    /// The reply is spawn_data, which TakeSpawn of the open editor takes.
    /// </summary>
    public static void SpawnSelected(int markerID) => Send("sv.REQUEST_SPAWN_DATA", new() { ["senderOid"] = Sender, ["markerID"] = markerID });

    /// <summary>Places one where the player stands; a second call places another.</summary>
    /// <returns>False when an hour is no number.</returns>
    public bool SpawnMobHere()
    {
        // Without a player the result is false as well, and TrySend adds the case of no spawn in
        // hand.
        if (ClientAPI.GetPlayerObject() is not { } player) return false;
        var place = player.Position;
        // Steps to a metre, for the height alone: 12.341 becomes 13 in the plain editor and 12.35
        // in the others.
        var steps = isPlain ? 1 : 100;
        // Never into the ground.
        place.Y = MathF.Ceiling(place.Y * steps) / steps;
        if (!TrySend("mob.CREATE_MOB_SPAWN", place, player.Orientation)) return false;
        ClientAPI.Write("Sending create mob spawn");
        // Only after a successful send, which reads the places of the flags; after a failed one
        // the drawn walk stays for another try.
        ClearPatrolPath();
        if (!isPlain) AskFor("patrol");
        return true;
    }

    /// <inheritdoc cref="SpawnMobHere"/>
    public bool UpdateSpawn()
    {
        // Sends the spawn's own place, not the player's, so MoveTo takes effect on the server
        // through this call.
        if (spawnInCreation is not { } spawn || !TrySend("sv.EDIT_SPAWN_MARKER", spawn.position, spawn.orientation)) return false;
        ClearPatrolPath();
        return true;
    }

    public void DeleteSpawn()
    {
        if (spawnInCreation is not { } spawn) return;
        Send("sv.DELETE_SPAWN_MARKER", new() { ["senderOid"] = Sender, ["markerID"] = spawn.ID });
        // The marker goes without waiting for the server, while the entry in mobSpawns stays until
        // Remove or ClearSpawns. After Leave there is no spawn in hand.
        spawn.DeleteMarker();
        Leave();
    }

    static long Sender => ClientAPI.GetPlayerOid();

    static void AskFor(string types) => Send("mob.GET_TEMPLATES", new() { ["senderOid"] = Sender, ["type"] = types });

    static void Send(string subtype, Dictionary<string, EncodedValue> message) => NetworkAPI.SendRequest(subtype, message);

    bool TrySend(string subtype, Vector3 place, Quaternion turn)
    {
        // Both hours are parsed before anything is built, so a bad one sends nothing. "-1" has to
        // pass as a number, being the whole day.
        if (spawnInCreation is not { } spawn || !SpawnForm.TryWhole(spawn.spawnActiveStartHour, out var start)
            || !SpawnForm.TryWhole(spawn.spawnActiveEndHour, out var end)) return false;
        // A new spawn goes out with markerID -1. The cast cuts the radius, 7.9 to 7, and delays
        // turn into milliseconds, 2.5 to 2500.
        var message = new Dictionary<string, EncodedValue>
        {
            ["playerOid"] = Sender, ["markerID"] = spawn.ID, ["loc"] = place, ["orient"] = turn,
            ["respawnTime"] = spawn.respawnTime, ["despawnTime"] = spawn.despawnTime, ["numSpawns"] = 1, ["spawnRadius"] = 0,
            ["spawnActiveStartHour"] = start, ["spawnActiveEndHour"] = end,
            ["roamRadius"] = (int)spawn.roamRadius,
            ["roamDelayMin"] = (long)(spawn.roamDelayMin * 1000d), ["roamDelayMax"] = (long)(spawn.roamDelayMax * 1000d),
            ["merchantTable"] = spawn.merchantTable, ["patrolPath"] = spawn.patrolPath, ["patrolPointsTravelReverse"] = spawn.travelReverse,
            ["pickupItem"] = spawn.pickupItemID, ["isChest"] = spawn.isChest, ["domeID"] = -1,
        };
        // The plain editor sends the first slot alone, though TakeSpawn reads all five.
        for (var slot = 0; slot < (isPlain ? 1 : MobSpawn.Slots); slot++)
        {
            message["mobTemplate" + Suffix(slot)] = spawn.mobTemplateID[slot];
            message["alternateMobTemplate" + Suffix(slot)] = spawn.alternateMobTemplateID[slot];
        }
        if (!isPlain) (message["respawnTimeMax"], message["patrolPointName"]) = (spawn.respawnTimeMax, patrolPointName);
        message["patrolPointsCount"] = spawn.patrolPoints.Count;
        foreach (var (stop, point) in spawn.patrolPoints.Index())
        {
            // Read from the flag itself at the time of sending, so the flags must still stand.
            // Stops count from 0 in list order with four entries each; the 30 that AddPoint allows
            // make 120.
            var at = point.marker.Position;
            message[$"patrolPoint{stop}x"] = at.X;
            message[$"patrolPoint{stop}y"] = at.Y;
            message[$"patrolPoint{stop}z"] = at.Z;
            message[$"patrolPoint{stop}linger"] = point.lingerTime;
        }
        // Sent as numbered rows, startsQuest0ID and so on, but read back by TakeSpawn as one list
        // under startsQuests.
        AddRows(message, "startsQuestsCount", spawn.startsQuests, static row => $"startsQuest{row}ID", static id => id);
        AddRows(message, "endsQuestsCount", spawn.endsQuests, static row => $"endsQuest{row}ID", static id => id);
        AddRows(message, "startsDialoguesCount", spawn.startsDialogues, static row => $"startsDialogue{row}ID", static id => id);
        AddRows(message, "otherActionsCount", spawn.otherActions, static row => $"otherAction{row}", static action => action);
        Send(subtype, message);
        return true;
    }

    static void AddRows<T>(Dictionary<string, EncodedValue> message, string countKey, List<T> rows, Func<int, string> key,
        Func<T, EncodedValue> value)
    {
        // An empty list still sends its count of 0. The caller's value function turns each row
        // into an EncodedValue, which a bare T cannot do.
        message[countKey] = rows.Count;
        foreach (var (place, row) in rows.Index()) message[key(place)] = value(row);
    }

    /// <summary>The first slot has no number.</summary>
    static string Suffix(int slot) => slot == 0 ? "" : $"{slot + 1}";
}
