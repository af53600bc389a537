namespace Realm;

// When one player may strike another outside a duel.
public sealed partial class Karma
{
    const double LooksEvery = 0.5, ProtectedFor = 5;
    /// <summary>No reason that clients have words for: they say only that it cannot be.</summary>
    const string Friend = "FRIEND";

    /// <param name="Pays">The currency of which each kill brings one; null for none.</param>
    /// <param name="Again">Minutes until the same victim brings it again.</param>
    sealed record Ground(Zone Zone, bool IsOfGods, string? Pays, int Again);

    sealed record Lands(Ground[] Grounds, Zone[] Truces);

    readonly Dictionary<Map, Lands> lands = [];
    readonly HashSet<Player> justRisen = [];
    /// <summary>By their characters' ids.</summary>
    readonly HashSet<(long Victor, long Victim)> justPaid = [];
    readonly HashSet<(Player Viewer, Player Other)> shownAsFoes = [];

    public bool Allows(Player by, Player target) => Objection(by, target) is null;

    public bool IsOnPvpGround(Player player) => GroundOf(player) is not null;

    /// <summary>Tells a player why a blow is not struck, where it is these rules that forbid it.</summary>
    public bool Explains(Player by, Thing target)
    {
        var reason = IsLocked(by) ? "KARMA_LOCK" : target is Player other && other != by && HasRules(by) ? Objection(by, other) : null;
        if (reason is not null) Refuse(by, reason);
        return reason is not null;
    }

    public static void ExplainLock(Player locked) => Refuse(locked, "KARMA_LOCK");

    /// <summary>Protects somebody who has risen, so that nobody is slain again before they can take a step.</summary>
    public void Protect(Player risen)
    {
        justRisen.Add(risen);
        World.After(ProtectedFor, () => justRisen.Remove(risen));
    }

    string? Objection(Player by, Player target) =>
        AreMates(by, target) ? Friend
        : IsSheltered(by) || IsSheltered(target) ? "SAFE_ZONE"
        : justRisen.Contains(target) ? "PROTECTED"
        : SharedGround(by, target) is { } ground ? AreOpponents(ground, by, target) ? null : Friend
        : !HasRules(by) ? "SAFE_ZONE"
        : IsTooYoung(by) || IsTooYoung(target) ? "LEVEL"
        : IsMarked(target) || InPkMode(by) ? null : "NOT_PK";

    bool AreMates(Player one, Player other) => World.Get<Party>().AreTogether(one, other) || World.Get<Arenas>().AreOnOneSide(one, other);

    static bool AreOpponents(Ground ground, Player one, Player other) => !ground.IsOfGods || one.Character.God != other.Character.God;

    bool IsSheltered(Player player) =>
        player.Instance.Map.Sanctuaries.Hold(player.Place) || Array.Exists(LandsOf(player).Truces, truce => truce.Holds(player.Place));

    Ground? GroundOf(Player player) => Array.Find(LandsOf(player).Grounds, ground => ground.Zone.Holds(player.Place));

    Ground? SharedGround(Player one, Player other) => GroundOf(one) is { } ground && ground == GroundOf(other) ? ground : null;

    Lands LandsOf(Player player)
    {
        var map = player.Instance.Map;
        if (lands.TryGetValue(map, out var known)) return known;
        return lands[map] = new(
            [.. map.Sheet.Parts("pvp").Select(entry => new Ground(
                Zone.Of(map, entry), entry.Text("sides") == "gods",
                World.Book.Find("currencies", entry.Int("pays"))?.Name, entry.Int("again")))],
            [.. map.Sheet.Parts("truces").Select(entry => Zone.Of(map, entry))]);
    }

    /// <summary>A client attacks only whom it is shown as a foe. In PK mode that is everybody, also those in shelter: it is told why not.</summary>
    void ShowFoes(Player viewer)
    {
        if (!viewer.IsPresent) return;
        foreach (var other in viewer.Instance.Players)
        {
            if (other == viewer || !other.IsPresent) continue;
            // A duel shows its rivals by itself, and as friends at its end.
            if (World.Get<Combat>().AreRivals(viewer, other))
            {
                shownAsFoes.Remove((viewer, other));
                continue;
            }
            var isFoe = Allows(viewer, other) || InPkMode(viewer) && Objection(viewer, other) != Friend;
            if (isFoe ? shownAsFoes.Add((viewer, other)) : shownAsFoes.Remove((viewer, other)))
                other.ShowTo(viewer, new() { ["attackable"] = isFoe, ["reaction"] = isFoe ? -1 : 1 });
        }
    }

    [On]
    void Forget(Left left) => shownAsFoes.RemoveWhere(pair => pair.Viewer == left.Player || pair.Other == left.Player);
}
