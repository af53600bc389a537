/*
 * Handles what follows when health reaches 0, and the ways back to life. Fall marks the dead,
 * sends players to Mourn and other things to Slay, and then raises Fell. Mourn works out what the
 * death costs; Slay gives loot and experience and sets the timers for the corpse and its
 * successor. Players rise by a command, a chosen point, an item, or as a spirit near the gate, and
 * each of these ends in Raise. The fighter's record carries LastWound, Loss and FellInAMatch from
 * the fall to the requests that come after it.
 */
using System.Globalization;

namespace Realm;

// Falling and rising again.
public sealed partial class Combat
{
    const double CompanionsLieFor = 10;
    const string UntilAnotherComes = "seconds until another comes";

    /// <summary>Lets the player rise on the spot, whole again.</summary>
    public void Raise(Player player)
    {
        if (IsSpirit(player)) player.Set("state", "");
        player.Set(new Properties(FullPools(player)) { ["deadstate"] = false });
        World.Get<Karma>().Protect(player);
    }

    /// <summary>Kills a creature as if it fell by itself: nobody gets loot or experience.</summary>
    public void StrikeDown(Creature creature)
    {
        if (IsDead(creature)) return;
        // This has to come before Fall, because Slay picks those to reward from this list.
        FighterOf(creature).Attackers.Clear();
        creature.Set("health", 0);
        Fall(creature, creature);
    }

    public static bool IsSpirit(Player player) => player.Properties.Find<string>("state") == "spirit";

    /// <summary>
    /// Both tests are needed: the practice spirit has health 1 and its deadstate off, yet still has
    /// to rise.
    /// </summary>
    static bool AwaitsRising(Player player) => IsDead(player) || IsSpirit(player);

    /// <summary>
    /// Callers set health to 0 first; this does not. Fell is raised last, when loot, experience and
    /// losses have been settled.
    /// </summary>
    void Fall(Thing fallen, Thing by)
    {
        fallen.Set(new() { ["deadstate"] = true, ["combatstate"] = false, ["facing"] = null });
        if (fallen is Player player) Mourn(player, by);
        else Slay(fallen);
        World.Raise(new Fell(fallen, by));
    }

    void Slay(Thing slain)
    {
        var fighter = FighterOf(slain);
        // Attackers who have left or are in another instance get nothing. The first who remains is
        // the one DropLoot is given.
        var slayers = fighter.Attackers.FindAll(player => !player.HasLeft && player.Instance == slain.Instance);
        (slain as Creature)?.LeaveRound();
        if (slayers is [var first, ..]) World.Get<Items>().DropLoot(slain, first);
        var experience = World.Get<Events>().Boosted(Lessons.Int("a level of the slain") * Stat(slain, "level"));
        // The experience is not divided: if a level is worth 10, a slain of level 5 brings 50 to
        // each slayer, before any boosts.
        foreach (var slayer in slayers)
        {
            GiveExperience(slayer, World.Get<Pets>().Boosted(slayer, experience));
            World.Raise(new Killed(slayer, slain.Name) { Together = slayers });
        }
        // Kept for the delayed steps below, which need the instance of the fall.
        var instance = slain.Instance!;
        slain.After(Data.Float("seconds as a corpse"), Vanish);
        if (slain is not Creature creature) return;
        var pause = creature.Definition.Float(UntilAnotherComes, Data.Float(UntilAnotherComes));
        // This timer hangs on the instance and not on the corpse, so the successor's coming does
        // not depend on when the corpse is removed.
        instance.After(pause, () => World.Get<Inhabitants>().Replace(creature, instance));

        // Not under the hands of somebody who reads what it holds.
        void Vanish()
        {
            // Looks again every second until nobody is searching the corpse.
            if (World.Get<Items>().IsSearched(slain)) slain.After(1, Vanish);
            else instance.Remove(slain);
        }
    }

    void Mourn(Player player, Thing by)
    {
        Strike(player, null);
        // A duel's own last blow leaves 1 health and never gets here, so this ends duels that some
        // other death cuts short.
        if (DuelOf(player) is { } duel) EndDuel(duel, $"{player.Name} has fallen, and the duel is over.");
        FighterOf(player).Attackers.Clear();
        // In the arena a fall costs a point, and nothing else.
        var isSport = FighterOf(player).FellInAMatch = World.Get<Arenas>().IsInMatch(player);
        foreach (var item in isSport ? [] : player.Belongings.In(Area.Worn)) World.Get<Items>().WearDown(player, item, Data.Int("wear of a death"));
        TakeExperience(player, isSport);
        World.Raise(new Died(player, by.Name));
        if (player is Companion { Answers: not Answers.Never }) player.After(CompanionsLieFor, () => Raise(player));
    }

    /// <summary>A share of what the level needs, but never a level. Beginners lose nothing, nor does anybody on PvP ground.</summary>
    void TakeExperience(Player player, bool isSpared)
    {
        isSpared |= player.Level < Data.Int("deaths cost from level") || World.Get<Karma>().IsOnPvpGround(player);
        var share = (int)MathF.Round(ExperienceFor(player.Level) * Data.Float("experience of a death"));
        // If the share is 50 and the player has only 30, the loss is 30 and experience stops at 0.
        // Loss is written even when it is 0, so that an earlier death's loss is neither reported
        // nor refunded.
        var loss = FighterOf(player).Loss = isSpared ? 0 : Math.Min(share, Stat(player, "experience"));
        if (loss > 0) player.Keep("experience", Stat(player, "experience") - loss);
    }

    /// <summary>
    /// The places at which a player can rise. One who falls within a town may choose among those of the town, also where it shelters nobody. A match
    /// raises its own.
    /// </summary>
    string[] PointsFor(Player player) =>
        !FighterOf(player).FellInAMatch && IsInAZone(player) ? Data.Part("places to rise at").Texts(player.Instance.Map.Scene) : [];

    static bool IsInAZone(Player player)
    {
        var map = player.Instance.Map;
        return Array.Exists(map.Sheet.Parts("zones"), entry => Zone.Of(map, entry).Holds(player.Place));
    }

    [Command("/release")]
    void Release(Player player)
    {
        if (!AwaitsRising(player))
        {
            // Who asks though he lives has not heard that he has risen.
            player.ShowTo(player, new(player.Properties) { ["deadstate"] = false });
            return;
        }
        player.Turn = Turn.None;
        World.TakeTo(player, player.Instance);
        Raise(player);
    }

    /// <summary>Puts the player on their feet as a spirit: still dead, it rises where it first came to the map.</summary>
    [Command("/releaseToSpirit")]
    static void WalkAsASpirit(Player player)
    {
        if (!IsDead(player)) return;
        player.Set("state", "spirit");
        player.Inform("You walk as a spirit. You rise by a waygate, or where you first arrived.");
    }

    [On]
    void RiseOnArrival(Moved moved)
    {
        const float Near = 3;
        if (IsSpirit(moved.Player) && Apart(moved.Player.Place, moved.Player.Instance.Gate) < Near) Raise(moved.Player);
    }

    [Use("Rising")]
    void RiseOnTheSpot(Player player, Item item)
    {
        if (!AwaitsRising(player)) throw new Refusal("It is for the fallen.");
        var feather = Ledger.DefinitionOf(item);
        // The item is paid for first; if the deal does not close, the player stays fallen.
        if (!Ledger.Deal().Take(player, feather.Name, 1).CloseOrTell(player)) return;
        Raise(player);
        // Gives back a part of what this death took, rounded down: a loss of 25 at a refund of 0.5
        // returns 12.
        GiveExperience(player, (int)(FighterOf(player).Loss * Data.Part("refunds").Float(feather.Name)));
    }

    [Request("sv.QEL_DEATH", "verb", "info")]
    void TellOfDeath(Player player)
    {
        // Without a recorded wound the player stands in as the killer, which makes the name empty,
        // "mob" 0 and the hit 0.
        var (killer, hit) = FighterOf(player).LastWound ?? (player, 0);
        var loss = FighterOf(player).Loss;
        player.Tell("qelDeath.info", new()
        {
            ["ok"] = "1", ["killer"] = killer == player ? "" : killer.Name, ["mob"] = killer is Player ? "0" : "1",
            ["hit"] = hit.ToString(CultureInfo.InvariantCulture), ["expLost"] = loss.ToString(CultureInfo.InvariantCulture),
            ["expPct"] = (100f * loss / ExperienceFor(player.Level)).ToString("0.#", CultureInfo.InvariantCulture),
            ["points"] = string.Join(';', PointsFor(player)),
        });
    }

    [Request("sv.QEL_DEATH", "verb", "respawn")]
    void RiseAtAPoint(Player player, Properties request)
    {
        // The number is a position in the list that TellOfDeath sent as "points". The list is
        // built anew here, so its order has to stay the same between the two requests. Negative or
        // too large numbers find no point, and after a fall in a match the list is empty.
        var isNumber = int.TryParse(request.Need<string>("data"), CultureInfo.InvariantCulture, out var index);
        if (!AwaitsRising(player)) Deny("not dead");
        else if (!isNumber || PointsFor(player).ElementAtOrDefault(index) is not { } point) Deny("no such point");
        else
        {
            // Each name in "places to rise at" has to be among the map's places, or this lookup
            // throws.
            World.TakeTo(player, player.Instance, player.Instance.Map.Places[point]);
            Raise(player);
        }

        void Deny(string why) => player.Tell("qelDeath.info", new() { ["ok"] = "0", ["why"] = why });
    }

    /// <summary>Dies, and walks on.</summary>
    [Practice("spirit")]
    void BecomeASpirit(Player player)
    {
        // Dying first applies the usual costs; the next step then undoes the signs of death but
        // leaves the spirit state.
        Die(player);
        player.Set(new() { ["deadstate"] = false, ["health"] = 1, ["state"] = "spirit" });
    }

    [Practice("die")]
    void Die(Player player)
    {
        if (IsDead(player)) return;
        // Forgets the last wound, so that no earlier foe is named as the killer.
        FighterOf(player).LastWound = null;
        player.Set("health", 0);
        Fall(player, player);
    }
}
