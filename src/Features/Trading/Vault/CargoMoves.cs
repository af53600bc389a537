/*
 * Moves one stack between the bags and the vault, by a double tap or by a verb on the item's card.
 * A first tap selects the item and shows its card; a second tap or a verb ends in DepositItem or
 * WithdrawItem. Both check the situation again at that moment, hand the move to the keeper and
 * finish in Moved, which clears the selection and asks for a repaint.
 */
using Selvane;
using static Qel.QelNum;
using static Qel.QelVaultWindow;

namespace Qel;

/// <summary>One stack in or out, by the buttons on its card or by a double tap.</summary>
sealed class CargoMoves(VaultKeeper keeper, VaultChores chores, ICounter counter)
{
    readonly DoubleTap doubleTap = new();

    /// <summary>The item that was tapped last; 0 for none.</summary>
    long selectedOid;

    /// <summary>False when nothing was selected.</summary>
    public bool Deselect()
    {
        var hadSelection = selectedOid != 0;
        selectedOid = 0;
        return hadSelection;
    }

    public void DropStaleSelection()
    {
        // Bags and storage are both searched, so the selection outlives a move from one to the
        // other and goes only when the item is in neither.
        if (!Src.BagItems.Concat(Src.Storage.Items).Any(item => item.Oid == selectedOid)) selectedOid = 0;
    }

    public void Tap(SelvaneInventoryItem item, Element well, bool inBag)
    {
        var isDouble = doubleTap.IsSecond(item.Oid);
        selectedOid = item.Oid;
        QelTooltip.HideForOtherStack();
        if (!isDouble)
        {
            QelUIAudio.Tick();
            QelTooltip.ShowItem(item, well, CargoVerbs(item, inBag), noCompare: true);
        }
        else if (inBag) DepositItem(item, item.Units);
        else WithdrawItem(item);
    }

    /// <summary>
    /// The verbs are judged once, when the card is shown. Their actions check again, so an outdated
    /// card cannot force a move.
    /// </summary>
    QelTooltip.CardAction[] CargoVerbs(SelvaneInventoryItem item, bool inBag)
    {
        var hasBagRoom = Src.FreeBagSlots > 0;
        var mayDeposit = !chores.IsDepositing;
        var takeOut = hasBagRoom ? "TAKE OUT OF THE VAULT" : "YOUR BAG IS FULL";
        if (!inBag) return [QelTooltip.CardVerb(takeOut, () => WithdrawItem(item), enabled: hasBagRoom)];
        if (keeper.FreeVaultSlot < 0) return [new("THIS VAULT IS FULL", null, primary: true, enabled: false)];
        if (item.count < 2) return [QelTooltip.CardVerb("PUT IN THE VAULT", () => DepositItem(item, 1), enabled: mayDeposit)];
        return
        [
            QelTooltip.CardVerb($"PUT ALL {N(item.count)} IN THE VAULT", () => DepositItem(item, item.count), enabled: mayDeposit),
            QelTooltip.CardVerb("PUT SOME IN...", () => AskDeposit(item), primary: false, mayDeposit),
        ];
    }

    void AskDeposit(SelvaneInventoryItem item)
    {
        var all = item.Units;
        // With 20 in the stack the question starts at 20; choosing 5 notes that 15 stay in the
        // bag.
        counter.AskAmount(new()
        {
            title = "HOW MANY GO IN?", yes = "PUT IN THE VAULT", no = "NOT NOW",
            icon = item.Icon, subject = item.ShownName, meta = $"YOU HAVE {N(all)}",
            max = all, value = all, whole = all,
            note = chosen => chosen < all ? $"Leaves {N(all - chosen)} in your bag." : "The whole stack goes in.",
        }, count => DepositItem(item, count));
    }

    /// <summary>A card or a question may have been open for a while, so the stack is looked up anew.</summary>
    void DepositItem(SelvaneInventoryItem item, int count)
    {
        // Ends without a word while a bulk deposit runs, while the page turns, or when the stack
        // has left the bags. Only a full vault is reported.
        if (chores.IsDepositing || keeper.IsTurningPage || Src.FindInBags(item.Oid) is not { } stack) return;
        if (keeper.FreeVaultSlot is not (>= 0 and var slot))
        {
            counter.Say("This vault is full.");
            return;
        }
        keeper.Store(slot, stack, count);
        Moved();
    }

    void WithdrawItem(SelvaneInventoryItem item)
    {
        // Searches the storage by id, so an item that is no longer on the loaded page is left
        // alone.
        if (keeper.IsTurningPage || Src.Storage.Items.FirstOrDefault(stored => stored.Oid == item.Oid) is not { } stack) return;
        if (Src.FreeBagSlots == 0)
        {
            counter.Say("No free bag slot to take it into.");
            return;
        }
        keeper.Retrieve(stack);
        Moved();
    }

    void Moved()
    {
        selectedOid = 0;
        QelUIAudio.Confirm();
        counter.PaintSoon();
    }
}
