/*
 * Sets the quantity and sends the request. SetQuantity, PaintFoot and CraftPressed each bring qty
 * back into range, as the bag or the selection may have changed in between. One craft goes
 * straight to SendCraft; a larger batch first puts a question with its costs, and SendCraft runs
 * on yes. SendCraft checks again, starts the wait through Await and then calls the source.
 */
using Entry = Qel.RecipeBook.Entry;

namespace Qel;

// How many, and the button. A batch is asked about first.
public sealed partial class QelCraftingWindow
{
    const int BatchCap = 500;

    bool IsIdle => !awaiting && !casting && Direct is not { Busy: true };

    /// <summary>The most that can be asked for at once.</summary>
    static int BatchOf(Entry entry) => Math.Min(entry.Craftable, BatchCap);

    /// <summary>
    /// At least 1 even when nothing can be made, because Math.Clamp throws if its upper bound is
    /// below 1. With 1200 craftable it is 500.
    /// </summary>
    int Cap() => Selected is { } entry ? Math.Max(1, BatchOf(entry)) : 1;

    void BuildFoot(Wiring wiring)
    {
        wiring.Tap(Piece("cw_minus"), () => SetQuantity(qty - 1));
        wiring.Tap(Piece("cw_plus"), () => SetQuantity(qty + 1));
        // Asks for the highest batch and lets SetQuantity bring it down to what the bag allows.
        wiring.Tap(Piece("cw_max"), () => SetQuantity(BatchCap));
        wiring.Tap(Piece("cw_craft"), CraftPressed);
        wiring.Tap(Piece("cw_craftpass"), OfferPass);
    }

    void SetQuantity(int wanted)
    {
        qty = Math.Clamp(wanted, 1, Cap());
        PaintSoon();
    }

    void PaintFoot(Entry entry)
    {
        // If 8 were chosen and the bag now allows 3, qty becomes 3 before it is shown.
        qty = Math.Clamp(qty, 1, Cap());
        var can = IsIdle && entry.Craftable > 0 && !Locked;
        Set("cw_qty", N(qty));
        Gate("cw_minus", can && qty > 1);
        Gate("cw_plus", can && qty < Cap());
        Gate("cw_max", can && entry.Craftable > 1);
        Gate("cw_craft", can);
        Piece<Button>("cw_craft").Text = CraftCaption(entry);
        PaintPass(entry);
    }

    /// <summary>
    /// The first state that holds is named: a request under way, ready to make, only the fee
    /// lacking, then materials lacking.
    /// </summary>
    string CraftCaption(Entry entry)
    {
        if (!IsIdle) return casting ? "AT THE BENCH..." : "SENDING...";
        if (entry.Craftable > 0) return qty == 1 ? "CRAFT" : $"CRAFT  x{N(qty)}";
        if (Book.WantsOnlyTheFee(entry)) return $"NEEDS {N(Book.FeeOf(entry))} VERIDA";
        return Book.Missing(entry.Recipe) is not 1 and var missing ? $"{N(missing)} MATERIALS SHORT" : "ONE MATERIAL SHORT";
    }

    void CraftPressed()
    {
        if (Locked || awaiting || Selected is not { } entry) return;
        var count = qty = Math.Clamp(qty, 1, Cap());
        if (count == 1)
        {
            SendCraft(1);
            return;
        }
        // This text is both shown and compared later, so a change in amounts, fee or odds makes
        // Still false.
        var terms = Terms(entry, count);
        new Question
        {
            Title = $"MAKE {N(count)} x {Book.Title(entry.Recipe).ToUpperInvariant()}", Message = terms, Verb = "CRAFT", WayOut = "CANCEL",
            // A new book may ask more for the same recipe, and new bags may move the selection.
            Still = () => !Locked && Selected is { } now && now.Id == entry.Id && Terms(now, count) == terms,
            Yes = () => SendCraft(count),
        }.Put(this);
    }

    string Terms(Entry entry, int count)
    {
        // Widened before multiplying: 500 crafts of 5,000,000 each come to 2,500,000,000, more
        // than an int holds.
        var spent = string.Join(",  ", RecipeBook.Needs(entry.Recipe).Select(need => $"{N((long)count * need.Count)} x {Book.ItemName(need.Item)}"));
        if (Book.FeeOf(entry) is > 0 and var fee) spent += $"{(spent.Length > 0 ? " and " : "")}{N(Reckoning.Times(fee, count))} Verida";
        // Only a direct recipe above 99 percent is called certain. One at 99, or one that is not
        // direct, gets the warning about rolls.
        var risk = Direct?.Of(entry.Id) is { successPct: > 99 }
            ? "The server spends it all and makes every one."
            : "The server spends the materials and rolls each one; nothing is returned if a roll fails.";
        return $"{(spent.Length > 0 ? $"This takes {spent}." : "")}  {risk}";
    }

    void SendCraft(int wanted)
    {
        // Checked anew, since time may have passed while the question stood open.
        if (awaiting || Selected is not { } entry) return;
        if (entry.Craftable < 1)
        {
            Receipt(ShortLine(entry), Bad);
            return;
        }
        // If 20 were agreed to but only 12 can now be made, 12 are asked for.
        var count = Math.Min(wanted, BatchOf(entry));
        // First: a source that refuses at once must have the last word.
        Await(count, $"{N(count)} {(count == 1 ? "craft" : "crafts")} of {Book.Title(entry.Recipe)}");
        Src.Craft(entry.Id, count);
    }

    string ShortLine(Entry entry) => Book.WantsOnlyTheFee(entry)
        ? $"Your purse is short: one craft takes {N(Book.FeeOf(entry))} Verida."
        : $"Your bag is short of {N(Book.Missing(entry.Recipe))} of the materials this asks for.";
}
