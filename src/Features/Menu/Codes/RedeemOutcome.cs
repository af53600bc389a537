/*
 * Turns the web site's answer to a code into a verdict and one sentence. Of settles an unreachable
 * server and refused access by status alone, then reads the body; the server's own message wins
 * over the sentences here, and ReasonText fills in when a rejection came without one.
 */
namespace Qel;

/// <summary>The outcome of a code, in one sentence for the player.</summary>
sealed record RedeemOutcome(bool IsAccepted, string Sentence)
{
    public const string NotEnabled = "Redeem is not enabled on this server yet.";

    const string NotRecognised = "That code is not recognised. Codes are letters and numbers — check for a typo.";

    sealed class RedeemReply
    {
        public bool ok { get; set; }
        public string reason { get; set; } = "";
        public string message { get; set; } = "";
    }

    public static RedeemOutcome Of(WebAnswer answer)
    {
        if (answer.Status == 0) return new(false, "Could not reach the server. Your code has NOT been used — try again.");
        if (answer.Status is 401 or 403) return new(false, NotEnabled);
        // An unreadable body becomes an empty reply with ok false, so even status 200 is then a
        // rejection.
        if (!GameSite.TryRead(answer, out RedeemReply? reply, out _)) reply = new();

        var isAccepted = reply.ok && answer.Status is >= 200 and <= 299;
        if (reply.message.Length > 0) return new(isAccepted, reply.message);
        return new(isAccepted, isAccepted ? "Code redeemed. Check your mail for the reward." : ReasonText(reply.reason, answer.Status));
    }

    /// <summary>
    /// A known reason decides whatever the status; otherwise 404 gives the unrecognised code, 400
    /// the general refusal and 503 the server's trouble. Case and blanks around the reason do not
    /// matter.
    /// </summary>
    static string ReasonText(string reason, int status) => reason.Trim().ToLowerInvariant() switch
    {
        "fully_claimed" or "limit_reached" or "exhausted" or "claimed" => "This code has been fully claimed. It was limited.",
        "already_redeemed" or "redeemed" or "already_used" or "used" => "You have already redeemed this code.",
        "expired" => "This code has expired.",
        "ineligible" or "not_eligible" => "This code is not for your account.",
        "invalid" or "invalid_code" or "not_found" or "unknown" => NotRecognised,
        _ when status == 404 => NotRecognised,
        _ when status < 500 => "That code could not be redeemed.",
        _ => "The server could not process the code right now. Your code has NOT been used — try again.",
    };
}
