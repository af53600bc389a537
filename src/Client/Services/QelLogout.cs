using Selvane;

namespace Qel;

/// <summary>The wait between asking to log out and being let go. There is one, whichever window began it or shows it.</summary>
[Service]
public sealed class QelLogout : ListeningComponent
{
    sealed class Wait
    {
        public bool IsPending;
        /// <summary>In unscaled time.</summary>
        public double AskedAt = Clock.UnscaledTime;
        /// <summary>In unscaled time; null until the server has told it.</summary>
        public double? EndsAt;
        /// <summary>In unscaled time: until then, what the server tells may be its answer to what was cancelled.</summary>
        public double DeafUntil;
    }

    const float LongestAnswerSeconds = 5;

    /// <summary>Waited for as long as the server has named no time, which it may never do.</summary>
    const float UsualSeconds = 10;

    /// <summary>The server has refused the logout or called it off, as it does in a fight.</summary>
    public const string CalledOff = "LOGOUT_CALLED_OFF";

    /// <summary>What the player is told then. The chat, where the server says why, lies behind the window that asked.</summary>
    public static string WordOfCallingOff => IsFighting ? "You cannot log out during a fight." : "The logout was called off.";

    static readonly PerCharacter<Wait> wait = new();

    public static bool IsPending => wait.Value.IsPending;

    /// <summary>In whole seconds; null while the server has named no time.</summary>
    public static int? SecondsLeft => wait.Value.EndsAt is { } end ? (int)Math.Ceiling(Math.Max(0, end - Clock.UnscaledTime)) : null;

    /// <summary>The seconds for a box to count down; null while nobody waits.</summary>
    public static int? Countdown => !IsPending ? null : SecondsLeft ?? (int)Math.Max(0, wait.Value.AskedAt + UsualSeconds - Clock.UnscaledTime);

    public static void Request()
    {
        if (IsPending || !QelSafeClient.HasPlayer) return;
        wait.Value = new() { IsPending = true };
        NetworkAPI.SendRequest("sv.LOGOUT_REQUEST");
    }

    public static void Cancel()
    {
        if (!IsPending) return;
        wait.Value = new() { DeafUntil = SecondsLeft is null ? Clock.UnscaledTime + LongestAnswerSeconds : 0 };
        if (QelSafeClient.HasPlayer) NetworkAPI.SendRequest("sv.CANCEL_LOGOUT_REQUEST");
    }

    /// <summary>Ends the waiting, when the server knows already that nobody leaves.</summary>
    public static void CallOff()
    {
        if (!IsPending) return;
        wait.Value = new();
        SelvaneEventSystem.DispatchEvent(CalledOff);
    }

    protected override void Listen(Wiring wiring) => wiring.Reply("logout_timer", OnLogoutTimer);

    /// <summary>Nothing but the player's own no, a fight or a server without an answer ends the wait; no journey does.</summary>
    protected override void OnFrame()
    {
        if (!IsPending) return;
        // Nobody leaves out of a fight. Not every server says so.
        if (IsFighting)
        {
            CallOff();
        }
        else if (SecondsLeft is null && Clock.UnscaledTime >= wait.Value.AskedAt + UsualSeconds)
        {
            Cancel();
            SelvaneEventSystem.DispatchEvent(CalledOff);
        }
    }

    static bool IsFighting => QelSafeClient.Player?.CheckBooleanProperty("combatstate") is true;

    static void OnLogoutTimer(ReplyReader reply)
    {
        var seconds = reply.Int("timer", fallback: -1);
        // The server may begin it, too.
        if (seconds > 0 && QelSafeClient.HasPlayer && Clock.UnscaledTime >= wait.Value.DeafUntil) wait.Value.IsPending = true;
        if (!IsPending) return;
        if (seconds == 0) CallOff();
        else wait.Value.EndsAt = seconds > 0 ? Clock.UnscaledTime + seconds : null;
    }
}
