using Selvane;

namespace Qel;

readonly record struct PlannedMove(SelvaneInventoryItem Item, int BagNum, int SlotNum, int Count);

/// <summary>A stack as it will be when the moves that are planned so far have been made.</summary>
sealed class SimItem(SelvaneInventoryItem item, int place)
{
    public SelvaneInventoryItem Item => item;
    public int TemplateId => item.templateId;

    /// <summary>The most that lie in one place. A bag's own limit is the number of its slots, so it does not count.</summary>
    public int StackLimit => ItemProjection.IsBag(item) ? 1 : Math.Max(item.stackLimit, 1);

    public int Count { get; set; } = item.count;

    /// <summary>Its cell, counted through all bags.</summary>
    public int Place { get; set; } = place;
}

/// <summary>
/// Works out the moves that tidy the bags, each against what the earlier ones leave. It counts on the server to merge a stack into one of its
/// kind, and to exchange it with anything else.
/// </summary>
sealed class SortPlan(IReadOnlyDictionary<int, Bag> bags, Comparison<SimItem> order, int maxMoves)
{
    readonly List<(int Bag, int Slot)> cells = [];
    readonly List<SimItem?> held = [];
    readonly List<PlannedMove> moves = [];

    bool IsFull => moves.Count >= maxMoves;

    public List<PlannedMove> BuildPlan()
    {
        ReadBags();
        // A round may leave two stacks that fit together, for which a second press would else find work.
        for (var planned = -1; planned < moves.Count;)
        {
            planned = moves.Count;
            PlanStackMerges();
        }
        PlanPlaces();
        return moves;
    }

    void ReadBags()
    {
        var seen = new HashSet<SelvaneInventoryItem>(ReferenceEqualityComparer.Instance);
        for (var number = 0; number < bags.Count; number++)
        {
            if (!bags.TryGetValue(number, out var bag)) continue;
            for (var slot = 0; slot < bag.numSlots; slot++)
            {
                held.Add(bag.items.GetValueOrDefault(slot) is { count: > 0 } item && seen.Add(item) ? new(item, cells.Count) : null);
                cells.Add((number, slot));
            }
        }
    }

    /// <summary>Stacks are only merged whole: one that does not fit stays, and takes in the smaller ones.</summary>
    void PlanStackMerges()
    {
        foreach (var kind in held.OfType<SimItem>().Where(stack => stack.Count < stack.StackLimit).ToLookup(stack => stack.TemplateId))
        {
            SimItem? target = null;
            foreach (var stack in kind.OrderByDescending(stack => stack.Count))
            {
                if (IsFull) return;
                if (target is null || (long)target.Count + stack.Count > target.StackLimit)
                {
                    target = stack;
                    continue;
                }
                AddMove(stack, target.Place);
                target.Count += stack.Count;
                held[stack.Place] = null;
            }
        }
    }

    void PlanPlaces()
    {
        var sorted = held.OfType<SimItem>().Order(Comparer<SimItem>.Create(order)).ToList();
        for (var place = 0; place < sorted.Count && !IsFull; place++)
        {
            var (wanted, present) = (sorted[place], held[place]);
            if (present?.TemplateId == wanted.TemplateId)
            {
                // A move would merge the two instead of exchanging them; one is as good there as the other.
                sorted[sorted.IndexOf(present, place)] = wanted;
                sorted[place] = present;
                continue;
            }
            AddMove(wanted, place);
            held[wanted.Place] = present;
            held[place] = wanted;
            present?.Place = wanted.Place;
            wanted.Place = place;
        }
    }

    void AddMove(SimItem stack, int place) => moves.Add(new(stack.Item, cells[place].Bag, cells[place].Slot, stack.Count));
}
