namespace Realm;

// What holds the halls: the forces first, and when the last has fallen the boss.
public sealed partial class Dungeons
{
    /// <summary>In metres. Whoever is farther from the last foe than this stands in halls to which only a dais leads.</summary>
    const float AcrossTheHalls = 75;

    Creature Muster(Run run, string kind, Place post)
    {
        var creature = World.Get<Inhabitants>().Spawn(kind, run.Copy, post);
        World.Get<Combat>().Grow(creature, run.Level, moreHealth: run.Tier.Health, moreDamage: run.Tier.Damage);
        return creature;
    }

    [On]
    void Count(Fell fall)
    {
        if (fall.Thing is not Creature slain || runs.Find(run => run.Copy == slain.Instance && !run.IsOver) is not { } run) return;
        if (slain == run.Boss) run.Copy.After(SecondsOfTriumph, () => Triumph(run));
        else if (!run.Forces.Remove(slain)) return;
        else if (run.Forces.Count == 0) run.Boss = Muster(run, run.Hall.Boss, run.Hall.Lair);
        else if (run.Forces.TrueForAll(foe => (foe.Place - slain.Place).Length > AcrossTheHalls)) PointOn(run);
        Show(run);
    }

    static void PointOn(Run run)
    {
        foreach (var player in run.Copy.Players) player.Inform("All quiet here. The dais leads on.");
    }

    void Triumph(Run run)
    {
        if (!run.IsOver) End(run, Run.Stage.Cleared, Data.Int("seconds after a clear"));
    }

    /// <summary>Takes the creatures of a run away: nobody is struck behind the card of a defeat.</summary>
    static void Disband(Run run)
    {
        foreach (var creature in run.Forces.Append(run.Boss).OfType<Creature>()) run.Copy.Remove(creature);
    }

    /// <summary>The forces, or the boss once it has risen. Such a clear opens no chest, and spends nobody's of the day.</summary>
    [Request(Ext, "verb", "slay")]
    void Slay(Player player) => InRun(player, "slay", run =>
    {
        if (!IsGameMaster(player))
        {
            Answer(player, "slay", "Denied");
            return;
        }
        run.Seats = run.Seats.ConvertAll(static seat => seat with { EarnsChest = false });
        foreach (var creature in run.Boss is { } boss ? [boss] : run.Forces.ToArray()) World.Get<Combat>().StrikeDown(creature);
    });
}
