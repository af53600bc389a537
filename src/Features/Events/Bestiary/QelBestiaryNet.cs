using Selvane;
using static Qel.QelBestiaryWindow;

namespace Qel;

/// <summary>
/// The drops as the server holds them right now, page by page. A server that keeps silent, or has this switched off, is not asked again in
/// this run: the book's own tables then do.
/// </summary>
public static class QelBestiaryNet
{
    const string Subtype = "sv.QEL_BESTIARY";
    /// <summary>So many creatures can make up one table.</summary>
    const int MaxTids = 8;
    const float TimeoutSeconds = 3, MinGapSeconds = 0.55f;
    /// <summary>The odds are given in parts of this, where a reply names no other number.</summary>
    const int DefaultChanceUnit = 10_000;

    /// <summary>As much of one table as has come.</summary>
    public sealed class Answer
    {
        /// <summary>How many pages there are, and how many of them are here.</summary>
        public int Pages { get; internal set; } = 1;
        public int PagesIn { get; internal set; }
        /// <summary>Of all pages.</summary>
        public int Total { get; internal set; }
        public bool NoDrop { get; internal set; }
        /// <summary>The odds of some are better for patrons.</summary>
        public bool Vip { get; internal set; }
        public List<Drop> Rows { get; } = [];

        public bool HasMore => PagesIn < Pages;
    }

    sealed record Request(string Key, int Page);

    static readonly Dictionary<string, Answer> answers = [];
    static readonly HashSet<string> failed = [];
    static Request? queued, awaited;
    static int number;
    static long? version;
    static double sentAt = double.NegativeInfinity;

    /// <summary>A page of this table has come, or will not.</summary>
    public static event Action<string>? Arrived;

    public static bool GaveUp { get; private set; }

    public static Answer? For(Boss boss) => answers.GetValueOrDefault(Key(boss));

    public static IReadOnlyList<Drop> DropsOf(Boss boss) => For(boss)?.Rows ?? boss.drops;

    /// <summary>Names the table of a boss.</summary>
    public static string Key(Boss boss)
    {
        int[] own = [.. boss.tids.Where(static id => id > 0).Distinct()];
        if (own.Length == 0 && boss.template > 0) own = [boss.template];
        return string.Join(',', own.Order().Take(MaxTids));
    }

    /// <summary>Asks for the first page, unless it is here.</summary>
    public static void Want(Boss boss)
    {
        if (Key(boss) is { Length: > 0 } key && !answers.ContainsKey(key) && !failed.Contains(key)) Queue(new(key, 0));
    }

    /// <summary>Asks for the next page, if there is one.</summary>
    public static void WantMore(Boss boss)
    {
        if (For(boss) is { HasMore: true } answer) Queue(new(Key(boss), answer.PagesIn));
    }

    /// <summary>Sends what waits, one request at a time. Called in each frame while the book is open.</summary>
    public static void Tick()
    {
        if (awaited is not null && Clock.UnscaledTime - sentAt > TimeoutSeconds) GiveUp();
        else if (awaited is null && queued is not null && QelSafeClient.PlayerOid != 0 && Clock.UnscaledTime - sentAt >= MinGapSeconds) Send();
    }

    /// <summary>Forgets all tables, as before the first look into the book.</summary>
    public static void ResetForProbe()
    {
        answers.Clear();
        failed.Clear();
        queued = null;
        awaited = null;
        version = null;
        GaveUp = false;
        sentAt = double.NegativeInfinity;
    }

    static void Queue(Request request)
    {
        if (GaveUp || request == awaited) return;
        queued = request;
        Tick();
    }

    static void Send()
    {
        awaited = queued;
        queued = null;
        sentAt = Clock.UnscaledTime;
        NetworkAPI.SendRequest(Subtype, new() { ["verb"] = "drops", ["tids"] = awaited!.Key, ["page"] = awaited.Page, ["req"] = ++number });
    }

    static void GiveUp()
    {
        queued = null;
        awaited = null;
        GaveUp = true;
    }

    /// <summary>The request that a reply belongs to, which is then no longer awaited; null for an older one.</summary>
    static Request? Settle(ReplyReader reply)
    {
        if (awaited is not { } asked || reply.Int("req") != number) return null;
        awaited = null;
        return asked;
    }

    static void ReadDrops(ReplyReader reply)
    {
        Settle(reply);
        var key = reply.Text("tids");
        var page = reply.Int("page");
        if (key.Length == 0) return;
        if (reply.Long("ver") is not 0 and var now && now != version)
        {
            // The server has other tables than before.
            if (version is not null) answers.Clear();
            version = now;
        }
        if (page == 0) answers[key] = new();
        // A page that skips another, or comes twice, would leave a gap in the table.
        if (answers.GetValueOrDefault(key) is not { } answer || page != answer.PagesIn) return;
        answer.Pages = Math.Max(1, reply.Int("pages", 1));
        answer.Total = reply.Int("total");
        answer.NoDrop = reply.Flag("nodrop");
        ReadRows(answer, reply);
        answer.PagesIn = page + 1;
        failed.Remove(key);
        Tell(key);
    }

    static void ReadRows(Answer answer, ReplyReader reply)
    {
        var unit = reply.Int("unit") is > 0 and var given ? given : DefaultChanceUnit;
        foreach (var row in TextList.Rows(reply.Text("rows"), fields: 7).Where(static row => row.Int(0) > 0 && row.Int(4) > 0))
        {
            answer.Rows.Add(new()
            {
                item = row.Int(0), name = row[1], quality = row.Int(3), chance = Math.Clamp((float)row.Int(4) / unit, 0, 1),
                min = Math.Max(1, row.Int(5)), max = Math.Max(1, row.Int(6)),
            });
            answer.Vip |= row[7].Contains('v');
        }
    }

    static void ReadError(ReplyReader reply)
    {
        var asked = Settle(reply);
        var code = reply.Text("code").Trim().ToLowerInvariant();
        if (code == "off") GiveUp();
        else if (code == "busy") queued ??= asked;
        else if (asked is not null) failed.Add(asked.Key);
        if (asked is not null) Tell(asked.Key);
    }

    static void Tell(string key) => Listeners.Tell("[QEL Bestiary] a page listener threw", Arrived, key);

    [Service]
    sealed class Watch : ListeningComponent
    {
        protected override void Listen(Wiring wiring)
        {
            wiring.Reply("qelBest.drops", ReadDrops);
            wiring.Reply("qelBest.err", ReadError);
        }
    }

    [OnLoad(StartStep.GameParts)]
    static void Reset()
    {
        Arrived = null;
        ResetForProbe();
    }
}
