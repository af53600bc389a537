/*
 * Shows the guild shop on a WareShelf and handles purchases from it. Enter requests the shop,
 * Paint turns its offers into wares, and pressing one leads through AskBuy to a request with its
 * own id. The id waits in purchases until OnPurchase, called on the answer event, hands the set to
 * the desk.
 */
using Selvane;
using static Qel.GuildWords;

namespace Qel;

/// <summary>The house's own shop.</summary>
sealed class StoresRoom : IGuildRoom
{
    readonly WareShelf shelf;
    readonly GuildDesk desk;
    /// <summary>Those without an answer.</summary>
    readonly HashSet<string> purchases = [];

    public StoresRoom(Wiring wiring, WareShelf shelf, GuildDesk desk)
    {
        this.shelf = shelf;
        this.desk = desk;
        wiring.Event(QelGuildNet.PurchaseAnswered, OnPurchase);
    }

    GuildSource Src => desk.Src;

    public void Enter() => Src.RequestShop();

    public RoomSign Paint()
    {
        var shop = Src.Shop;
        // Offers appear only for a shop that is both valid and unlocked; otherwise the shelf is
        // given an empty list, which takes down earlier plates.
        shelf.Show(shop is { valid: true, unlocked: true } ? shop.items.Select(WareOf) : []);
        // Validity is tested before the lock, because the tier and unlock fields are used only for
        // a valid shop.
        return !shop.valid ? new("NOT OPEN YET", "The stores open with an upcoming update.")
            : !shop.unlocked ? new($"THE STORES{Dot}LOCKED", shop.unlockTier < 1
                ? "The stores are not open for this house yet."
                : $"The stores open for the house at exam {shop.unlockTier}.")
            : new($"THE STORES{Dot}TIER {shop.tier}{Dot}{InWords.Counted(shop.items.Count, "OFFER")}", shop.items.Count > 0 ? null
                : "The shelf is empty. What is on it is decided by the server's merchant table for this tier.");
    }

    public RoomBar Bar() => new("", "What is on the shelf grows with the exams that the house has passed.", []);

    GuildWare WareOf(QelShopItem offer)
    {
        var held = Src.Currency(offer.currency);
        var name = Src.ItemName(offer.id);
        // Being short of currency outranks the busy text, and is measured against one piece: 20
        // held at a cost of 50 reads SHORT 30.
        return new(offer.id, offer.id, name.ToUpperInvariant(), $"YOU HOLD {N(held)}", Src.CurrencyName(offer.currency), N(offer.cost), "BUY",
            held < offer.cost ? $"SHORT {N(offer.cost - held)}" : desk.BusyReason, () => AskBuy(offer, name, Src.Shop.offerRev));
    }

    void AskBuy(QelShopItem offer, string name, int offerRev) => desk.Ask(Joined("BUY", name.ToUpperInvariant()),
        $"{N(offer.cost)} each. The server re-prices at purchase, so what it charges is what the shelf says at that moment.", "BUY", text =>
        {
            var uuid = GuildDesk.NewUuid();
            var amount = (int)TypedAmount.Read(text);
            // When the request did not go, nothing is recorded or tracked, so the desk isn't left
            // waiting for an answer to it.
            if (!PaidRequests.Went(() => Src.Buy(uuid, offer.id, amount, offerRev))) return;
            purchases.Add(uuid);
            desk.StartTracked("BUY", uuid, $"Buying {N(amount)} x {name}...");
        }, new() { Text = "1", Objection = static text => TypedAmount.Objection(text, 0, static most => most) });

    /// <summary>
    /// The set tells the desk which answers belong to this room; an outcome other than PURCHASED
    /// gives no success text.
    /// </summary>
    void OnPurchase() => desk.TakeAnswers(purchases, static answer => answer.Outcome == "PURCHASED" ? "Bought." : null,
        "The purchase was refused.", Src.RequestShop);
}
