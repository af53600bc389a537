namespace Selvane;

public sealed partial class SelvaneCraftingRecipe
{
    public void ShowTooltip(Element? target) => UISelvaneTooltip.Instance?.Show(target, RecipeText.Of(this));
}
