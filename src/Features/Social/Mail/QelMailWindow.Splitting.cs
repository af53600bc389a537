/*
 * Attaches part of a stack in two steps, because the bags must first make a stack of the wanted
 * size. AskAttachAmount asks for the number and SplitThenAttach requests the split, leaving a note
 * of it in pendingSplit. FinishSplit looks for the new stack among the carried items and attaches
 * it, while GiveUp ends the wait after SplitWindow seconds. A set pendingSplit blocks sending and
 * further attaching.
 */
using Selvane;

namespace Qel;

// Only whole stacks can be mailed, so a part of one is first split off in the bags.
public sealed partial class QelMailWindow
{
    const float SplitWindow = 6;

    /// <param name="Before">The ids of all stacks at the request: the new one is none of them.</param>
    sealed record PendingSplit(int TemplateId, int Amount, HashSet<long> Before);

    PendingSplit? pendingSplit;

    void AskAttachAmount(SelvaneInventoryItem item)
    {
        var inBag = Math.Max(1, item.count);
        var spec = new QelOverlay.AmountSpec
        {
            title = "HOW MANY IN THE LETTER?", yes = "ATTACH", no = "CANCEL",
            icon = Ico(item), subject = item.ShownName, meta = $"{QelNum.N(inBag)} IN YOUR BAG",
            min = 1, max = inBag, value = inBag, whole = inBag,
            note = amount => amount >= inBag
                ? "The whole stack goes in the letter."
                : $"{amount} split off into the letter; {inBag - amount} stay in your bag. Needs one free bag slot.",
        };
        QelOverlay.AskAmount(spec, amountQuestion = amount =>
        {
            // The bag may have changed while the question was open, so the item is looked up again
            // and the amount compared with its present count.
            if (amount <= 0 || Present(item) is not { } stack) return;
            if (amount < stack.count) SplitThenAttach(stack, amount);
            else Attach(stack);
        });
    }

    void SplitThenAttach(SelvaneInventoryItem item, int amount)
    {
        // The split is requested only after the first two checks pass, since CreateSplitStack
        // already acts.
        var refusal = Inventory.Instance is not { } bags ? "Your bag is not ready yet."
            : !bags.FindFreeInventorySlot(out _, out _) ? "No free bag slot to split into. Free one first, or attach the whole stack."
            : !bags.CreateSplitStack(item, amount) ? "The split was refused. Nothing was attached."
            : null;
        if (refusal is not null)
        {
            Say(refusal);
            return;
        }
        var split = pendingSplit = new(item.templateId, amount, [.. Carried.Select(IdOf)]);
        // The timer keeps its own request, so a late one cannot end a newer split.
        After(SplitWindow, () => GiveUp(split));
        PaintSoon();
    }

    void FinishSplit()
    {
        if (pendingSplit is not { } split) return;
        // Splitting 5 from 20 looks for a stack of exactly 5 of the same template whose id was not
        // there at the request; an older stack of 5 does not match.
        bool IsIt(SelvaneInventoryItem item) =>
            item.templateId == split.TemplateId && item.count == split.Amount && !split.Before.Contains(IdOf(item));

        if (Carried.FirstOrDefault(IsIt) is not { } stack) return;
        // Cleared before attaching, so the timer finds nothing left to give up.
        pendingSplit = null;
        Attach(stack);
        if (IsAttached(stack)) Say($"Split {stack.count} of {RichText.Escape(stack.ShownName)} into the letter.");
    }

    void GiveUp(PendingSplit split)
    {
        // Two requests are never equal here, even for the same item and amount, because each
        // record holds its own HashSet, which is compared by reference.
        if (pendingSplit != split) return;
        pendingSplit = null;
        Say("The split stack did not arrive. Nothing was attached - check your bag.");
        PaintSoon();
    }
}
