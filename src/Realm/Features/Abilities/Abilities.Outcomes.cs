/*
 * Carries out an ability that has passed its checks: Finish takes the price, starts the cooldowns
 * and sends it on as a dodge, a stance, an attack or a help. Attacks land later through a timer,
 * as do helps that clients stage, so whom an attack reaches is settled at the landing. Stances
 * have no switch of their own but are read from the effect that they leave. Between abilities, the
 * caster of a player keeps the follow-up on offer, with the timer that ends it, and the last hit,
 * on which chains build.
 */
namespace Realm;

// What an ability does when it goes off.
public sealed partial class Abilities
{
    /// <summary>
    /// Expects that ObstacleTo has just found nothing, as neither mana nor target is checked again
    /// here. Cast is raised at once, even where the blow lands later.
    /// </summary>
    void Finish(Attempt attempt)
    {
        var (player, ability, target, _) = attempt;
        // Has to come before Toggle, because CostOf reads whether the stance is on: once it was
        // lifted, leaving it would cost mana.
        if (CostOf(attempt) is > 0 and var cost) player.Set("mana", player.Properties.Find<int>("mana") - cost);
        StartCooldown(player, CooldownOf(ability), ability.Thousandths("cooldown"));
        if (ability.Flag("shares cooldown", true)) StartCooldown(player, Global, Data.Thousandths("global cooldown"));
        if (CasterOf(player).Offer?.FollowUp == ability) Withdraw(player);
        if (ability.Has("followed by")) Offer(player, ability);
        // The next blow would wake the sleeper.
        if (World.Book.Find("effects", ability.Text("leaves")) is { } left && left.Flag("sleep")) World.Get<Combat>().Rest(player);
        if (ability == dodge) player.Show("Dodge", World.NextId());
        else if (ability.Flag("toggle")) Toggle(attempt);
        else if (IsHostile(ability)) Attack(attempt);
        else if (IsStaged(ability)) player.After(ShowBlow(attempt), () => Help(attempt));
        else Help(attempt);
        World.Raise(new Cast(player, FirstRankOf(ability)));
    }

    void Attack(Attempt attempt)
    {
        var (player, ability, target, _) = attempt;
        // The added tick lets a charge that is let go up to one tick early still reach its stage.
        var held = attempt.Held + Tick.Seconds;
        // Takes the last stage that fits, so stages must be listed by rising "from": with stages
        // from 1 and 2, a hold of 1.5 gets the one from 1. If none fits, the damage stays as it
        // is.
        var times = ability.Parts("stages").LastOrDefault(stage => stage.Float("from") <= held)?.Float("times") ?? 1;
        // Fixed before the blow is under way, so power gained until it lands does not count.
        // Fractions are cut off: (40 + 5) * 1.5 gives 67.
        var damage = (int)((ability.Int("hurts") + World.Get<Combat>().Power(player)) * times);
        player.After(IsStaged(ability) ? ShowBlow(attempt) : ShowSwing(attempt), () =>
        {
            // The array settles who is hit before the wounds below can change who may be struck.
            var reached = FoesReached(attempt).ToArray();
            foreach (var foe in reached)
            {
                if (!ability.Has("shows") && !IsStaged(ability)) foe.Show("Sparks");
                // Asked once for each foe, because asking also notes the hit. A gain of 0 percent
                // is still a chain and critical; null is neither. Damage of 50 with a gain of 20
                // goes into AsCritical as 60.
                var gain = GainOfChain(player, ability, foe);
                var wound = gain is { } percent ? Combat.AsCritical(player, damage * (100 + percent) / 100) : damage;
                if (ability.Has("hurts")) World.Get<Combat>().Hurt(player, foe, wound, ability.Id, isCritical: gain is not null);
                Leave(player, ability, foe);
                if (ability.Has("moves") && !Combat.IsDead(foe)) World.Get<Spectacle>().Move(player, foe, ability);
            }
            if (HasLeftTheFight(player)) return;
            // The first of them who still fights the player is struck.
            Thing?[] foes = [target, attempt.Foe, .. reached.OrderBy(foe => Combat.Apart(player.Place, foe.Place))];
            // OfType also drops the nulls that stand for a missing target or former foe.
            foreach (var foe in foes.OfType<Creature>()) World.Get<Combat>().StandGround(player, foe);
        });
    }

    /// <summary>For an ability that clients do not stage. Tells after how many seconds it lands.</summary>
    double ShowSwing(Attempt attempt)
    {
        var (player, ability, target, ground) = attempt;
        player.Show("Swing", new() { ["targetOID"] = new Oid((target ?? player).Id) });
        var sends = ability.Has("shows") && !ability.Has("moves");
        if (sends) World.Get<Spectacle>().Show(ability.Text("shows"), player, target ?? player);
        // What flies adds its time to the windup: 20 metres at a speed of 40 add half a second.
        return Combat.Windup + (sends && ability.Has("speed") ? Combat.Apart(player.Place, ground) / ability.Float("speed") : 0);
    }

    /// <summary>
    /// The first shape that the ability has decides: cone, area, line, or else the target alone.
    /// That one is not null, since TargetOf gives null just for an area on the ground.
    /// </summary>
    IEnumerable<Thing> FoesReached(Attempt attempt)
    {
        var (player, ability, target, ground) = attempt;
        // Whoever is in both lists would be hit twice without Distinct.
        var around = player.Instance.Things.Concat(player.Instance.Players).Distinct();
        var reached = ability.Has("cone") ? around.Where(thing => IsInCone(attempt, thing.Place))
            : ability.Has("area") ? around.Where(thing => (thing.Place - ground).Length <= ability.Int("radius"))
            : ability.Flag("pierces") ? around.Where(thing => thing == target || IsInLine(attempt, thing.Place))
            : [target!];
        return reached.Where(thing => World.Get<Combat>().MayStrike(player, thing));
    }

    /// <summary>A "cone" of so many degrees opens from the caster towards the target, or straight ahead.</summary>
    static bool IsInCone(Attempt attempt, Place place)
    {
        var (player, ability, _, ground) = attempt;
        var way = ground == player.Place ? player.Turn.Forward : ground - player.Place;
        var off = place - player.Place;
        // The signed angle between both directions, seen from above. With way (0, 0, 1) and off
        // (1, 0, 1) it is -45, which lies within a cone of 120, as that allows 60 to either side.
        var degrees = float.RadiansToDegrees(MathF.Atan2(way.X * off.Z - way.Z * off.X, way.X * off.X + way.Z * off.Z));
        return off.Length <= ability.Int("radius") && MathF.Abs(degrees) <= ability.Float("cone") / 2;
    }

    /// <summary>Whether a place is on the way of what flies through the target and beyond it.</summary>
    static bool IsInLine(Attempt attempt, Place place)
    {
        var way = attempt.Target!.Place - attempt.From;
        var off = place - attempt.From;
        var length = Combat.Apart(attempt.Target.Place, attempt.From);
        // Splits the offset into metres along the way and beside it. For way (0, 0, 10) and off
        // (0.5, 0, 12) that is 12 along and 0.5 aside, a hit if "beyond" is at least 2. A length
        // of zero gives no number, and the comparisons then fail.
        var along = (way.X * off.X + way.Z * off.Z) / length;
        var aside = (way.X * off.Z - way.Z * off.X) / length;
        return along > 0 && along <= length + attempt.Ability.Float("beyond") && MathF.Abs(aside) <= Leeway;
    }

    /// <summary>Notes the hit, and tells how many percent it gains by following the one before; null when that is no chain.</summary>
    int? GainOfChain(Player player, Definition ability, Thing foe)
    {
        var before = CasterOf(player).LastHit;
        // Overwrites the hit whether or not it was a chain, so the one before must be read first.
        CasterOf(player).LastHit = (ability, foe, Clock.Now);
        var isChained = before is var (opener, struck, at) && FirstRankOf(opener) == ability.Text("chains after") && struck == foe
            && Clock.Now - at <= Data.Thousandths("seconds for a chain");
        // The rank of the opener counts, not that of this ability: a gain of 10 after an opener of
        // rank 3 is 30 percent.
        return isChained ? ability.Int("gains in a chain") * RankOf(before!.Value.Ability) : null;
    }

    void Help(Attempt attempt)
    {
        var (player, ability, target, _) = attempt;
        // "Group" goes before any target; without a target the player is helped.
        IEnumerable<Thing> friends = ability.Text("target") == "Group" ? PartyInRange(player, ability) : [target ?? player];
        foreach (var friend in friends)
        {
            if (!IsStaged(ability)) friend.Show(ability.Text("shows", "Blessing"));
            if (ability.Has("heals")) World.Get<Combat>().Heal(player, friend, ability.Int("heals") + World.Get<Combat>().Power(player), ability.Id);
            if (ability.Has("gives mana")) Effects.GiveMana(friend, ability.Int("gives mana"));
            Leave(player, ability, friend);
        }
        GoOn(player, attempt.Foe);
    }

    Player[] PartyInRange(Player player, Definition ability) => [.. World.Get<Party>().With(player)
        .Where(member => member.Instance == player.Instance && Combat.Apart(member.Place, player.Place) <= ability.Int("range"))];

    void Leave(Player player, Definition ability, Thing target)
    {
        if (ability.Has("leaves")) World.Get<Effects>().Lay(player, target, ability.Text("leaves"), quietly: ability.Has("hurts"));
    }

    /// <summary>
    /// Also makes leaving a stance free, through CostOf.
    /// </summary>
    bool IsOn(Player player, Definition ability) => ability.Flag("toggle") && World.Get<Effects>().Lasts(player, ability.Text("leaves"));

    /// <summary>A stance is on for as long as its effect lasts.</summary>
    void Toggle(Attempt attempt)
    {
        var (player, ability, _, _) = attempt;
        if (IsOn(player, ability))
        {
            World.Get<Effects>().Lift(player, ability.Text("leaves"));
            GoOn(player, attempt.Foe);
        }
        else
        {
            // The time until the blow is not awaited: the effect is laid at once.
            if (IsStaged(ability)) ShowBlow(attempt);
            Help(attempt);
        }
    }

    [On]
    void TellToggles(EffectChanged change)
    {
        if (change.Thing is not Player player) return;
        var stances = World.Book["abilities"].Where(static ability => ability.Flag("toggle")).ToArray();
        // Other effects come and go without a message. Otherwise the whole list is sent anew:
        // stances 7 and 9 give num 2, a0 7 and a1 9.
        if (!stances.Any(stance => stance.Text("leaves") == change.Effect.Name)) return;
        var on = Array.FindAll(stances, stance => IsOn(player, stance));
        var values = new Properties { ["num"] = on.Length };
        foreach (var (n, stance) in on.Index()) values[$"a{n}"] = stance.Id;
        player.Tell("activeToggle", values);
    }

    void Offer(Player player, Definition ability)
    {
        // Cancels the timer of an earlier offer, which would otherwise end the new one too soon.
        Withdraw(player);
        var followUp = Named(ability.Text("followed by"));
        const string Window = "seconds for a follow-up";
        CasterOf(player).Offer = (ability, followUp, player.After(Data.Float(Window), () => Withdraw(player)));
        TellOffer(player, ability, followUp, Data.Thousandths(Window));
    }

    void Withdraw(Player player)
    {
        // Does nothing without an offer, so it may be called at any time, by the timer as well as
        // by Finish.
        if (CasterOf(player).Offer is not var (opener, followUp, end)) return;
        CasterOf(player).Offer = null;
        end.Cancel();
        TellOffer(player, opener, followUp, 0);
    }

    /// <summary>
    /// A time of 0 tells the client that the offer is over.
    /// </summary>
    static void TellOffer(Player player, Definition opener, Definition followUp, int milliseconds) => player.Tell("comboAction", new()
    {
        ["cId"] = followUp.Id, ["aId"] = opener.Id,
        ["time"] = milliseconds, ["r"] = milliseconds == 0, ["scu"] = true, ["rs"] = true,
    });
}
