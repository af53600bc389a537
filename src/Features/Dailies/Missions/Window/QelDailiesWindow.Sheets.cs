/*
 * Fills and shows the window's one sheet, which explains a reward or lists the wheel's chances,
 * history and rules. Describe chooses by the kind of reward; an item that the inventory knows goes
 * to the tooltip, and the other texts go through OpenSheet, which replaces the former content.
 * Whether the sheet is open is kept only in its class sheet--on, which ShowSheet sets and
 * CloseLayer reads.
 */
using Selvane;
using static Qel.DailiesWording;

namespace Qel;

// The sheet that explains a reward, and the wheel's chances, history and rules.
public sealed partial class QelDailiesWindow
{
    void BuildSheet(Wiring wiring)
    {
        wiring.Tap(Need("dl_sheet_close"), () => ShowSheet(false));
        wiring.Click(Need("dl_sheet_dim"), () => ShowSheet(false));
        wiring.On<PointerDown>(Root, _ => QelTooltip.HideForOtherStack(), Way.Down);
        QelDragScroll.Enable(Need<ScrollView>("dl_sheet_body"));
    }

    /// <summary>
    /// Closes one layer per call, in the order tooltip, sheet, card of the obtained reward. False
    /// means that none of them was showing.
    /// </summary>
    protected override bool CloseLayer()
    {
        if (QelTooltip.Visible) QelTooltip.HideForOtherStack();
        else if (Need("dl_sheet").Classes.Has("sheet--on")) ShowSheet(false);
        else if (obtained.IsShown) obtained.Close();
        else return false;
        return true;
    }

    void ShowSheet(bool on) => Need("dl_sheet").Classes.Set("sheet--on", on);

    void OpenSheet(string title, params IEnumerable<Element> content)
    {
        // Only the title is escaped here. The content arrives as finished elements, so a caller
        // that puts a name from the server into a paragraph has to escape it first, as
        // DescribeItem and DescribeCurrency do.
        Set("dl_sheet_t", RichText.Escape(title));
        var body = Need<ScrollView>("dl_sheet_body");
        body.Clear();
        foreach (var part in content) body.Add(part);
        // Without this a new text would open at the place to which the former one was scrolled.
        body.Offset = Vector2.Zero;
        ShowSheet(true);
    }

    static Label Para(string text, bool dim = false)
    {
        var paragraph = new Label(text) { Classes = { "sheet__p" }, IgnoresPointer = true };
        paragraph.Classes.Set("sheet__p--dim", dim);
        return paragraph;
    }

    /// <summary>
    /// The first kind above zero decides, so a reward with both an item and currency is described
    /// as the item. With none of the three nothing opens. The anchor matters only for the tooltip
    /// of an item.
    /// </summary>
    void Describe(Element anchor, DailyReward reward)
    {
        if (reward.Item > 0) DescribeItem(anchor, reward);
        else if (reward.Cur > 0) DescribeCurrency(reward);
        else if (reward.Exp > 0) DescribeExperience(reward);
    }

    void DescribeItem(Element anchor, DailyReward reward)
    {
        // Needs both a ready tooltip and an item found for the template; otherwise the sheet
        // explains it with the name that the source gives.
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

    void OpenChances()
    {
        var lead = prizes.Count == 0 ? "The prize table has not arrived yet."
            : "Published chances. Sectors on the wheel are equal in size; the chances are not. "
                + "The server draws every outcome; the wheel only shows it.";
        OpenSheet("REWARD POOL & CHANCES", [Para(lead, dim: true), .. prizes.Select(ChanceRow)]);
    }

    /// <summary>
    /// The index is the prize's place in the table, the same count that lastWon uses, so the row of
    /// the last prize won can be marked.
    /// </summary>
    Element ChanceRow(SpinPrize prize, int index)
    {
        var row = Layout.Need("dailies/chance").CreateOne();
        var tier = QelDailiesWheel.Tier(prize.tier);
        row.Classes.Set("pr--won", index == lastWon);
        row.Need("icon").Style.BackgroundImage = PictureOf(prize, "reward_pouch");
        row.Need<Label>("name").Plain = QelLocalize.T(PrizeText(prize));
        row.Need<Label>("tier").Text = tier.ToUpperInvariant();
        row.Need("tier").Classes.Add($"pr__tier--{tier}");
        // oddsBp counts hundredths of a percent: 1250 shows as 12.5% and 5 as 0.05%.
        row.Need<Label>("odds").Text = $"{prize.oddsBp / 100.0:0.##}%";
        row.On<Click>(_ => Describe(row, DailyReward.Of(prize)));
        return row;
    }

    void OpenHistory()
    {
        // The list covers this session, while the lifetime count comes from the snapshot and is a
        // dash until there is one.
        var lead = history.Count == 0 ? "No spins yet this session."
            : $"This session's spins, newest first. Lifetime spins on this account: {(snap is null ? "—" : snap.spinTotal)}.";
        OpenSheet("SPIN HISTORY", [Para(lead, dim: true), .. history.Select(static turn => Para(RichText.Escape(turn)))]);
    }

    /// <summary>
    /// Without a snapshot, or with spinPityN below 1, the text says that no guarantee is
    /// configured. In the last line the 00 after the colon is a number format, so the fallback hour
    /// 4 reads 04:00.
    /// </summary>
    void OpenRules() => OpenSheet("PITY RULES & REWARD DETAILS",
        Para("One free spin every day, shared by every character on your account. It never counts toward the guarantee."),
        Para(snap is not { spinPityN: >= 1 } ? "No guarantee is configured on this wheel."
            : $"Every token spin advances the guarantee counter. When it reaches {snap.spinPityN}, that spin is guaranteed to land on a "
                + "legendary prize and the counter returns to zero. A legendary won early also resets it."),
        Para("The server draws the outcome before the wheel moves. "
            + "Skipping the animation shows the same result and never costs another spin."),
        Para("If your bag is full the prize is sent to your mail instead."),
        Para($"Daily reset {snap?.resetHour ?? 4:00}:00 server time.", dim: true));
}
