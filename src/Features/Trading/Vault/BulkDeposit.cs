using static Qel.QelVaultWindow;

namespace Qel;

/// <summary>Puts stack after stack into the vault, paced by the clock alone.</summary>
sealed class BulkDeposit(VaultKeeper keeper, ICounter counter)
{
    const float DepositStep = 0.5f;

    /// <summary>The ids of the stacks that are still to go; null while nothing is being deposited.</summary>
    Queue<long>? queue;
    int sent;
    double due;

    public bool IsRunning => queue is not null;

    public string Caption => queue is null ? "Deposit all" : $"Depositing {sent} / {sent + queue.Count}";

    /// <summary>False when there is nothing to deposit.</summary>
    public bool Start(bool materialsOnly)
    {
        var stacks = Src.BagItems.Where(item => !materialsOnly || VaultOrder.IsMaterial(item)).Select(static item => item.Oid).ToArray();
        if (stacks.Length == 0)
        {
            counter.Say(materialsOnly ? "No materials in your bag." : "Your bag is empty.");
            return false;
        }
        (queue, sent, due) = (new(stacks), 0, 0);
        counter.PaintSoon();
        return true;
    }

    public void Step()
    {
        if (queue is null || Clock.UnscaledTime < due) return;
        if (queue.Count == 0) End($"Deposited {InWords.Counted(sent, "stack")}.");
        else if (keeper.FreeVaultSlot is not (>= 0 and var slot)) End($"Vault full after {InWords.Counted(sent, "deposit")}.");
        else if (Src.FindInBags(queue.Dequeue()) is { } stack)
        {
            sent++;
            due = Clock.UnscaledTime + DepositStep;
            keeper.Store(slot, stack, stack.Units);
            counter.PaintSoon();
        }
    }

    public void Refuse(string? reason) => End($"Stopped after {InWords.Counted(sent, "deposit")}: {reason ?? "the server refused."}");

    public void Stop() => queue = null;

    void End(string message)
    {
        Stop();
        counter.Say(message);
        counter.PaintSoon();
    }
}
