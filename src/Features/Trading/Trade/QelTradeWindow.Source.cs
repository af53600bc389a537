using System.Globalization;
using Selvane;

namespace Qel;

// The trade as the service keeps it, and the player's four moves.
public sealed partial class QelTradeWindow
{
    public interface ISource : IHoldings
    {
        bool TradeLive { get; }
        string PartnerName { get; }
        int PartnerLevel { get; }

        /// <summary>In metres; -1 when one of the two is not to be seen.</summary>
        float PartnerDistance { get; }

        /// <summary>By slot.</summary>
        IReadOnlyList<SelvaneInventoryItem?> MyOffer { get; }
        IReadOnlyList<SelvaneInventoryItem?> TheirOffer { get; }

        /// <summary>The player offers no other currency; -1 when there is none.</summary>
        int MainCurrencyId { get; }
        long MyCoinBase { get; }
        IReadOnlyList<CurrencyDisplay> TheirCoin { get; }

        bool AcceptedByMe { get; }
        bool AcceptedByPartner { get; }

        /// <param name="item">Null empties the slot.</param>
        void PlaceOffer(SelvaneInventoryItem? item, int slot);
        void SetCoin(int currencyId, int amount);
        void Accept();
        void Cancel();
    }

    public sealed class SelvaneSource : SelvaneHoldings, ISource
    {
        static SelvaneTrade? Trade => SelvaneTrade.Instance;

        static SelvaneObjectNode? Partner =>
            Trade?.TradePartnerOid is { } id && QelSafeClient.HasPlayer ? ClientAPI.GetObjectNode(id.ToLong()) : null;

        public bool TradeLive => Trade?.TradePartnerOid is not null;
        public string PartnerName => Partner?.Name ?? "";
        public int PartnerLevel => QelSafeClient.Stat(Partner, "level");
        public float PartnerDistance => Partner is { } other && QelSafeClient.Player is { } me ? Vector3.Distance(me.Position, other.Position) : -1;
        public IReadOnlyList<SelvaneInventoryItem?> MyOffer => Trade?.MyOffers ?? [];
        public IReadOnlyList<SelvaneInventoryItem?> TheirOffer => Trade?.TheirOffers ?? [];

        /// <summary>Some servers count the places of a currency group from 0, and some from 1.</summary>
        public int MainCurrencyId => Inventory.Instance?.GetMainCurrencies().Find(currency => currency is not null)?.id ?? -1;

        public long MyCoinBase => Trade?.MyCurrencyOffers.GetValueOrDefault(MainCurrencyId.ToString(CultureInfo.InvariantCulture)) ?? 0;
        public IReadOnlyList<CurrencyDisplay> TheirCoin => Trade?.TheirCurrencyOffers ?? [];
        public bool AcceptedByMe => Trade is { AcceptedByMe: true };
        public bool AcceptedByPartner => Trade is { AcceptedByPartner: true };

        public void PlaceOffer(SelvaneInventoryItem? item, int slot) => Trade?.ItemPlacedInTradeSlot(item, slot, send: true);
        public void SetCoin(int currencyId, int amount) => Trade?.SetCurrencyAmount(currencyId, amount);
        public void Accept() => Trade?.AcceptTrade();
        public void Cancel() => Trade?.CancelTrade();
    }

    static readonly SelvaneSource live = new();

    public static ISource? MockSource { get; set; }
    static ISource Src => MockSource ?? live;

    protected override bool HasMockSource => MockSource is not null;
}
