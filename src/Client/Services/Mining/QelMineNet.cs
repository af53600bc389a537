using Selvane;

namespace Qel;

/// <summary>
/// All that the client knows of mining and gathering. The server decides everything: this only asks, keeps what is reported, and times
/// what was announced. Its moments are on the unscaled frame clock.
/// </summary>
public static partial class QelMineNet
{
    public const string Subtype = "sv.QEL_MINE";

    /// <summary>The property of a character that is at work: "node|pickaxe|end".</summary>
    public const string PropMine = "qelMine";

    static readonly VerbChannel channel = new(Subtype, "qelMine.", "[QEL Mine]");

    /// <summary>A new map, none, or another day's families.</summary>
    public static event Action? WorldChanged;
    public static event Action<IReadOnlyList<int>>? NodesChanged;
    public static event Action? MeChanged, MissionsChanged;
    /// <summary>A session has begun. This is told also for each strike, with the same session.</summary>
    public static event Action<Session>? Began;
    public static event Action<Result>? Finished;
    /// <summary>The node and the reason.</summary>
    public static event Action<int, string>? Stopped;
    /// <summary>A code, and a sentence for the player.</summary>
    public static event Action<string, string>? Refused;
    /// <summary>The stage and the chamber.</summary>
    public static event Action<string, int>? TravelStage;
    /// <summary>The family, the grade that was made, and how often.</summary>
    public static event Action<string, int, int>? Refined;

    static double Now => Clock.UnscaledTime;

    public static void EnsureAttached()
    {
        var isFirst = channel.Attach(
            ("world", OnWorld), ("nodes", OnNodes), ("assign", OnAssign), ("me", OnMe), ("begin", OnBegin), ("result", OnResult),
            ("stop", OnStop), ("travel", OnTravel), ("refined", OnRefined), ("err", OnErr), ("missions", OnMissions));
        if (!isFirst) return;
        new Wiring().Arrived(OnArrival);
        Stay.Ended += ForgetCharacter;
    }

    static void OnArrival()
    {
        ClearWorld();
        channel.Raise(WorldChanged);
        Hello(force: true);
    }

    /// <summary>The next character owns other pickaxes, has its own trial and missions, and has not travelled yet.</summary>
    static void ForgetCharacter()
    {
        ClearWorld();
        ClearMe();
        channel.Raise(WorldChanged);
    }

    /// <summary>A moment that the server names in Unix milliseconds; now for one that has passed.</summary>
    static double MomentOf(long utcMs) => Now + Math.Max(0, ((double)utcMs - QelServerClock.NowOrDeviceMs) / 1000);
}
