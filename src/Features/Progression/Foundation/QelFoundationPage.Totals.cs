/*
 * Fills the left plate from the slots' state. BuildLeftPlate makes the keyed list once, and must
 * run before RefreshGives, which hands it one summed Gift for each stat code; Refresh calls both
 * refresh methods again after every change.
 */
using static Qel.QelFoundationClient;

namespace Qel;

// The left plate: the purse, how far all foundations have come, and what they give together.
public sealed partial class QelFoundationPage
{
    sealed record Gift(string Code, double Sum);

    KeyedList<string, Gift> gives = null!;

    void BuildLeftPlate(Wiring wiring)
    {
        var list = host.Need<ScrollView>("fd_gives");
        QelDragScroll.Enable(list);
        // Rows are keyed by stat code, which the grouping in RefreshGives keeps unique.
        gives = new(list, "foundation/stat", static gift => gift.Code, static (row, gift) =>
            WriteStat(row, StatLabel(gift.Code, 0, 0), FormatStatGain(gift.Code, gift.Sum), gain: ""))
        {
            SelectedClass = null,
            Empty = host.Need("fd_gives_none"),
        };
        BuildSatchel(wiring);
    }

    void RefreshTotals()
    {
        // Only a missing purse reads as unknown; an amount of zero is written as a number.
        Write("fd_purse", Purse is { } amount ? $"{QelNum.N(amount)} VERIDA" : Unknown);
        Write("fd_relics", RelicTemplateId > 0 ? InWords.Counted(CountInBags(RelicTemplateId), "RELIC") : "");
        host.Need("fd_total").FillTo(LevelsRaised, LevelsInAll);
    }

    void RefreshGives()
    {
        Write("fd_gives_none", Ready ? "RAISE A FOUNDATION TO SEE WHAT IT GIVES" : AwaitingLine);
        // Two slots that give 5 and 3 of one code become a single row of 8. Empty codes and zero
        // values drop out before the grouping.
        gives.Show(
            from slot in Slots
            from stat in slot.statCodes.Zip(slot.statCurrent)
            where !string.IsNullOrEmpty(stat.First) && stat.Second != 0
            group stat.Second by stat.First! into stats
            select new Gift(stats.Key, stats.Sum()));
    }

    static void WriteStat(Element row, string name, string value, string gain)
    {
        row.Need<Label>("name").Text = RichText.Escape(name);
        row.Need<Label>("value").Text = value;
        row.Need<Label>("gain").Text = gain;
    }
}
