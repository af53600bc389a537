namespace Realm;

/// <summary>
/// A player's deed that counts towards quests, dailies and titles. Whoever causes one raises it. The subject is the name of a definition.
/// </summary>
public abstract record Deed(Player Player, string Subject, long Count) : PlayerNotice(Player);

/// <summary>Each of those who had a hand in it has done one.</summary>
public sealed record Killed(Player Player, string Subject, long Count = 1) : Deed(Player, Subject, Count)
{
    /// <summary>All of them, whoever struck first before the others.</summary>
    public IReadOnlyList<Player> Together { get; init; } = [Player];
}

/// <summary>The subject is who did it.</summary>
public sealed record Died(Player Player, string Subject, long Count = 1) : Deed(Player, Subject, Count);

public sealed record Looted(Player Player, string Subject, long Count = 1) : Deed(Player, Subject, Count);

public sealed record Gathered(Player Player, string Subject, long Count = 1) : Deed(Player, Subject, Count);

public sealed record Crafted(Player Player, string Subject, long Count = 1) : Deed(Player, Subject, Count);

public sealed record Cast(Player Player, string Subject, long Count = 1) : Deed(Player, Subject, Count);

/// <summary>The subject is the currency.</summary>
public sealed record Spent(Player Player, string Subject, long Count) : Deed(Player, Subject, Count);

/// <summary>The count is the levels gained; "/try level" can make it negative.</summary>
public sealed record Levelled(Player Player, long Count = 1) : Deed(Player, "", Count);

public sealed record QuestDone(Player Player, string Subject, long Count = 1) : Deed(Player, Subject, Count);

public sealed record RunCleared(Player Player, string Subject, long Count = 1) : Deed(Player, Subject, Count);

/// <summary>After the first <see cref="Entered"/> of a stay.</summary>
public sealed record LoggedIn(Player Player) : Deed(Player, "", 1);
