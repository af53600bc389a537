/*
 * Sprinting is a flag on the fighter that LetSprint alone switches here, restating the player so
 * that AddSprint can count in the added speed. A beat every half second, started at login, drains
 * or refills stamina and ends the sprint when none is left.
 */
namespace Realm;

// Running faster for as long as a player holds the key, and has the breath.
public sealed partial class Combat
{
    const int AddedBySprinting = UsualSpeed / 2, Breath = 100, BreathOfABeat = 5, BreathRegained = 3;
    const double BeatsEvery = 0.5;
    const string Stamina = "stamina";

    [On]
    void FillTheLungs(Arriving arriving) => arriving.Player.Properties.AddRow("", new Properties { [Stamina] = Breath, [$"{Stamina}-max"] = Breath });

    [On]
    void Breathe(LoggedIn login) => login.Player.Every(BeatsEvery, () => Breathe(login.Player));

    [Request("combat.SPRINT")]
    void Sprint(Player player, Properties request) =>
        LetSprint(player, request.Need<int>("state") == 1 && Stat(player, Stamina) > 0 && !IsDead(player));

    [On]
    void StopSprinting(Died death) => LetSprint(death.Player, false);

    [On]
    void AddSprint(Weighing weighing)
    {
        if (FighterOf(weighing.Player).Sprints) weighing.Bonuses.Add((Speed, AddedBySprinting));
    }

    void Breathe(Player player)
    {
        var now = Stat(player, Stamina);
        var sprints = FighterOf(player).Sprints;
        // A full 100 lasts 20 beats, or ten seconds of sprinting; from nothing it takes 34 beats,
        // or 17 seconds, to fill again.
        var next = Math.Clamp(now + (sprints ? -BreathOfABeat : BreathRegained), 0, Breath);
        if (next != now) player.Set(Stamina, next);
        if (next == 0) LetSprint(player, false);
    }

    void LetSprint(Player player, bool sprints)
    {
        // Breathe calls at each beat without breath, so an unchanged state must not restate the
        // player.
        if (FighterOf(player).Sprints == sprints) return;
        FighterOf(player).Sprints = sprints;
        Restate(player);
    }
}
