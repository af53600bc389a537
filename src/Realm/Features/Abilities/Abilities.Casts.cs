namespace Realm;

// From the wish to use an ability to the moment it goes off.
public sealed partial class Abilities
{
    /// <summary>In metres, beyond a range and around a caster: the realm hears of a step a moment after it was taken.</summary>
    const float Leeway = 1;
    /// <summary>In metres.</summary>
    const float AStep = 0.1f;
    /// <summary>Seconds after its last stage at which a charge goes off that nobody let go.</summary>
    const float LongestHold = 1;

    /// <summary>By the numbers for which clients have words; karma speaks for itself.</summary>
    enum Obstacle { Karma, WrongTarget = 1, TooFar = 2, NotYet = 4, NoMana = 5, NoTarget = 14, Dead = 18 }

    /// <param name="Target">Null for an ability that falls on the ground.</param>
    sealed record Attempt(Player Player, Definition Ability, Thing? Target, Place Ground)
    {
        public Place From { get; } = Player.Place;
        public Place Ground { get; set; } = Ground;
        /// <summary>Whom the player was striking before, and strikes again afterwards; null for nobody.</summary>
        public Thing? Foe { get; set; }
        public long BeganAt { get; } = Player.World.Clock.Now;
        public bool IsCharge => Ability.Has("stages");
        /// <summary>Seconds after which a charge is as strong as it gets.</summary>
        public float FullAfter => Ability.Parts("stages")[^1].Float("from");
        public float Held => (Player.World.Clock.Now - BeganAt) / 1000f;
        /// <summary>The number under which clients show the cast, once it has begun there.</summary>
        public long? Shown { get; set; }
    }

    [Command("/ability")]
    void UseAbility(Player player, Target target, int id, string claimAndPoint = "") =>
        Ask(player, id, player.Instance.Find(target.Id), null, claimAndPoint);

    [Command("/abilityloc")]
    void UseOnGround(Player player, int id, float x, float y, float z) => Ask(player, id, null, new Place(x, y, z));

    /// <summary>
    /// Moves the aim of a cast that is under way: a crosshair can do so until the very end, and an area falls where it points then.
    /// </summary>
    [Request("combat.ABILITY_VECTOR")]
    void AimAnew(Player player, Properties request)
    {
        if (CasterOf(player).Attempt is not { } attempt || attempt.Ability.Id != request.Need<int>("aid")) return;
        var aim = request.Need<Place>("v");
        if (attempt.Target is null && (aim - player.Place).Length <= attempt.Ability.Int("range", 4)) attempt.Ground = aim;
    }

    /// <param name="building">Begins with the numbers of a claim and of a piece on it, where somebody aims at one.</param>
    void Ask(Player player, int id, Thing? target, Place? ground, string building = "")
    {
        var caster = CasterOf(player);
        var isKnown = KnownTo(player).Contains(id) || caster.Offer?.FollowUp.Id == id;
        var isPlainBlow = id == Data.Link("plain blow", "abilities") || id == player.Properties.Find<int>(Blow) && !isKnown;
        if (caster.Attempt is { IsCharge: true } charge && charge.Ability.Id == id)
        {
            Complete(charge);
            return;
        }
        // Clients end the blows before each skill, which does not count.
        caster.LeftTheFightAt = null;
        if (isPlainBlow && (target is null || target == player))
        {
            if (!World.Get<Claims>().Strike(player, building)) Refuse(player, Obstacle.NoTarget);
        }
        else if (isPlainBlow) World.Raise(new Attack(player, target!.Id, "strike", Starts: true));
        else if (isKnown) Begin(player, World.Book.Find("abilities", id)!, target, ground);
        else if (IsFollowUp(player, id)) Refuse(player, Obstacle.NotYet);
        else throw new Refusal("You do not know that ability.");
    }

    /// <summary>Whether an ability follows up on another. Its moment may pass while the wish is on its way.</summary>
    bool IsFollowUp(Player player, int id) => KnownTo(player).Any(known =>
        World.Book.Find("abilities", known) is { } opener && opener.Has("followed by") && Named(opener.Text("followed by")).Id == id);

    void Begin(Player player, Definition ability, Thing? selected, Place? ground)
    {
        var target = TargetOf(player, ability, selected);
        var attempt = new Attempt(player, ability, target, target?.Place ?? ground ?? selected?.Place ?? player.Place)
        {
            Foe = World.Get<Combat>().JustStruckBy(player),
        };
        if (ObstacleTo(attempt) is { } obstacle) Refuse(player, obstacle, target);
        else if (attempt.IsCharge)
        {
            player.Tell("powerUp", new() { ["ability"] = ability.Id });
            if (IsStaged(ability)) ShowCast(attempt, attempt.FullAfter);
            Wait(attempt, attempt.FullAfter + (player is Companion ? 0 : LongestHold));
        }
        else if (ability.Has("cast"))
        {
            ShowCasting(player, true);
            Combat.Report("CastingStarted", player, target ?? player, ability.Id, value: ability.Thousandths("cast"));
            if (IsStaged(ability)) ShowCast(attempt, ability.Float("cast"));
            Wait(attempt, ability.Float("cast"));
        }
        else Finish(attempt);
    }

    Thing? TargetOf(Player player, Definition ability, Thing? selected) => (ability.Text("area"), ability.Text("against", "Enemy")) switch
    {
        ("LocationRadius", _) => null,
        ("PlayerRadius", _) or (_, "Self") => player,
        (_, "Friendly") => selected is Player friend && !Combat.IsDead(friend) && !World.Get<Combat>().MayStrike(player, friend) ? friend : player,
        _ => selected ?? player,
    };

    /// <summary>Asked at the start and again at the end, since much can change during a cast.</summary>
    Obstacle? ObstacleTo(Attempt attempt)
    {
        var (player, ability, target, ground) = attempt;
        var needsFoe = IsHostile(ability) && !ability.Has("area");
        if (Combat.IsDead(player)) return Obstacle.Dead;
        if (CasterOf(player).Attempt is not null || !IsReady(player, ability) || Effects.IsHeld(player)) return Obstacle.NotYet;
        if (Karma.IsLocked(player)) return Obstacle.Karma;
        if (needsFoe && target == player) return Obstacle.NoTarget;
        if (needsFoe ? !World.Get<Combat>().MayStrike(player, target!) : target is not null && target.Instance != player.Instance)
            return Obstacle.WrongTarget;
        // Written so that a place that is not a number is out of range too.
        if (!(((target?.Place ?? ground) - player.Place).Length <= ability.Int("range", 4) + Leeway)) return Obstacle.TooFar;
        return player.Properties.Find<int>("mana") < CostOf(attempt) ? Obstacle.NoMana : null;
    }

    static bool IsHostile(Definition ability) => ability.Has("hurts") || ability.Text("against") == "Enemy";

    /// <summary>A stance is left for nothing.</summary>
    int CostOf(Attempt attempt) =>
        IsOn(attempt.Player, attempt.Ability) ? 0 : Combat.AtRate(attempt.Player, "cost", attempt.Ability.Int("cost"));

    void Refuse(Player player, Obstacle obstacle, Thing? target = null)
    {
        // One who fell a moment ago is no mistake of the player's.
        var isTooLate = obstacle == Obstacle.WrongTarget && target is not null && Combat.IsDead(target);
        if (obstacle == Obstacle.Karma) Karma.ExplainLock(player);
        else if (!isTooLate) player.Tell("ability_error", new() { ["ErrorText"] = (int)obstacle, ["data"] = obstacle == Obstacle.NoMana ? "mana" : "" });
        // A client believes that it is charging from the moment it has asked.
        if (CasterOf(player).Attempt is not { IsCharge: true }) player.Tell("powerUpEnd", []);
        GoOn(player, World.Get<Combat>().JustStruckBy(player));
    }

    /// <summary>Takes up the fight that a skill has interrupted, but not out of hiding.</summary>
    void GoOn(Player player, Thing? foe)
    {
        if (foe is not null && !HasLeftTheFight(player) && !Stealth.Hides(player)) World.Get<Combat>().StandGround(player, foe);
    }

    void Wait(Attempt attempt, float seconds)
    {
        var caster = CasterOf(attempt.Player);
        caster.Attempt = attempt;
        attempt.Player.After(seconds, () =>
        {
            if (ReferenceEquals(caster.Attempt, attempt)) Complete(attempt);
        });
    }

    void Complete(Attempt attempt)
    {
        End(attempt);
        if (ObstacleTo(attempt) is not { } obstacle) Finish(attempt);
        else
        {
            CancelShown(attempt);
            Refuse(attempt.Player, obstacle, attempt.Target);
            GoOn(attempt.Player, attempt.Foe);
        }
    }

    void End(Attempt attempt)
    {
        CasterOf(attempt.Player).Attempt = null;
        if (attempt.IsCharge) attempt.Player.Tell("powerUpEnd", []);
        else ShowCasting(attempt.Player, false);
    }

    /// <summary>Clients ask for it under both names.</summary>
    static void ShowCasting(Player player, bool isCasting) => player.Set(new Properties { ["casting"] = isCasting, ["combat.casting"] = isCasting });

    void BreakOff(Attempt attempt)
    {
        End(attempt);
        CancelShown(attempt);
        Combat.Report("CastingCancelled", attempt.Player, attempt.Player, attempt.Ability.Id);
    }

    /// <summary>Whoever ends the blows before a skill has landed does not want to go on after it.</summary>
    [On]
    void LeaveTheFight(Attack attack)
    {
        // Clients end them by themselves at somebody who has fallen, and others may fight on.
        var hasFallen = attack.Player.Instance.Find(attack.Target) is { } foe && Combat.IsDead(foe);
        if (attack.Starts || hasFallen) return;
        var caster = CasterOf(attack.Player);
        caster.Attempt?.Foe = null;
        caster.LeftTheFightAt = attack.Player.Place;
    }

    /// <summary>A step ends the blows, too. Whoever steps aside while a skill is on its way still fights.</summary>
    bool HasLeftTheFight(Player player) => CasterOf(player).LeftTheFightAt is { } place && Combat.Apart(place, player.Place) < AStep;

    [On]
    void BreakByWalking(Moved moved)
    {
        if (CasterOf(moved.Player).Attempt is not { } attempt || attempt.Ability.Flag("while running")) return;
        if ((moved.Player.Place - attempt.From).Length > Leeway) BreakOff(attempt);
    }

    [On]
    void BreakByFalling(Fell fell)
    {
        if (fell.Thing is Player player && CasterOf(player).Attempt is { } attempt) BreakOff(attempt);
    }
}
