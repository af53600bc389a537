namespace Realm;

// Plain blows, and the wounds and cures that anything may cause.
public sealed partial class Combat
{
    /// <summary>In metres, beyond a weapon's range: the realm hears of a step a moment after it was taken.</summary>
    const float Leeway = 1;
    /// <summary>In metres.</summary>
    const float AStep = 0.5f;
    /// <summary>Seconds from the start of a swing to its blow.</summary>
    internal const double Windup = 0.3;
    /// <summary>In milliseconds: a skill that is asked for so soon after the blows have ended belongs to that fight.</summary>
    const long SkillFollowsWithin = 300;

    /// <summary>The foe that a player is striking; 0 for none.</summary>
    public long StruckBy(Player player) => FighterOf(player).Foe?.Id ?? 0;

    /// <summary>
    /// The foe whom a player was striking until a moment ago. Clients end the blows before each skill, and name the last foe then, however long
    /// ago they struck that one.
    /// </summary>
    public Thing? JustStruckBy(Player player) =>
        FighterOf(player).Stopped is var (foe, at, _) && Clock.Now - at <= SkillFollowsWithin ? foe : null;

    /// <summary>Takes health, less what armour keeps off. The target fights back, yields or falls.</summary>
    public void Hurt(Thing by, Thing target, int amount, int ability = -1, bool isCritical = false)
    {
        if (IsDead(target)) return;
        var wound = Withstand(target, AtRate(by, "damage_dealt", amount), World.Book.Find("abilities", ability));
        if (Wound(by, target, wound, ability, isCritical) is > 0 and var felt) Reflect(target, by, felt);
    }

    /// <summary>Wounds somebody by an effect that lasts. No mirror finds whom to throw it back at.</summary>
    public void Hurt(Thing by, Thing target, int amount, Definition effect)
    {
        if (!IsDead(target)) Wound(by, target, Withstand(target, AtRate(by, "damage_dealt", amount), effect));
    }

    /// <returns>What shields have let through.</returns>
    int Wound(Thing by, Thing target, int amount, int ability = -1, bool isCritical = false)
    {
        var wound = World.Get<Shields>().Absorb(target, amount);
        if (wound == 0)
        {
            Report("CombatBlocked", by, target, ability);
            Provoke(by, target);
            return 0;
        }
        var isDuel = (by, target) is (Player one, Player other) && RivalOf(one) == other;
        var least = isDuel || TemperOf(target) == Temper.Still ? 1 : 0;
        var health = Math.Max(least, Stat(target, "health") - wound);
        FighterOf(target).LastWound = (by, wound);
        target.Set("health", health);
        Report(isCritical ? "CombatDamageCritical" : "CombatDamage", by, target, ability, value: wound);
        World.Raise(new Wounded(target, by, wound));
        Provoke(by, target);
        if (health == 0) Fall(target, by);
        else if (isDuel && health == least) LoseDuel((Player)target);
        else if (health == least) target.Set("health", Stat(target, "health-max"));
        return wound;
    }

    /// <summary>The dead are beyond it.</summary>
    public void Heal(Thing by, Thing target, int amount, int ability = -1)
    {
        if (IsDead(target)) return;
        var gain = Math.Clamp(Stat(target, "health-max") - Stat(target, "health"), 0, Math.Max(0, amount));
        target.Set("health", Stat(target, "health") + gain);
        if (gain > 0) World.Raise(new Healed(target, by, gain));
        Report("CombatHeal", by, target, ability, value: gain);
    }

    [On]
    void Engage(Attack attack)
    {
        var player = attack.Player;
        var target = attack.Starts ? player.Instance.Find(attack.Target) : null;
        var isAllowed = target is not null && MayStrike(player, target);
        if (target is not null && HasHiddenFrom(player, target)) return;
        // Before a cast they say so twice, and the second time nobody is struck any more.
        if (!attack.Starts && FighterOf(player).Foe is { } foe) FighterOf(player).Stopped = (foe, Clock.Now, Stealth.Hides(player));
        Strike(player, isAllowed ? target : null);
        // One who fell a moment ago is no mistake of the player's.
        if (isAllowed || target is null || IsDead(target) || IsDead(player)) return;
        if (!World.Get<Karma>().Explains(player, target)) throw new Refusal($"You cannot attack {target.Name}.");
    }

    /// <summary>Clients take up their blows again after every skill, also after the one that has hidden the player.</summary>
    bool HasHiddenFrom(Player player, Thing foe) =>
        Stealth.Hides(player) && foe == JustStruckBy(player) && FighterOf(player).Stopped is { WasHidden: false };

    /// <summary>
    /// Goes on with the weapon after a skill, so that the player does not take blows idly: for as long as they stand where they are and the foe
    /// fights them. Whoever strikes somebody already goes on with that one. Companions have their own mind.
    /// </summary>
    public void StandGround(Player player, Thing foe)
    {
        var fighter = FighterOf(player);
        // A blow would wake whom the skill has put to sleep.
        var isMeant = player is not Companion && foe is Creature && fighter.Foe is null && FighterOf(foe).Foe == player && !Effects.IsHeld(foe);
        // Clients are not told of an attack: they would walk to whomever the player selects next.
        if (isMeant && MayStrike(player, foe) && IsInReach(player, foe)) (fighter.Foe, fighter.Stand) = (foe, player.Place);
    }

    /// <summary>Ends the blows, whoever has begun them.</summary>
    public void Rest(Player player) => Strike(player, null);

    bool IsInReach(Player player, Thing foe) =>
        Apart(player.Place, foe.Place) <= StrikeOf(WeaponOf(player)).Float("range") + Leeway;

    /// <summary>Begins the blows, or ends them for nobody. The weapon keeps its rhythm, however often it is asked.</summary>
    void Strike(Player player, Thing? foe)
    {
        var fighter = FighterOf(player);
        fighter.Stand = null;
        if (player.Properties.Find<bool>("aaActive") != foe is not null) player.Set("aaActive", foe is not null);
        fighter.Foe = foe;
        (player as Companion)?.Approaches = foe;
    }

    void KeepStriking(Player player)
    {
        var fighter = FighterOf(player);
        if (fighter.Foe is not { } foe) return;
        var hasLeft = fighter.Stand is { } stand && (Apart(player.Place, stand) > AStep || FighterOf(foe).Foe != player);
        if (hasLeft || !MayStrike(player, foe)) Strike(player, null);
        else if (Clock.Now >= fighter.NextBlowAt && !player.Properties.Find<bool>("casting") && !Effects.IsHeld(player))
        {
            if (IsInReach(player, foe)) Strike(player, foe, WeaponOf(player));
        }
    }

    /// <summary>From what the sheet says to as much more as the weapon's own damage varies, with what a loaded arrow adds.</summary>
    void Strike(Player player, Thing foe, Definition weapon)
    {
        var (least, most) = DamageOf(player);
        var damage = Stat(player, "dmg-base") + World.Get<Items>().Shoot(player, weapon);
        Swing(player, foe, weapon, damage, damage + most - least, StrikeOf(weapon).Id);
    }

    void Strike(Creature creature, Thing foe)
    {
        var (least, most) = DamageOf(creature);
        Swing(creature, foe, creature.Definition, least, most);
    }

    /// <param name="weapon">An item, or a creature that is its own.</param>
    void Swing(Thing by, Thing foe, Definition weapon, int least, int most, int ability = -1)
    {
        FighterOf(by).NextBlowAt = In(weapon.Float("seconds a strike", 2));
        StayAlert(by);
        by.Show("Swing", new() { ["targetOID"] = new Oid(foe.Id) });
        var flight = World.Get<Spectacle>().Shoot(by, foe, World.Book.Find("abilities", ability));
        var damage = World.Dice.Between(least, Math.Max(least, most));
        by.After(Windup + flight, () =>
        {
            if (MayStrike(by, foe)) Land(by, foe, damage, ability);
        });
    }

    void Land(Thing by, Thing foe, int damage, int ability)
    {
        // Rates are counted in tenths of a percent.
        const double Rate = 0.001;
        var evades = TemperOf(foe) == Temper.Still ? 0 : Data.Float("chance to miss") + (Stat(foe, "dodge_rate") - Stat(by, "attack_rate")) * Rate;
        if (World.Dice.Fraction() < evades)
        {
            Report(foe is not Player player ? "CombatMissed" : Parries(player) ? "CombatParried" : "CombatDodged", by, foe, ability);
            Provoke(by, foe);
            return;
        }
        var isCritical = World.Dice.Fraction() < Data.Float("chance of a critical hit") + Stat(by, "crit_strike_chance") * Rate;
        Hurt(by, foe, isCritical ? AsCritical(by, damage) : damage, ability, isCritical);
    }

    /// <summary>Only the word is another: who "parries" is struck as often as who dodges.</summary>
    bool Parries(Player player) => Ledger.GearOf(player).Any(item => Ledger.DefinitionOf(item).Flag("parries"));

    void StayAlert(Thing thing)
    {
        FighterOf(thing).CalmAt = In(Data.Float("seconds to calm down"));
        if (!thing.Properties.Find<bool>("combatstate")) thing.Set("combatstate", true);
    }

    [Practice("hit")]
    void HitSelf(Player player, int amount = 25) => Hurt(player, player, amount);
}
