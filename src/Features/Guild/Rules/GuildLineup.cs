using Selvane;

namespace Qel;

/// <summary>
/// The members that the player wants to send on the guild's weekly expedition, in the order of being picked. A window keeps them until the
/// launch.
/// </summary>
public sealed class GuildLineup
{
    public const int Least = 8, Most = QelDungeonState.MostInside;

    readonly PerCharacter<List<long>> picked = new();

    public IReadOnlyList<long> Picked => picked.Value;
    public bool IsFull => Picked.Count >= Most;
    public bool IsEnough => Picked.Count >= Least;

    /// <summary>From 0; -1 for somebody who is not picked.</summary>
    public int PlaceOf(long oid) => picked.Value.IndexOf(oid);

    public static IEnumerable<SelvaneGuildMember> OnlineMembers => SelvaneGuild.Instance?.Members.Where(static member => member.status > 0) ?? [];

    public static bool IsOnline(long oid) => OnlineMembers.Any(member => member.oid.ToLong() == oid);

    /// <summary>
    /// Picks a member, or takes him out so that the others move up. Only somebody who is online comes in, and nobody once it is full.
    /// </summary>
    public void Toggle(long oid)
    {
        if (!picked.Value.Remove(oid) && !IsFull && IsOnline(oid)) picked.Value.Add(oid);
    }

    /// <summary>Drops those who have gone since. Without word of the guild it stays as it is.</summary>
    public void DropAbsent()
    {
        if (SelvaneGuild.Instance is not null) picked.Value.RemoveAll(static oid => !IsOnline(oid));
    }

    public void Clear() => picked.Value.Clear();

    /// <summary>The members who can go: the picked first, in their order, then the others by name.</summary>
    public SelvaneGuildMember[] Sorted() =>
    [
        .. OnlineMembers.OrderBy(member => PlaceOf(member.oid.ToLong()) is >= 0 and var place ? place : Most)
            .ThenBy(static member => member.name, StringComparer.OrdinalIgnoreCase),
    ];
}
