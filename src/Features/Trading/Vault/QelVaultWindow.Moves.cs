/*
 * Carries out single moves between the bags and the vault and keeps the id of the selected item.
 * Tap shows a card on the first tap and moves the whole stack on the second; the card's verbs lead
 * to the same two methods, directly or through a question for the amount. DepositItem and
 * WithdrawItem look the stack up again before they send anything. Each request sent raises the
 * count of unanswered ones, which IsTurningPage reads.
 */
using Selvane;

namespace Qel;

// One stack in or out: by the buttons on its card, or by a double tap.
public sealed partial class QelVaultWindow
{
    readonly DoubleTap doubleTap = new();

    /// <summary>The item that was tapped last; 0 for none.</summary>
    long selectedOid;
    Action<int>? askingAmount;

    /// <summary>The lowest; -1 when there is none, or no bag.</summary>
    static int FreeVaultSlot(Bag? bag) => bag is null ? -1 : Holdings.SlotsOf(0, bag).FirstOrDefault(place => place.Item is null)?.Slot ?? -1;

    void Tap(SelvaneInventoryItem item, Element well, bool inBag)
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

    QelTooltip.CardAction[] CargoVerbs(SelvaneInventoryItem item, bool inBag)
    {
        var hasBagRoom = Src.FreeBagSlots > 0;
        var mayDeposit = depositing is null;
        if (!inBag) return [QelTooltip.CardVerb(hasBagRoom ? "TAKE OUT OF THE VAULT" : "YOUR BAG IS FULL", () => WithdrawItem(item), enabled: hasBagRoom)];
        // Applies to bag items only, since taking out needs no vault slot. The verb has no action
        // and is there just to tell why.
        if (FreeVaultSlot(CurrentVault()) < 0) return [new("THIS VAULT IS FULL", null, primary: true, enabled: false)];
        // A single item gets one verb, as there is no amount to choose.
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
        var question = new QelOverlay.AmountSpec
        {
            title = "HOW MANY GO IN?", yes = "PUT IN THE VAULT", no = "NOT NOW",
            icon = item.Icon, subject = item.ShownName, meta = $"YOU HAVE {N(all)}",
            max = all, value = all, whole = all,
            note = chosen => chosen < all ? $"Leaves {N(all - chosen)} in your bag." : "The whole stack goes in.",
        };
        QelOverlay.AskAmount(question, askingAmount = count =>
        {
            // An answer of zero, or one that arrives after the window has closed, moves nothing.
            if (count > 0 && IsOpen) DepositItem(item, count);
        });
    }

    /// <summary>A card or a question may have been open for a while, so the stack is looked up anew.</summary>
    void DepositItem(SelvaneInventoryItem item, int count)
    {
        if (depositing is not null || IsTurningPage || Src.FindInBags(item.Oid) is not { } stack) return;
        // Any slot from 0 up is bound to slot; the -1 of a full or missing vault leads to the
        // message.
        if (FreeVaultSlot(CurrentVault()) is not (>= 0 and var slot))
        {
            Say("This vault is full.");
            return;
        }
        // The count may date from an older look at the stack. The live source clamps it between 1
        // and the units there now, so asking 20 of a stack of 12 sends 12.
        Store(slot, stack, count);
        Moved();
    }

    void WithdrawItem(SelvaneInventoryItem item)
    {
        if (IsTurningPage || Src.Storage.Items.FirstOrDefault(stored => stored.Oid == item.Oid) is not { } stack) return;
        if (Src.FreeBagSlots == 0)
        {
            Say("No free bag slot to take it into.");
            return;
        }
        unanswered++;
        Src.Retrieve(stack);
        Moved();
    }

    void Store(int slot, SelvaneInventoryItem item, int count)
    {
        // Moves count along with page requests. If a store is still open when the page is turned,
        // two answers are due before the turn counts as done, or its timeout passes.
        unanswered++;
        Src.Store(vault, slot, item, count);
        PaintSoon();
    }

    void Moved()
    {
        selectedOid = 0;
        QelUIAudio.Confirm();
    }
}
