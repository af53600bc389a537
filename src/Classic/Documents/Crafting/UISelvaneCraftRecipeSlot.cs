using Qel;

namespace Selvane;

/// <summary>A recipe in the book, with what keeps the player from it.</summary>
public sealed class UISelvaneCraftRecipeSlot
{
    const int Unlimited = 10_000;

    static readonly string[] troubles = ["resource-skill-low", "resource-low", "resource-error"];

    Element m_Root = null!, icon = null!, selected = null!;
    Label name = null!, level = null!, status = null!, count = null!;
    RecipeResponse? response;

    public SelvaneCraftingRecipe? recipe { get; private set; }
    public string Status => status.Text;

    public void SetElement(Element element)
    {
        (m_Root, icon, selected) = (element, element.Need("icon"), element.Need("selected"));
        (name, level) = (element.Need<Label>("name"), element.Need<Label>("level"));
        (status, count) = (element.Need<Label>("status"), element.Need<Label>("count"));
        element.On<Click>(_ => Click());
        element.On<PointerEnter>(_ => recipe?.ShowTooltip(m_Root));
        element.On<PointerLeave>(static _ => UISelvaneTooltip.Instance?.Hide());
    }

    public void SetDetale(SelvaneCraftingRecipe recipe, RecipeResponse response, SelvaneCraftingRecipe? selectedRecipe)
    {
        (this.recipe, this.response) = (recipe, response);
        var craftable = recipe.Craftable(Unlimited);
        LateIcon.Show(icon, () => recipe.Icon);
        selected.Classes.Set("List-Selected", selectedRecipe?.recipeID == recipe.recipeID);
        (name.Text, level.Text, count.Text) = ($"{Translations.Say(recipe.recipeName)} ({craftable})", $"{recipe.skillLevelReq}", $"{craftable}");
        var (trouble, term) = recipe.IsTooHard ? ("resource-skill-low", "Low Skill")
            : craftable < 1 ? ("resource-low", "Low Resource")
            : recipe.SuitsStation ? ("", "")
            : ("resource-error", "Wrong Station");
        foreach (var look in troubles) status.Classes.Set(look, look == trouble);
        status.Text = term.Length > 0 ? Translations.Say(term) : "";
    }

    public void Click()
    {
        if (recipe is not null) response?.Invoke(recipe);
    }
}
