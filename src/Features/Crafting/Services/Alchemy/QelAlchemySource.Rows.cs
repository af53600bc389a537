/*
 * Turns the service's plants, families, recipes and brews into the rows that the window shows.
 * OnCatalog rebuilds all of them, while OnMe renews only the caps and the brews, as nothing else
 * in the rows depends on the player's report. Both call Raise last, when the lists are complete.
 * They share recipeById, which leads from a recipe's id to its row.
 */
using static Qel.QelResourcesWindow;

namespace Qel;

// The service's records as the window's. The lists stay the same objects, and change in place.
public sealed partial class QelAlchemySource
{
    void OnCatalog()
    {
        Plants.Clear();
        Plants.AddRange(QelAlchNet.Plants.Select(RowOf));
        Families.Clear();
        Families.AddRange(QelAlchNet.Families.Select(static family =>
            new AlchemyFamily { key = family.key, name = family.name, blurb = family.blurb }));
        Recipes.Clear();
        Recipes.AddRange(QelAlchNet.Recipes.Select(RowOf));
        // The index must point at the new rows, or OnMe would write the caps into rows that are no
        // longer listed.
        recipeById.Clear();
        foreach (var recipe in Recipes) recipeById[recipe.id] = recipe;
        RebuildBrews();
        Raise();
    }

    void OnMe()
    {
        // Changes the rows in place; a recipe without a row is passed over.
        foreach (var recipe in QelAlchNet.Recipes) recipeById.GetValueOrDefault(recipe.id)?.capLeft = CapLeft(recipe);
        RebuildBrews();
        Raise();
    }

    /// <summary>
    /// Makes BrewRows rows whatever the player's slots, so that locked ones show too.
    /// </summary>
    void RebuildBrews()
    {
        Brews.Clear();
        Brews.AddRange(Enumerable.Range(0, BrewRows).Select(BrewRow));
    }

    /// <summary>A brew shows also in a slot that has been locked since it began.</summary>
    static AlchemyBrew BrewRow(int row)
    {
        // Rows count from 0 and the server's slots from 1, so row 0 shows slot 1. The choice is
        // found by the brewed item, and is -1 if the recipe is unknown or does not offer that
        // item.
        if (QelAlchNet.Brews.GetValueOrDefault(row + 1) is { } brew)
            return new()
            {
                slot = row, recipe = brew.recipe, startAt = brew.startAt, endAt = brew.endAt,
                state = brew.state switch { QelAlchNet.StDone => "done", QelAlchNet.StFailed => "failed", _ => "brewing" },
                choice = QelAlchNet.RecipeOf(brew.recipe)?.choices.FindIndex(choice => choice.tid == brew.outTid) ?? -1,
            };
        if (row < QelAlchNet.SlotsMax) return new() { slot = row };
        // With one slot open and SlotsVip at 2, row 1 names VIP and row 2 names VVIP.
        return new() { slot = row, state = "locked", lockWhy = row < QelAlchNet.SlotsVip ? "VIP" : "VVIP" };
    }

    /// <summary>
    /// Gives -1 for a recipe without a cap. A capped one that the report does not name counts as
    /// unused: with a capN of 3 and no entry 3 are left, while an entry of 0 leaves 0.
    /// </summary>
    static int CapLeft(QelAlchNet.Recipe recipe) =>
        !recipe.Capped ? -1 : QelAlchNet.CapsLeft.GetValueOrDefault(recipe.id, -1) is >= 0 and var left ? left : recipe.capN;

    static AlchemyPlant RowOf(QelAlchNet.Plant plant) => new()
    {
        key = plant.key, name = plant.name, kind = plant.kind, tint = plant.tint, role = plant.role, note = plant.note,
        freshTid = plant.freshTid, sacredTid = plant.sacredTid, essenceTid = plant.essenceTid, rareTid = plant.rareTid,
        maps = plant.maps, mainIn = plant.mainIn,
    };

    /// <summary>
    /// The cap becomes text, such as "3 a day" for a capN of 3 and the period "day", and is empty
    /// for an uncapped recipe.
    /// </summary>
    static AlchemyRecipe RowOf(QelAlchNet.Recipe recipe) => new()
    {
        id = recipe.id, family = recipe.family, name = recipe.name, does = recipe.does, outTid = recipe.outTid, qty = recipe.qty,
        rank = recipe.rank, successPct = recipe.successPct, brewMin = recipe.brewMin, fee = recipe.fee,
        cap = recipe.Capped ? $"{recipe.capN} a {recipe.capPeriod}" : "", capLeft = CapLeft(recipe),
        ings = [.. recipe.ings.Select(static ing => new AlchemyIng { kind = ing.kind, key = ing.key, tid = ing.tid, n = ing.n })],
        choices = [.. recipe.choices.Select(static choice => new AlchemyChoice { tid = choice.tid, name = choice.name })],
    };
}
