using Qel;

namespace Selvane;

// The claim itself: whose it is, what it costs, and who may do what there.
public sealed partial class ClaimDesk
{
    /// <summary>The server's price for a larger claim.</summary>
    public UpgradeOffer? Upgrade { get; private set; }

    // What can be done with the claim. Its buttons are hidden otherwise.
    public static bool IsOwn => Claim is { playerOwned: true };
    public static bool MayBuy => Claim is { forSale: true, playerOwned: false };
    public static bool MayCreate => Claim is null && ClientAPI.IsPlayerAdmin();
    public static bool MayPayTax => Claim is { taxAmount: >= 1 } claim && claim.IsOpenToPlayer;
    /// <summary>How long the tax is paid is for buyers to know, and for those who live here.</summary>
    public static bool ShowsTaxTime => Claim is { taxTime: > 0 } claim && (claim.IsOpenToPlayer || claim.forSale);

    public static string Name => Claim?.name ?? Nothing;
    public static string Type =>
        Claim is { } claim ? Builder.claimTypes.Values.FirstOrDefault(type => type.id == claim.claimType).name ?? "" : Nothing;
    public static string Size => Claim is { } claim ? $"{claim.sizeX}x{claim.sizeY}x{claim.sizeZ}" : Nothing;
    public static string Status => Claim is { } claim ? Translations.Say(claim.forSale ? "For Sale" : "Owned") : Nothing;

    public static string TaxTerms =>
        Claim is { } claim ? LandTax.Terms(claim.taxCurrency, claim.taxAmount, claim.taxInterval, claim.taxPeriodPay) : "";
    public static string TaxTimeLeft => Claim is { } claim ? LandTax.TimeLeft(Math.Max(0, claim.taxTime - Clock.Time)) : "";

    public void Sell(bool forSale, int currency, long cost)
    {
        if (Claim is not { } claim) return;
        claim.forSale = forSale;
        claim.currency = currency;
        claim.cost = cost;
        Builder.SendEditClaim();
        Turn(ClaimPage.Objects);
    }

    public void Buy()
    {
        if (Claim is not { } claim) return;
        var price = Inventory.Instance?.GetCostString(claim.currency, claim.cost) ?? $"{claim.cost}";
        var deed = claim.purchaseItemReq > 0 && Inventory.Instance?.GetItemByTemplateID(claim.purchaseItemReq) is { } item
            ? $" {Translations.Say("and")} {SelvaneInventoryItem.Translate(item.name)}" : "";
        var asked = (claim.currency, claim.cost);
        Ask(claim, $"{Translations.Say("Are you sure you want to buy claim")}: {RichText.Escape(claim.name)} {Translations.Say("for")} {price}{deed}?",
            Builder.PurchaseClaim, still: () => claim.forSale && asked == (claim.currency, claim.cost));
    }

    public void Delete()
    {
        if (Claim is { } claim)
            Ask(claim, $"{Translations.Say("Are you sure you want to delete your claim")}: {RichText.Escape(claim.name)}",
                Builder.DeleteClaim, danger: true);
    }

    public static void PayTax()
    {
        if (Claim is { } claim) Builder.SendPayTaxForClaim(claim.id, confirmed: false);
    }

    public void SendUpgrade()
    {
        if (PaidRequests.Went(Builder.SendUpgradeClaim)) Refresh();
    }

    /// <summary>A yes is about this claim alone, while the player stands on it.</summary>
    void Ask(Claim claim, string message, Action deed, Func<bool>? still = null, bool danger = false) => new Question
    {
        Message = message, Danger = danger, Still = () => Claim == claim && still?.Invoke() is not false,
        Yes = deed,
    }.Put(window as Component);
}
