/*
 * Puts a dialog between an item's button and the act that splits, spends or destroys it, and does
 * the act only in the answer's callback. By then the bags may have changed, while the item and its
 * count are those captured when the question opened. Results of the source go to the desk as
 * reports, and refusals of a licence or a pass go there as text.
 */
using Selvane;

namespace Qel;

/// <summary>The questions before an item is split, spent or destroyed.</summary>
sealed class ItemQuestions(ILiveInventorySource source, InventoryDesk desk)
{
    /// <summary>For what is precious, the yes must be held this long.</summary>
    const float PreciousHoldSeconds = 0.9f;
    const string Dot = "   ·   ";

    public string DiscardVerb => source.DiscardDropsToGround ? "DROP" : "DELETE";

    public void ConfirmDelete(InvSlotRef place, InvItem item)
    {
        // Read once, so that the title, the yes button and the later report carry the same word
        // even if the source answers differently while the question is open.
        var verb = DiscardVerb;
        QelOverlay.Confirm(new QelOverlay.ConfirmSpec
        {
            title = $"{verb} ITEM",
            message = source.DiscardDropsToGround
                ? "It lands at your feet, and anyone nearby can pick it up."
                : "It is destroyed for good and cannot be recovered.",
            yes = verb,
            no = "KEEP IT",
            danger = true,
            holdSeconds = ItemQuality.IsPrecious(item.quality) || item.bound || item.enchantLevel > 0 ? PreciousHoldSeconds : 0,
            icon = item.icon,
            subject = SelvaneInventoryItem.WithLevel(item.name, item.enchantLevel),
            subjectColour = QelTooltip.QualityColour(item.quality),
            meta = MetaLine(item),
        }, yes =>
        {
            if (!yes) return;
            // The whole stack goes, so one that has grown meanwhile is more than the player agreed to.
            var hasGrown = source.TryGetSelvaneItem(place, out var present) && present.count > item.count;
            // With 5 agreed to and 8 now in the cell, nothing is sent and InvalidSource is
            // reported instead; 5 or fewer go through to Discard.
            desk.Report(hasGrown ? InvResult.InvalidSource : source.Discard(place, int.MaxValue), verb, item);
        });
    }

    static string MetaLine(InvItem item)
    {
        string[] facts = [item.count > 1 ? $"×{item.count:N0}" : "", $"{item.rarity}", item.itemType, item.bound ? "SOULBOUND" : ""];
        return InWords.Joined(Dot, facts).ToUpperInvariant();
    }

    /// <summary>
    /// Needs a stack of at least 2, since the range runs from 1 to one less than the count, so that
    /// both stacks keep something. A stack of 7 offers 1 to 6 and starts at 3, with the note that 4
    /// stay here.
    /// </summary>
    public void AskSplit(InvSlotRef place, InvItem item) => QelOverlay.AskAmount(new()
    {
        title = "SPLIT STACK",
        yes = "SPLIT",
        no = "CANCEL",
        icon = item.icon,
        subject = item.name,
        subjectColour = QelTooltip.QualityColour(item.quality),
        meta = $"{item.count:N0} IN THIS STACK",
        min = 1,
        max = item.count - 1,
        value = item.count / 2,
        whole = item.count,
        note = amount => $"A new stack of {amount:N0}{Dot}{item.count - amount:N0} {(item.count - amount == 1 ? "stays" : "stay")} here",
    }, amount =>
    {
        if (amount > 0) desk.Report(source.Split(place, amount), "SPLIT", item);
    });

    public void AskRedeem(InvItem item) => QelOverlay.Confirm(new QelOverlay.ConfirmSpec
    {
        title = "STALL OFFICE",
        message = "The stall office buys this licence back for Verida at its set price. "
            + "Stalls no longer need a licence: VEND in your bag opens one.",
        yes = "REDEEM",
        no = "KEEP",
        icon = item.icon,
        subject = item.name,
        meta = "ONE LICENCE",
    }, yes =>
    {
        // On a no, Redeem is not called at all. Only a refusal is told here; a success passes
        // without a word.
        if (yes && !QelVendState.Redeem(item.templateId, out var refusal)) desk.Refuse(refusal);
    });

    public void UsePass(InvItem item)
    {
        // The tier is taken from the item before the question and sent again after it, so the pass
        // used is of the tier the player read about. The request names only this tier, not the
        // item's place.
        var tier = QelPatronState.PassTier(item.templateId);
        var word = QelPatronTag.Word(tier);
        var days = QelPatronState.Days;
        QelOverlay.Confirm(new QelOverlay.ConfirmSpec
        {
            title = "REDORAZURAV'S PATRONAGE",
            message = $"Uses one {word} pass and starts {days} days of {word} patronage on THIS character. "
                + $"The same tier again adds {days} days; a higher tier asks first.",
            yes = "USE THE PASS",
            no = "NOT NOW",
            icon = item.icon,
            subject = item.name,
            meta = "ONE PASS",
        }, yes =>
        {
            if (!yes) return;
            if (!QelPatronState.UsePass(tier, out var refusal))
            {
                desk.Refuse(refusal);
                return;
            }
            QelUIAudio.Use();
            desk.Note("Asking the Vellumar…");
        });
    }
}
