using Selvane;

namespace Qel;

/// <summary>The face of a currency, and the chips of a purse.</summary>
static class Coins
{
    /// <summary>An older id under which some servers still quote Dovoz.</summary>
    const int OldDovozId = 11;
    public const int VeridaId = CurrencyIds.Verida, DovozId = CurrencyIds.Dovoz;

    public sealed record Chip(int CurrencyId, long Amount, string Unit);

    /// <summary>The kit's coin if it has one, else the currency's icon, else a plain coin.</summary>
    /// <param name="baseId">The smallest coin of its chain, whose face will do.</param>
    public static void Face(Element coin, IHoldings player, int currencyId, int baseId)
    {
        var hasArt = QelCurrencyArt.Apply(coin, QelCurrencyArt.Has(currencyId) ? currencyId : baseId);
        var icon = hasArt ? null : LateIcon.Usable(player.Currency(currencyId)?.Icon) ?? LateIcon.Usable(player.Currency(baseId)?.Icon);
        var isPlain = !hasArt && icon is null;
        coin.Style.BackgroundImage = icon;
        coin.Classes.Set("coin--dovoz", isPlain && baseId is (DovozId or OldDovozId));
        coin.Classes.Set("coin--other", isPlain && baseId is not (VeridaId or DovozId or OldDovozId));
    }

    public static void Face(Element coin, IHoldings player, int currencyId) => Face(coin, player, currencyId, currencyId);

    /// <summary>The currency's name in capitals.</summary>
    public static string Unit(this IHoldings player, int currencyId) =>
        player.CurrencyName(currencyId, currencyId switch { VeridaId => "VERIDA", DovozId or OldDovozId => "DOVOZ", _ => "" }).ToUpperInvariant();

    public static KeyedList<int, Chip> Purse(Element host, Func<IHoldings> player) =>
        new(host, "trading/purse-chip", chip => chip.CurrencyId, (row, chip) =>
        {
            Face(row.Need("coin"), player(), chip.CurrencyId);
            row.Need<Label>("amount").Plain = QelNum.N(chip.Amount);
            row.Need<Label>("unit").Plain = QelLocalize.T(chip.Unit);
        })
        { SelectedClass = null };
}
