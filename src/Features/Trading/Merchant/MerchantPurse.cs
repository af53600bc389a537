/*
 * Shows what the player holds: two fixed currencies, then a chip for each further one that the
 * wares cost. Paint reads the amounts anew from Src, and the two flashes put a passing look on the
 * wallet when a payment fails or succeeds.
 */
using static Qel.Coins;
using static Qel.DealSums;
using static Qel.QelMerchantWindow;
using static Qel.QelNum;

namespace Qel;

/// <summary>The player's purse in the head of the merchant's window.</summary>
sealed class MerchantPurse
{
    const float FlashMs = 550;

    readonly Element wallet;
    readonly NamedParts parts;
    readonly KeyedList<int, Chip> moreCurrencies;

    public MerchantPurse(Element wallet)
    {
        this.wallet = wallet;
        parts = new(wallet);
        moreCurrencies = Purse(parts["ct_wallet_more"], static () => Src);
    }

    /// <summary>Shows also the currencies that only these wares cost.</summary>
    public void Paint(IEnumerable<Ware> wares)
    {
        parts.Set("ct_verida", N(Src.CurrencyAmount(VeridaId)));
        parts.Set("ct_dovoz", N(Src.CurrencyAmount(DovozId)));
        string[] known = ["VERIDA", "DOVOZ", Src.Unit(VeridaId), Src.Unit(DovozId)];
        // Prices are traced to the base coin first, so two currencies of one chain give one chip,
        // holding the whole chain's worth in that coin. Units are compared by name, which also
        // keeps out the two fixed currencies.
        moreCurrencies.Show(wares.Select(static ware => ware.currencyId).Distinct().Select(BaseOf)
            .Where(id => !known.Contains(Src.Unit(id))).DistinctBy(static id => Src.Unit(id))
            .Select(static id => new Chip(id, PurseBase(id), Src.CurrencyName(id))));
    }

    public void FlashShort() => Flash("wallet--short");
    public void FlashBurst() => Flash("wallet--burst");

    void Flash(string look)
    {
        wallet.Classes.Add(look);
        wallet.Schedule.Once(() => wallet.Classes.Remove(look), FlashMs);
    }
}
