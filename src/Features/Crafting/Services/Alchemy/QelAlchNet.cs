/*
 * Talks with the server about alchemy over one verb channel, and keeps the player's state as last
 * reported: rank, experience, slots, brews and caps. Requests go out through Send, which attaches
 * the handlers first, so that an answer finds them. Each handler passes its reply on as an event.
 * Besides ClearMe, only OnMe changes the player's state, and it replaces the whole of it; a grind,
 * a brew or a collect changes nothing here until the next such report.
 */
using Selvane;

namespace Qel;

/// <summary>The mortar and the cauldron as the server reports them. It decides every outcome, and brews by its own clock.</summary>
public static partial class QelAlchNet
{
    public const string Subtype = "sv.QEL_ALCH";
    const float HelloGap = 3, MeGap = 1;

    static readonly VerbChannel channel = new(Subtype, "qelAlch.", "[QEL Alchemy]");
    /// <summary>
    /// Far enough back that the first ask passes its gap even while the clock is near 0.
    /// </summary>
    static double lastHello = -999, lastMe = -999;

    public static bool MeKnown { get; private set; }
    public static int Rank { get; private set; } = 1;
    public static long Xp { get; private set; }
    /// <summary>The experience at which the present rank began, and at which the next begins.</summary>
    public static long XpLo { get; private set; }
    public static long XpHi { get; private set; }
    public static int SlotsMax { get; private set; } = 1;
    /// <summary>The brews by their slots, from 1.</summary>
    public static Dictionary<int, Brew> Brews { get; } = [];
    /// <summary>How often each capped recipe may still be brewed.</summary>
    public static Dictionary<string, int> CapsLeft { get; } = [];

    public static event Action? CatalogChanged, MeChanged;
    public static event Action<Result>? Received;
    /// <summary>A code, and a sentence for the player.</summary>
    public static event Action<string, string>? Refused;

    public static void EnsureAttached() => channel.Attach(("catalog", OnCatalog), ("me", OnMe), ("result", OnResult), ("err", OnErr));

    public static void Hello(bool force) => Ask("hello", force ? 0 : HelloGap, ref lastHello);
    public static void AskMe(bool force) => Ask("me", force ? 0 : MeGap, ref lastMe);
    public static void Grind(string? plant, int times) => Send("grind", new() { ["plant"] = plant ?? "", ["times"] = Math.Max(1, times) });
    public static void Brew_(string? recipe, int choiceTid) => Send("brew", new() { ["recipe"] = recipe ?? "", ["choice"] = choiceTid });
    /// <summary>
    /// Takes the slot as the server counts it, from 1.
    /// </summary>
    public static void Collect(int serverSlot) => Send("collect", new() { ["slot"] = serverSlot });

    /// <summary>
    /// Goes back to the state before the first report, but leaves On alone. It raises no event, so
    /// a caller from outside has to refresh what is shown.
    /// </summary>
    public static void ClearMe()
    {
        MeKnown = false;
        Rank = 1;
        Xp = 0;
        XpLo = 0;
        XpHi = 0;
        SlotsMax = 1;
        Brews.Clear();
        CapsLeft.Clear();
    }

    /// <summary>The time that a reply names, in Unix milliseconds; the device's when it names none.</summary>
    internal static long ServerNow(long named) => named >= 1 ? named : (long)(Clock.UtcNow - DateTime.UnixEpoch).TotalMilliseconds;

    /// <summary>
    /// Drops an ask that comes too soon after the last; a forced one has a gap of 0. With a gap of
    /// 3 and a last ask at 10, one at 12 is dropped and one at 13 goes out. The time is noted only
    /// if Send succeeds, so a failed ask may be repeated at once.
    /// </summary>
    static void Ask(string verb, float gap, ref double last)
    {
        if (Clock.UnscaledTime - last >= gap && Send(verb)) last = Clock.UnscaledTime;
    }

    static bool Send(string verb, Dictionary<string, EncodedValue>? extra = null)
    {
        EnsureAttached();
        return channel.Send(verb, extra);
    }

    static void OnMe(ChannelReply reply)
    {
        // Brews and caps that the reply no longer names must vanish, so the old state goes before
        // the new is read.
        ClearMe();
        On = reply.Flag("on");
        Rank = Math.Max(1, reply.I("rank"));
        SlotsMax = Math.Max(1, reply.I("slotsMax"));
        Xp = reply.L("xp");
        XpLo = reply.L("xpLo");
        XpHi = reply.L("xpHi");
        // A double, so that the divisions by 1000 in ReadBrew keep the fractions of a second.
        double now = ServerNow(reply.L("now"));
        foreach (var row in reply.Rows("brews", fields: 7).Where(static row => row.Int(0) > 0)) Brews[row.Int(0)] = ReadBrew(row, now);
        // A recipe's id may hold colons itself.
        foreach (var cap in TextList.Split(reply.S("caps"), ';'))
            if (cap.LastIndexOf(':') is > 0 and var colon) CapsLeft[cap[..colon]] = TextList.Int(cap[(colon + 1)..]);
        MeKnown = true;
        channel.Raise(MeChanged);
    }

    /// <summary>
    /// Moves the server's times to the frame clock by their distance from the reply's own time.
    /// With that at 100000 ms, a start at 70000 lies 30 s back and an end at 160000 lies 60 s
    /// ahead. An end that has passed is set to the present, while a start may lie in the past.
    /// </summary>
    static Brew ReadBrew(TextRow row, double nowMs) => new()
    {
        slot = row.Int(0), recipe = row[1], outTid = row.Int(2), qty = row.Int(3), startMs = row.Long(4), endMs = row.Long(5), state = row.Int(6),
        startAt = Clock.UnscaledTime + (row.Long(4) - nowMs) / 1000,
        endAt = Clock.UnscaledTime + Math.Max(0, (row.Long(5) - nowMs) / 1000),
    };

    /// <summary>
    /// Leaves Brews and CapsLeft as they are: listeners get the outcome, and the state follows with
    /// the next "me" reply.
    /// </summary>
    static void OnResult(ChannelReply reply) => channel.Raise(Received, new Result
    {
        what = reply.S("what"), recipe = reply.S("recipe"), plant = reply.S("plant"),
        slot = reply.I("slot"), times = reply.I("times"), tid = reply.I("tid"), xp = reply.I("xp"),
        fee = reply.L("fee"), endMs = reply.L("endMs"), now = reply.L("now"),
        mailed = reply.Flag("mailed"), items = [.. TextList.Items(reply.S("items"))],
    });

    static void OnErr(ChannelReply reply) => channel.Raise(Refused, reply.S("code"), reply.S("text"));
}
