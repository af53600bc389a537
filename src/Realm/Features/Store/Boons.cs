namespace Realm;

/// <summary>Effects that last for days of the calendar: through deaths, logouts and restarts.</summary>
[Feature]
public sealed class Boons(World world) : Feature(world)
{
    [Saved("boons")]
    sealed record Running
    {
        /// <summary>By the name of the effect.</summary>
        public Dictionary<string, DateTime> Until { get; init; } = [];
    }

    Effects Effects => World.Get<Effects>();

    /// <summary>A new one starts its own days; those that were left are gone.</summary>
    [Use("Boon")]
    void Take(Player player, Item item)
    {
        if (Combat.IsDead(player)) throw new Refusal("That has to wait until you are on your feet.");
        var boon = Ledger.DefinitionOf(item);
        if (!Ledger.Deal().Take(player, item.Id, 1).CloseOrTell(player)) return;
        var length = TimeSpan.FromDays(boon.Int("days"));
        player.State<Running>().Until[boon.Text("grants")] = Clock.Calendar + length;
        Effects.Lay(player, player, boon.Text("grants"), (float)length.TotalSeconds);
    }

    [On] void Resume(Entered entry) => FollowCalendar(entry.Player);
    [On] void Shorten(DayTurned day) => FollowCalendar(day.Player);

    /// <summary>A death ends all effects, so the boons are laid again when health is back.</summary>
    [On]
    void Restore(Changed change)
    {
        var player = change.Player;
        var effects = Effects;
        if (!change.Values.ContainsKey("health") || Combat.IsDead(player)) return;
        if (player.State<Running>().Until.Keys.Any(name => !effects.Lasts(player, name))) FollowCalendar(player);
    }

    /// <summary>Forgets a boon that was dismissed, or whose time is over, so that the player does not get it back.</summary>
    [On]
    void Forget(EffectChanged change)
    {
        if (change.Thing is Player player && !Combat.IsDead(player) && !Effects.Lasts(player, change.Effect.Name))
            player.State<Running>().Until.Remove(change.Effect.Name);
    }

    void FollowCalendar(Player player)
    {
        var running = player.State<Running>().Until;
        foreach (var (name, until) in running.ToArray())
        {
            if (until > Clock.Calendar) Effects.Lay(player, player, name, (float)(until - Clock.Calendar).TotalSeconds, quietly: true);
            else if (running.Remove(name)) Effects.Lift(player, name);
        }
    }
}
