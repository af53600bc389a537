/*
 * Fills a card in a fixed order, head, rows, then description, and turns a crafting recipe into
 * such rows.
 */
using Selvane;

namespace Qel;

/// <summary>A card for whatever has none of its own: a title, some rows and a description.</summary>
sealed record SimpleCard(string Title, string TypeLine, string Description, Func<Picture?> Icon, IEnumerable<KeyValuePair<string, string?>> Rows)
{
    public static SimpleCard Of(SelvaneCraftingRecipe recipe) => new(recipe.recipeName, "RECIPE", "", () => recipe.Icon, RowsOf(recipe));

    public void Fill(Card card)
    {
        new CardHead(Title, TypeLine, Icon, Quality: 0).Begin(card);
        var body = card.AddBody();
        var section = body.Section("");
        foreach (var (key, value) in Rows) section.Row(key, value ?? "");
        // Has to follow the rows, since only then is it known whether the section stayed empty.
        section.DropIfBare();
        if (Description.Length > 0) body.Words("desc", Description);
    }

    /// <summary>
    /// Runs lazily, while Fill walks the rows.
    /// </summary>
    static IEnumerable<KeyValuePair<string, string?>> RowsOf(SelvaneCraftingRecipe recipe)
    {
        // Only the first product is named: a count of 3 adds "×3", while 1 or a missing count
        // leaves the bare name.
        if (recipe.createsItems is [var first, ..] && ItemEntries.Make(first) is { } made)
            yield return new("CRAFTS", recipe.createsItemsCounts is [> 1 and var count, ..] ? $"{made.name} ×{count}" : made.name);
        foreach (var (name, count) in CardWords.Ingredients(recipe)) yield return new(name, count);
        if (recipe.stationReq is not ("" or "none")) yield return new("STATION", recipe.stationReq.ToUpperInvariant());
        if (recipe.skillLevelReq > 0) yield return new("SKILL LV", $"{recipe.skillLevelReq}");
    }
}
