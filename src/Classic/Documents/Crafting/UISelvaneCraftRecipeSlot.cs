/*
 * Shows one recipe as a row: name, level, how many can be made and the first thing that stands in
 * the way. The book calls SetElement once to find the parts and wire the pointer, then SetDetale
 * whenever the row gets a recipe. A click hands that recipe to the response given with it.
 */
using Qel;

namespace Selvane;

/// <summary>A recipe in the book, with what keeps the player from it.</summary>
public sealed class UISelvaneCraftRecipeSlot
{
    const int Unlimited = 10_000;

    /// <summary>
    /// All the classes that SetDetale may put on the status. A new trouble has to be added here as
    /// well, or its look is never set.
    /// </summary>
    static readonly string[] troubles = ["resource-skill-low", "resource-low", "resource-error"];

    Element m_Root = null!, icon = null!, selected = null!;
    Label name = null!, level = null!, status = null!, count = null!;
    RecipeResponse? response;

    public SelvaneCraftingRecipe? recipe { get; private set; }
    public string Status => status.Text;

    public void SetElement(Element element)
    {
        m_Root = element;
        icon = element.Need("icon");
        selected = element.Need("selected");
        name = element.Need<Label>("name");
        level = element.Need<Label>("level");
        status = element.Need<Label>("status");
        count = element.Need<Label>("count");
        element.On<Click>(_ => Click());
        element.On<PointerEnter>(_ => recipe?.ShowTooltip(m_Root));
        element.On<PointerLeave>(static _ => UISelvaneTooltip.Instance?.Hide());
    }

    public void SetDetale(SelvaneCraftingRecipe recipe, RecipeResponse response, SelvaneCraftingRecipe? selectedRecipe)
    {
        this.recipe = recipe;
        this.response = response;
        var craftable = recipe.Craftable(Unlimited);
        LateIcon.Show(icon, () => recipe.Icon);
        // Compares ids, so another object for the same recipe still counts as selected.
        selected.Classes.Set("List-Selected", selectedRecipe?.recipeID == recipe.recipeID);
        name.Text = $"{Translations.Say(recipe.recipeName)} ({craftable})";
        level.Text = $"{recipe.skillLevelReq}";
        count.Text = $"{craftable}";
        // Only the first trouble is named, in the order skill, resources, station. A recipe that
        // is too hard and also lacks resources says "Low Skill".
        var (trouble, term) = recipe.IsTooHard ? ("resource-skill-low", "Low Skill")
            : craftable < 1 ? ("resource-low", "Low Resource")
            : recipe.SuitsStation ? ("", "")
            : ("resource-error", "Wrong Station");
        // Goes through all of them, so that the look of the row's last recipe is cleared. With no
        // trouble, "" matches none.
        foreach (var look in troubles) status.Classes.Set(look, look == trouble);
        status.Text = term.Length > 0 ? Translations.Say(term) : "";
    }

    public void Click()
    {
        if (recipe is not null) response?.Invoke(recipe);
    }
}
