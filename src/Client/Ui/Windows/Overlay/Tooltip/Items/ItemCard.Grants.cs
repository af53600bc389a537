/*
 * Reads the item's effects by their kind and writes what each one brings: points, bonuses, VIP
 * benefits, recipes and lessons. Grants goes through Section, which drops whatever stays empty.
 * Lessons runs last in the body and opens a section for each recipe or ability it finds. Values
 * arrive as text and pass through Amount, so one that cannot be read counts as 0 and gets no row.
 */
using Selvane;
using static Qel.CardWords;
using static Qel.QelTooltip;

namespace Qel;

// What using an item grants, crafts or teaches.
sealed partial class ItemCard
{
    const int MinutesAnHour = 60, MinutesADay = 24 * MinutesAnHour;

    void Grants()
    {
        Points("TalentPoints", "Talent points");
        Points("SkillPoints", "Skill points");
        Section("Bonuses", Gold, Bonuses);
        Section("Patron (VIP)", Gold, Patronage);
    }

    void Points(string kind, string title) => Section(title, null, section =>
    {
        // Each effect keeps a row of its own; nothing is added up.
        foreach (var points in item.EffectsOf(kind).Select(effect => Amount(effect.Value)).Where(points => points != 0))
            section.Row(title, Signed(points), Gold);
    });

    void Bonuses(Element section)
    {
        foreach (var bonus in item.EffectsOf("Bonus"))
        {
            // The value reads flat|percent|name: "5|0|X" gives one row with +5, and "5|10|X" gives
            // two. With fewer than three parts it is skipped, and parts after the third are
            // ignored.
            if (bonus.Value.Split('|') is not [var flat, var percent, var name, ..]) continue;
            if (Amount(flat) != 0) section.Row(Tr(name), Signed(Amount(flat)), Gold);
            if (Amount(percent) != 0) section.Row(Tr(name), Signed(Amount(percent)) + "%", Gold);
        }
    }

    void Patronage(Element section)
    {
        foreach (var effect in item.Effects)
        {
            var amount = Amount(effect.Value);
            if (amount != 0 && effect.Kind == "VipPoints") section.Row("VIP points", Signed(amount), Gold);
            if (amount != 0 && effect.Kind == "VipTime") section.Row("VIP time", Span(amount), Gold);
        }
    }

    /// <summary>
    /// The largest unit that fits is used and the rest is cut off: 1500 minutes are 1 day, and 90
    /// are 1 hour.
    /// </summary>
    static string Span(long minutes) => minutes switch
    {
        >= MinutesADay => InWords.Counted(minutes / MinutesADay, "day"),
        >= MinutesAnHour => InWords.Counted(minutes / MinutesAnHour, "hour"),
        _ => InWords.Counted(minutes, "minute"),
    };

    void Lessons()
    {
        // Only the item's name tells a lesson from an item that merely uses the ability, so
        // UseAbility is left out here without that mark.
        var teaches = item.name.Contains("TeachAbility", StringComparison.Ordinal);
        foreach (var effect in item.Effects)
        {
            if (effect.Kind == "CraftsItem" && Inventory.Instance?.GetCraftingRecipe(effect.Number) is { } recipe) Recipe(recipe);
            if (effect.Kind == "UseAbility" && teaches && Gift.Ability(effect.Number) is { } taught) body.Section("Teaches", Gold).Row(taught.Name);
        }
    }

    void Recipe(SelvaneCraftingRecipe recipe)
    {
        var section = body.Section("Recipe", Gold);
        // Only the first created item is named, and the row is left out if it has no definition.
        if (recipe.createsItems is [var first, ..] && Definition(first) is { } made) section.Row("Crafts", made.name, QualityColour(made.quality));
        foreach (var (name, count) in Ingredients(recipe)) section.Row(name, count);
        if (recipe.stationReq is not ("" or "none")) section.Row("Required station", Tr(recipe.stationReq));
    }
}
