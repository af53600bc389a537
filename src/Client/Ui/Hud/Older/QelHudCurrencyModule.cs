using System.Globalization;
using Selvane;

namespace Qel;

/// <summary>What the player has of each currency, in the menu of the older HUD.</summary>
sealed class QelHudCurrencyModule(Element root) : QelHudModule
{
    /// <summary>In the order of the list.</summary>
    static readonly int[] ids = [1, 4, 13, 12, 14, 16, 10, 17, 19];

    readonly Element list = root.Need("currencies");

    protected override void Attach(Wiring wiring)
    {
        wiring.Events([EVENTS.CURRENCY_UPDATE, EVENTS.CURRENCY_ICON_UPDATE], Refresh);
        Refresh();
    }

    void Refresh()
    {
        var known = ids.Select(static id => Inventory.Instance?.GetCurrency(id)).OfType<Currency>().ToList();
        while (list.Children.Count < known.Count) list.Add(Resources.Load<Layout>("hud/older/currency")!.CreateOne());
        foreach (var (row, currency) in list.Children.Zip(known))
        {
            row.Need("icon").Style.BackgroundImage = currency.Icon;
            row.Need<Label>("name").Text = currency.name;
            row.Need<Label>("amount").Text = currency.current.ToString("N0", CultureInfo.InvariantCulture);
        }
    }
}
