using Selvane;

namespace Qel;

// One stack in or out: by the buttons on its card, or by a double tap.
public sealed partial class QelVaultWindow
{
    const float DoubleTapSeconds = 0.35f;

    /// <summary>The item that was tapped last; 0 for none.</summary>
    long selectedOid;
    double lastTapAt;
    Action<int>? askingAmount;

    /// <summary>The lowest; -1 when there is none, or no bag.</summary>
    static int FreeVaultSlot(Bag? bag) => bag is null ? -1 : Holdings.SlotsOf(0, bag).FirstOrDefault(place => place.Item is null)?.Slot ?? -1;

    void Tap(SelvaneInventoryItem item, Element well, bool inBag)
    {
        var isDouble = item.Oid == selectedOid && Clock.UnscaledTime - lastTapAt <= DoubleTapSeconds;
        (selectedOid, lastTapAt) = (item.Oid, Clock.UnscaledTime);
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
        var (hasBagRoom, mayDeposit) = (Src.FreeBagSlots > 0, depositing is null);
        if (!inBag) return [Verb(hasBagRoom ? "TAKE OUT OF THE VAULT" : "YOUR BAG IS FULL", () => WithdrawItem(item), hasBagRoom)];
        if (FreeVaultSlot(CurrentVault()) < 0) return [new("THIS VAULT IS FULL", null, primary: true, enabled: false)];
        if (item.count < 2) return [Verb("PUT IN THE VAULT", () => DepositItem(item, 1), mayDeposit)];
        return
        [
            Verb($"PUT ALL {N(item.count)} IN THE VAULT", () => DepositItem(item, item.count), mayDeposit),
            Verb("PUT SOME IN...", () => AskDeposit(item), mayDeposit, primary: false),
        ];

        static QelTooltip.CardAction Verb(string label, Action act, bool enabled, bool primary = true) => new(label, () =>
        {
            QelTooltip.HideForOtherStack();
            act();
        }, primary, enabled);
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
            if (count > 0 && IsOpen) DepositItem(item, count);
        });
    }

    /// <summary>A card or a question may have been open for a while, so the stack is looked up anew.</summary>
    void DepositItem(SelvaneInventoryItem item, int count)
    {
        if (depositing is not null || IsTurningPage || Src.FindInBags(item.Oid) is not { } stack) return;
        if (FreeVaultSlot(CurrentVault()) is not (>= 0 and var slot))
        {
            Say("This vault is full.");
            return;
        }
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
