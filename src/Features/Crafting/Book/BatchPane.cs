/*
 * Sets how many of the selected recipe to make, and sends the request. The quantity lives in the
 * shared Bookmark and is clamped again at each change, paint and press, because the selection and
 * its limit can move in between. A single craft goes straight to SendCraft; a batch goes there
 * only after the question is answered with yes. CraftRequest holds the waiting state that shuts
 * the buttons here.
 */
using Selvane;
using static Qel.QelCraftingWindow;
using static Qel.QelNum;
using Entry = Qel.RecipeBook.Entry;

namespace Qel;

/// <summary>How many of the chosen recipe, and the button that makes them. A batch is asked about first.</summary>
sealed class BatchPane
{
    readonly NamedParts parts;
    readonly Bookmark place;
    readonly CraftRequest request;
    readonly Action changed;
    readonly Action<Question> ask;

    public BatchPane(Wiring wiring, Element pane, Bookmark place, CraftRequest request, Action changed, Action<Question> ask)
    {
        parts = new(pane);
        this.place = place;
        this.request = request;
        this.changed = changed;
        this.ask = ask;
        wiring.Tap(parts["cw_minus"], () => SetQuantity(place.qty - 1));
        wiring.Tap(parts["cw_plus"], () => SetQuantity(place.qty + 1));
        // BatchCap is only an upper bound; SetQuantity cuts it down to what Cap allows for the
        // selected recipe.
        wiring.Tap(parts["cw_max"], () => SetQuantity(RecipeBook.BatchCap));
        wiring.Tap(parts["cw_craft"], CraftPressed);
    }

    RecipeBook Book => place.Book;

    /// <summary>
    /// Never below 1, even with nothing selected or a Batch of 0, because Math.Clamp throws when
    /// its maximum lies under its minimum. Whether anything can be made is therefore judged by
    /// Craftable, not by this.
    /// </summary>
    int Cap() => Math.Max(1, place.Selected?.Batch ?? 1);

    void SetQuantity(int wanted)
    {
        place.qty = Math.Clamp(wanted, 1, Cap());
        changed();
    }

    public void Paint(Entry entry)
    {
        var qty = place.qty = Math.Clamp(place.qty, 1, Cap());
        var can = request.IsIdle && entry.Craftable > 0 && !Locked;
        parts.Set("cw_qty", N(qty));
        parts.Gate("cw_minus", can && qty > 1, OffLook);
        parts.Gate("cw_plus", can && qty < Cap(), OffLook);
        parts.Gate("cw_max", can && entry.Craftable > 1, OffLook);
        parts.Gate("cw_craft", can, OffLook);
        parts.Get<Button>("cw_craft").Text = CraftCaption(entry);
        // When the materials of one recipe are used up, another may take its place. More of the same is meant.
        parts.Get<Button>("cw_craft").Meaning = entry.Id;
    }

    /// <summary>
    /// The first case that holds wins: a running request, then what can be made, then a purse that
    /// alone is short, then the number of missing materials.
    /// </summary>
    string CraftCaption(Entry entry)
    {
        if (!request.IsIdle) return request.casting ? "AT THE BENCH..." : "SENDING...";
        if (entry.Craftable > 0) return place.qty == 1 ? "CRAFT" : $"CRAFT  x{N(place.qty)}";
        if (Book.WantsOnlyTheFee(entry)) return $"NEEDS {N(Book.FeeOf(entry))} VERIDA";
        return Book.Missing(entry.Recipe) is not 1 and var missing ? $"{N(missing)} MATERIALS SHORT" : "ONE MATERIAL SHORT";
    }

    void CraftPressed()
    {
        if (Locked || request.awaiting || place.Selected is not { } entry) return;
        var count = place.qty = Math.Clamp(place.qty, 1, Cap());
        if (count == 1)
        {
            SendCraft(1);
            return;
        }
        // The text doubles as a snapshot of the deal. Still builds it again and compares, so a
        // change in needs, fee or odds shows as a different text.
        var terms = Terms(entry, count);
        ask(new()
        {
            Title = $"MAKE {N(count)} x {Book.Title(entry.Recipe).ToUpperInvariant()}", Message = terms, Verb = "CRAFT", WayOut = "CANCEL",
            // A new book may ask more for the same recipe, and new bags may move the selection.
            Still = () => !Locked && place.Selected is { } now && now.Id == entry.Id && Terms(now, count) == terms,
            Yes = () => SendCraft(count),
        });
    }

    string Terms(Entry entry, int count)
    {
        // Widened to long before multiplying, so a big batch cannot overflow an int. A need of 3
        // in a batch of 4 is listed as 12.
        var spent = string.Join(",  ", RecipeBook.Needs(entry.Recipe).Select(need => $"{N((long)count * need.Count)} x {Book.ItemName(need.Item)}"));
        if (Book.FeeOf(entry) is > 0 and var fee) spent += $"{(spent.Length > 0 ? " and " : "")}{N(Reckoning.Times(fee, count))} Verida";
        // Without Direct, or when it does not know the recipe, the wording that warns of failed
        // rolls is used.
        var risk = Direct?.Of(entry.Id) is { successPct: > 99 }
            ? "The server spends it all and makes every one."
            : "The server spends the materials and rolls each one; nothing is returned if a roll fails.";
        return $"{(spent.Length > 0 ? $"This takes {spent}." : "")}  {risk}";
    }

    void SendCraft(int wanted)
    {
        // Time may have passed while the question stood open, so the wait, the selection and the
        // materials are all checked again.
        if (request.awaiting || place.Selected is not { } entry) return;
        if (entry.Craftable < 1)
        {
            request.Receipt(ShortLine(entry), CraftRequest.Bad);
            return;
        }
        // Asking for 5 when Batch has dropped to 3 sends 3, and the wait is opened for the same
        // number.
        var count = Math.Min(wanted, entry.Batch);
        // First: a source that refuses at once must have the last word.
        request.Await(count, $"{N(count)} {(count == 1 ? "craft" : "crafts")} of {Book.Title(entry.Recipe)}");
        // On false the wait opened above has to be undone, or the buttons would stay shut until
        // CraftRequest gives up on the answer.
        if (Src.Craft(entry.Id, count)) return;
        request.StopWaiting();
        request.Receipt(InFlight.HeldUp, CraftRequest.Bad);
    }

    string ShortLine(Entry entry) => Book.WantsOnlyTheFee(entry)
        ? $"Your purse is short: one craft takes {N(Book.FeeOf(entry))} Verida."
        : $"Your bag is short of {N(Book.Missing(entry.Recipe))} of the materials this asks for.";
}
