/*
 * Sends the stacks in the bags to the shown vault, half a second apart, without waiting for
 * answers. StartDeposit notes the ids, each call of StepDeposit sends at most one stack, and
 * EndDeposit clears the run and reports.
 */
namespace Qel;

// The bulk deposit: stack after stack, paced by the clock alone.
public sealed partial class QelVaultWindow
{
    const float DepositStep = 0.5f;

    sealed class Depositing(Queue<long> queue)
    {
        /// <summary>The ids of the stacks that are still to go.</summary>
        public readonly Queue<long> Queue = queue;
        public int Sent;
        public double Due;
    }

    Depositing? depositing;

    void StartDeposit(bool materialsOnly)
    {
        if (sorting is not null || depositing is not null) return;
        var queue = new Queue<long>(Src.BagItems.Where(item => !materialsOnly || VaultOrder.IsMaterial(item)).Select(item => item.Oid));
        if (queue.Count == 0)
        {
            Say(materialsOnly ? "No materials in your bag." : "Your bag is empty.");
            return;
        }
        depositing = new(queue);
        selectedOid = 0;
        PaintSoon();
    }

    void StepDeposit(Depositing run)
    {
        // Due starts at 0, so the first stack goes without a wait.
        if (Clock.UnscaledTime < run.Due) return;
        var slot = FreeVaultSlot(CurrentVault());
        // Tested before the free slot, so a run whose last stack fills the vault still ends as
        // complete. An id no longer in the bags is used up without a delay or a count.
        if (run.Queue.Count == 0) EndDeposit($"Deposited {InWords.Counted(run.Sent, "stack")}.");
        else if (slot < 0) EndDeposit($"Vault full after {InWords.Counted(run.Sent, "deposit")}.");
        else if (Src.FindInBags(run.Queue.Dequeue()) is { } stack)
        {
            run.Sent += 1;
            run.Due = Clock.UnscaledTime + DepositStep;
            Store(slot, stack, stack.Units);
        }
    }

    void EndDeposit(string message)
    {
        depositing = null;
        Say(message);
        PaintSoon();
    }
}
