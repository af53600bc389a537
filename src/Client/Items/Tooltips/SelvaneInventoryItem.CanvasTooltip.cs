using Qel;

namespace Selvane;

public sealed partial class SelvaneInventoryItem
{
    /// <summary>On a canvas, with what it would replace, what it crafts or what it teaches beside it.</summary>
    public void ShowTooltip(SceneObject? target)
    {
        if (QelTooltip.LegacyDiversion && QelTooltip.Ready)
        {
            QelTooltip.ShowItem(this, QelTooltip.AnchorFor(target), templateOnly: false);
            return;
        }
        var text = ItemText.ForCanvas(this);
        CanvasTooltip.Instance?.Show(target, text, fillBeside: () =>
        {
            if (text.Replaces is [var first, ..]) showAdditionalTooltip(first);
            if (text.Replaces is [_, .., var last]) showAdditionalTooltip2(last);
            if (text.Crafts is { } result) showAdditionalTooltip(result);
            text.Teaches?.ShowAdditionalTooltip();
        });
    }

    /// <summary>Shows another item in the first card at the side, marked against this one.</summary>
    public void showAdditionalTooltip(SelvaneInventoryItem? item)
    {
        if (ShowBeside(item, TooltipPlace.FirstBeside) is not { } text) return;
        if (text.Crafts is { } result) showAdditionalTooltip2(result);
        text.Teaches?.ShowAdditionalTooltip2();
    }

    /// <summary>The last card keeps its item, whatever that crafts or teaches.</summary>
    public void showAdditionalTooltip2(SelvaneInventoryItem? item) => ShowBeside(item, TooltipPlace.SecondBeside);

    public void showAdditionalTooltip(int templateId) => showAdditionalTooltip(Inventory.Instance?.GetItemByTemplateID(templateId));
    public void showAdditionalTooltip2(int templateId) => showAdditionalTooltip2(Inventory.Instance?.GetItemByTemplateID(templateId));

    TooltipText? ShowBeside(SelvaneInventoryItem? item, TooltipPlace place)
    {
        if (item is null) return null;
        var text = ItemText.Beside(item, this, place);
        CanvasTooltip.Instance?.ShowBeside(place, text);
        return text;
    }
}
