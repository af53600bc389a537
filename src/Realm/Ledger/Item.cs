namespace Realm;

/// <summary>One stack. It never changes: a deal puts another with the same id in its place.</summary>
public sealed record Item
{
    public long Id { get; init; }

    /// <summary>The id of its definition.</summary>
    public int Template { get; init; }

    public int Count { get; init; } = 1;
    public Spot Spot { get; init; }

    /// <summary>It cannot go to another character.</summary>
    public bool IsBound { get; init; }

    public int Durability { get; init; }

    /// <summary>How far it is enchanted.</summary>
    public int Level { get; init; }

    /// <summary>The gems in its sockets. Null for none, since only then two items can be alike.</summary>
    public IReadOnlyList<SetGem>? Gems { get; init; }

    /// <summary>Whether nothing tells the two apart but where they lie and how many they are.</summary>
    public bool StacksWith(Item other) => Template == other.Template && this == other with { Id = Id, Count = Count, Spot = Spot };
}

/// <param name="Socket">Its place among the item's sockets, from 0.</param>
/// <param name="BackAt">While it is being reclaimed: from when it can be collected, by the calendar.</param>
public sealed record SetGem(int Socket, int Template, DateTime? BackAt = null);
