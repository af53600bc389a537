using System.Runtime.CompilerServices;

namespace Realm;

// How creatures and companions take part in a fight.
public sealed partial class Combat
{
    /// <summary>The property that says what a creature adds to each of its blows.</summary>
    public const string Might = "might";

    enum Temper
    {
        /// <summary>Fights whoever has struck it.</summary>
        Wary,
        /// <summary>Never strikes back, and never falls.</summary>
        Still,
        /// <summary>Also comes to the aid of its own kind.</summary>
        Loyal,
        /// <summary>Falls upon anybody who comes within its "sight", unless they are far above it.</summary>
        Fierce,
    }

    /// <summary>In metres: a creature strikes from the first distance, and walks up to the second, where it can see a player step aside.</summary>
    const float CreatureReach = 2.9f, CreatureStandoff = 2.5f;
    /// <summary>A blow is over this long before the next; in seconds.</summary>
    const double Recovered = 1;
    const float HearsItsKindWithin = 8;
    const int LevelsOfRespect = 10;
    /// <summary>How much faster than on its round a creature walks in a fight.</summary>
    const float Haste = 2;

    /// <summary>Every creature is asked at every tick. Who is read anew has a new temper.</summary>
    static readonly ConditionalWeakTable<Definition, object> tempers = [];

    static Temper TemperOf(Thing thing) => thing is Creature creature ? (Temper)tempers.GetValue(creature.Definition, ReadTemper) : Temper.Wary;

    static object ReadTemper(Definition kind) => Enum.TryParse<Temper>(kind.Text("temper"), ignoreCase: true, out var temper) ? temper : Temper.Wary;

    void Provoke(Thing by, Thing target)
    {
        if (by == target) return;
        StayAlert(by);
        StayAlert(target);
        if (by is Player player && !FighterOf(target).Attackers.Contains(player)) FighterOf(target).Attackers.Add(player);
        if (target is Creature creature) Rouse(creature, by);
        RallyCompanions(by, target);
        RallyCompanions(target, by);
    }

    void RallyCompanions(Thing friend, Thing foe)
    {
        foreach (var player in friend.Instance?.Players ?? [])
        {
            var standsBy = player is Companion { Answers: not Answers.Never } companion && (companion == friend || companion.Follows == friend);
            if (standsBy && FighterOf(player).Foe is null && TemperOf(foe) != Temper.Still && MayStrike(player, foe)) Strike(player, foe);
        }
    }

    /// <summary>Sets it upon a foe, unless it has one.</summary>
    public void Rouse(Creature creature, Thing foe)
    {
        var fighter = FighterOf(creature);
        if (fighter.Foe is not null || IsDead(creature) || TemperOf(creature) == Temper.Still) return;
        fighter.Foe = foe;
        fighter.Post ??= creature.Place;
        // So that the first blow is seen to be an answer.
        fighter.NextBlowAt = Math.Max(fighter.NextBlowAt, In(2 * Windup));
        fighter.NextSpellAt = In(FirstSpellAfter);
        fighter.NextMarkAt = In(FirstMarkAfter);
        creature.LeaveRound();
        creature.Set(new() { ["facing"] = new Oid(foe.Id), ["combatstate"] = true });
        if (TemperOf(creature) != Temper.Loyal) return;
        foreach (var kin in creature.Instance!.Things.OfType<Creature>())
            if (kin.Name == creature.Name && kin.IsNear(creature, HearsItsKindWithin)) Rouse(kin, foe);
    }

    /// <summary>Gives one of the open fields another level than its kind has.</summary>
    public void Grow(Creature creature, int level) => Grow(creature, level, Growth.Int("more health"), Growth.Int("more damage"));

    Definition Growth => Data.Part("growth");

    /// <summary>Gives it another level than its kind has, with the health and the damage that go with that.</summary>
    /// <param name="moreHealth">In percent, beyond that.</param>
    /// <param name="moreDamage">As with health.</param>
    public void Grow(Creature creature, int level, int moreHealth, int moreDamage)
    {
        var kind = creature.Definition;
        var health = (int)(kind.Int("health") * Times("health", moreHealth));
        var might = (int)(kind.Int("damage") * (Times("damage", moreDamage) - 1));
        creature.Set(new() { ["level"] = level, ["health"] = health, ["health-max"] = health, [Might] = might });

        float Times(string what, int more) => Strength(level, what) / Strength(kind.Int("level", 1), what) * (1 + more / 100f);
        float Strength(int at, string what) => 1 + (at - 1) / Growth.Float($"levels to {what} again");
    }

    void Think(Creature creature)
    {
        var fighter = FighterOf(creature);
        if (IsAnnouncing(creature)) return;
        if (fighter is { Foe: { } foe, Post: { } post })
        {
            if (Persists(creature, foe, post)) Press(creature, fighter, foe);
            else GiveUp(creature, fighter);
        }
        else if (fighter.Post is not { } home) LookOut(creature);
        else if (creature.Place != home) MakeFor(creature, home);
        else
        {
            fighter.Post = null;
            creature.ResumeRound();
        }
    }

    /// <summary>
    /// Whether a creature goes on with its fight. At the edge of a sanctuary it waits only for as long as it is harassed from there.
    /// </summary>
    bool Persists(Creature creature, Thing foe, Place post) =>
        MayStrike(creature, foe) && Apart(creature.Place, post) <= creature.Definition.Float("leash", Data.Float("leash"))
        && (!IsSheltered(foe, creature) || Clock.Now < FighterOf(creature).CalmAt);

    void Press(Creature creature, Fighter fighter, Thing foe)
    {
        if (IsWalledOff(foe, creature.Place)) MakeFor(creature, foe.Place);
        else if (DueMark(creature, fighter, foe) is { } blow) Announce(creature, foe, blow);
        else if (DueSpell(creature, fighter, foe) is { } spell) CastSpell(creature, foe, spell);
        else if (Apart(creature.Place, foe.Place) <= CreatureReach && Clock.Now >= fighter.NextBlowAt && !IsSheltered(foe, creature))
        {
            creature.Stop();
            Strike(creature, foe);
        }
        else if (creature.IsUnderWay || Apart(creature.Place, foe.Place) > CreatureReach || In(Recovered) >= fighter.NextBlowAt)
        {
            if (NextStand(creature, foe, CreatureStandoff, CreatureReach) is { } place) MakeFor(creature, place);
        }
    }

    /// <summary>Sends a creature on one leg of its way: around walls, and no further than to the edge of a sanctuary.</summary>
    void MakeFor(Creature creature, Place goal)
    {
        var map = creature.Instance!.Map;
        var stop = map.Walls.NextStop(creature.Place, goal);
        // One who was called into a sanctuary finds its way home.
        if (goal != FighterOf(creature).Post) stop = map.Sanctuaries.EndOfWalk(creature.Place, stop);
        if (stop != creature.Stand) creature.GoTo(stop, creature.Speed * Haste * PaceOf(creature));
    }

    static bool IsWalledOff(Thing one, Place from) => one.Instance!.Map.Walls.LieBetween(from, one.Place);

    static bool IsSheltered(Thing one, Creature from) => from.Instance!.Map.Sanctuaries.Shelter(one.Place, from.Place);

    /// <summary>Sends a creature home, whole again, so that nobody wears it down from beyond its leash.</summary>
    static void GiveUp(Creature creature, Fighter fighter)
    {
        fighter.Foe = null;
        fighter.Attackers.Clear();
        creature.Set(new() { ["facing"] = null, ["combatstate"] = false, ["health"] = Stat(creature, "health-max") });
    }

    void LookOut(Creature creature)
    {
        if (TemperOf(creature) != Temper.Fierce) return;
        var sight = creature.Definition.Float("sight");
        foreach (var player in creature.Instance!.Players)
        {
            // Companions stand where the map has put them, and cannot keep out of the way.
            var isPrey = player is not Companion { Answers: not Answers.Never } && player.Level < Stat(creature, "level") + LevelsOfRespect;
            var isSeen = isPrey && Apart(creature.Place, player.Place) <= sight && !IsWalledOff(player, creature.Place);
            if (isSeen && !IsSheltered(player, creature) && MayStrike(creature, player)) Rouse(creature, player);
        }
    }
}
