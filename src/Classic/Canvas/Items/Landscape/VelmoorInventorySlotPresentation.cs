/*
 * Watches the slot beside it and repaints background, rarity frame and running light when the item
 * or its quality differs from what was last shown. Refresh does the painting; without a theme the
 * pictures stay, but the light and the frame's visibility still follow the item.
 */
using Selvane;

namespace Qel;

/// <summary>Dresses a place of the bags for what lies in it. Around the rarest things a light runs.</summary>
[Needs(typeof(CanvasInventorySlot))]
public sealed class VelmoorInventorySlotPresentation : CanvasPart
{
    static readonly RunningLight epic = new(new(1, 0.55f, 0.9f), 0.28f, 0.12f, 1, 0.08f);
    static readonly RunningLight legendary = new(new(1, 0.84f, 0.45f), 0.45f, 0.16f, 1.6f, 0.15f);

    public CanvasPicture? background, rarityFrame;
    public VelmoorRunningBorder? runningBorder;

    (SelvaneInventoryItem? Item, int Quality)? shown;

    static VelmoorUITheme? Theme => VelmoorUITheme.Load();

    static RunningLight? LightForQuality(int quality) => ItemQuality.Of(quality).Bag switch
    {
        InvRarity.Epic => epic,
        InvRarity.Legendary => legendary,
        _ => null,
    };

    protected override void OnLateFrame()
    {
        var item = Get<CanvasInventorySlot>()!.CurrentItem;
        // Before the first pass shown is null, which differs even from the (null, -1) of an empty
        // slot, so that gets painted once too. Keeping the quality apart catches a change on the
        // same item.
        if (shown == (item, item?.quality ?? -1)) return;
        shown = (item, item?.quality ?? -1);
        Refresh(item);
    }

    void Refresh(SelvaneInventoryItem? item)
    {
        if (Theme is { } theme)
        {
            // The common surface lies under an item of any quality; the slot surface serves empty
            // places and themes without a common one.
            background?.Picture = (item is null ? null : theme.inventoryCommonSurface) ?? theme.inventorySlotSurface;
            if (item is not null) rarityFrame?.Picture = theme.BorderForQuality(item.quality);
        }
        runningBorder?.Light = item is null ? null : LightForQuality(item.quality);
        if (rarityFrame is null) return;
        rarityFrame.Object.Active = item is not null;
        // The icon has just been laid into the slot.
        rarityFrame.Object.Index = int.MaxValue;
    }
}
