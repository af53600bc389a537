/*
 * Builds the tooltip of an ability from its definition and the place where it is shown. Of fills
 * in title, icon, colour and description, then adds only the type and the required weapon for a
 * passive ability, or leaves the rest to Active. The small helpers below each add a row to the
 * text they are given, or none when there is nothing to tell, so the order of their calls is the
 * order of the rows.
 */
using static Selvane.Wording;

namespace Selvane;

/// <summary>Describes an ability: by itself, or beside the item that teaches it.</summary>
public static class AbilityText
{
    /// <summary>In metres.</summary>
    const int MeleeRange = 4;

    public static TooltipText Of(SelvaneAbility ability, TooltipPlace place = TooltipPlace.Main)
    {
        var settings = SelvaneSettings.Instance;
        // The icon is a function, so the picture is looked up when it is asked for and one that
        // arrives later can still show.
        var text = new TooltipText
        {
            Title = OfAbility(ability.name),
            Icon = () => ability.Icon,
            Colour = place == TooltipPlace.Main ? settings?.abilityQualityColor : settings?.ItemQualityColor(1),
            Description = OfAbility(ability.tooltip),
        };
        if (ability.passive)
        {
            text.Type = Say("Passive");
            Weapon(text, ability);
        }
        else
        {
            Active(text, ability, place);
        }
        return text;
    }

    static void Active(TooltipText text, SelvaneAbility ability, TooltipPlace place)
    {
        if (Target(ability) is { } target) text.Type = $"{Say("Target")}: {Say(target)}";
        if (place == TooltipPlace.Main) text.TypeTone = Tone.CastTime;
        // Beside another tooltip a negative cast time leaves this out. Otherwise 0 reads as
        // instant, 1 as "1 second" and 3 as "3 seconds".
        if (place == TooltipPlace.Main || ability.castTime >= 0)
            text.Weight = $"{Say("CastTime")}: {(ability.castTime switch { 0 => Say("Instant"), 1 => "1 second", _ => $"{ability.castTime} seconds" })}";
        if (ability.cooldownLength > 0) text.Full(Lead("Cooldown"), $"{ability.cooldownLength}s");
        Weapon(text, ability);
        if (place == TooltipPlace.FirstBeside && ability.reqLevel > 0) Level(text, ability.reqLevel);
        Cost(text, "Cost", ability.cost, ability.costPercentage, ability.costProperty);
        Cost(text, "Pulse Cost", ability.pulseCost, ability.pulseCostPercentage, ability.pulseCostProperty);
        // A distance of exactly 4 still counts as melee; 5 reads "5m".
        text.Full(Lead("Range"), ability.distance > MeleeRange ? $"{ability.distance}m" : Say("Melee"), Tone.Range);
    }

    /// <summary>
    /// Pairs that are not listed, such as AoE with Self, give null, and Active then leaves the type
    /// unset.
    /// </summary>
    static string? Target(SelvaneAbility ability) => (ability.targetType, ability.targetSubType) switch
    {
        (TargetType.AoE, TargetSubType.Enemy) => "AoE Enemy",
        (TargetType.AoE, TargetSubType.Friendly) => "AoE Friendly",
        (TargetType.Single_Target, TargetSubType.Enemy) => "Enemy",
        (TargetType.Single_Target, TargetSubType.Friendly) => "Friendly",
        (TargetType.Single_Target, TargetSubType.Self) => "Self",
        _ => null,
    };

    static void Weapon(TooltipText text, SelvaneAbility ability)
    {
        if (IsChosen(ability.weaponReq)) text.Full(Lead("RequiredWeapon"), Say(ability.weaponReq));
    }

    /// <summary>
    /// The tone changes only while the player's level is below the required one; an equal level is
    /// enough.
    /// </summary>
    static void Level(TooltipText text, int level) => text.Rows.Add(new(RowKind.Value, Say("RequiredLevel") + " ", $"{level}")
    {
        IsFull = true,
        ValueTone = Reader.Number("level") < level ? Tone.Lower : Tone.Plain,
    });

    /// <summary>
    /// Points and percentage may both apply: 20 and 5 with the stat "mana" give "20 points and 5%
    /// mana", before translation. If neither is above 0 there is no row.
    /// </summary>
    static void Cost(TooltipText text, string term, int points, float percentage, string stat)
    {
        List<string> amounts = [];
        if (points > 0) amounts.Add($"{points} {Say("points")}");
        if (percentage > 0) amounts.Add($"{percentage}%");
        if (amounts.Count > 0) text.Full(Lead(term), $"{string.Join($" {Say("and")} ", amounts)} {Say(stat)}", Tone.Cost);
    }

    static string Lead(string term) => Say(term) + ": ";
}
