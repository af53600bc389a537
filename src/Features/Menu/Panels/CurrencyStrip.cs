/*
 * Paints a row for each currency with its name, icon and amount, and a card of details for the one
 * in tipFor. Opened starts the updates, by inventory events and by a poll every five seconds, and
 * each of them runs Refresh over the rows and then the card. Taps go to ShowTip, which changes
 * tipFor and repaints the card alone.
 */
using Selvane;

namespace Qel;

/// <summary>The nine currencies, and a card that explains one of them.</summary>
sealed class CurrencyStrip
{
    const float PollMs = 5000;

    /// <param name="Label">For as long as the server has not named it.</param>
    sealed record Row(string Key, int Id, string Label);

    static readonly Row[] Currencies =
    [
        new("verida", 1, "VERIDA"),
        new("dovoz", 4, "DOVOZ"),
        new("freebie", 13, "FREEBIE COIN"),
        new("vellumar", 12, "REDORAZURAV SHARD"),
        new("frag", 14, "SHARD FRAGMENT"),
        new("yut", 16, "YUT NORI COIN"),
        new("silver", 10, "ASHRAM SILVER"),
        new("master", 17, "MASTER POINTS"),
        new("wbp", 19, "WORLD BATTLE PTS"),
    ];

    readonly Element root;
    /// <summary>
    /// The card starts out open on this row, before anything has been tapped.
    /// </summary>
    Row? tipFor = Array.Find(Currencies, static row => row.Key == "freebie");

    public CurrencyStrip(Element root, Wiring wiring)
    {
        this.root = root;
        foreach (var row in Currencies)
        {
            var mark = root.Need<Button>($"cur_c_{row.Key}");
            wiring.Tap(mark, () => ShowTip(row));
            wiring.On<Click>(root.Need($"cur_row_{row.Key}"), click =>
            {
                // The mark has a tap of its own. Without this test one press on it would call
                // ShowTip twice, and the second call would undo the first.
                if (!mark.Holds(click.Target)) ShowTip(row);
            });
        }
    }

    public void Opened(Wiring wiring)
    {
        Refresh();
        wiring.Event(EVENTS.CURRENCY_UPDATE, Refresh);
        wiring.Event(EVENTS.CURRENCY_ICON_UPDATE, Refresh);
        wiring.Every(root, PollMs, Refresh, PollMs);
    }

    void Refresh()
    {
        // The rows go first, as the card may borrow its name from a row's label.
        foreach (var row in Currencies) Paint(row);
        PaintTip();
    }

    void Paint(Row row)
    {
        var inventory = SelvanePrefabManager.Instance is null ? null : Inventory.Instance;
        var currency = inventory?.GetCurrency(row.Id);
        // A currency that was found implies an inventory, which is why the null check can be
        // waived here. Until then the name is empty and the row's own label stands in.
        var name = currency is null ? "" : inventory!.GetCurrencyName(row.Id);
        NameOf(row).Plain = name.Length > 0 ? name.ToUpperInvariant() : QelLocalize.T(row.Label);

        var picture = LateIcon.Usable(currency?.Icon);
        var icon = root.Need($"cur_row_{row.Key}").FindByClass("cur__ico");
        icon?.Style.BackgroundImage = picture;
        icon?.Classes.Set("cur__ico--real", picture is not null);

        var amount = root.Need<Label>($"cur_v_{row.Key}");
        var held = currency?.current ?? 0;
        amount.Text = $"{held:N0}";
        amount.Classes.Set("cur__amt--zero", held == 0);
    }

    void ShowTip(Row row)
    {
        // A press on the row already explained closes the card; on another row it moves the card
        // there.
        tipFor = tipFor == row ? null : row;
        PaintTip();
    }

    void PaintTip()
    {
        root.Need("cur_tip").Displayed = tipFor is not null;
        foreach (var row in Currencies) root.Need($"cur_c_{row.Key}").Classes.Set("cur__conv--on", row == tipFor);
        if (tipFor is not { } shown) return;

        var known = SelvanePrefabManager.Instance?.GetCurrencyPrefabData().FirstOrDefault(currency => currency.id == shown.Id);
        // The name from the prefab data wins; when it is missing or empty, the text now on the row
        // is used.
        root.Need<Label>("cur_tip_n").Plain = QelLocalize.T(known?.name is [_, ..] name ? name : NameOf(shown).Text).ToUpperInvariant();
        root.Need<Label>("cur_tip_d").Plain = QelLocalize.T(known?.description is [_, ..] text ? text : "No description from the server.");
    }

    Label NameOf(Row row) => root.Need<Label>($"cur_n_{row.Key}");
}
