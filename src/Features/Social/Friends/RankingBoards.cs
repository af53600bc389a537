using Selvane;
using static Qel.QelFellowWindow;

namespace Qel;

/// <summary>The server ranks the followers of each god apart. A board is all of those rankings together, cut to a band of levels.</summary>
public sealed class RankingBoards
{
    /// <param name="MaxLevel">0 for no bound.</param>
    public sealed record Board(string Name, int MinLevel = 0, int MaxLevel = 0, bool Locked = false)
    {
        public bool Admits(int level) => level >= MinLevel && (MaxLevel < 1 || level <= MaxLevel);
    }

    /// <param name="Level">At the last ranked fight; 0 when the server sent none.</param>
    public sealed record RankRow(string Name, long Value, int Level, string Race, string Guild, string Class, string God);

    public static readonly IReadOnlyList<Board> Boards =
    [
        new("ANAKA VEDID", 30, 59), new("VEDI VEDID", 60, 99), new("HIGH VEDID", 100),
        new("WORLD BATTLE", Locked: true), new("TOP GUILD", Locked: true),
    ];

    /// <summary>The open boards share them.</summary>
    static readonly (string God, string Ranking)[] godRankings =
        [("Brahma", "High Vedid — Brahma"), ("Vishnu", "High Vedid — Vishnu"), ("Shiva", "High Vedid — Shiva")];

    const float RankRefresh = 60;

    readonly OrderedDictionary<int, List<RankRow>> parts = [];
    readonly OrderedDictionary<int, string> partGod = [];
    readonly Dictionary<Board, List<RankRow>> merged = [];
    readonly Throttle asking = new(RankRefresh);
    double? resetDeadline;

    /// <summary>The ids of the rankings that the last list named, and that boards are made of.</summary>
    public IEnumerable<int> Wanted => partGod.Keys;

    public static Board? HomeBoard(int level) => Boards.FirstOrDefault(board => !board.Locked && board.Admits(level));

    public void Listen(Wiring wiring, Action changed)
    {
        wiring.Reply("sv.RANKING_LIST", reply =>
        {
            TakeList(reply);
            foreach (var id in Wanted) Src.RequestRanking(id);
            changed();
        });
        wiring.Reply("sv.RANKING_UPDATE", reply =>
        {
            TakeRows(reply);
            changed();
        });
    }

    /// <summary>Once a minute at most.</summary>
    public void AskBoards()
    {
        if (asking.Try()) Src.RequestRankingList();
    }

    public void TakeList(ReplyReader reply)
    {
        var listed = reply.Rows("num").Select(row => (Name: reply.Text($"name{row}"), Id: reply.Int($"id{row}", -1)))
            .Where(static one => one.Id >= 0).ToList();
        resetDeadline = reply.Int("resetSeconds", -1) is >= 0 and var seconds ? Clock.RealTime + seconds : null;
        partGod.Clear();
        merged.Clear();
        foreach (var (god, ranking) in godRankings)
            if (Resolve(listed, ranking) is { } id) partGod[id] = god;
    }

    static int? Resolve(List<(string Name, int Id)> listed, string wanted) => listed
        .Where(one => Norm(one.Name) == Norm(wanted)).OrderBy(one => one.Name != wanted).Select(static one => (int?)one.Id).FirstOrDefault();

    /// <summary>Operators type the names by hand, with any dash and spacing.</summary>
    static string Norm(string name) =>
        string.Join(' ', name.Replace('—', '-').Replace('–', '-').Split(default(char[]), StringSplitOptions.RemoveEmptyEntries))
            .ToLowerInvariant();

    public void TakeRows(ReplyReader reply)
    {
        if (reply.Int("id") is not (>= 0 and var id)) return;
        var god = partGod.GetValueOrDefault(id, "");
        parts[id] = [.. reply.Rows("num").Select(row => new RankRow(
            reply.Text($"name{row}"), reply.Long($"value{row}"), reply.Int($"level{row}"), reply.Text($"race{row}"),
            GuildName.Bare(reply.Text($"guild{row}")), reply.Text($"class{row}"), god))];
        merged.Clear();
    }

    /// <summary>The best first. Who has no level stands on every open board.</summary>
    public IReadOnlyList<RankRow> BoardRows(Board board)
    {
        if (board.Locked) return [];
        if (merged.TryGetValue(board, out var known)) return known;
        var seen = new HashSet<string>();
        return merged[board] = [.. Wanted.SelectMany(id => parts.GetValueOrDefault(id) ?? [])
            .Where(row => (row.Name.Length == 0 || seen.Add(row.Name)) && (row.Level < 1 || board.Admits(row.Level)))
            .OrderByDescending(static row => row.Value)];
    }

    public RankRow? Ranked(string name) =>
        name.Length == 0 ? null : parts.Values.SelectMany(static rows => rows).FirstOrDefault(row => row.Name == name);

    /// <summary>Tells when the server draws up the rankings anew.</summary>
    public string ResetText() => resetDeadline is not { } deadline ? "no reset hour set on the server"
        : (long)Math.Ceiling(deadline - Clock.RealTime) is > 0 and var seconds ? $"in {seconds / 3600:00}:{seconds % 3600 / 60:00}"
        : "recalculating now";
}
