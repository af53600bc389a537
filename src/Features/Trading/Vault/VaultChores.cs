using Selvane;

namespace Qel;

/// <summary>The foot of the vault: sorting, depositing much at once, and the line beside their buttons. Only one of the two runs.</summary>
sealed class VaultChores
{
    readonly NamedParts parts;
    readonly VaultSort sort;
    readonly BulkDeposit deposit;
    readonly VaultKeeper keeper;

    public VaultChores(Wiring wiring, Element root, VaultKeeper keeper, ICounter counter)
    {
        sort = new(keeper, counter);
        deposit = new(keeper, counter);
        this.keeper = keeper;
        parts = new(root);
        wiring.Click(parts["vt_sort"], () => Begin(sort.Start));
        wiring.Click(parts["vt_depall"], () => Begin(() => deposit.Start(materialsOnly: false)));
        wiring.Click(parts["vt_depmat"], () => Begin(() => deposit.Start(materialsOnly: true)));
    }

    /// <summary>One of them has begun.</summary>
    public event Action? Begun;

    public bool IsDepositing => deposit.IsRunning;

    bool IsIdle => !sort.IsRunning && !deposit.IsRunning;

    void Begin(Func<bool> start)
    {
        if (IsIdle && start()) Begun?.Invoke();
    }

    public void Step()
    {
        if (keeper.IsTurningPage) return;
        deposit.Step();
        sort.Step();
    }

    public void TakeAnswer() => sort.TakeAnswer();

    /// <summary>False when nothing runs that the server could have refused.</summary>
    public bool TakeRefusal(SelvaneEventData error)
    {
        var reason = error.eventArgs.FirstOrDefault() is { } text ? RichText.Escape(text) : null;
        if (deposit.IsRunning) deposit.Refuse(reason);
        else if (sort.IsRunning) sort.Refuse(reason);
        else return false;
        return true;
    }

    /// <summary>Also when the page is turned: both were meant for the one that was open.</summary>
    public void Stop()
    {
        sort.Stop();
        deposit.Stop();
    }

    /// <param name="hasCargo">There is something in the bags.</param>
    /// <param name="tally">What a search has found, while there is one.</param>
    public void Paint(bool hasCargo, string? tally)
    {
        var shown = keeper.CurrentVault();
        var hasRoom = keeper.FreeVaultSlot >= 0;
        parts["vt_depall"].Enabled = parts["vt_depmat"].Enabled = IsIdle && hasRoom && hasCargo;
        parts["vt_sort"].Enabled = IsIdle && shown is { items.Count: > 1 };
        parts.Set("vt_sort_t", sort.Caption);
        parts.Set("vt_depall_t", deposit.Caption);
        parts.Set("vt_selhint", sort.IsRunning ? "Sorting the vault: gear, then usables, then materials. Stacks of the same item merge."
            : deposit.IsRunning ? "Depositing one stack every half second. The loop stops on the first refusal."
            : tally ?? (shown is not null && !hasRoom ? "This vault is full. Take something out, or choose another vault."
            : "Tap an item to see it. Double-tap to move it."));
    }
}
