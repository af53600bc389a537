using Qel;

namespace Selvane;

public sealed partial class SelvaneCraftingRecipe
{
    public void ShowTooltip(Element? target) => UISelvaneTooltip.Instance?.Show(target, RecipeText.Of(this));

    /// <summary>Shows the card of a recipe on a canvas, with what it makes beside it.</summary>
    public void ShowTooltip(SceneObject target)
    {
        if (QelTooltip.LegacyDiversion && QelTooltip.Ready)
        {
            QelTooltip.ShowRecipe(this, QelTooltip.AnchorFor(target));
            return;
        }
        var text = RecipeText.Of(this);
        CanvasTooltip.Instance?.Show(target, text, fillBeside: text.Crafts is { } result ? () => showAdditionalTooltip(result) : null);
    }

    public void showAdditionalTooltip(int templateId) => new SelvaneInventoryItem().showAdditionalTooltip(templateId);
}
