/*
 * Fills and shows one overlay sheet under a given root. Describe picks the wording by the kind of
 * reward and goes through OpenSheet, which swaps the content and adds the class that IsShown reads
 * and Close removes, so that class is the record of whether the sheet is open. An item may go to
 * the game's tooltip instead.
 */
using Selvane;
using static Qel.DailiesWording;

namespace Qel;

/// <summary>The sheet over all pages that explains something, such as a reward.</summary>
sealed class DailiesSheet
{
    readonly Element root;
    readonly ScrollView body;
    readonly IDailiesSource source;

    public DailiesSheet(Wiring wiring, Element root, IDailiesSource source)
    {
        this.root = root;
        this.source = source;
        body = root.Need<ScrollView>("dl_sheet_body");
        wiring.Tap(root.Need("dl_sheet_close"), Close);
        wiring.Click(root.Need("dl_sheet_dim"), Close);
        QelDragScroll.Enable(body);
    }

    public bool IsShown => root.Classes.Has("sheet--on");

    public void Close() => root.Classes.Remove("sheet--on");

    /// <summary>
    /// One ScrollView serves all contents, so the old parts are cleared first and the offset goes
    /// back to the top.
    /// </summary>
    public void OpenSheet(string title, params IEnumerable<Element> content)
    {
        root.Set("dl_sheet_t", RichText.Escape(title));
        body.Clear();
        foreach (var part in content) body.Add(part);
        body.Offset = Vector2.Zero;
        root.Classes.Add("sheet--on");
    }

    /// <summary>
    /// The text goes into the label as it is; callers escape names first, as DescribeItem does.
    /// </summary>
    public static Label Para(string text, bool dim = false)
    {
        var paragraph = new Label(text) { Classes = { "sheet__p" }, IgnoresPointer = true };
        paragraph.Classes.Set("sheet__p--dim", dim);
        return paragraph;
    }

    public void Describe(Element anchor, DailyReward reward)
    {
        // The first kind above zero wins: a reward with both an item and experience is described
        // as the item. With none above zero, nothing opens.
        if (reward.Item > 0) DescribeItem(anchor, reward);
        else if (reward.Cur > 0) DescribeCurrency(reward);
        else if (reward.Exp > 0) DescribeExperience(reward);
    }

    void DescribeItem(Element anchor, DailyReward reward)
    {
        // The tooltip needs a template from the inventory; without one, the sheet describes the
        // item by its name.
        if (QelTooltip.Ready && Inventory.Instance?.GetItemByTemplateID(reward.Item) is { } item)
        {
            QelTooltip.ShowItem(item, anchor, templateOnly: true);
            return;
        }
        var name = source.ItemName(reward.Item);
        OpenSheet(name.ToUpperInvariant(),
            Para(RichText.Escape(Several(reward.Count, name))),
            Para("An item reward. It goes to your bag when claimed, or to your mail if the bag is full.", dim: true));
    }

    void DescribeCurrency(DailyReward reward)
    {
        var name = source.CurrencyName(reward.Cur);
        OpenSheet(name.ToUpperInvariant(),
            Para($"{Amount(reward.Amt)} {RichText.Escape(name)}"),
            Para($"Currency. Added to your wallet the moment you claim. You hold {Amount(source.Wallet(reward.Cur))} now.", dim: true));
    }

    void DescribeExperience(DailyReward reward) =>
        OpenSheet("EXPERIENCE", Para($"{Amount(reward.Exp)} EXP"), Para("Experience toward your next level, granted on claim.", dim: true));
}
