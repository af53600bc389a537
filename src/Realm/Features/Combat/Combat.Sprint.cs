namespace Realm;

// Running faster for as long as a player holds the key.
public sealed partial class Combat
{
    const int AddedBySprinting = UsualSpeed / 2;

    [Request("combat.SPRINT")]
    void Sprint(Player player, Properties request) => LetSprint(player, request.Need<int>("state") == 1 && !IsDead(player));

    [On]
    void StopSprinting(Died death) => LetSprint(death.Player, false);

    [On]
    void AddSprint(Weighing weighing)
    {
        if (FighterOf(weighing.Player).Sprints) weighing.Bonuses.Add((Speed, AddedBySprinting));
    }

    void LetSprint(Player player, bool sprints)
    {
        if (FighterOf(player).Sprints == sprints) return;
        FighterOf(player).Sprints = sprints;
        Restate(player);
    }
}
