using Selvane;
using static Qel.QelDisciplineWindow;

namespace Qel;

/// <summary>The first action bar as the player has just left it: what the server has confirmed, under what was asked for since.</summary>
sealed class BarPlacement(ISource src)
{
    const int SlotCount = 24;

    /// <summary>The changes that the server has not confirmed, by slot; null for one that was cleared.</summary>
    readonly Dictionary<int, Activatable?> pending = [];

    static IEnumerable<int> Slots => Enumerable.Range(0, SlotCount);

    public Activatable? Shown(int slot) => pending.TryGetValue(slot, out var entry) ? entry : src.ActionAt(slot);

    /// <summary>The first slot that holds any rank of a skill.</summary>
    public int? SlotOf(SkillNode node) => Slots.Cast<int?>().FirstOrDefault(slot => node.Grants(Shown(slot!.Value)));

    /// <summary>The server has sent the whole bar, with or without the changes.</summary>
    public void Settle() => pending.Clear();

    /// <summary>An ability stands in one slot at most.</summary>
    public void Place(int slot, SelvaneAbility ability)
    {
        foreach (var other in Slots)
            if (other != slot && (Shown(other) as SelvaneAbility)?.id == ability.id) ClearSlot(other);
        Set(slot, ability);
    }

    public void ClearSlot(int slot) => Set(slot, null);

    public void Swap(int from, int to)
    {
        if (Shown(from) is not { } moved) return;
        Set(from, Shown(to));
        Set(to, moved, movedFrom: from);
    }

    /// <summary>Puts the rank that is reached in the place of an older one.</summary>
    public void SwapStaleRanks(SkillTree tree)
    {
        if (!src.BarReady) return;
        foreach (var slot in Slots)
            if (Shown(slot) is SelvaneAbility held && tree.NodeOfAbility(held)?.Current is { } current && current.id != held.id)
                Place(slot, current);
    }

    void Set(int slot, Activatable? entry, int? movedFrom = null)
    {
        src.SetAction(slot, entry, movedFrom);
        pending[slot] = entry;
    }
}
