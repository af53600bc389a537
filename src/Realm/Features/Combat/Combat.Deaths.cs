using System.Globalization;

namespace Realm;

// Falling and rising again, and the experience that the slain give.
public sealed partial class Combat
{
    public const int LastLevel = 125;
    const int ExperienceOfALevel = 100, ExperienceOfAFoesLevel = 25;
    const double CompanionsLieFor = 10;

    static int ExperienceFor(int level) => ExperienceOfALevel * level;

    public void GiveExperience(Player player, int amount)
    {
        var (level, experience) = (player.Level, (long)Stat(player, "experience") + Math.Max(0, amount));
        for (; level < LastLevel && experience >= ExperienceFor(level); level++) experience -= ExperienceFor(level);
        player.Keep("experience", (int)Math.Min(experience, ExperienceFor(level) - 1));
        var gained = level - player.Level;
        if (gained == 0) return;
        player.Keep("level", level);
        World.Raise(new Levelled(player, gained));
    }

    /// <summary>Where the player lies, whole again.</summary>
    public void Raise(Player player) => player.Set(new Properties(FullPools(player)) { ["deadstate"] = false });

    [On]
    void Grow(Levelled deed)
    {
        Restate(deed.Player);
        if (!IsDead(deed.Player)) deed.Player.Set(FullPools(deed.Player));
    }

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
        var slayers = fighter.Attackers.FindAll(player => !player.HasLeft && player.Instance == slain.Instance);
        (slain as Creature)?.LeaveRound();
        if (slayers is [var first, ..]) World.Get<Items>().DropLoot(slain, first);
        foreach (var slayer in slayers)
        {
            GiveExperience(slayer, ExperienceOfAFoesLevel * Stat(slain, "level"));
            World.Raise(new Killed(slayer, slain.Name));
        }
        var instance = slain.Instance!;
        slain.After(Data.Float("seconds as a corpse"), () => instance.Remove(slain));
        if (slain is Creature creature)
            instance.After(Data.Float("seconds until another comes"), () => World.Get<Inhabitants>().Replace(creature, instance));
    }

    void Mourn(Player player, Thing by)
    {
        Strike(player, null);
        EndDuel(player, $"{player.Name} has fallen, and the duel is over.");
        FighterOf(player).Attackers.Clear();
        foreach (var item in player.Belongings.In(Area.Worn)) World.Get<Items>().WearDown(player, item, Data.Int("wear of a death"));
        World.Raise(new Died(player, by.Name));
        if (player is Companion { Answers: not Answers.Never }) player.After(CompanionsLieFor, () => Raise(player));
    }

    [Command("/release")]
    void Release(Player player)
    {
        if (!IsDead(player)) return;
        World.SetDown(player, player.Instance.Gate);
        Raise(player);
    }

    [Use("Rising")]
    void RiseOnTheSpot(Player player, Item item)
    {
        if (!IsDead(player)) throw new Refusal("It is for the fallen.");
        if (Ledger.Deal().Take(player, Ledger.DefinitionOf(item).Name, 1).CloseOrTell(player)) Raise(player);
    }

    [Request("sv.QEL_DEATH", "verb", "info")]
    void TellOfDeath(Player player)
    {
        var (killer, hit) = FighterOf(player).LastWound ?? (player, 0);
        player.Tell("qelDeath.info", new()
        {
            ["ok"] = "1", ["killer"] = killer == player ? "" : killer.Name, ["mob"] = killer is Player ? "0" : "1",
            ["hit"] = hit.ToString(CultureInfo.InvariantCulture), ["expLost"] = "0", ["expPct"] = "0",
        });
    }

    /// <summary>No map lists other places to rise at than its gate.</summary>
    [Request("sv.QEL_DEATH", "verb", "respawn")]
    void RiseAtAPoint(Player player) => Release(player);

    [Practice("die")]
    void Die(Player player)
    {
        if (IsDead(player)) return;
        FighterOf(player).LastWound = null;
        player.Set("health", 0);
        Fall(player, player);
    }
}
