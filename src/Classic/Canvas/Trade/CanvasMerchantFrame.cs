namespace Selvane;

/// <summary>The wares of one of the world's merchants. While it is open, using an item of the bags sells it.</summary>
public sealed class CanvasMerchantFrame : CanvasWaresWindow
{
    /// <summary>The merchant whose wares were shown last; null after they were put away.</summary>
    OID? NpcId;

    protected override IReadOnlyList<Ware> Wares => NpcInteraction.Instance?.MerchantItems.ConvertAll(row => (Ware)new MerchantWare(row)) ?? [];

    public override ItemTaker<CanvasSelvaneActivatable>? TakesItems => new(ItemWork.Sell, SellItemToMerchant);

    public void SellItemToMerchant(CanvasSelvaneActivatable icon)
    {
        if (icon is { Link: null, item: { } item }) NpcInteraction.Instance!.SellItemToMerchant(item);
    }

    protected override void Listen(Wiring wiring)
    {
        base.Listen(wiring);
        wiring.Event(EVENTS.MERCHANT_UPDATE, UpdateMerchantFrame);
        wiring.Event(EVENTS.CLOSE_NPC_DIALOGUE, end =>
        {
            if (!NpcInteraction.Ends(end, NpcInteraction.Dealing.Wares)) return;
            if (IsOpen) Hide();
            NpcId = null;
        });
    }

    protected override void Shown()
    {
        ShowWhose();
        base.Shown();
    }

    /// <summary>News of the same merchant leave the page that is being read.</summary>
    void UpdateMerchantFrame()
    {
        if (!IsOpen && !NpcInteraction.WaresWereAskedFor) return;
        var merchant = NpcInteraction.Instance?.MerchantId;
        if (IsOpen && NpcInteraction.WaresWereAskedFor) ComeOut();
        if (!IsOpen) Show();
        else if (merchant == NpcId) ShowPage();
        else ShowFirstPage();
        NpcId = merchant;
        ShowWhose();
    }

    void ShowWhose() =>
        titleBar?.SetPanelTitle(NpcInteraction.Instance?.Merchant is { } merchant ? RichText.Escape(Portrayed.TranslatedNameOf(merchant)) : "");
}
