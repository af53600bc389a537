namespace Realm;

/// <summary>Something that a player did, or that happened to one.</summary>
public abstract record PlayerNotice(Player Player);

/// <summary>Has logged in and is not shown yet: the time to fill <see cref="Thing.Properties"/>, not to send anything.</summary>
public sealed record Arriving(Player Player) : PlayerNotice(Player);

/// <summary>Once in a character's life for each feature, also for one that is added later. It comes before <see cref="Entered"/>.</summary>
public sealed record Welcomed(Player Player) : PlayerNotice(Player);

/// <summary>The client has loaded a scene and sees the world: after the login and after every journey.</summary>
public sealed record Entered(Player Player) : PlayerNotice(Player);

/// <summary>Is about to be taken to another instance, and still sees the old one.</summary>
public sealed record Departing(Player Player) : PlayerNotice(Player);

/// <summary>Leaves the world, by any road. The player still stands where it stood.</summary>
public sealed record Left(Player Player) : PlayerNotice(Player);

/// <summary>A character has been deleted, and nobody will find it again.</summary>
public sealed record Deleted(Character Character);

/// <summary>Some of the player's properties have been set.</summary>
public sealed record Changed(Player Player, Properties Values) : PlayerNotice(Player);

/// <summary>
/// A player's stats are being worked out: whoever gives something for good adds it here, and calls <see cref="Combat.Restate(Player)"/>
/// when that has changed.
/// </summary>
public sealed record Weighing(Player Player) : PlayerNotice(Player)
{
    public List<(string Name, int Number)> Bonuses { get; } = [];
}

/// <summary>At 00:00 UTC, and on the return of somebody who was away then. Weeks turn on Monday.</summary>
public sealed record DayTurned(Player Player, bool Week, bool Month) : PlayerNotice(Player);

/// <summary>The same for what belongs to nobody, such as a guild's week. It comes before any player's <see cref="DayTurned"/>.</summary>
public sealed record DayBegan(bool Week, bool Month);

/// <summary>A festival or another event of the whole world has begun or ended.</summary>
public sealed record EventsTurned;

/// <summary>Ten times a second.</summary>
public sealed record Tick
{
    public const float Seconds = 0.1f;
}

/// <summary>The last player has left a private copy.</summary>
public sealed record InstanceEnded(Instance Instance);

/// <summary>A deal has changed what a character owns, present or not.</summary>
public sealed record Dealt(Character Character, Belongings Before);
