/*
 * Turns a recipe into tooltip rows: what it makes, its resources, its station and its skill. Of
 * builds a text for a recipe alone, while AddRows appends the same rows to a text that already
 * exists. Looking up items and skills needs the Inventory and Skills instances, and what they
 * cannot find gets no row.
 */
using static Selvane.Wording;

namespace Selvane;

/// <summary>Describes a recipe: by itself, or at the foot of the item that carries it.</summary>
public static class RecipeText
{
    public static TooltipText Of(SelvaneCraftingRecipe recipe)
    {
        var text = new TooltipText { Title = OfItem(recipe.recipeName), Icon = () => recipe.Icon };
        text.Separator();
        // The Inventory's recipe with this id goes first; the one passed in serves only when there
        // is none.
        AddRows(text, Inventory.Instance?.GetCraftingRecipe(recipe.recipeID) ?? recipe);
        return text;
    }

    internal static void AddRows(TooltipText text, SelvaneCraftingRecipe recipe)
    {
        if (recipe.createsItems is [var first, ..] && Inventory.Instance?.GetItemByTemplateID(first) is { } result)
            text.Full(Say("Crafts"), result.name);
        // Taken from the first product even when its definition is not found, unlike the row
        // above. It tells the canvas which item to show at the side.
        text.Crafts = recipe.createsItems is [var made, ..] ? made : null;
        AddResources(text, recipe.itemsReq, recipe.itemsReqCounts, OfItem);
        text.Full(Required(Say("Station")), recipe.stationReq);
        AddSkill(text, recipe.skillID, recipe.skillLevelReq, "Craft Skill");
        text.Separator();
    }

    internal static void AddResources(TooltipText text, List<int> templates, List<int> counts, Func<string, string> translate)
    {
        text.Heading(Say("Resources") + " : ", Tone.Plain);
        // Templates and counts are matched by position, so entries beyond the shorter list are
        // dropped.
        foreach (var (template, count) in templates.Zip(counts))
        {
            if (Inventory.Instance?.GetItemByTemplateID(template) is { } item) text.Resource(translate(item.name), count, () => item.Icon);
        }
        text.Separator();
    }

    /// <param name="kind">What the log calls a skill that is not known.</param>
    internal static void AddSkill(TooltipText text, int id, int level, string kind)
    {
        // An id below 1 asks for no skill, so it is passed over without the error that an unknown
        // id logs.
        if (id < 1 || Skills.Instance is not { } skills) return;
        if (skills.GetSkillByID(id) is not { } skill) Log.Error($"{kind} {id} can't be found");
        else text.Requirement(Required($"{Say("Skill")} {Say(skill.skillname)}"), $"{level}", skills.GetPlayerSkillLevel(id) >= level);
    }
}
