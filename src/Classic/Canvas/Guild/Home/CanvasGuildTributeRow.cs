/*
 * Shows how far one item for the next guild level has come, and hands the typed amount to the
 * tribute tab.
 */
using Qel;

namespace Selvane;

/// <summary>One thing for the next level, and how many of it to give.</summary>
public sealed class CanvasGuildTributeRow : CanvasPart
{
    public CanvasItemDisplay item = null!;
    public CanvasLabel nameText = null!, progressText = null!, heldText = null!;
    public CanvasSlider progress = null!;
    public CanvasField count = null!;
    public CanvasButton donate = null!;

    int template;

    public void Show(GuildTribute line, int held)
    {
        // Only another item resets the amount to 1. A repaint for the same item leaves alone what
        // the player has typed.
        if (template != line.Item)
        {
            template = line.Item;
            item.SetItemData(Inventory.Instance?.GetItemByTemplateID(line.Item), null);
            count.SetSilently("1");
        }
        nameText.Plain = CanvasGuildPanel.Guild.ItemName(line.Item);
        progressText.Text = $"{QelNum.N(line.Have)} / {QelNum.N(line.Need)}";
        progress.SetSilently(line.Share);
        heldText.Text = line.IsMet ? "COMPLETE" : $"You hold {QelNum.N(held)}";
        donate.Interactable = count.Interactable = !line.IsMet && held > 0;
    }

    /// <summary>
    /// An amount that reads as less than 1 is raised to 1, so 0 gives one item.
    /// </summary>
    public void Give() => GetInParents<QelGuildTributeTab>()?.Give(template, Math.Max(1, TypedAmount.Read(count.Text)));
}
