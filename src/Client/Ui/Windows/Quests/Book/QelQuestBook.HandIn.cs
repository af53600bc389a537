using Selvane;

namespace Qel;

// Taking the owed items out of the bags. These change only when the server answers, so all is worked out before anything is sent.
public static partial class QelQuestBook
{
    /// <param name="Kept">So many are first moved to a free slot; what remains of the stack is deleted.</param>
    readonly record struct Payment(SelvaneInventoryItem Stack, int Kept = 0, (int Bag, int Slot) To = default);

    /// <summary>False, and nothing is sent, when the bags lack an item or the room to split a stack.</summary>
    public static bool ConsumeItems(QuestDef q)
    {
        if (Inventory.Instance is not { bags.Count: > 0 } inventory) return true;
        var payments = new List<Payment>();
        var freeSlots = new Queue<(int, int)>(FreeSlots(inventory));
        var owed = q.objectives.Where(static o => o is { IsKill: false, IsTask: false, item: > 0, count: > 0 });
        foreach (var debt in owed.GroupBy(static o => o.item))
        {
            if (Plan(debt.First(), debt.Sum(static o => (long)o.count), freeSlots, payments) is not { } obstacle) continue;
            Log.Warning($"[QEL-QUEST-CONSUME] {obstacle}; hand-in refused");
            return false;
        }
        foreach (var (stack, kept, to) in payments)
        {
            if (kept > 0) inventory.PlaceItemInBag(to.Bag, to.Slot, stack, kept);
            inventory.DeleteItemStack(stack);
        }
        return true;
    }

    /// <summary>Adds the payments for one item, the smallest stacks first. Gives what stands in the way, or null.</summary>
    static string? Plan(QuestObjective o, long owed, Queue<(int, int)> freeSlots, List<Payment> payments)
    {
        foreach (var stack in StacksOf(o.item).OrderBy(Held))
        {
            var held = Held(stack);
            if (held <= owed) payments.Add(new(stack));
            else if (freeSlots.TryDequeue(out var slot)) payments.Add(new(stack, (int)(held - owed), slot));
            else return $"no free bag slot to split {stack.name} ({held} held, {owed} owed)";
            owed -= held;
            if (owed <= 0) return null;
        }
        return $"{o.name}: {owed} still owed after the bags were read";
    }

    static IEnumerable<(int, int)> FreeSlots(Inventory inventory) =>
        from bag in inventory.bags
        from slot in Enumerable.Range(0, Math.Max(0, bag.Value.numSlots))
        where !bag.Value.items.ContainsKey(slot)
        select (bag.Key, slot);
}
