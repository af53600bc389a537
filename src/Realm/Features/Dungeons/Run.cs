namespace Realm;

/// <summary>One descent into a private copy of a hall.</summary>
sealed class Run(long id, Hall hall, Hall.Tier tier, Instance copy, Player leader)
{
    public enum Stage { Armed, Running, Cleared, Timeout, Abandoned }

    /// <param name="EarnsChest">As it was at the entry.</param>
    public sealed record Seat(Character Character, bool EarnsChest);

    int? level;

    public long Id { get; } = id;
    public Hall Hall { get; } = hall;
    public Hall.Tier Tier { get; } = tier;
    public Instance Copy { get; } = copy;
    public Character Leader { get; } = leader.Character;
    /// <summary>The guild whose run it is; null for a party's.</summary>
    public Guild? Guild { get; init; }
    /// <summary>Whether a game master opened the guild's halls without the rank for it. Nothing of it counts for the guild.</summary>
    public bool IsTest { get; init; }

    public List<Seat> Seats { get; set; } = [];
    /// <summary>The level of its creatures, also when the party grows on the way.</summary>
    public int Level => level ??= Math.Clamp(Seats.Max(static seat => seat.Character.Level), Tier.LeastLevel, Tier.GrowsTo);
    /// <summary>The creatures that still live.</summary>
    public List<Creature> Forces { get; } = [];
    public Creature? Boss { get; set; }
    public Stage State { get; set; }

    // Times of the realm's clock.
    public long BeganAt { get; set; }
    public long EndsAt { get; set; }
    public long? EndedAt { get; set; }
    /// <summary>When it is given up, while nobody is within.</summary>
    public long? GraceEndsAt { get; set; }

    public bool IsOver => State > Stage.Running;
    public bool IsBossDead => Boss is not null && Combat.IsDead(Boss);

    public long SecondsTaken(long now) => ((EndedAt ?? now) - BeganAt) / 1000;

    public Seat? SeatOf(Character character) => Seats.Find(seat => seat.Character == character);

    public bool Holds(Seat seat) => Copy.Players.Any(player => player.Character == seat.Character && !player.HasLeft);

    public Properties Report(long now)
    {
        var report = new Properties
        {
            ["runId"] = Id, ["key"] = Hall.Key, ["name"] = Hall.Name, ["tier"] = Tier.Number, ["tierName"] = Tier.Name,
            ["state"] = State.ToString().ToUpperInvariant(), ["captured"] = State != Stage.Armed,
            ["killed"] = Hall.Forces.Length - Forces.Count, ["total"] = Hall.Forces.Length, ["expected"] = Hall.Forces.Length,
            ["timer"] = Tier.Seconds, ["left"] = SecondsUntil(EndsAt), ["graceLeft"] = GraceEndsAt is { } end ? SecondsUntil(end) : -1,
            ["phase"] = Boss is null ? "FORCES" : "BOSS", ["hasBoss"] = true,
            ["bossName"] = Hall.Boss, ["bossFound"] = Boss is not null, ["bossDead"] = IsBossDead,
            ["n"] = Seats.Count,
        };
        foreach (var (i, seat) in Seats.Index())
            report.AddRow($"p{i}_", new Properties
            {
                ["oid"] = seat.Character.Id, ["name"] = seat.Character.Name, ["eligible"] = seat.EarnsChest,
                ["here"] = State == Stage.Armed || Holds(seat),
            });
        return report;

        long SecondsUntil(long moment) => Math.Max(0, (moment - now + 999) / 1000);
    }
}
