/*
 * Places the doors that each map's sheet lists and leads them from closed through opening to open,
 * and back. Become is the one step between states: it cancels the waiting alarm, unties the player
 * at work and sets the next alarm. Requests, alarms, entering and leaving all end in it. The
 * dictionary and a door's Opener are two ends of one link and must change together.
 */
namespace Realm;

/// <summary>The doors and gates that the maps list. One player at a time can work at a door; it opens for all, and closes by itself.</summary>
[Feature]
public sealed class Doors(World world) : Feature(world)
{
    const string Closed = "closed", Opening = "opening", Open = "open";
    const float Reach = 16, OpenSeconds = 20;

    sealed class Door(long id, Definition entry) : Thing(id, entry.Name, ThingKind.Prop, entry.Text("model"))
    {
        public float CastSeconds { get; } = entry.Float("seconds", 3);
        public string State { get; set; } = Closed;
        public Player? Opener { get; set; }
        public Alarm? Change { get; set; }
    }

    readonly Dictionary<Player, Door> working = [];

    [Request("sv.QEL_DOOR_OPEN")]
    void Begin(Player player, Properties values)
    {
        if (player.Instance.Find(values.Find<long>("doorOid")) is not Door { State: Closed } door || Combat.IsDead(player)) return;
        if (!door.IsNear(player, Reach)) throw new Refusal("You are too far away.");
        // This comes after the checks, so a refused attempt leaves the player's work at another
        // door running.
        BreakOff(player);
        Become(door, Opening, door.CastSeconds, () => Become(door, Open, OpenSeconds, () => Become(door, Closed)));
        // The link is tied after Become, which would otherwise undo it at once.
        working[player] = door;
        door.Opener = player;
    }

    [Request("sv.QEL_DOOR_CANCEL")]
    void Cancel(Player player, Properties values)
    {
        if (working.GetValueOrDefault(player)?.Id == values.Find<long>("doorOid")) BreakOff(player);
    }

    [On] void Move(Entered entry) => BreakOff(entry.Player);
    [On] void Forget(Left leaving) => BreakOff(leaving.Player);

    void BreakOff(Player player)
    {
        // A door that has opened is no longer in the dictionary, so cancelling or leaving cannot
        // shut it.
        if (working.TryGetValue(player, out var door)) Become(door, Closed);
    }

    protected override void Furnish(Instance instance)
    {
        foreach (var entry in instance.Map.Sheet.Parts("doors"))
        {
            var door = new Door(World.NextId(), entry) { Place = instance.Map.PlaceOf(entry), Turn = Turn.Facing(entry.Float("facing")) };
            door.Set(new() { ["displayName"] = door.Name, ["qel_door_cast_ms"] = (long)(door.CastSeconds * 1000) });
            Become(door, Closed);
            instance.Add(door);
        }
    }

    /// <param name="then">What follows when the state has lasted its seconds.</param>
    void Become(Door door, string state, float seconds = 0, Action? then = null)
    {
        if (door.Opener is { } opener) working.Remove(opener);
        // Without this, a cast that was broken off would still open the door when its alarm went
        // off.
        door.Change?.Cancel();
        door.State = state;
        door.Opener = null;
        door.Change = then is null ? null : door.After(seconds, then);
        // Times are in milliseconds: an open door gets now plus 20000, and a state without an end
        // gets 0.
        door.Set(new() { ["qel_door_state"] = state, ["qel_door_until"] = then is null ? 0L : Clock.Now + (long)(seconds * 1000) });
    }
}
