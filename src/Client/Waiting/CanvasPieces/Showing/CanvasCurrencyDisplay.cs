namespace Selvane;

/// <summary>Keeps one widget at what the player has of one currency. No played scene has it.</summary>
public sealed class CanvasCurrencyDisplay : ListeningComponent
{
    public CanvasCurrency? currency;
    public int currencyId;

    protected override void Listen(Wiring wiring)
    {
        wiring.Events([EVENTS.CURRENCY_UPDATE, EVENTS.CURRENCY_ICON_UPDATE], Refresh);
        Refresh();
    }

    void Refresh() => currency.Live()?.UpdateCurrency(Inventory.Instance?.GetCurrency(currencyId));
}
