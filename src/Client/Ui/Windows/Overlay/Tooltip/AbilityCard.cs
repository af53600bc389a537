/*
 * Writes an ability on a card: the head, a block of figures, then a scrolling body with the
 * description and any chain lines. CardHead.Begin empties the card, so it must come before the
 * rest.
 */
using Selvane;

namespace Qel;

/// <summary>An ability's cost and reach, above its description.</summary>
static class AbilityCard
{
    const int Quality = 4;

    public static void Fill(Card card, SelvaneAbility ability)
    {
        var target = $"{ability.targetType}".Replace('_', ' ');
        new CardHead(ability.name, $"ABILITY{CardWords.Dot}{target}", () => ability.Icon, Quality).Begin(card);

        var core = card.Piece("core");
        if (ability.castTime > 0) core.Row("CAST", $"{ability.castTime:0.#} s");
        if (ability.cooldownLength > 0) core.Row("COOLDOWN", $"{ability.cooldownLength:0.#} s");
        if (ability.cost > 0) core.Row("COST", $"{ability.cost:N0}");
        // From 5 to 30 reads "5–30 m"; without a least range it is "30 m".
        if (ability.maxRange > 0) core.Row("RANGE", $"{(ability.minRange > 0 ? $"{ability.minRange}–" : "")}{ability.maxRange} m");
        // An ability with no figure above 0 would otherwise leave an empty block.
        core.DropIfBare();

        var body = card.AddBody();
        if (ability.tooltip.Length > 0) body.Words("desc", ability.tooltip);
        if (QelChainTable.AbilityLines(ability.id) is not { } lines) return;
        var chain = body.Section("Chain", QelTooltip.Gold);
        foreach (var line in lines) chain.Words("note", line);
    }
}
