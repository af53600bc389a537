/*
 * Shows one claim with its tax terms and a button to pay. UpdateDisplay sets what stays the same
 * and calls Count, which OnFrame then repeats each second for the time left, the caption and
 * whether the button can be pressed. Click sends the payment as not yet confirmed.
 */
namespace Selvane;

/// <summary>One piece of the player's land. Its tax can be paid shortly before it runs out.</summary>
public sealed class CanvasClaimListEntry : CanvasPart
{
    public CanvasButton buttonPay = null!;
    public CanvasLabel payText = null!, nameText = null!, timeText = null!, taxText = null!;
    public CanvasMiniTooltipEvent? tooltip;

    ClaimListEntry claim;
    double nextCount;

    public void UpdateDisplay(ClaimListEntry claim)
    {
        this.claim = claim;
        nameText.Plain = claim.name;
        tooltip?.dectName = RichText.Escape(claim.name);
        taxText.Text = LandTax.Terms(claim.taxCurrency, claim.taxAmount, claim.taxInterval, claim.taxPeriodPay);
        buttonPay.Object.Active = claim.taxAmount >= 1;
        Count();
    }

    public void Click() => WorldBuilder.Instance!.SendPayTaxForClaim(claim.id, confirmed: false);

    protected override void OnFrame()
    {
        if (Clock.Time >= nextCount) Count();
    }

    /// <summary>
    /// UpdateDisplay calls this at once, so a row given another claim doesn't show the former one's
    /// time until the second is over.
    /// </summary>
    void Count()
    {
        nextCount = Clock.Time + 1;
        timeText.Text = LandTax.Remaining(claim);
        payText.Text = LandTax.PayCaption(claim, out var isOpen);
        buttonPay.Interactable = isOpen;
    }
}
