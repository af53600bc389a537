/*
 * Players who sprint stand in a weak table, and a beat for each player, started at login, drains
 * or refills their stamina. A client's request and the beat both go through Run, which alone
 * changes the table and then has Combat restate the player. Quicken adds the speed bonus to a
 * Weighing for as long as the player is in the table.
 */
using System.Runtime.CompilerServices;

namespace Realm;

/// <summary>Players run faster for as long as their breath lasts.</summary>
[Feature]
public sealed class Sprint(World world) : Feature(world)
{
    const string Stamina = "stamina", Most = "stamina-max";
    const int Breath = 100, Costs = 5, Returns = 3;
    /// <summary>In hundredths of a metre a second.</summary>
    const int Faster = 250;
    const double BeatsEvery = 0.5;

    /// <summary>
    /// Serves as a set: only the key counts. Keys are held weakly, so an entry keeps no player
    /// alive.
    /// </summary>
    readonly ConditionalWeakTable<Player, object> sprinting = [];

    public bool Sprints(Player player) => sprinting.TryGetValue(player, out _);

    [On]
    static void Rest(Arriving arriving) => arriving.Player.Properties.AddRow("", new Properties { [Stamina] = Breath, [Most] = Breath });

    [On]
    void Breathe(LoggedIn login) => login.Player.Every(BeatsEvery, () => Beat(login.Player));

    [On]
    void Quicken(Weighing weighing)
    {
        if (Sprints(weighing.Player)) weighing.Bonuses.Add(("movement_speed", Faster));
    }

    [On]
    void Stop(Fell fell)
    {
        if (fell.Thing is Player player) Run(player, false);
    }

    /// <summary>Asked again for what is so already, it changes nothing.</summary>
    [Request("combat.SPRINT")]
    void Ask(Player player, Properties request) =>
        Run(player, request.Need<int>("state") == 1 && player.Properties.Find<int>(Stamina) > 0 && !Combat.IsDead(player));

    void Run(Player player, bool sprints)
    {
        // Add throws on a key that is already there.
        if (sprints == Sprints(player)) return;
        if (sprints) sprinting.Add(player, this);
        else sprinting.Remove(player);
        World.Get<Combat>().Restate(player);
    }

    void Beat(Player player)
    {
        var (now, runs) = (player.Properties.Find<int>(Stamina), Sprints(player));
        // From 100, running lasts 20 beats, or 10 seconds. From 0, refilling takes 34 beats, the
        // last one clamped from 102 to 100.
        var next = Math.Clamp(now + (runs ? -Costs : Returns), 0, Breath);
        if (next != now) player.Set(Stamina, next);
        if (next == 0) Run(player, false);
    }
}
