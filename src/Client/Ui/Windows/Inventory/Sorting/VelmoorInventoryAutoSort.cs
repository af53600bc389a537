using Selvane;

namespace Qel;

/// <summary>Tidies the bags in one press: merges what is scattered, puts all in order, and asks the server for the moves a few at a time.</summary>
public sealed class VelmoorInventoryAutoSort : ListeningComponent
{
    /// <summary>Time for the last moves to come back, so that a second press does not plan from bags that are about to change.</summary>
    const float SettleSeconds = 0.5f;

    public enum SortMode { Type, Rarity, Name }

    public int messagesPerBatch = 8;
    public float batchInterval = 0.15f;
    public int maxMoves = 600;

    Routine? run;

    public SortMode Mode { get; private set; }
    public bool Sorting => run is not null;

    /// <summary>The words on a sort button.</summary>
    public string Label => Sorting ? Term("SORTING", "SORTING…") : IdleLabelForMode();

    /// <summary>A run has begun or ended, or the mode is another.</summary>
    public event Action? Changed;

    /// <summary>Sorts the bags. Nothing happens while it runs, or when they are in order.</summary>
    public void BeginSort()
    {
        if (Sorting || !IsActive || Inventory.Instance is not { } inventory) return;
        var plan = new SortPlan(inventory.bags, ComparisonForMode(), Math.Max(maxMoves, 1)).BuildPlan();
        if (plan.Count == 0) return;
        run = StartRoutine(RunPlan(inventory, plan));
        Changed?.Invoke();
    }

    public void CycleSortMode()
    {
        if (Sorting) return;
        Mode = Mode == SortMode.Name ? SortMode.Type : Mode + 1;
        Changed?.Invoke();
    }

    public string IdleLabelForMode() => Mode switch
    {
        SortMode.Rarity => Term("SORT RARITY", "SORT: RARITY"),
        SortMode.Name => Term("SORT NAME", "SORT: NAME"),
        _ => Term("AUTO SORT", "AUTO SORT"),
    };

    protected override void Listen(Wiring wiring)
    {
        wiring.StayEnded(EndRun);
        wiring.AtEnd(EndRun);
    }

    Comparison<SimItem> ComparisonForMode() => Mode switch
    {
        SortMode.Rarity => SortOrders.CompareByRarity,
        SortMode.Name => SortOrders.CompareByName,
        _ => SortOrders.CompareForDisplay,
    };

    IEnumerable<Wait?> RunPlan(Inventory inventory, List<PlannedMove> plan)
    {
        foreach (var (index, batch) in plan.Chunk(Math.Max(messagesPerBatch, 1)).Index())
        {
            if (index > 0) yield return Wait.RealSeconds(Math.Max(batchInterval, 0.02f));
            // What has been put on or banked meanwhile would come back.
            foreach (var move in batch.Where(move => inventory.IsItemInInventory(move.Item)))
                inventory.PlaceItemInBag(move.BagNum, move.SlotNum, move.Item, Math.Max(move.Count, 1));
        }
        yield return Wait.RealSeconds(SettleSeconds);
        EndRun();
    }

    void EndRun()
    {
        if (run is null) return;
        run.Stop();
        run = null;
        Changed?.Invoke();
    }

    static string Term(string term, string fallback) => Translations.Find(term) is { Length: > 0 } found ? found : fallback;
}
