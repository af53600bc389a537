/*
 * Fills one row of the claim list and pays its tax on a click. SetData must come first, since
 * Count and Click work on the claim that it stores; after that Count alone keeps the time and the
 * button up to date.
 */
namespace Selvane;

/// <summary>One piece of the player's land. Its tax can be paid shortly before it runs out.</summary>
public sealed class UISelvaneClaimPanelListEntry
{
    readonly Button payButton;
    readonly Label claimName, taxPayedTime, taxInfo;

    ClaimListEntry claim;

    public UISelvaneClaimPanelListEntry(Element row)
    {
        payButton = row.Need<Button>("pay-button");
        claimName = row.Need<Label>("claim-name");
        taxPayedTime = row.Need<Label>("tax-paid");
        taxInfo = row.Need<Label>("tax-info");
        // Attached once for each row. The handler reads the claim at the click, so a row bound to
        // another claim pays for that one.
        payButton.Clicked += Click;
    }

    public void SetData(ClaimListEntry entry)
    {
        claim = entry;
        claimName.Plain = entry.name.Length > 0 ? entry.name : Translations.Say("No name");
        taxInfo.Text = LandTax.Terms(entry.taxCurrency, entry.taxAmount, entry.taxInterval, entry.taxPeriodPay);
        // Without a tax of at least 1 there is nothing to pay, and the button is hidden; Count
        // only enables or disables it.
        payButton.Displayed = entry.taxAmount >= 1;
        Count();
    }

    public void Click() => WorldBuilder.Instance!.SendPayTaxForClaim(claim.id, confirmed: false);

    /// <summary>The clock goes on.</summary>
    public void Count()
    {
        taxPayedTime.Text = LandTax.Remaining(claim);
        payButton.Text = LandTax.PayCaption(claim, out var isOpen);
        payButton.Enabled = isOpen;
    }
}
