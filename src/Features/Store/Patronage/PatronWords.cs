/*
 * Turns seconds, counts and result codes into the texts a player reads. The methods keep no state
 * and depend only on their arguments, so the same input gives the same words.
 */
namespace Qel;

/// <summary>How the patronage window words times, counts and outcomes.</summary>
static class PatronWords
{
    public const string Nothing = "—";
    /// <summary>
    /// In seconds, and the divisors for Days and Short: 1,047,600 reads "12 DAYS" in one and "12d
    /// 3h" in the other. Anything from 1 to 59 seconds reads as one minute, so that time still left
    /// does not look like none.
    /// </summary>
    public const long Minute = 60, Hour = 3600, Day = 86_400;

    /// <summary>In the largest unit that fits, rounded down: "12 DAYS".</summary>
    public static string Days(long seconds) => seconds switch
    {
        < 1 => "0",
        >= Day => Counted(seconds / Day, "DAY", "DAYS"),
        >= Hour => Counted(seconds / Hour, "HOUR", "HOURS"),
        _ => $"{Math.Max(1, seconds / Minute)} MIN",
    };

    /// <summary>In two units: "12d 3h".</summary>
    public static string Short(long seconds) => seconds switch
    {
        < 1 => "0",
        >= Day => $"{seconds / Day}d {seconds % Day / Hour}h",
        >= Hour => $"{seconds / Hour}h {seconds % Hour / Minute}m",
        _ => $"{Math.Max(1, seconds / Minute)}m",
    };

    public static string Counted(long count, string one, string several) => $"{count} {(count == 1 ? one : several)}";

    /// <summary>
    /// An empty value and "-" both become the dash. A value such as "Every 7 days, by mail" is cut
    /// to "7 DAYS", whatever its case.
    /// </summary>
    public static string TileValue(string value) => value switch
    {
        "" or PatronOffer.Lacks => Nothing,
        _ when value.StartsWith("Every 7 days", StringComparison.OrdinalIgnoreCase) => "7 DAYS",
        _ => value.ToUpperInvariant(),
    };

    /// <summary>
    /// The detail is looked at before the verb, which counts only when the detail is neither of the
    /// two codes.
    /// </summary>
    public static string Success(string verb, string detail) => detail switch
    {
        "EXTEND" => "30 more days added.",
        "UPGRADE" => "Your VVIP month has started.",
        _ => verb == "claim" ? "Delivered." : "Your month has started. Welcome!",
    };

    /// <summary>
    /// Codes must match exactly, case included; an unknown one is shown as it came.
    /// </summary>
    public static string Refusal(string reason) => reason switch
    {
        "Disabled" => "VIP is not switched on yet.",
        "NoPass" => "No pass of that kind in your bag.",
        "LowerTier" => "A VVIP month is running. A VIP pass cannot be used under it; it stays in your bag.",
        "NothingDue" => "Nothing is due yet. The next chest comes when the week turns.",
        "Failed" => "That did not go through. If a pass was taken, a receipt exists - tell a GM.",
        _ => $"Refused: {reason}",
    };

    /// <summary>
    /// With 3 stacks, 1 purse and 2 mailed: "Your weekly chest arrived: 3 stacks and 1 purse; 2
    /// went to your mail because the bag was full."
    /// </summary>
    public static string Arrival(bool isWelcome, int stacks, int purses, int mailed) =>
        $"Your {(isWelcome ? "welcome" : "weekly")} chest arrived: {Counted(stacks, "stack", "stacks")}"
        + (purses > 0 ? $" and {Counted(purses, "purse", "purses")}" : "")
        + (mailed < 1 ? "." : $"; {mailed} went to your mail because the bag was full.");
}
