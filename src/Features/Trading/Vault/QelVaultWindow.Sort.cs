/*
 * Sorts the shown vault one move at a time. StepSort plans a move from the vault as it now stands,
 * SendSortMove sends it and starts the wait, and TakeAnswer ends the wait so that the next step
 * can plan again. A run ends when no move is left, no slot is free, an answer is overdue, or the
 * same move keeps coming back.
 */
namespace Qel;

// Sorting: one move at a time, each planned from what the server made of the last.
public sealed partial class QelVaultWindow
{
    const float SortGap = 0.06f, SortTimeout = 4;

    sealed class Sorting
    {
        public int Moves, Merges, Repeats;
        /// <summary>
        /// Matches no real move, since a negative slot is turned away before sending.
        /// </summary>
        public (long Oid, int Slot) Last = (0, -1);
        public bool IsWaiting;

        /// <summary>While it waits, when it gives up; otherwise when it takes its next step.</summary>
        public double Due;

        public string Summary => Moves == 0 ? "Already in order." : Merges == 0 ? "Sorted." : $"Sorted, {InWords.Counted(Merges, "stack")} merged.";

        public void TakeAnswer()
        {
            // An answer that nobody waits for must not push Due back.
            if (IsWaiting) (IsWaiting, Due) = (false, Clock.UnscaledTime + SortGap);
        }
    }

    Sorting? sorting;

    void StartSort()
    {
        if (sorting is not null || depositing is not null || CurrentVault() is not { items.Count: > 1 }) return;
        sorting = new();
        selectedOid = 0;
        QelUIAudio.Tick();
        QelTooltip.HideForOtherStack();
        PaintSoon();
    }

    void StepSort(Sorting sort)
    {
        if (Clock.UnscaledTime < sort.Due) return;
        // Due has passed here, so still waiting means that the 4 seconds ran out.
        if (sort.IsWaiting) EndSort("Sorting stopped: the keeper did not answer. Tap Sort to carry on.");
        else if (CurrentVault() is not { } shown) EndSort(null);
        else if (VaultOrder.PlanSortMove(shown) is not { } move) EndSort(sort.Summary);
        else if (move.ToSlot < 0) EndSort("Sorting needs one free slot in this vault. Take one stack out and tap Sort again.");
        else SendSortMove(sort, move);
    }

    void SendSortMove(Sorting sort, VaultOrder.Move move)
    {
        const int MostTries = 2;
        // The same item planned for the same slot again means that the last try changed nothing.
        // It is sent twice; the third plan ends the sort.
        sort.Repeats = sort.Last == (move.Item.Oid, move.ToSlot) ? sort.Repeats + 1 : 0;
        if (sort.Repeats >= MostTries)
        {
            EndSort($"Sorting stopped: the keeper would not move {RichText.Escape(move.Item.ShownName)}.");
            return;
        }
        sort.Last = (move.Item.Oid, move.ToSlot);
        sort.IsWaiting = true;
        sort.Due = Clock.UnscaledTime + SortTimeout;
        sort.Moves++;
        if (move.Merges) sort.Merges++;
        Store(move.ToSlot, move.Item, move.Item.Units);
    }

    void EndSort(string? message)
    {
        sorting = null;
        if (message is not null) Say(message);
        PaintSoon();
    }
}
