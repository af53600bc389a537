using Selvane;

namespace Qel;

/// <summary>Puts an item of the player's on the table, and takes it back.</summary>
sealed class OfferMoves(TradeTable table, ICounter counter)
{
    public string OfferIsFull => $"Your offer is full at {table.MyOffer.Count} slots.";

    /// <summary>False when nothing was sent.</summary>
    public bool OfferAdd(SelvaneInventoryItem item)
    {
        if (!table.TradeLive) return false;
        if (item.isBound) counter.Say("You can't trade soulbound item");
        else if (table.FirstFreeOffer < 0) counter.Say(OfferIsFull);
        else return Place(item, table.FirstFreeOffer);
        return false;
    }

    /// <summary>False when nothing was sent.</summary>
    public bool OfferRemove(SelvaneInventoryItem item) => table.MyOfferSlotOf(item) is >= 0 and var slot && table.TradeLive && Place(null, slot);

    bool Place(SelvaneInventoryItem? item, int slot)
    {
        if (!table.CanSend)
        {
            counter.Say("One move per second: the wire drops anything faster.");
            return false;
        }
        table.PlaceOffer(item, slot);
        QelUIAudio.Tick();
        counter.PaintSoon();
        return true;
    }
}
