/*
 * Sends the player's requests to work a node, strike glints and travel, and keeps the session and
 * the journey that the server reports. Start only notes a pending node; OnBegin turns the go-ahead
 * into Current, and OnResult or OnStop ends it. Cancel clears both here without waiting for an
 * answer. The replies give times in milliseconds relative to now, and the handlers turn these into
 * seconds on the clock of Now.
 */
using System.Globalization;
using Selvane;

namespace Qel;

// Working a node, and travelling between the chambers.
public static partial class QelMineNet
{
    const float HelloGap = 3, CancelGap = 0.5f;

    /// <summary>
    /// Far enough back that the first hello is not held up: at Now = 0 the gap is already 999
    /// seconds.
    /// </summary>
    static double lastHello = -999, lastCancelAt = -999;
    /// <summary>The session, or the moment of the start that had none yet.</summary>
    static object? lastCancelKey;

    public static Session? Current { get; private set; }
    /// <summary>The node of a start that is not answered yet; 0 for none.</summary>
    public static int PendingStartNode { get; private set; }
    public static double PendingStartAt { get; private set; }
    /// <summary>The node of the last start if auto-mining made it, else 0.</summary>
    public static int AutoNode { get; private set; }

    public static int TravelRoom { get; private set; }
    public static double TravelEndAt { get; private set; } = -1;
    public static float TravelDur { get; private set; }
    public static double TravelReadyAt { get; private set; }
    /// <summary>
    /// Looks only at the sign, so a journey whose time has run out still counts until another stage
    /// arrives or ClearWorld runs.
    /// </summary>
    public static bool Travelling => TravelEndAt > 0;

    /// <summary>Asks for the map.</summary>
    public static void Hello(bool force)
    {
        EnsureAttached();
        if (!force && Now - lastHello < HelloGap) return;
        lastHello = Now;
        Send("hello");
    }

    public static void Start(int node, bool auto)
    {
        PendingStartNode = node;
        PendingStartAt = Now;
        AutoNode = auto ? node : 0;
        // AutoNode remembers an automatic start even while ServerAuto is off, but the server is
        // then told 0.
        Send("start", new() { ["node"] = node, ["auto"] = auto && ServerAuto ? 1 : 0 });
    }

    /// <summary>Ends the work at once, without an event.</summary>
    public static void Cancel()
    {
        if (Current is null && PendingStartNode == 0) return;
        // A session is compared by reference and a pending start by its moment, so new work can be
        // cancelled within CancelGap of the last cancel. If a start is cancelled at 10.1 and its
        // begin still arrives, that makes a new session, and cancelling it at 10.3 is sent too.
        var key = (object?)Current ?? PendingStartAt;
        if (!key.Equals(lastCancelKey) || Now - lastCancelAt > CancelGap)
        {
            lastCancelAt = Now;
            lastCancelKey = key;
            Send("cancel");
        }
        Current = null;
        PendingStartNode = 0;
    }

    /// <summary>Strikes a glint, once. Whether it is open is for the caller to know.</summary>
    public static void Strike(int i)
    {
        if (Current is not { } session || i < 0 || i >= session.glintAt.Length || session.glintAt[i] < 0) return;
        session.glintAt[i] = -1;
        Send("strike", new() { ["node"] = session.node, ["i"] = i });
    }

    public static void Travel(int room) => Send("travel", new() { ["room"] = room });

    public static void TravelCancel()
    {
        if (Travelling) Send("tcancel");
    }

    static void Send(string verb, Dictionary<string, EncodedValue>? extra = null) => channel.Send(verb, extra);

    static void OnBegin(ChannelReply reply)
    {
        var node = reply.I("node");
        var session = Current?.node == node ? Current : new();
        session.node = node;
        session.pick = reply.I("pick");
        session.auto = reply.Flag("auto");
        session.strikes = reply.I("strikes");
        session.durS = reply.L("dur") / 1000f;
        // Counted from what is left, so a begin in mid-work fits: dur 6000 and left 4500 at Now =
        // 100 give an end at 104.5 and a Progress of 0.25.
        session.endAt = Now + reply.L("left") / 1000.0;
        session.glintAt = [.. TextList.Split(reply.S("glints"), ',').Select(GlintAt)];
        Current = session;
        PendingStartNode = 0;
        channel.Raise(Began, session);

        // A negative or unreadable entry becomes −1 but keeps its place, because Strike sends the
        // index. At Now = 100, "800,-1" gives 100.8 and −1.
        static double GlintAt(string fromNow) =>
            long.TryParse(fromNow, CultureInfo.InvariantCulture, out var ms) && ms >= 0 ? Now + ms / 1000.0 : -1;
    }

    static void OnResult(ChannelReply reply)
    {
        var result = new Result
        {
            node = reply.I("node"), rare = reply.I("rare"), wear = reply.I("wear"), wearMax = reply.I("wearMax"),
            strikes = reply.I("strikes"), var = reply.I("var"), fam = reply.S("fam"), items = [.. TextList.Items(reply.S("items"))],
            mailed = reply.Flag("mailed"), broke = reply.Flag("broke"), auto = reply.Flag("auto"), unknown = reply.Flag("unk"),
        };
        if (reply.Has("kind")) result.kind = reply.S("kind");
        Mined = reply.L("mined");
        // Needs the session's pick, so it must run before Current is cleared.
        if (Current is not null && result.wearMax >= 1) Owned.GetValueOrDefault(Current.pick)?.wear = result.wear;
        Current = null;
        PendingStartNode = 0;
        channel.Raise(Finished, result);
    }

    static void OnStop(ChannelReply reply)
    {
        var node = reply.I("node");
        // A stop for another node leaves the present session running.
        if (Current?.node == node) Current = null;
        PendingStartNode = 0;
        channel.Raise(Stopped, node, reply.S("reason"));
    }

    static void OnTravel(ChannelReply reply)
    {
        var stage = reply.S("stage");
        var room = reply.I("room");
        if (stage == "cast") (TravelRoom, TravelDur) = (room, MathF.Max(0.1f, reply.I("ms") / 1000f));
        if (stage == "done") TravelReadyAt = Now + Math.Max(0, reply.I("cd")) / 1000.0;
        // Needs the TravelDur set above for a cast; any other stage ends the journey.
        TravelEndAt = stage == "cast" ? Now + TravelDur : -1;
        if (Travelling) HandWork.Begin(static () => Travelling);
        channel.Raise(TravelStage, stage, room);
    }

    static void OnErr(ChannelReply reply)
    {
        // A cooldown refuses a journey, not the start that may be on its way.
        if (reply.S("code") != "cooldown") PendingStartNode = 0;
        channel.Raise(Refused, reply.S("code"), reply.S("text"));
    }
}
