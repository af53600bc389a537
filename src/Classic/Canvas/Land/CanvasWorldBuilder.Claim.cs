/*
 * Fills and reads the forms for creating, selling, sharing and enlarging a claim. The create form
 * gathers name, flags and size in plan while the player edits, and CreateClaim adds the rest
 * before it orders. The other forms give their values to the desk or to WorldBuilder. Turning the
 * desk to a page is what opens a form, since Paint activates the panels by desk.Page.
 */
namespace Selvane;

// The forms about the claim itself.
public sealed partial class CanvasWorldBuilder
{
    // A new claim.
    public CanvasLabel claimSizeText = null!;
    public CanvasDropDown newClaimType = null!, taxCurrency = null!;
    public CanvasCurrencyInputPanel currencyInputPanel = null!, sellClaimCurrencyPanel = null!;
    public CanvasField taxAmount = null!, taxInterval = null!, timeWindowToPayTax = null!, timeWindowToSellClaim = null!;

    public CanvasToggle sellClaimForSaleToggle = null!;

    public CanvasClaimPermissionList permissions = null!;
    public CanvasLabel permissionLevel = null!;
    public CanvasField permissionPlayerName = null!;

    // A larger claim.
    public SceneObject upgradeRequiredTitle = null!;
    public List<CanvasItemDisplay> UpgradeRequiredItems = [];
    public List<CanvasCurrency> upgradeCost = [];
    public CanvasLabel upgradeSize = null!;

    readonly NewClaim plan = new();
    /// <summary>
    /// A place in ClaimRight.Names, counted from zero; AddPermission sends it counted from one.
    /// </summary>
    int permissionLevelGiven;

    public void SetClaimName(string text) => plan.Name = text;
    public void SetPlayerOwned(bool owned) => plan.IsPlayerOwned = owned;
    public void SetForSale(bool forSale) => plan.IsForSale = forSale;

    /// <summary>
    /// The fraction is cut off, so 7.9 gives 7, and the label shows what the plan really holds.
    /// </summary>
    public void SetClaimSize(float value)
    {
        plan.Size = (int)value;
        claimSizeText.Text = $"{plan.Size}";
    }

    public void ShowCreateClaimPanel()
    {
        desk.Turn(ClaimPage.Create);
        // CreateClaim hands over the chosen place, not the name, so the options have to keep the
        // order of NewClaim.Types. The same goes for the currencies.
        newClaimType.Options = [.. NewClaim.Types.Select(static type => type.name)];
        newClaimType.SetSilently(0);
        taxCurrency.Options = [.. NewClaim.Currencies.Select(static currency => currency.name)];
        taxCurrency.SetSilently(0);
        currencyInputPanel.SetCurrencies(PriceCoins.Of());
        // The plan lives as long as the window, so the size from the last visit comes back; name
        // and flags stay in it as well.
        SetClaimSize(plan.Size);
    }

    public void CreateClaim()
    {
        currencyInputPanel.GetCurrencyAmount(out var currency, out var cost);
        plan.Type = newClaimType.Value;
        plan.TaxCurrency = taxCurrency.Value;
        plan.Order(currency, cost, taxAmount.Text, taxInterval.Text, timeWindowToPayTax.Text, timeWindowToSellClaim.Text);
    }

    public void HideCreateClaimPanel() => desk.Turn(ClaimPage.None);

    public void ShowSellClaimPanel()
    {
        if (ClaimDesk.Claim is not { } claim) return;
        desk.Turn(ClaimPage.Sell);
        // The panel needs the coins of the claim's currency before the price can be laid out in
        // them.
        sellClaimCurrencyPanel.SetCurrencies(PriceCoins.Of(claim.currency));
        sellClaimCurrencyPanel.SetCurrencyAmounts(claim.currency, claim.cost);
        sellClaimForSaleToggle.SetSilently(claim.forSale);
    }

    public void SaveSellClaimSettings()
    {
        sellClaimCurrencyPanel.GetCurrencyAmount(out var currency, out var cost);
        desk.Sell(sellClaimForSaleToggle.IsOn, currency, cost);
    }

    public void BuyClaim() => desk.Buy();
    public void DeleteClaim() => desk.Delete();

    public void ShowPermissionsPanel()
    {
        permissionPlayerName.SetSilently("");
        // Starts at the last level, so that the step in ChangePermissionLevel wraps round to the
        // first and writes its label: with three names, (2 + 1) % 3 is 0.
        permissionLevelGiven = ClaimRight.Names.Count - 1;
        ChangePermissionLevel();
        desk.Turn(ClaimPage.Permissions);
    }

    public void ChangePermissionLevel()
    {
        permissionLevelGiven = (permissionLevelGiven + 1) % ClaimRight.Names.Count;
        permissionLevel.Text = Translations.Say(ClaimRight.Names[permissionLevelGiven]);
    }

    public void AddPermission()
    {
        WorldBuilder.Instance!.AddPermission(permissionPlayerName.Text, permissionLevelGiven + 1);
        // Only the name is emptied; the level stays for the next player.
        permissionPlayerName.SetSilently("");
    }

    /// <summary>
    /// Only asks for the terms and turns no page. PaintUpgrade draws nothing until desk.Upgrade
    /// holds an offer.
    /// </summary>
    public void ShowUpgradeClaim() => WorldBuilder.Instance!.SendGetUpgradeClaim();
    public void SendUpgradeClaim() => desk.SendUpgrade();

    void PaintUpgrade()
    {
        if (desk.Upgrade is not { } offer) return;
        upgradeSize.Text = offer.Size;
        upgradeRequiredTitle.Active = offer.Items.Count > 0;
        foreach (var (place, cell) in UpgradeRequiredItems.Index())
        {
            // Has to be set before the next line, which reads it back to choose between item and
            // null. With two items and five cells, the last three are hidden and emptied.
            cell.Object.Active = place < offer.Items.Count;
            cell.SetItemData(cell.Object.Active ? Inventory.Instance?.GetItemByTemplateID(offer.Items[place]) : null, null);
        }
        upgradeCost.Show(offer.Currency, offer.Cost);
    }
}
