using Qel;

namespace Selvane;

/// <summary>
/// Money, coin by coin: a price, or what the player has. It fills a part of a window's layout, such as "framework/money", and follows the purse
/// for as long as that is on the screen.
/// </summary>
public sealed class UISelvaneCurrencyDisplay
{
    const int MostCoins = 5;

    readonly List<(Label Value, Element? Icon)> pairs = [];
    readonly Wiring wiring = new();

    Element? m_container;
    /// <summary>The amounts to draw while the player's purse is not shown.</summary>
    Func<List<CurrencyDisplay>> list = static () => [];
    bool mainCurrency;
    int? currencyGroupId;

    /// <summary>The smallest coin first, for a row that runs from right to left.</summary>
    public bool ReverseOrder { get; init; }

    /// <summary>Finds "currency-value1" and "currency-icon1", and so on to 5. A coin may lack its icon.</summary>
    public void SetElement(Element container)
    {
        m_container = container;
        for (var coin = 1; coin <= MostCoins; coin++)
            if (container.Find<Label>($"currency-value{coin}") is { } value) pairs.Add((value, container.Find($"currency-icon{coin}")));
        container.On<Attach>(_ => Follow());
        container.On<Detach>(_ => UnregisterUI());
        if (container.Panel is null) Redraw();
        else Follow();
    }

    /// <param name="showAllFromGroup">Also the coins of which the amount takes none.</param>
    public void SetData(int currencyId, long currencyValue, bool showAllFromGroup = true)
    {
        mainCurrency = false;
        currencyGroupId = null;
        list = () => Inventory.Instance?.GenerateCurrencyListFromAmount(currencyId, currencyValue, showAllFromGroup) ?? [];
        Draw(list());
        Show();
    }

    /// <summary>A purse that was shown before comes back with its next change.</summary>
    public void SetData(IEnumerable<CurrencyDisplay> currencies)
    {
        CurrencyDisplay[] own = [.. currencies];
        list = () => [.. own];
        Draw(list());
        Show();
    }

    /// <summary>Shows the player's money in the main currencies.</summary>
    public void MainCurrency()
    {
        mainCurrency = true;
        Redraw();
        Show();
    }

    /// <summary>The same for another group; the main one goes before it.</summary>
    public void CurrencyGroup(int group)
    {
        currencyGroupId = group;
        Redraw();
        Show();
    }

    public void Show() => UITools.ShowElement(m_container);
    public void Hide() => UITools.HideElement(m_container);

    public void UnregisterUI() => wiring.Dispose();

    void Follow()
    {
        wiring.Dispose();
        wiring.Events([EVENTS.CURRENCY_UPDATE, EVENTS.CURRENCY_ICON_UPDATE], Redraw);
        Redraw();
    }

    void Redraw()
    {
        if (mainCurrency) Draw(Inventory.Instance?.GenerateMainCurrencyList() ?? []);
        else if (currencyGroupId is { } group) Draw(Inventory.Instance?.GenerateCurrencyList(group) ?? []);
        else Draw(list());
    }

    void Draw(List<CurrencyDisplay> coins)
    {
        // Of a large group the first ones stay, however they run.
        if (coins.Count > pairs.Count) coins = coins[..pairs.Count];
        if (ReverseOrder) coins.Reverse();
        foreach (var (place, (value, icon)) in pairs.Index())
        {
            var coin = coins.ElementAtOrDefault(place);
            UITools.SetShown(value, coin is not null);
            UITools.SetShown(icon, coin is not null);
            if (coin is null) continue;
            // Among the game's own windows it writes as they do.
            value.Text = Setup.Current == Setups.Game ? QelNum.N(coin.amount) : $"{coin.amount}";
            icon?.Style.BackgroundImage = coin.icon;
        }
    }
}
