/*
 * Paints one recipe in the workshop's list and passes a choice on to the craft tab, which keeps
 * the selected id and fills the list anew.
 */
using Qel;

namespace Selvane;

/// <summary>Something that the ashram's workshop makes, or will make.</summary>
public sealed class CanvasGuildRecipeRow : CanvasPart
{
    public CanvasItemDisplay item = null!;
    public CanvasLabel nameText = null!, detailText = null!;
    public CanvasToggle select = null!;
    public Colour readyColor = new(0, 1, 0), lockedColor = new(0.5f, 0.5f, 0.5f);

    QelRecipeInfo? recipe;

    public void Show(QelRecipeInfo recipe, bool isChosen)
    {
        // Compares before the field is replaced on the next line; the other way round the two
        // would always match and the picture would never be set.
        if (this.recipe?.result != recipe.result) item.SetItemData(QelGuildCraftTab.ItemOf(recipe.result, 1), null);
        this.recipe = recipe;
        nameText.Plain = CanvasGuildPanel.Guild.ItemName(recipe.result);
        // With exam 3 and level 5 a locked recipe reads "EXAM 3  ·  GUILD LV 5"; a level below 1
        // is left out.
        detailText.Text = recipe.unlocked ? "READY TO CRAFT"
            : $"EXAM {recipe.reqTier}{(recipe.reqLevel >= 1 ? $"  ·  GUILD LV {recipe.reqLevel}" : "")}";
        detailText.Colour = recipe.unlocked ? readyColor : lockedColor;
        select.SetSilently(isChosen);
    }

    public void Choose()
    {
        if (recipe is not null) GetInParents<QelGuildCraftTab>()?.SelectRecipe(recipe.id);
    }
}
