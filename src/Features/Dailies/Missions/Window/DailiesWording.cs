/*
 * Turns numbers, dates and the server's reason codes into text for the dailies. Reasons are
 * matched as exact strings, and one without an arm of its own ends in a general sentence that
 * quotes it escaped. No state is kept here, but ServerDay depends on the running clock and
 * PluralOfName on the current language.
 */
namespace Qel;

/// <summary>How the dailies write numbers, and what they say to each answer of the server.</summary>
public static class DailiesWording
{
    /// <summary>
    /// WheelTurns compares a spin's reason with this too, so it must stay the exact word the server
    /// sends.
    /// </summary>
    public const string Mailed = "InventoryFullMailed";

    public static string Amount(long n) => $"{n:#,0}";

    /// <summary>
    /// 9,999 keeps its digits, 12,345 becomes 12.3K and 2,500,000 becomes 2.5M. Negative numbers
    /// fall into the first arm and are written in full.
    /// </summary>
    public static string Short(long n) => n switch
    {
        < 10_000 => $"{n:N0}",
        < 1_000_000 => $"{n / 1e3:0.#}K",
        < 1_000_000_000 => $"{n / 1e6:0.#}M",
        _ => $"{n / 1e9:0.#}B",
    };

    /// <summary>
    /// A name that already ends in "s" or "S" stays as it is; otherwise trailing spaces go before
    /// the "s" is added, so "Token " with 3 gives "Tokens".
    /// </summary>
    public static string Plural(string name, long n) =>
        n == 1 || name.Length == 0 || name.TrimEnd().EndsWith("s", StringComparison.OrdinalIgnoreCase) ? name : name.TrimEnd() + "s";

    /// <summary>The same for a name that comes in the player's language: only English puts an "s" behind it.</summary>
    public static string PluralOfName(string name, long n) => Translations.Current == Translations.English ? Plural(name, n) : name;

    /// <summary>"x3", and nothing for one.</summary>
    public static string Times(int count) => count >= 2 ? $"x{count}" : "";

    /// <summary>"3 x Small Amrita".</summary>
    public static string Several(int count, string name) => count >= 2 ? $"{count} x {name}" : name;

    /// <summary>"Small Amrita x3".</summary>
    public static string Counted(string name, int count) => count >= 2 ? $"{name} x{count}" : name;

    /// <summary>The server's date as it is by now.</summary>
    public static string ServerDay(DailiesSnapshot snapshot)
    {
        // Milliseconds since the Unix epoch, shifted to the server's zone and moved on by the time
        // since receipt. With an offset of 60 minutes and 90 seconds gone by, 3,690,000 is added
        // to utc.
        var ms = snapshot.utc + snapshot.tzOffsetMin * 60_000.0 + (Clock.RealTime - snapshot.receivedAt) * 1000;
        // AddMilliseconds throws beyond the range of DateTime, so a value outside it yields a
        // dash.
        var isADate = ms >= DateTimeOffset.MinValue.ToUnixTimeMilliseconds() && ms < DateTimeOffset.MaxValue.ToUnixTimeMilliseconds();
        return isADate ? DateText.Day(DateTime.UnixEpoch.AddMilliseconds(ms), "ddd, MMM d") : "—";
    }

    /// <summary>
    /// Arms are tried from the top, so one that names a verb has to stand before the "_" arm of the
    /// same reason.
    /// </summary>
    public static string Sentence(DailiesResult result, int minLevel) => (result.reason, result.verb) switch
    {
        ("Ok", "claimMission") => "Reward claimed. Points added to your weekly chest.",
        ("Ok", "reroll") => "Mission rerolled.",
        ("Ok", "claimChest") => "Chest claimed.",
        ("Ok", "claimCalendar") => $"Day {result.slot} claimed.",
        ("Ok", _) => "Done.",
        ("NotReady", _) => "Dailies are still loading. Try again shortly.",
        ("AlreadyRerolled", _) => "You have already used today's reroll.",
        ("BadSlot", _) => "That mission is gone — refreshing.",
        ("LevelLocked", _) => $"Dailies open at level {minLevel}.",
        ("NotComplete", "claimChest") => "Not enough points for that chest yet.",
        ("NotComplete", _) => "That mission is not finished yet.",
        ("NoFunds", _) => "You cannot afford that.",
        (Mailed, _) => "Your bag was full — the reward went to your mail.",
        ("Disabled", _) => "This is not open yet.",
        ("TooFast", _) => "Slow down a moment.",
        ("NotToday", _) => "Today's reward is already claimed. Come back after the reset.",
        ("NoSpinItem", _) => "You have no spin token.",
        ("AlreadyClaimed", "claimCalendar") => "Today's reward was already claimed on this account.",
        ("AlreadyClaimed", _) => "Already claimed.",
        _ => $"Something went wrong ({RichText.Escape(result.reason)}).",
    };

    /// <summary>
    /// A spin has its own sentences because the same reason means something else here:
    /// "AlreadyClaimed" is about the free spin.
    /// </summary>
    public static string SpinSentence(string reason, int minLevel) => reason switch
    {
        "AlreadyClaimed" => "Your free spin is used — it comes back at the reset.",
        "NoSpinItem" => "You have no spin token.",
        "NoFunds" => "You cannot afford another spin.",
        "Disabled" => "Token spins are closed.",
        "NotReady" => "The wheel has no prizes yet.",
        "LevelLocked" => $"The wheel opens at level {minLevel}.",
        _ => $"The wheel would not turn ({RichText.Escape(reason)}).",
    };
}
