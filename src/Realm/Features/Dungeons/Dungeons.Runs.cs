namespace Realm;

// A run from its opening to the way home.
public sealed partial class Dungeons
{
    const string RunNews = "qelDungeon.run";
    /// <summary>In seconds: the boss is seen to fall before the chest covers the screen, and a defeat is read before the way home.</summary>
    const double SecondsOfTriumph = 3.5, SecondsOfDefeat = 8;
    /// <summary>In metres: the realm hears of a step a moment after it was taken.</summary>
    const float Leeway = 3;

    /// <summary>With those that are over, until everybody has been carried out.</summary>
    readonly List<Run> runs = [];

    /// <summary>Whether the player has a seat in a run that is not over, wherever they are.</summary>
    public bool IsInRun(Player player) => RunOf(player) is not null;

    Run? RunOf(Player player) => runs.Find(run => !run.IsOver && run.SeatOf(player) is not null);

    IEnumerable<Player> Seated(Run run) => run.Seats.Select(seat => World.FindPlayer(seat.Character.Id)).OfType<Player>();

    void Show(Run run)
    {
        var report = run.Report(Clock.Now);
        foreach (var player in Seated(run)) player.Tell(RunNews, report);
        if (run.Guild is { } guild) ShowExpedition(guild);
    }

    void Open(Hall hall, Hall.Tier tier, Player leader, IEnumerable<Character> seats)
    {
        var guild = hall.IsForGuilds ? Guilds.GuildOf(leader) : null;
        var run = new Run(World.NextId(), hall, tier, World.Open(hall.Map), leader)
        {
            Guild = guild, IsTest = guild?.MayLaunch(leader) is false,
            Seats = [.. seats.Select(seat => new Run.Seat(seat, EarnsChest: MayEarnChest(seat, hall)))],
        };
        runs.Add(run);
        run.Copy.IsKept = true;
        if (guild is not null && !run.IsTest) WeekOf(guild).Attempts++;
        WindClock(run);
        run.Forces.AddRange(hall.Forces.Select(force => Muster(run, force.Kind, force.Post)));
        Show(run);

        Player[] party = [.. Seated(run)];
        var guide = Array.Find(party, static player => player is not Companion);
        foreach (var player in party)
        {
            ready.Remove(player.Id);
            if (guide is not null) (player as Companion)?.Follows = guide;
            CarryIn(player, run);
        }
        TellLobby(leader);
    }

    void WindClock(Run run)
    {
        run.BeganAt = Clock.Now;
        run.EndsAt = Clock.Now + 1000L * run.Tier.Seconds;
    }

    /// <summary>The first seat stands at the gate, and the others in rows to its right and left in turn.</summary>
    void CarryIn(Player player, Run run)
    {
        const int InARow = 5;
        const float Apart = 1.8f;
        var (row, file) = Math.DivRem(run.Seats.IndexOf(run.SeatOf(player)!), InARow);
        var aside = file % 2 == 0 ? -file / 2 : (file + 1) / 2;
        player.Turn = Turn.Facing(0);
        run.GraceEndsAt = null;
        World.TakeTo(player, run.Copy, run.Copy.Gate + new Place(aside, 0, -row) * Apart);
    }

    /// <summary>The clock starts when the first client has loaded the halls. Companions are there at once, and wait.</summary>
    [On]
    void Arrive(Entered entry)
    {
        if (RunOf(entry.Player) is not { } run) return;
        var isAwaited = entry.Player is not Companion || Seated(run).All(static player => player is Companion);
        if (run.State == Run.Stage.Armed && entry.Player.Instance == run.Copy && isAwaited)
        {
            run.State = Run.Stage.Running;
            WindClock(run);
        }
        Show(run);
    }

    [On]
    void Miss(Left left)
    {
        // They still stand where they stood.
        if (RunOf(left.Player) is { } run) run.Copy.After(0, () => ShowUnlessOver(run));
    }

    void ShowUnlessOver(Run run)
    {
        if (!run.IsOver) Show(run);
    }

    [On]
    void Watch(Tick tick)
    {
        foreach (var run in runs)
        {
            if (run.IsOver || run.IsBossDead) continue;
            var graceEnds = Clock.Now + Data.Thousandths("seconds of grace");
            run.GraceEndsAt = run.Seats.Exists(run.Holds) ? null : run.GraceEndsAt ?? graceEnds;
            if (Clock.Now >= run.EndsAt) End(run, Run.Stage.Timeout, SecondsOfDefeat);
            else if (Clock.Now >= run.GraceEndsAt) End(run, Run.Stage.Abandoned, SecondsOfDefeat);
        }
    }

    void End(Run run, Run.Stage state, double closesIn)
    {
        run.State = state;
        run.EndedAt = Clock.Now;
        SettleWeek(run);
        Show(run);
        if (state == Run.Stage.Cleared) OpenChests(run, (int)closesIn);
        else Disband(run);
        foreach (var player in Seated(run)) TellOffer(player);
        run.Copy.After(closesIn, () => Close(run));
    }

    void Close(Run run)
    {
        runs.Remove(run);
        run.Copy.IsKept = false;
        foreach (var player in run.Copy.Players.Union(Seated(run).Where(IsLent)).ToArray()) CarryHome(player);
        World.EndIfEmpty(run.Copy);
        if (run.Guild is { } guild) ShowExpedition(guild);
    }

    void CarryHome(Player player)
    {
        if (Combat.IsDead(player)) World.Get<Combat>().Raise(player);
        if (IsLent(player)) World.Get<Companions>().SendHome((Companion)player);
        else World.TakeTo(player, World.Home);
    }

    /// <summary>Whether a companion followed somebody down only because of a seat in the guild's run.</summary>
    bool IsLent(Player player) => player is Companion { Follows: { } guide } && !Party.AreTogether(player, guide);

    [Request(Ext, "verb", "run")]
    void TellRun(Player player) => InRun(player, "run", run => player.Tell(RunNews, run.Report(Clock.Now)));

    [Request(Ext, "verb", "rejoin")]
    void Rejoin(Player player) => InRun(player, "rejoin", run =>
    {
        if (IsAtWar(player)) Answer(player, "rejoin", "GodWar");
        else if (player.Instance != run.Copy) CarryIn(player, run);
    });

    [Request(Ext, "verb", "leave")]
    void Leave(Player player) => InRun(player, "leave", run =>
    {
        if (run.Seats.Count == 1)
        {
            End(run, Run.Stage.Abandoned, SecondsOfDefeat);
            return;
        }
        run.Seats.Remove(run.SeatOf(player)!);
        TellOffer(player);
        if (player.Instance == run.Copy) CarryHome(player);
        Show(run);
    });

    /// <summary>The way out that needs no window of the run's own: at once, and from any private place.</summary>
    [Request("sv.leaveInstance")]
    void LeaveInstance(Player player)
    {
        if (!player.Instance.IsPrivate) return;
        if (RunOf(player) is not null) Leave(player);
        if (player.Instance.IsPrivate) CarryHome(player);
    }

    [Request(Ext, "verb", "portal")]
    void UseDais(Player player, Properties request) => InRun(player, "portal", run =>
    {
        var fields = Fields(request);
        var dais = Array.Find(run.Hall.Daises, dais => $"{dais.Id}" == fields[0]);
        var route = dais is null ? -1 : Enumerable.Range(0, dais.Routes.Length).FirstOrDefault(i => $"{i}" == fields[^1], -1);
        if (dais is null || route < 0) Answer(player, "portal", "Unknown");
        else if (player.Instance != run.Copy || Combat.Apart(player.Place, dais.Place) > dais.Radius + Leeway) Answer(player, "portal", "Far");
        else if (Combat.IsDead(player)) throw new Refusal("The dead do not travel.");
        else World.TakeTo(player, run.Copy, dais.Routes[route].Landing);
    });

    void InRun(Player player, string verb, Action<Run> act)
    {
        if (RunOf(player) is { } run) act(run);
        else Answer(player, verb, "NotInRun");
    }

    /// <summary>Takes the player and their party down, whatever their levels and whether or not they are ready.</summary>
    [Practice("run halls")]
    void OpenAtOnce(Player player, string key = "vuded", int tier = 0)
    {
        var hall = HallOf(key) ?? throw new Refusal($"The halls are: {string.Join(", ", halls.Select(static hall => hall.Key))}.");
        if (IsInRun(player)) throw new Refusal("You are in a run already.");
        var seats = Party.With(player).Where(mate => !IsInRun(mate)).Select(static mate => mate.Character);
        Open(hall, hall.Tiers.ElementAtOrDefault(tier) ?? throw new Refusal($"{hall.Name} has no such tier."), player, seats);
    }

    [Practice("run clock")]
    void SetClock(Player player, int seconds)
    {
        var run = RunOf(player) ?? throw new Refusal("You are in no run.");
        run.EndsAt = Clock.Now + 1000L * seconds;
        Show(run);
    }
}
