/*
 * Sorts the open vault by sending the server one move and planning the next only after its answer.
 * Start sets up a run, and Step, which has to be called again and again, sends a move when the
 * time is due. TakeAnswer ends the wait for that move and leaves a short gap before the next. A
 * run ends when no move is left, when one is refused or unanswered, or through Stop.
 */
namespace Qel;

/// <summary>Tidies the vault, one move at a time, each planned from what the server made of the last.</summary>
sealed class VaultSort(VaultKeeper keeper, ICounter counter)
{
    const float SortGap = 0.06f, SortTimeout = 4;

    sealed class Sorting
    {
        public int Moves, Merges, Repeats;
        /// <summary>
        /// Slot -1 matches no move that is sent, since Step ends the run on a negative slot, so the
        /// first move never counts as a repeat.
        /// </summary>
        public (long Oid, int Slot) Last = (0, -1);
        public bool IsWaiting;

        /// <summary>The time at which it takes its next step or, while it waits, gives up.</summary>
        public double Due;

        public string Summary => Moves == 0 ? "Already in order." : Merges == 0 ? "Sorted." : $"Sorted, {InWords.Counted(Merges, "stack")} merged.";
    }

    Sorting? sorting;

    public bool IsRunning => sorting is not null;

    public string Caption => sorting is null ? "Sort" : $"Sorting {sorting.Moves}";

    /// <summary>False when there is nothing to sort.</summary>
    public bool Start()
    {
        if (keeper.CurrentVault() is not { items.Count: > 1 }) return false;
        sorting = new();
        QelUIAudio.Tick();
        QelTooltip.HideForOtherStack();
        counter.PaintSoon();
        return true;
    }

    public void TakeAnswer()
    {
        // Replaces the four seconds of the timeout with the short gap. Without a wait it does
        // nothing, so a stray answer delays no step.
        if (sorting is { IsWaiting: true }) (sorting.IsWaiting, sorting.Due) = (false, Clock.UnscaledTime + SortGap);
    }

    public void Step()
    {
        if (sorting is not { } sort || Clock.UnscaledTime < sort.Due) return;
        if (sort.IsWaiting) End("Sorting stopped: the keeper did not answer. Tap Sort to carry on.");
        else if (keeper.CurrentVault() is not { } shown) End(null);
        else if (VaultOrder.PlanSortMove(shown) is not { } move) End(sort.Summary);
        else if (move.ToSlot < 0) End("Sorting needs one free slot in this vault. Take one stack out and tap Sort again.");
        else Send(sort, move);
    }

    void Send(Sorting sort, VaultOrder.Move move)
    {
        const int MostTries = 2;
        // The same item planned for the same slot again means that the last move changed nothing.
        // It is sent twice; the third plan brings Repeats to 2 and ends the run.
        sort.Repeats = sort.Last == (move.Item.Oid, move.ToSlot) ? sort.Repeats + 1 : 0;
        if (sort.Repeats >= MostTries)
        {
            End($"Sorting stopped: the keeper would not move {RichText.Escape(move.Item.ShownName)}.");
            return;
        }
        sort.Last = (move.Item.Oid, move.ToSlot);
        sort.IsWaiting = true;
        sort.Due = Clock.UnscaledTime + SortTimeout;
        sort.Moves++;
        if (move.Merges) sort.Merges++;
        keeper.Store(move.ToSlot, move.Item, move.Item.Units);
        counter.PaintSoon();
    }

    public void Refuse(string? reason) => End($"Sorting stopped: {(string.IsNullOrEmpty(reason) ? "the keeper refused a move." : reason)}");

    /// <summary>
    /// Ends the run without a message or a repaint, unlike End.
    /// </summary>
    public void Stop() => sorting = null;

    void End(string? message)
    {
        Stop();
        if (message is not null) counter.Say(message);
        counter.PaintSoon();
    }
}
