/*
 * Looks up a hint by number in a list of special cases, and falls back to a general sentence where
 * the list yields no text.
 */
namespace Selvane;

/// <summary>Where a player learns a craft or a recipe: some by name, the rest in general.</summary>
public sealed class CraftingUnlockHints
{
    public sealed record SkillHint(int skillId, string skillName, string hintText);
    public sealed record RecipeHint(int recipeId, string recipeName, string hintText);

    /// <summary>
    /// Searched from the front: of two entries with one number the first counts, even if its text
    /// is empty.
    /// </summary>
    public List<SkillHint> skillHints = [];
    public List<RecipeHint> recipeHints = [];
    public string defaultSkillHint = "You must first learn this skill. Purchase the skill scroll from a Crafting Merchant.";
    public string defaultRecipeHint = "Recipe unlearned. Purchase the blueprint scroll from a Crafting Merchant.";

    /// <summary>
    /// An entry with an empty text counts as none, so the default is returned for it too.
    /// </summary>
    public string GetSkillHint(int skillId) =>
        skillHints.Find(hint => hint.skillId == skillId)?.hintText is { Length: > 0 } own ? own : defaultSkillHint;
    public string GetRecipeHint(int recipeId) =>
        recipeHints.Find(hint => hint.recipeId == recipeId)?.hintText is { Length: > 0 } own ? own : defaultRecipeHint;
}
