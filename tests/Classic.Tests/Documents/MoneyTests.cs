/*
 * Checks how amounts are split into coins for display and put together again from typed fields.
 * Four made-up coins are entered in the client's inventory first, then a layout is set into the
 * panel and bound to the display or the input. Nothing here needs a reply from the realm, so the
 * bodies run without awaiting and pump the event system by hand.
 */
using Selvane;

namespace Tests.Documents;

/// <summary>Money in the framework's documents, with a chain of three coins and one that stands alone.</summary>
public class MoneyTests
{
    /// <summary>
    /// Ids 901 to 904 are used; 902 is the middle coin and needs no name. Money goes up from 901 by
    /// way of 902 to 903, at 100 to one. 904 shares the group but converts to nothing.
    /// </summary>
    const int Copper = 901, Gold = 903, Pearl = 904;

    static void WithCoins(Func<Visit, Task> body) => Visit.ToTheWorld(async visit =>
    {
        Currency[] coins = [.. Enumerable.Range(Copper, 4)
            .Select(static id => new Currency { id = id, group = 9, position = id - Copper + 1, conversionAmountReq = 100 })];
        coins[0].convertsTo = Copper + 1;
        coins[1].convertsTo = Gold;
        foreach (var coin in coins) visit.Inventory.currencies[coin.id] = coin;
        await body(visit);
    }, new() { Ui = "documents" });

    static Element Put(string layout)
    {
        var element = Layout.Need(layout).CreateOne();
        DocumentUi.Panel.Root.Add(element);
        return element;
    }

    /// <summary>
    /// Hidden labels are left out, so the text also tells which coins are shown.
    /// </summary>
    static string Texts(Element row) =>
        string.Join(' ', row.FindAll<Label>().Where(label => label.Displayed && label.Name.StartsWith("currency-value")).Select(label => label.Text));
    static string Fields(Element row) => string.Join(' ', row.FindAll<UITextField>().Where(field => field.Displayed).Select(field => field.Value));

    [Fact]
    public void A_price_stays_and_a_purse_follows_what_the_player_has() => WithCoins(visit =>
    {
        var row = Put("framework/money");
        var money = new UISelvaneCurrencyDisplay { ReverseOrder = true };
        money.SetElement(row);
        money.SetData(Copper, 12345);
        // 12345 splits into 1, 23 and 45 by dividing by 100 twice; reversed, the smallest coin
        // comes first.
        Assert.Equal("45 23 1", Texts(row));
        money.SetData(Copper, 45, showAllFromGroup: false);
        Assert.Equal("45", Texts(row));

        // What a partner offers is not the player's to change, and his list is not turned round.
        List<CurrencyDisplay> offer = [new(null, "", 7), new(null, "", 8)];
        money.SetData(offer);
        for (var i = 0; i < 2; i++) SelvaneEventSystem.DispatchEvent(EVENTS.CURRENCY_UPDATE, "");
        SelvaneEventSystem.Update();
        // The list 7, 8 is drawn as "8 7", yet its first entry is still 7 after two updates, so
        // the list itself has not been reversed or refilled.
        Assert.Equal(("8 7", 7), (Texts(row), offer[0].amount));

        money.CurrencyGroup(9);
        // Five billion does not fit into 32 bits. The pearl has the last position, so in reversed
        // order it comes first.
        visit.Inventory.currencies[Pearl].current = 5_000_000_000;
        SelvaneEventSystem.DispatchEvent(EVENTS.CURRENCY_UPDATE, "");
        SelvaneEventSystem.Update();
        Assert.Equal("5000000000 0 0 0", Texts(row));
        return Task.CompletedTask;
    });

    [Fact]
    public void An_amount_is_typed_coin_by_coin_and_a_new_one_leaves_nothing_of_the_last() => WithCoins(_ =>
    {
        var row = Put("framework/money-entry");
        var panel = new UISelvaneCurrencyInputPanel();
        var changes = 0;
        panel.SetElement(row);
        panel.SetOnChange(() => changes++);
        (int, long) Entered()
        {
            panel.GetCurrencyAmount(out var id, out var amount);
            return (id, amount);
        }

        // Before any coins are set, the answer is id -1 with an amount of 0.
        Assert.Equal((-1, 0), Entered());
        panel.SetCurrencies(Copper);
        panel.SetCurrencyAmounts(Copper, 12345);
        // Filling three fields reports one change, not three.
        Assert.Equal(("1 23 45", (Copper, 12345L), 1), (Fields(row), Entered(), changes));
        panel.SetCurrencyAmounts(Copper, 45);
        Assert.Equal(("0 0 45", (Copper, 45L)), (Fields(row), Entered()));
        // The first field is gold, worth 100 × 100 = 10,000 copper: 3,000,000,000 of it plus the
        // 45 left below gives 30,000,000,000,045. Empty, fractional, negative or far too long
        // input counts as nothing, so 45 remains.
        foreach (var (typed, sum) in new[] { ("", 45L), ("1.5", 45L), ("-2", 45L), ("3000000000", 30_000_000_000_045L), (new('9', 30), 45L) })
        {
            row.FindAll<UITextField>()[0].Value = typed;
            Assert.Equal((Copper, sum), Entered());
        }
        return Task.CompletedTask;
    });
}
