namespace Realm;

// A creature that "casts" an ability does so now and then in a fight, in place of a blow.
public sealed partial class Combat
{
    const string SpellEffect = "Ondara/MobSkill";

    /// <summary>Seconds of a fight before the first spell, so that no walker by is struck from afar.</summary>
    const double FirstSpellAfter = 4;

    /// <summary>Null also while the foe is out of its reach.</summary>
    Definition? DueSpell(Creature creature, Fighter fighter, Thing foe)
    {
        if (SpellOf(creature) is not { } spell || Clock.Now < Math.Max(fighter.NextSpellAt, fighter.NextBlowAt)) return null;
        var isInReach = Apart(creature.Place, foe.Place) <= spell.Float("range") && !IsSheltered(foe, creature);
        return isInReach && !Effects.IsHeld(creature) ? spell : null;
    }

    Definition? SpellOf(Creature creature) =>
        creature.Definition.Has("casts") ? World.Book.Find("abilities", creature.Definition.Link("casts", "abilities")) : null;

    void CastSpell(Creature creature, Thing foe, Definition spell)
    {
        var fighter = FighterOf(creature);
        var length = spell.Float("cast");
        fighter.NextSpellAt = In(spell.Float("cooldown"));
        fighter.NextBlowAt = In(length + Windup);
        StayAlert(creature);
        creature.Show(SpellEffect, World.NextId(), new() { ["targetOID"] = new Oid(foe.Id), ["abilityID"] = spell.Id, ["length"] = length });
        creature.After(length, () =>
        {
            if (!MayStrike(creature, foe)) return;
            Hurt(creature, foe, creature.Definition.Int("highest damage", 1) + Stat(creature, Might), spell.Id);
            if (spell.Has("leaves")) LeaveIll(creature, foe, spell);
        });
    }

    /// <summary>It lets a sleeper sleep: its own next blow would end that.</summary>
    void LeaveIll(Creature creature, Thing foe, Definition spell)
    {
        var seconds = spell.Float("seconds");
        World.Get<Effects>().Lay(creature, foe, spell.Text("leaves"), seconds, quietly: true);
        if (Effects.IsHeld(foe)) FighterOf(creature).NextBlowAt = In(seconds);
    }

    /// <summary>The nearest creature that can casts at the player.</summary>
    [Practice("spell")]
    void DrawASpell(Player player)
    {
        var casters = player.Instance.Things.OfType<Creature>().Where(creature => !IsDead(creature) && SpellOf(creature) is not null);
        var caster = casters.MinBy(creature => Apart(creature.Place, player.Place)) ?? throw new Refusal("No creature here casts.");
        CastSpell(caster, player, SpellOf(caster)!);
    }

    /// <summary>A critical hit with a skill, on the nearest foe.</summary>
    [Practice("crit")]
    void HitCritically(Player player)
    {
        var foes = player.Instance.Things.Where(thing => MayStrike(player, thing));
        var foe = foes.MinBy(thing => Apart(thing.Place, player.Place)) ?? throw new Refusal("There is no foe here.");
        Hurt(player, foe, 2 * Math.Max(1, Power(player)), World.Book.Find("abilities", "Slash")!.Id, isCritical: true);
    }
}
