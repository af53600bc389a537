/*
 * Builds the card of one trade and keeps it current. The constructor lays out the parts that stay
 * the same: the gain, its name, the chips of the cost and the two buttons. Paint then sets what
 * depends on the player's stock and on the exchange, and may be called again on the same card. It
 * reads QelCraftHub.Source, which must be set by then. Trade and Max get no press handler here;
 * whoever holds the row attaches them.
 */
using static Qel.KitElements;
using static Qel.RewardPieces;

namespace Qel;

/// <summary>One trade: what it brings, what it costs, and whether the player can pay.</summary>
sealed class TradeRow
{
    readonly Label state;
    /// <summary>
    /// A chip without a Need is the fee; Paint tells it by that null and compares the fee with
    /// Verida instead of an item.
    /// </summary>
    readonly List<(Element Chip, CraftIng? Need)> chips = [];

    public CraftRecipe Recipe { get; }
    public Element Card { get; }
    public Button Trade { get; } = new Button().With("k-b xch__b");
    public Button Max { get; } = new Button().With("k-b xch__b xch__b--max");

    public TradeRow(EventWells wells, CraftRecipe recipe, string heading)
    {
        Recipe = recipe;
        state = Words("", "xch__can");
        // An ingredient without a positive id and a positive count gets no chip.
        foreach (var need in recipe.ings)
            if (need is { tid: > 0, n: > 0 }) chips.Add((Chip(new() { item = need.tid }, need.n), need));
        if (recipe.fee > 0) chips.Add((Chip(new() { cur = QelCraftSource.VeridaId }, recipe.fee), null));
        // A recipe with a quantity of 0 is shown as bringing one.
        var gain = new QelEventFeed.Reward { item = recipe.outTid, count = Math.Max(1, recipe.qty) };
        Card = Group("k-card tkc xch",
            wells.Well(gain, heading, extra: "ew--mid"),
            Group("xch__w",
                Words(NameOf(recipe, gain), "xch__n"),
                WordsIfAny(recipe.does, "xch__d"),
                Group("xch__cost", [.. chips.Select(static chip => chip.Chip), state])),
            Group("xch__side", Max, Trade));
    }

    static string NameOf(CraftRecipe recipe, QelEventFeed.Reward gain)
    {
        // The recipe's own name comes first, then the item's, then "Item" with its number, so that
        // the row has a heading in any case.
        var name = ForBothBodies(Either(Either(recipe.name, ItemName(gain.item)), $"Item {gain.item}"));
        // The count is added from two upwards, but not for a timed item, whose name stands alone.
        return gain.count > 1 && !QelTimedOrbs.IsTimed(gain.item) ? $"{QelLocalize.T(name)}  × {QelNum.N(gain.count)}" : name;
    }

    static Element Chip(QelEventFeed.Reward cost, long count) =>
        Group("xch__chip", Icon(cost, "xch__ci"), Words(QelNum.N(count), "xch__cn num"));

    public void Paint(int token, bool isSent, bool isArmed)
    {
        var source = QelCraftHub.Source!;
        // While the exchange is closed this is 0, which dims the card and both buttons and hides
        // Max.
        var most = source.On ? source.Affordable(Recipe) : 0;
        // While a request is under way the buttons go dim, but the card stays lit, since that
        // depends on most alone.
        var isReady = most > 0 && !source.Busy;
        Card.Classes.Set("k-card--on", most > 0);
        foreach (var (chip, need) in chips)
            chip.Classes.Set("xch__chip--short", need is null ? source.Verida < Recipe.fee : source.Have(need.tid) < need.n);
        state.Text = StateText(token, most);
        state.Classes.Set("xch__can--no", most < 1);
        Trade.Text = isSent ? "SENDING..." : source.On ? "TRADE" : "SOON";
        Trade.Classes.Set("k-b--off", !isReady);
        Max.Displayed = most > 1;
        Max.Text = $"{(isArmed ? "CONFIRM" : "MAX")} ×{QelNum.N(most)}";
        Max.Classes.Set("k-b--off", !isReady);
        Max.Classes.Set("k-b--go", isReady && isArmed);
    }

    /// <summary>
    /// Gives the first reason that holds: closed, payable, an ingredient short, then the fee. With
    /// 7 of 10 tokens it says "3 MORE NEEDED"; another lacking ingredient gives "MATERIALS SHORT".
    /// </summary>
    string StateText(int token, int most)
    {
        var source = QelCraftHub.Source!;
        if (!source.On) return "THE EXCHANGE OPENS SOON";
        if (most > 0) return $"YOU CAN TRADE {QelNum.N(most)}";
        if (Array.Find(Recipe.ings, need => source.Have(need.tid) < need.n) is { } lacking)
            return lacking.tid == token ? $"{QelNum.N(lacking.n - source.Have(token))} MORE NEEDED" : "MATERIALS SHORT";
        // No ingredient is short here, so a recipe with a fee names the Verida.
        return Recipe.fee > 0 ? $"NEEDS {QelNum.N(Recipe.fee)} VERIDA" : "NOT ENOUGH";
    }
}
