/*
 * Holds the window's forms for creating, selling, sharing and enlarging a claim. RegisterClaim
 * builds the price panels and wires the buttons, and must run before any form is shown. Each Show
 * method fills its controls silently and then turns the desk to its page; the matching save or
 * create method reads them back and hands the values to the desk, the plan or WorldBuilder.
 */
namespace Selvane;

// The forms about the claim itself.
public sealed partial class UISelvaneWorldBuilder
{
    const float PermissionHeight = 72;

    /// <summary>
    /// Lives as long as the window. Size and the two toggles are written into it as they change,
    /// the other fields only when CreateClaim runs.
    /// </summary>
    readonly NewClaim plan = new();
    UISelvaneCurrencyInputPanel currencyInputPanel = null!, sellClaimCurrencyPanel = null!;
    UISelvaneCurrencyDisplay upgradeCost = null!;
    readonly List<UISelvaneItemDisplay> upgradeRequiredItems = [];

    public void ShowCreateClaimPanel()
    {
        Need<UIDropdown>("create-type-dropdown").Options(NewClaim.Types.Select(static type => type.name));
        // The choice goes back to the first entry without raising a change event.
        Need<UIDropdown>("create-type-dropdown").SetSilently(0);
        Need<UIDropdown>("currency-dropdown").Options(NewClaim.Currencies.Select(static currency => currency.name));
        Need<UIDropdown>("currency-dropdown").SetSilently(0);
        currencyInputPanel.SetCurrencies(PriceCoins.Of());
        desk.Turn(ClaimPage.Create);
    }

    /// <summary>
    /// Type and tax currency are passed as positions in the dropdowns, which were filled in the
    /// order of NewClaim.Types and NewClaim.Currencies; the two orders must stay alike. The tax
    /// fields go to the plan as typed text.
    /// </summary>
    public void CreateClaim()
    {
        currencyInputPanel.GetCurrencyAmount(out var currency, out var cost);
        plan.Name = Text("create-name");
        plan.Type = Need<UIDropdown>("create-type-dropdown").Value;
        plan.TaxCurrency = Need<UIDropdown>("currency-dropdown").Value;
        plan.Order(currency, cost, Text("tax-amount"), Text("tax-interval"), Text("tax-time-pay"), Text("tax-time-sell"));
    }

    public void ShowSellClaimPanel()
    {
        if (ClaimDesk.Claim is not { } claim) return;
        sellClaimCurrencyPanel.SetCurrencies(PriceCoins.Of(claim.currency));
        // The amounts come after the currencies, since they are entered in the coins that were
        // just set.
        sellClaimCurrencyPanel.SetCurrencyAmounts(claim.currency, claim.cost);
        Need<Toggle>("sale-toggle").SetSilently(claim.forSale);
        desk.Turn(ClaimPage.Sell);
    }

    public void SaveSellClaimSettings()
    {
        sellClaimCurrencyPanel.GetCurrencyAmount(out var currency, out var cost);
        desk.Sell(Need<Toggle>("sale-toggle").Value, currency, cost);
    }

    public void ShowPermissionsPanel()
    {
        Need<UIDropdown>("permission-category").Options(ClaimRight.Names.Select(static name => Translations.Say(name)));
        Need<UIDropdown>("permission-category").SetSilently(0);
        Need<TextField>("player-name").SetSilently("");
        desk.Turn(ClaimPage.Permissions);
    }

    public void AddPermission()
    {
        // The dropdown counts from 0 and the levels from 1: the first name in ClaimRight.Names is
        // sent as level 1.
        WorldBuilder.Instance!.AddPermission(Text("player-name"), Need<UIDropdown>("permission-category").Value + 1);
        Need<TextField>("player-name").SetSilently("");
    }

    string Text(string field) => Need<TextField>(field).Value;

    void RegisterClaim()
    {
        upgradeCost = new() { ReverseOrder = true };
        upgradeCost.SetElement(Need<Element>("upgrade-currency"));
        currencyInputPanel = new() { SetCurrencyReverseOrder = true };
        currencyInputPanel.SetElement(Need<Element>("create-currency-input"));
        sellClaimCurrencyPanel = new() { SetCurrencyReverseOrder = true };
        sellClaimCurrencyPanel.SetElement(Need<Element>("sell-currency-input"));

        Wiring.Click(Need<Button>("buy-button"), desk.Buy);
        Wiring.Click(Need<Button>("delete-button"), desk.Delete);
        Wiring.Click(Need<Button>("sell-button"), ShowSellClaimPanel);
        Wiring.Click(Need<Button>("create-button"), ShowCreateClaimPanel);
        Wiring.Click(Need<Button>("permissions-button"), ShowPermissionsPanel);
        // Only asks for the terms. No page is turned here; PaintUpgrade draws the offer once the
        // desk has one.
        Wiring.Click(Need<Button>("upgrade-button"), () => WorldBuilder.Instance!.SendGetUpgradeClaim());
        // These three forms return to the list of pieces, whereas cancelling a new claim turns to
        // no page at all.
        foreach (var back in (string[])["sell-cancel-button", "permission-cancel-button", "upgrade-cancel-button"])
            Wiring.Click(Need<Button>(back), () => desk.Turn(ClaimPage.Objects));

        var side = Need<Slider>("create-size");
        // Set before the handler below is attached, so the plan's own size is not written back to
        // it.
        side.Value = plan.Size;
        Need<Label>("create-size-text").Text = $"{plan.Size}";
        // The cast cuts off the fraction, and the assignment gives the label the very number that
        // is stored: 24.7 is kept and shown as 24.
        Wiring.On<ValueChange<float>>(side, change => Need<Label>("create-size-text").Text = $"{plan.Size = (int)change.Value}");
        Need<Toggle>("for-sale-toggle").SetSilently(plan.IsForSale);
        Need<Toggle>("owned-toggle").SetSilently(plan.IsPlayerOwned);
        Wiring.On<ValueChange<bool>>(Need<Toggle>("for-sale-toggle"), change => plan.IsForSale = change.Value);
        Wiring.On<ValueChange<bool>>(Need<Toggle>("owned-toggle"), change => plan.IsPlayerOwned = change.Value);
        Wiring.Click(Need<Button>("create-cancel-button"), () => desk.Turn(ClaimPage.None));
        Wiring.Click(Need<Button>("create-create-button"), CreateClaim);

        Wiring.Click(Need<Button>("sell-save-button"), SaveSellClaimSettings);
        Wiring.Click(Need<Button>("add-player-button"), AddPermission);
        Wiring.Click(Need<Button>("action-upgrade-button"), desk.SendUpgrade);
        var people = Need<ListView>("permissions-list");
        people.RowHeight = PermissionHeight;
        people.MakeRow = UISelvaneClaimPermission.MakeRow;
        // Indexes the current claim's permissions, the same list that Paint gives to the view.
        // Binding a row without a claim would throw.
        people.BindRow = static (row, index) => ((UISelvaneClaimPermission)row.UserData!).SetPermissionDetails(ClaimDesk.Claim!.permissions[index]);

        upgradeRequiredItems.Clear();
        // The order in the layout decides which display shows which required item.
        upgradeRequiredItems.AddRange(Need<Element>("upgrade-items").Children.OfType<UISelvaneItemDisplay>());
    }

    void PaintUpgrade()
    {
        // The page may be painted without an offer; the controls then keep what they showed.
        if (desk.Upgrade is not { } offer) return;
        Need<Label>("new-size").Text = offer.Size;
        Need<Element>("require-items-title").Displayed = offer.Items.Count > 0;
        foreach (var (place, item) in upgradeRequiredItems.Index())
        {
            // With five displays and three items, places 0 to 2 are shown and 3 and 4 hidden.
            // Items beyond the last display are not shown.
            item.Displayed = place < offer.Items.Count;
            if (item.Displayed) item.SetItemData(Inventory.Instance?.GetItemByTemplateID(offer.Items[place]));
        }
        upgradeCost.SetData(offer.Currency, offer.Cost, showAllFromGroup: false);
    }
}
