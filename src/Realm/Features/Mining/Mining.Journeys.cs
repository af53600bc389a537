/*
 * Carries a player between the chambers of Ruzize after a cast. A request passes a row of checks,
 * then an entry in the journeys table and an alarm stand for the cast until it arrives or is
 * cancelled. Whichever comes first removes the entry, and the cooldown begins only on arrival.
 */
namespace Realm;

// Attuning: the only way from one chamber of Ruzize to another. Every cast gets an end, since clients wait for it without a time-out.
public sealed partial class Mining
{
    const int StoneCastMs = 3000, FarCastMs = 8000, TravelCooldownMs = 8000;
    const float StoneRadius = 8;

    /// <summary>
    /// End is the alarm that brings the player to To; cancelling has to stop it, or the player
    /// would still be moved.
    /// </summary>
    sealed record Journey(Chamber To, Place From, Alarm End);

    /// <summary>
    /// Holds a player only while a cast runs, so an entry here is what refuses a second one.
    /// </summary>
    readonly Dictionary<Player, Journey> journeys = [];

    [Request(Subtype, "verb", "travel")]
    void Attune(Player player, Properties request) => Attune(player, request.Need<int>("room"));

    void Attune(Player player, int room)
    {
        NeedOpen();
        if (ruzize is null || player.Instance != ruzize.Instance) throw No("where", "The veins carry you only within Ruzize.");
        var goal = Array.Find(ruzize.Chambers, chamber => chamber.Id == room) ?? throw No("room", "There is no such hollow.");
        if (Combat.IsDead(player)) throw No("dead", "The veins do not carry the dead.");
        if (journeys.ContainsKey(player)) throw No("cooldown", "You are attuning already.");
        // Only a remainder of up to 8 s refuses; a longer one, as after the clock was set back, is
        // ignored. With 2.3 s left the player reads 3.
        if ((player.State<Miner>().TravelsAgain - Clock.Calendar).TotalSeconds is > 0 and <= TravelCooldownMs / 1000 and var left)
            throw No("cooldown", $"The veins will carry you again in {Math.Ceiling(left)} s.");
        Stop(player, "travel");
        // Standing within 8 of any chamber's stone, not just the goal's, shortens the cast from 8
        // s to 3 s.
        var ms = Array.Exists(ruzize.Chambers, chamber => Combat.Apart(chamber.Stone, player.Place) <= StoneRadius) ? StoneCastMs : FarCastMs;
        journeys[player] = new(goal, player.Place, player.After(ms / 1000.0, () => Arrive(player, goal)));
        player.Tell("qelMine.travel", new() { ["stage"] = "cast", ["room"] = room, ["ms"] = ms });
    }

    void Arrive(Player player, Chamber goal)
    {
        journeys.Remove(player);
        player.State<Miner>().TravelsAgain = Clock.Calendar.AddMilliseconds(TravelCooldownMs);
        World.TakeTo(player, player.Instance, goal.Landing);
        player.Tell("qelMine.travel", new() { ["stage"] = "done", ["room"] = goal.Id, ["cd"] = TravelCooldownMs });
        World.Get<MiningMissions>().Count(player, [new("travel")]);
    }

    [Request(Subtype, "verb", "tcancel")]
    void CancelJourney(Player player)
    {
        // A cancel that comes after arrival finds no entry and is passed over. A cancelled cast
        // leaves TravelsAgain alone, so the next may start at once.
        if (!journeys.Remove(player, out var journey)) return;
        journey.End.Cancel();
        player.Tell("qelMine.travel", new() { ["stage"] = "cancel", ["room"] = journey.To.Id });
    }
}
