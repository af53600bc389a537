using System.Globalization;
using Selvane;

namespace Qel;

// The trade as the service keeps it, and the player's four moves.
public sealed partial class QelTradeWindow
{
    sealed class SelvaneSource : SelvaneHoldings
    {
        static SelvaneTrade? Trade => SelvaneTrade.Instance;

        static SelvaneObjectNode? Partner =>
            Trade?.TradePartnerOid is { } id && QelSafeClient.HasPlayer ? ClientAPI.GetObjectNode(id.ToLong()) : null;

        public bool TradeLive => Trade is { IsRunning: true };
        public string PartnerName => Partner?.Name ?? "";
        public int PartnerLevel => QelSafeClient.Stat(Partner, "level");
        /// <summary>In metres; -1 when one of the two is not to be seen.</summary>
        public float PartnerDistance => Partner is { } other && QelSafeClient.Player is { } me ? Vector3.Distance(me.Position, other.Position) : -1;
        /// <summary>By slot.</summary>
        public IReadOnlyList<SelvaneInventoryItem?> MyOffer => Trade?.MyOffers ?? [];
        public IReadOnlyList<SelvaneInventoryItem?> TheirOffer => Trade?.TheirOffers ?? [];

        /// <summary>
        /// The player offers no other currency; -1 when there is none. Some servers count a group's places from 0, and some from 1.
        /// </summary>
        public int MainCurrencyId => Inventory.Instance?.GetMainCurrencies().Find(currency => currency is not null)?.id ?? -1;

        public long MyCoinBase => Trade?.MyCurrencyOffers.GetValueOrDefault(MainCurrencyId.ToString(CultureInfo.InvariantCulture)) ?? 0;
        public IReadOnlyList<CurrencyDisplay> TheirCoin => Trade?.TheirCurrencyOffers ?? [];
        public bool AcceptedByMe => Trade is { AcceptedByMe: true };
        public bool AcceptedByPartner => Trade is { AcceptedByPartner: true };

        /// <param name="item">Null empties the slot.</param>
        public void PlaceOffer(SelvaneInventoryItem? item, int slot) => Trade?.ItemPlacedInTradeSlot(item, slot, send: true);
        public void SetCoin(int currencyId, int amount) => Trade?.SetCurrencyAmount(currencyId, amount);
        public void Accept() => Trade?.AcceptTrade();
        public void Cancel() => Trade?.CancelTrade();
    }

    static readonly SelvaneSource Src = new();
}
