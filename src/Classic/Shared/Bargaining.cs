using System.Globalization;
using Qel;

namespace Selvane;

/// <summary>What both older trade windows say and send of a trade with another player.</summary>
public static class Bargaining
{
    /// <summary>The term of the reason; null for what may be given away.</summary>
    public static string? WhyNotTrade(SelvaneInventoryItem item) => item.isBound ? "You can't trade soulbound item" : null;

    /// <summary>The name of the partner's piece, with what was made of it.</summary>
    public static string NameOf(SelvaneInventoryItem item) =>
        (item.enchantLeval > 0 ? $"+{item.enchantLeval} " : "") + SelvaneInventoryItem.Translate(item.name);

    public static string StateOf(bool isAccepted) => Translations.Say(isAccepted ? "Accepted" : "Pending...");

    public static string MyName => QelSafeClient.Player?.Name ?? "";
    public static string PartnerName => SelvaneTrade.Instance?.TradePartnerOid is { } oid ? ClientAPI.GetObjectNode(oid.ToLong())?.Name ?? "" : "";

    /// <summary>Offers an amount as it was typed, but no more than the player has.</summary>
    /// <returns>What is offered.</returns>
    public static int Offer(Currency money, string typed)
    {
        var amount = long.TryParse(typed, NumberStyles.None, CultureInfo.InvariantCulture, out var sum) ? Math.Min(sum, money.current) : 0;
        var offered = (int)Math.Clamp(amount, 0, int.MaxValue);
        if (offered != Offered(money)) SelvaneTrade.Instance?.SetCurrencyAmount(money.id, offered);
        return offered;
    }

    public static int Offered(Currency money) =>
        SelvaneTrade.Instance?.MyCurrencyOffers.GetValueOrDefault(money.id.ToString(CultureInfo.InvariantCulture)) ?? 0;
}
