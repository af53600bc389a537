/*
 * Compares how many of one item the bags hold with how many the crafting needs, and words and
 * colours the row by the result.
 */
using Qel;

namespace Selvane;

/// <summary>A material of a recipe, and how many the player has of it.</summary>
public sealed class CanvasGuildMaterialRow : CanvasPart
{
    public CanvasItemDisplay item = null!;
    public CanvasLabel nameText = null!, countText = null!, stateText = null!;
    public Colour readyColor = new(0, 1, 0), shortColor = new(1, 0, 0);

    public void Show(int template, long need)
    {
        var held = CanvasGuildPanel.Guild.BagCount(template);
        item.SetItemData(QelGuildCraftTab.ItemOf(template, 1), null);
        nameText.Plain = CanvasGuildPanel.Guild.ItemName(template);
        countText.Text = $"{QelNum.N(held)} / {QelNum.N(need)}";
        // Exactly enough counts as ready: 5 held of 5 gives READY, while 3 of 5 gives "2 NEEDED".
        stateText.Text = held < need ? $"{QelNum.N(need - held)} NEEDED" : "READY";
        countText.Colour = stateText.Colour = held < need ? shortColor : readyColor;
    }
}
