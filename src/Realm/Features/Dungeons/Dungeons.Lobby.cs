namespace Realm;

// Getting ready, and who is let in.
public sealed partial class Dungeons
{
    const string LobbyNews = "qelDungeon.lobby", NotReady = "NotReady";

    /// <summary>Why the gate stays shut: one of the client's codes, and whom it is about.</summary>
    sealed record Objection(string Reason, string Names = "");

    /// <summary>By the players' ids. The one flag counts for the party and for the guild.</summary>
    readonly HashSet<long> ready = [];

    /// <summary>Whom a leader has called to which halls a moment ago.</summary>
    readonly HashSet<(long Leader, long Mate, string Hall)> called = [];

    [Request(Ext, "verb", "lobby")]
    void ShowLobby(Player player, Properties request)
    {
        TellLobby(player);
        if (HallOf(Fields(request)[0]) is { IsForGuilds: false } hall && Party.Leads(player)
            && ObjectionTo(Party.MembersWith(player), player, hall, hall.Tiers[0]) is { Reason: NotReady }) CallTo(hall, player);
    }

    /// <summary>
    /// Nothing else keeps a leader out than that some are not ready, who may be looking elsewhere: they read it once in a while.
    /// </summary>
    void CallTo(Hall hall, Player leader)
    {
        const double CallsAgainAfter = 120;
        foreach (var mate in Party.With(leader).Where(mate => mate != leader && !IsReady(mate)))
        {
            var call = (leader.Id, mate.Id, hall.Key);
            if (!called.Add(call)) continue;
            World.After(CallsAgainAfter, () => called.Remove(call));
            mate.Inform($"{leader.Name} waits for you at {hall.Name}: open the lobby there, on the atlas's page of dungeons, and press READY on your seat.");
            // A line in the chat is soon missed.
            mate.Tell("announcement", new() { ["AnnouncementText"] = $"{leader.Name} waits for you at {hall.Name}" });
        }
    }

    void TellLobby(Player player)
    {
        Player[] seats = [.. Party.With(player).OrderByDescending(Party.MayInvite)];
        var lobby = new Properties { ["leader"] = seats[0].Id, ["n"] = seats.Length };
        foreach (var (i, seat) in seats.Index())
            lobby.AddRow($"p{i}_", new Properties { ["oid"] = seat.Id, ["name"] = seat.Name, ["ready"] = IsReady(seat), ["leader"] = i == 0 });
        foreach (var seat in seats) seat.Tell(LobbyNews, lobby);
    }

    [Request(Ext, "verb", "ready")]
    void SetReady(Player player, Properties request)
    {
        _ = request.Need<string>("data") == "1" ? ready.Add(player.Id) : ready.Remove(player.Id);
        TellLobby(player);
        TellGuildReady(player);
    }

    bool IsReady(Player player) => ready.Contains(player.Id);

    [On] void StandDown(Left left) => ready.Remove(left.Player.Id);

    [Request(Ext, "verb", "enter")]
    void Enter(Player player, Properties request)
    {
        var fields = Fields(request);
        var hall = HallOf(fields[0]);
        if (hall is null || TierNamed(hall, fields) is not { } tier)
        {
            Answer(player, "enter", fields[0] == Hollows.Text("key") ? "Mode" : "Unknown");
            return;
        }
        var seats = hall.IsForGuilds ? ChosenBy(player, fields.ElementAtOrDefault(2) ?? "") : Party.MembersWith(player);
        var objection = hall.IsForGuilds ? ObjectionOfTheGuild(player, seats) : Party.MayInvite(player) ? null : new("NotLeader");
        objection ??= ObjectionTo(seats, player, hall, tier);
        Answer(player, "enter", objection?.Reason ?? "Ok", objection?.Names ?? "");
        if (objection is null) Open(hall, tier, player, seats);
    }

    static Hall.Tier? TierNamed(Hall hall, string[] fields) =>
        Array.Find(hall.Tiers, tier => $"{tier.Number}" == fields.ElementAtOrDefault(1));

    /// <summary>A game master need not wait for anybody.</summary>
    Objection? ObjectionTo(IReadOnlyList<Character> seats, Player leader, Hall hall, Hall.Tier tier)
    {
        if (seats.Count > hall.Seats) return new("Roster", $"max {hall.Seats}");
        return Against("Offline", seats, seat => World.FindPlayer(seat.Id) is null)
            ?? AgainstPlayers("Busy", IsInRun)
            ?? AgainstPlayers("GodWar", IsAtWar)
            ?? AgainstPlayers("Level", seat => seat.Level < tier.LeastLevel)
            ?? AgainstPlayers(NotReady, seat => seat != leader && !IsReady(seat) && !IsGameMaster(leader));

        Objection? AgainstPlayers(string reason, Func<Player, bool> fails) => Against(reason, seats, seat => fails(World.FindPlayer(seat.Id)!));
    }

    static bool IsAtWar(Player player) => player.Instance.Map.Sheet.Flag("battlefield");

    static Objection? Against(string reason, IEnumerable<Character> seats, Func<Character, bool> fails) =>
        string.Join(", ", seats.Where(fails).Select(static seat => seat.Name)) is { Length: > 0 } names ? new(reason, names) : null;

    /// <summary>A member gets ready. One who leads a room on the board goes down as soon as all others are.</summary>
    [Manner(LobbyNews)]
    void FallIn(Companion companion, Properties lobby)
    {
        Player[] mates = [.. Party.With(companion).Where(mate => mate != companion)];
        if (companion.Answers != Answers.Yes || mates.Length == 0 || IsInRun(companion)) return;
        if (!Party.Leads(companion)) GetReady(companion);
        else if (PostOf(companion) is { } room && HallOf(room.Key) is not null && Array.TrueForAll(mates, IsReady))
            companion.Ask(Ext, new() { ["verb"] = "enter", ["data"] = $"{room.Key}|{room.Tier}" });
    }

    void GetReady(Companion companion)
    {
        if (!IsReady(companion)) companion.Ask(Ext, new() { ["verb"] = "ready", ["data"] = "1" });
    }
}
