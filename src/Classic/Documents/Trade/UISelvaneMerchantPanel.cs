using Qel;

namespace Selvane;

/// <summary>The wares of one of the world's merchants. While it is open, using an item of the bags sells it.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class UISelvaneMerchantPanel() : UISelvaneWaresWindow("framework/merchant")
{
    /// <summary>Also shown: the currencies in which some of them trade.</summary>
    public List<AdditionalCurrency> additionalCurrencies = [new("currency-additional", 2)];

    /// <summary>The merchant whose wares were shown last.</summary>
    OID? NpcId;

    protected override IReadOnlyList<Ware> Wares =>
        NpcInteraction.Instance?.MerchantItems.ConvertAll(static row => (Ware)new MerchantWare(row)) ?? [];
    public override ItemTaker<UISelvaneActivatable>? TakesItems => new(ItemWork.Sell, SellItemToMerchant);

    protected override bool registerUI()
    {
        if (!base.registerUI() || uiWindow is not { } window) return false;
        Purse(window.Need("purse").Need("currency")).MainCurrency();
        foreach (var (elementName, group) in additionalCurrencies) Purse(window.Need(elementName)).CurrencyGroup(group);
        Wiring.Event(EVENTS.MERCHANT_UPDATE, UpdateMerchantFrame);
        Wiring.Event(EVENTS.CLOSE_NPC_DIALOGUE, end =>
        {
            if (!NpcInteraction.Ends(end, NpcInteraction.Dealing.Wares)) return;
            if (IsVisible) Hide();
            NpcId = null;
        });
        return true;

        static UISelvaneCurrencyDisplay Purse(Element place)
        {
            var purse = new UISelvaneCurrencyDisplay { ReverseOrder = true };
            purse.SetElement(place);
            return purse;
        }
    }

    public override void Show()
    {
        base.Show();
        ShowWhose();
    }

    public void SellItemToMerchant(UISelvaneActivatable icon)
    {
        if (icon is { Link: null, item: { } item }) NpcInteraction.Instance!.SellItemToMerchant(item);
    }

    /// <summary>News of the same merchant leave the page that is being read.</summary>
    void UpdateMerchantFrame()
    {
        if (!IsVisible && !NpcInteraction.WaresWereAskedFor) return;
        var merchant = NpcInteraction.Instance?.MerchantId;
        var isKnown = merchant == NpcId;
        NpcId = merchant;
        if (IsVisible && NpcInteraction.WaresWereAskedFor) ComeOut();
        if (!IsVisible) Show();
        else if (isKnown) UpdateData();
        else TurnToFirst();
        ShowWhose();
    }

    void ShowWhose() => uiWindowTitle?.Plain = NpcInteraction.Instance?.Merchant is { } merchant ? Portrayed.TranslatedNameOf(merchant) : "";
}
