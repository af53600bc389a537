using Selvane;
using static Qel.QelVendState;

namespace Qel;

// Putting an item on the counter, and naming its price.
sealed partial class StallPage
{
    const string CloseFirst = "Close your running stall before setting up another.";

    /// <summary>An item in the bags was tapped.</summary>
    public void VendTap(InvSlotRef cell)
    {
        if (cell.item is not { } item) return;
        CloseSkinPop();

        if (HasAllStalls) OnVendSaid(CloseFirst);
        else if (Find(item.id) is { } listed) AskPrice(listed, listed: true, VendorPriceOf(listed));
        else if (item.bound) Refused($"{item.name} is soulbound: it cannot be sold.");
        else if (cell.IsBagCell && HasRoom()) AskPrice(NewListing(item), listed: false, item.sellValue);
    }

    static Listing NewListing(InvItem item) => new()
    {
        itemOid = item.id,
        templateId = item.templateId,
        name = item.name,
        icon = item.icon,
        quality = item.quality,
        enchantLevel = item.enchantLevel,
        count = Math.Max(1, item.count),
        price = item.sellValue < 1 ? 1000 : int.CreateSaturating(item.sellValue * 2f),
    };

    /// <summary>Says so when there is none.</summary>
    bool HasRoom()
    {
        if (Draft.Count < OwnedSlots) return true;
        PingRoom();
        Refused($"The counter is full ({OwnedSlots} slots). Take something off, or open more slots under ROOM.");
        return false;
    }

    long VendorPriceOf(Listing ware) =>
        source.TryGetSelvaneItem(FindRef(ware.itemOid), out var item) ? item.SellPrice.Amount : 0;

    InvSlotRef FindRef(long oid) => source.EnumerateBagSlots(includeEmpty: false).FirstOrDefault(cell => cell.item!.id == oid);

    /// <summary>The most that one piece may cost, so that the purse stays under its ceiling even when everything sells.</summary>
    int HighestPrice(Listing ware)
    {
        var others = Draft.Where(other => other.itemOid != ware.itemOid).Sum(static other => other.Worth);
        var room = PurseCeiling - DovozHeld(ware.currencyId) - others;
        return (int)Math.Clamp(room / Math.Max(1, ware.count), 0, int.MaxValue);
    }

    void AskPrice(Listing ware, bool listed, long vendorEach)
    {
        var cap = HighestPrice(ware);
        if (cap < 1)
        {
            Refused("No room under the 2,000,000,000 ceiling: your purse and this counter already reach it. "
                + (listed ? "Lower another price or take something off first." : "Lower a price or spend some Verida first."));
            // What is on the counter can still be taken off.
            if (!listed) return;
        }
        QelOverlay.AskAmount(PriceQuestion.For(ware, listed, vendorEach, cap), price => SetPrice(ware, price));
    }

    /// <summary>Much may have happened while the question waited, so all that allowed it is looked at again.</summary>
    void SetPrice(Listing asked, int price)
    {
        var listed = Find(asked.itemOid);
        if (price < 1)
        {
            if (listed is not null && Draft.Remove(listed)) QelUIAudio.Move();
        }
        else if (HasAllStalls)
        {
            OnVendSaid(CloseFirst);
        }
        else if (FindRef(asked.itemOid).item is not { bound: false } item)
        {
            Refused($"{asked.name} is no longer in your bag.");
        }
        else if (listed is not null || HasRoom())
        {
            var ware = listed ?? NewListing(item);
            ware.price = price;
            if (listed is null) Draft.Add(ware);
            QelUIAudio.Move();
        }
        repaint();
    }
}
