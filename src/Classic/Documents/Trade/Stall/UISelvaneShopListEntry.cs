namespace Selvane;

/// <summary>One of the player's stalls. Its button closes it, after a question.</summary>
public sealed class UISelvaneShopListEntry
{
    readonly Label name;
    OID? shop;

    public UISelvaneShopListEntry(Element row, UISelvanePlayerShopList list, Wiring wiring)
    {
        name = row.Need<Label>("name");
        wiring.Click(row.Need("close-button"), () => OwnShops.AskToClose(list, shop));
        // The whole sign, where the row has no room for it.
        wiring.Explain(row, () => RichText.Escape(name.Plain));
    }

    public void SetData(string message, OID shop)
    {
        this.shop = shop;
        name.Plain = message;
    }
}
