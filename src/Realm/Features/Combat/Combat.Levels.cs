/*
 * Turns experience into levels: GiveExperience pays for as many levels as the amount covers, keeps
 * the rest, and raises Levelled, upon which Grow restates the player and fills the pools of the
 * living.
 */
namespace Realm;

// What a level costs, and what comes with the next one.
public sealed partial class Combat
{
    public const int LastLevel = 125;

    Definition Lessons => Data.Part("experience");

    /// <summary>The higher the level, the more foes it takes, also of its own.</summary>
    int ExperienceFor(int level) =>
        Lessons.Int("a level of the slain") * level * (Lessons.Int("foes for a level") + (level - 1) / Lessons.Int("levels to one more"));

    public void GiveExperience(Player player, int amount)
    {
        var held = Stat(player, "experience");
        var level = player.Level;
        var experience = (long)held + Math.Max(0, amount);
        // Each level is paid for in turn: if levels 1 and 2 cost 100 and 200, then 350 leads from
        // level 1 to 3, with 50 left.
        for (; level < LastLevel && experience >= ExperienceFor(level); level++) experience -= ExperienceFor(level);
        // At the last level the surplus is cut to one below the cost.
        player.Keep("experience", (int)Math.Min(experience, ExperienceFor(level) - 1));
        var gained = level - player.Level;
        if (gained > 0 || Stat(player, "experience") > held)
            player.Tell("combat_event", ReportOf("CombatExpGained", player, player, value: amount));
        if (gained == 0) return;
        player.Keep("level", level);
        World.Raise(new Levelled(player, gained));
    }

    [On]
    void Grow(Levelled deed)
    {
        Restate(deed.Player);
        if (!IsDead(deed.Player)) deed.Player.Set(FullPools(deed.Player));
    }
}
