namespace Realm;

/// <summary>A player has stayed in a match to its end.</summary>
public sealed record MatchFought(Player Player, int Kills, bool IsWon) : PlayerNotice(Player);

// A match in the ring: each fall scores for the other team, until one has the goal or the time is over.
public sealed partial class Arenas
{
    const int Players = 0, Fighters = 1;
    const double RisesAfter = 3;

    /// <summary>A line of the board. A fighter who falls comes back in another body, under the first one's id.</summary>
    sealed class Line(int team, long id, string name)
    {
        public int Team => team;
        public long Id => id;
        public string Name => name;
        public Thing? Body { get; set; }
        /// <summary>A companion who fills the players' side for this match only.</summary>
        public bool IsHelper { get; init; }
        public Dictionary<string, int> Stats { get; } = [];
    }

    /// <param name="Level">The highest of the players', which is that of the house.</param>
    sealed record Match(Definition Arena, List<Line> Lines, int[] Scores, int Level)
    {
        /// <summary>Whether a player has wounded one of the house. The helpers leave that to them.</summary>
        public bool IsTakenUp { get; set; }

        /// <summary>Whether another match had the middle of the ring when it began.</summary>
        public bool IsAside { get; init; }

        public IEnumerable<Player> Audience => Lines.Where(line => !line.IsHelper).Select(line => line.Body).OfType<Player>();

        public IEnumerable<Companion> Helpers => Lines.Where(static line => line.IsHelper).Select(static line => line.Body).OfType<Companion>();

        public Line? LineOf(Thing thing) => Lines.Find(line => line.Body == thing);
    }

    readonly List<Match> matches = [];

    /// <summary>
    /// Whether one may strike the other where one of the house takes part: only those of a match fight each other. Null where none does.
    /// </summary>
    public bool? Allows(Thing by, Thing target)
    {
        if (matches.Count == 0 || (by as Creature ?? target as Creature) is not { } fighter || MatchOf(fighter) is not { } match) return null;
        return match.LineOf(by) is { } one && match.LineOf(target) is { } other && one.Team != other.Team && (match.IsTakenUp || !one.IsHelper);
    }

    public bool IsInMatch(Player player) => MatchOf(player) is not null;

    /// <summary>Whether both fight on the same side of a match.</summary>
    public bool AreOnOneSide(Player one, Player other) =>
        MatchOf(one) is { } match && match.LineOf(other) is { } line && line.Team == match.LineOf(one)!.Team;

    Match? MatchOf(Thing thing) => matches.Find(match => match.LineOf(thing) is not null);

    void Begin(Definition arena, Player[] team)
    {
        var match = new Match(arena, [], [0, 0], team.Max(static player => player.Level))
        {
            IsAside = matches.Exists(static other => !other.IsAside),
        };
        matches.Add(match);
        foreach (var (place, player) in team.Concat(HelpersFor(arena, team)).Index())
        {
            Dequeue(player);
            World.Get<Combat>().Raise(player);
            World.TakeTo(player, World.Home, PlaceOf(match, Players, place));
            var isHelper = place >= team.Length;
            if (isHelper) ((Companion)player).Follows = team[0];
            match.Lines.Add(new(Players, player.Id, player.Name) { Body = player, IsHelper = isHelper });
            match.Lines.Add(new(Fighters, World.NextId(), Data.Text("fighter")));
        }
        var countdown = Data.Int("seconds to get ready");
        var seconds = arena.Int("minutes") * 60;
        Tell(match, "arena_setup", Board(match, countdown));
        Tell(match, "arena_countdown", new() { ["setupLength"] = countdown * 1000 });
        Later(match, countdown, () =>
        {
            foreach (var line in match.Lines.Where(line => line.Team == Fighters)) SendIn(match, line);
            Tell(match, "arena_started", new() { ["timeLeft"] = seconds * 1000 });
        });
        Later(match, countdown + seconds, () => End(match));
    }

    /// <summary>Companions who have nothing else to do, for the places that are left: the nearest in level, or one would win it alone.</summary>
    Companion[] HelpersFor(Definition arena, Player[] team) =>
    [
        .. World.Players.OfType<Companion>()
            .Where(one => one is { Answers: Answers.Yes, Follows: null } && one.Instance == World.Home && !Combat.IsDead(one)
                && World.Get<Party>().SizeWith(one) == 1 && MatchOf(one) is null && !team.Contains(one))
            .OrderBy(one => Math.Abs(one.Level - team.Max(static player => player.Level)))
            .Take(arena.Int("team") - team.Length),
    ];

    Place PlaceOf(Match match, int team, int place) =>
        World.Home.Map.Places["Ring"] + new Place((place - 1) * 2.2f + (match.IsAside ? 6.6f : 0), 0, team == Players ? -3 : 1);

    void SendIn(Match match, Line line)
    {
        var place = match.Lines.Where(static one => one.Team == Fighters).ToList().IndexOf(line);
        var body = World.Spawn(line.Name, World.Home, PlaceOf(match, Fighters, place));
        World.Get<Combat>().Grow(body, match.Level, match.Arena.Int("more health"), match.Arena.Int("more damage"));
        // Whoever looks on sees nobody to fight.
        body.Set("attackable", false);
        line.Body = body;
        foreach (var player in match.Audience) ShowFoes(match, player);
        Urge(match);
    }

    static void ShowFoes(Match match, Player player)
    {
        foreach (var line in match.Lines)
            if (line.Body is Creature fighter) fighter.ShowTo(player, new() { ["attackable"] = true });
    }

    /// <summary>Who was called from another map may see the ring only when the match has begun.</summary>
    [On]
    void ShowFoes(Entered entry)
    {
        if (MatchOf(entry.Player) is { } match) ShowFoes(match, entry.Player);
    }

    /// <summary>Makes the house strike first, so that a player who waits for that still has a match.</summary>
    void Urge(Match match)
    {
        Player[] foes = [.. match.Lines.Select(static line => line.Body).OfType<Player>().Where(static player => !Combat.IsDead(player))];
        if (foes.Length == 0) return;
        foreach (var (place, line) in match.Lines.Where(static line => line.Team == Fighters).Index())
            if (line.Body is Creature fighter) World.Get<Combat>().Rouse(fighter, foes[place % foes.Length]);
    }

    Properties Board(Match match, int countdown)
    {
        var board = new Properties { ["setupLength"] = countdown * 1000, ["numTeams"] = match.Scores.Length };
        foreach (var (team, name) in Data.Texts("teams").Index())
        {
            var lines = match.Lines.FindAll(line => line.Team == team);
            board[$"teamName{team}"] = name;
            board[$"teamSize{team}"] = lines.Count;
            board[$"teamGoal{team}"] = Data.Int("goal");
            board[$"teamScore{team}"] = 0;
            foreach (var (place, line) in lines.Index())
            {
                board[$"team{team}OID{place}"] = new Oid(line.Id);
                board[$"team{team}Name{place}"] = line.Name;
                foreach (var stat in (string[])["Score", "Kills", "Deaths", "DamageTaken", "DamageDealt"]) board[$"team{team}{stat}{place}"] = 0;
            }
        }
        return board;
    }

    [On]
    void CountWound(Wounded wound)
    {
        if (MatchOf(wound.Thing) is not { } match || match.LineOf(wound.By) is not { } striker) return;
        match.IsTakenUp |= striker is { Team: Players, IsHelper: false };
        Count(match, striker, "damageDealt", wound.Amount);
        Count(match, match.LineOf(wound.Thing)!, "damageTaken", wound.Amount);
    }

    [On]
    void CountFall(Fell fall)
    {
        if (MatchOf(fall.Thing) is not { } match) return;
        var fallen = match.LineOf(fall.Thing)!;
        var winners = fallen.Team == Players ? Fighters : Players;
        Count(match, fallen, "death", 1);
        if (match.LineOf(fall.By) is { } victor && victor.Team == winners)
        {
            Count(match, victor, "kill", 1);
            Count(match, victor, "score", 1);
        }
        Tell(match, "Arena_teamstat_update", new() { ["team"] = winners, ["score"] = ++match.Scores[winners] });
        if (match.Scores[winners] >= Data.Int("goal")) End(match);
        else if (fall.Thing is Player player)
            Later(match, RisesAfter, () =>
            {
                Revive(player);
                Urge(match);
            });
        else Later(match, RisesAfter, () => SendIn(match, fallen));
    }

    static void Count(Match match, Line line, string stat, int more) => Tell(match, "Arena_stat_update", new()
    {
        ["stat"] = stat, ["player"] = new Oid(line.Id), ["team"] = line.Team,
        ["score"] = line.Stats[stat] = line.Stats.GetValueOrDefault(stat) + more,
    });

    [Request("arena.leaveArena")]
    void Forfeit(Player player)
    {
        if (MatchOf(player) is not { } match) return;
        match.LineOf(player)!.Body = null;
        Dismiss(player);
        var next = match.Audience.FirstOrDefault();
        if (next is null) End(match);
        foreach (var helper in match.Helpers.Where(helper => helper.Follows == player)) helper.Follows = next;
    }

    [On] void Leave(Departing departing) => Forfeit(departing.Player);

    [On]
    void Leave(Left left)
    {
        if (QueuesOf(left.Player).Length > 0) Dequeue(left.Player);
        Forfeit(left.Player);
    }

    void End(Match match)
    {
        matches.Remove(match);
        var isWon = match.Scores[Players] > match.Scores[Fighters];
        foreach (var player in match.Audience)
        {
            World.Raise(new MatchFought(player, match.LineOf(player)!.Stats.GetValueOrDefault("kill"), isWon));
            if (isWon) Pay(player, match.Arena);
            Dismiss(player);
        }
        foreach (var helper in match.Helpers)
            World.Get<Companions>().SendHome(helper);
        // The fallen are cleared away like any corpse.
        foreach (var fighter in match.Lines.Select(line => line.Body).OfType<Creature>().Where(fighter => !Combat.IsDead(fighter)))
            fighter.After(0, () => fighter.Instance?.Remove(fighter));
    }

    void Pay(Player player, Definition arena)
    {
        var pay = arena.Long("pays");
        if (Ledger.Deal().Give(player, "Verida", pay).OrByMail().Close()) player.Inform($"{arena.Name} pays you {pay} Verida.");
    }

    void Dismiss(Player player)
    {
        player.After(RisesAfter, () => Revive(player));
        player.Tell("arena_end", []);
    }

    void Revive(Player player)
    {
        if (Combat.IsDead(player)) World.Get<Combat>().Raise(player);
    }

    void Later(Match match, double seconds, Action action) => World.After(seconds, () =>
    {
        if (matches.Contains(match)) action();
    });

    static void Tell(Match match, string subtype, Properties values)
    {
        foreach (var player in match.Audience) player.Tell(subtype, values);
    }
}
