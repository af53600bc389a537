/*
 * Turns a deal into the question that the player must answer before it goes through. It reads and
 * formats, and changes nothing; MerchantPayment shows the result and compares the deal with the
 * basket again after a yes.
 */
using static Qel.QelMerchantWindow;
using static Qel.QelNum;

namespace Qel;

/// <summary>The question before a deal, with its ledger.</summary>
static class DealQuestion
{
    /// <summary>
    /// The deal must hold at least one line, as the first is read unchecked. Pay returns early on
    /// an empty one.
    /// </summary>
    public static QelOverlay.ConfirmSpec Describe(DealLine[] deal, bool buys, WareBook book)
    {
        // Widened to long before adding, because Sum over int throws on overflow.
        var units = deal.Sum(static line => (long)line.Count);
        var first = book.Template(deal[0].TemplateId);
        var question = new QelOverlay.ConfirmSpec
        {
            title = buys ? "Confirm purchase" : "Confirm sale",
            message = buys ? null : "Sold items cannot be bought back here.",
            yes = buys ? "Buy" : "Sell",
            no = "Cancel",
            icon = deal.Select(line => book.Template(line.TemplateId)?.Icon).FirstOrDefault(static icon => icon is not null),
        };
        if (deal is [var only])
        {
            question.subject = only.Name;
            question.meta = $"×{N(units)}";
            if (first is not null) question.subjectColour = QelTooltip.QualityColour(first.quality);
        }
        else
        {
            question.subject = QelLocalize.T($"{N(units)} items  ·  {deal.Length} kinds");
            // Two names at most: three lines read "A, B and 1 more", two just "A, B".
            question.meta = $"{deal[0].Name}, {deal[1].Name}{(deal.Length > 2 ? $" and {deal.Length - 2} more" : "")}";
        }

        foreach (var (id, sum) in deal.Totals) question.Money(buys ? "Cost" : "You receive", id, sum, Src.CurrencyName(id), strong: true);
        // A second pass, so that with several currencies all costs stand above all remainders.
        foreach (var (id, sum) in deal.Totals)
        {
            var left = DealSums.PurseAfter(id, sum, buys);
            question.Money(buys ? "Left after" : "Purse after", id, left, Src.CurrencyName(id), warn: left < 0);
        }
        return question;
    }
}
