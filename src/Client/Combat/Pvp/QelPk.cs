using System.Globalization;
using Selvane;

namespace Qel;

/// <summary>The rules by which players may kill players outside the places made for it, and how the player stands with them.</summary>
public static partial class QelPk
{
    public const int Innocent = 0, Purple = 1, Red = 2, Locked = 3;
    public const int KarmaLock = 1800;
    /// <summary>How long the purple mark lasts, the yes to PK mode must be held, and a request waits for its answer.</summary>
    public const float PurpleSeconds = 180, HoldSeconds = 1.5f, PendingSeconds = 3;

    static readonly Dictionary<string, string> RefusalWords = new(StringComparer.OrdinalIgnoreCase)
    {
        ["SAFE_ZONE"] = "You can't fight in a town",
        ["LEVEL"] = "Players under level 20 can't fight other players",
        ["PROTECTED"] = "Protected for a few seconds",
        ["KARMA_LOCK"] = "Your Karma is too high to fight",
        ["NOT_PK"] = "Turn on PK mode to attack this player",
    };

    static double pendingUntil = -1;
    static bool pendingOn;

    /// <summary>Whether the world has these rules at all.</summary>
    public static bool WorldOn => Prop("qelPkWorld") != 0;
    /// <summary>Whether the player has chosen to live by them.</summary>
    public static bool On => Prop("qelPkOn") != 0;
    public static int State => (int)Math.Clamp(Prop("qelPkState"), Innocent, Locked);
    public static int Karma => (int)Prop("karmaPoints");
    /// <summary>-1 while no karma is clearing.</summary>
    public static int ClearMinutes => (int)Prop("qelKarmaClear", -1);
    public static bool IsLocked => State == Locked || Karma >= KarmaLock;

    static long NowMs => QelServerClock.NowOrDeviceMs;

    /// <summary>The mode, or the one that was asked for until the server has answered.</summary>
    public static bool ModeInEffect => Pending(out var towards) ? towards : On;

    /// <summary>In seconds.</summary>
    public static float PurpleLeft() => Prop("qelPurpleEnd") is > 0 and var end ? MathF.Max((end - NowMs) / 1000f, 0) : 0;

    public static void SetMode(bool on)
    {
        pendingOn = on;
        pendingUntil = Clock.UnscaledTime + PendingSeconds;
        Send("mode", on ? "on" : "off");
    }

    /// <summary>Whether a change of mode has been asked for and is neither granted, refused nor overdue.</summary>
    public static bool Pending(out bool towards)
    {
        towards = pendingOn;
        if (Clock.UnscaledTime > pendingUntil || On == pendingOn) pendingUntil = -1;
        return pendingUntil >= 0;
    }

    /// <summary>Nobody becomes a killer by the target key, unless they have asked for it; and never by auto-play.</summary>
    public static bool SkipAutoPick(SelvaneObjectNode node, bool autoPlay) =>
        WorldOn && IsOtherPlayer(node) && !InDuel && !InPvpArea(node) && !InPvpArea(QelSafeClient.Player) && (autoPlay || !On);

    /// <summary>A pet can carry its owner's marks, and is none.</summary>
    public static bool IsOtherPlayer(SelvaneObjectNode? node) =>
        node is not null && node.Oid != QelSafeClient.PlayerOid && !node.CheckBooleanProperty("pet")
        && (node.ObjectType == ObjectNodeType.User || BearsPlayerMark(node));

    /// <summary>Whether somebody can bear such a mark: only characters that a player plays have any.</summary>
    public static bool BearsPlayerMark(SelvaneObjectNode node) =>
        node.CheckBooleanProperty("combat.userflag") || node.PropertyExists("pvpRankName") || node.PropertyExists("pvpMark");

    public static bool InPvpArea(SelvaneObjectNode? node) => SelvaneMobName.IsInActivePvP(node);

    public static string Words(string reason) => RefusalWords.GetValueOrDefault(reason.Trim(), "You can't attack that player now");

    public static void Say(string line)
    {
        if (line.Length > 0) SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, line);
    }

    /// <summary>"45 M", "1 H 15 M", and from two hours on "3 H".</summary>
    public static string ClearText(int minutes) => minutes switch
    {
        < 0 => "",
        < 60 => $"{Math.Max(minutes, 1)} M",
        60 => "1 H",
        < 120 => $"1 H {minutes - 60} M",
        _ => $"{(minutes + 30L) / 60} H",
    };

    static void Send(string verb, string data)
    {
        if (QelSafeClient.HasPlayer) NetworkAPI.SendRequest("sv.QEL_PK", verb, data);
    }

    /// <summary>Servers send these as numbers of any width, as flags or as texts.</summary>
    static long Prop(string name, long fallback = 0)
    {
        if (QelSafeClient.Player is not { } player || !player.Properties.TryGetValue(name, out var value)) return fallback;
        if (value.Is(out bool flag)) return flag ? 1 : 0;
        if (value.Is(out int whole)) return whole;
        if (value.Is(out long wide)) return wide;
        if (value.Is(out float single)) return (long)single;
        if (value.Is(out double exact)) return (long)exact;
        return long.TryParse(value.Boxed as string, CultureInfo.InvariantCulture, out var written) ? written : fallback;
    }

    [Service]
    sealed class Refusals : ListeningComponent
    {
        protected override void Listen(Wiring wiring) => wiring.Reply("qelPk.refused", static reply =>
        {
            pendingUntil = -1;
            Say(Words(reply.Text("reason")));
        });
    }
}
