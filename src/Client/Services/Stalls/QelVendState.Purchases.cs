/*
 * Sends purchases and licence refunds to the stall office and applies its answers. Buy and Redeem
 * both go through Order, which allows one request at a time; OnVendResult then ends the wait and
 * either reports the refusal or books what was bought. Answers about opening a stall arrive by the
 * same message and are handed on to OnOpenAnswer.
 */
using System.Diagnostics.CodeAnalysis;
using Selvane;

namespace Qel;

// More room, skins, and money for old licences; and the server's answers to all requests.
public static partial class QelVendState
{
    /// <summary>The old stall licences, which the stall office buys back.</summary>
    public static readonly IReadOnlySet<int> RefundableTemplates = new HashSet<int> { 501489, 501704, 502233, 502234, 503778, 502037, 502076 };

    /// <summary>
    /// Shared by purchases and refunds, so either one blocks the other until it is answered or
    /// given up.
    /// </summary>
    static readonly InFlight<string> order = new(WatchSeconds);

    public static bool BuyingNow => order.IsBusy;

    /// <param name="what">"slots", with the id "pack"; or "skin", with that of a skin.</param>
    public static bool Buy(string what, string? id, [NotNullWhen(false)] out string? refusal) =>
        Order(new() { ["verb"] = "buy", ["what"] = what, ["id"] = id ?? "" },
            "One purchase at a time.", "Asking the stall master…", out refusal);

    public static bool Redeem(int templateId, [NotNullWhen(false)] out string? refusal) =>
        Order(new() { ["verb"] = "redeem", ["item"] = templateId }, "One request at a time.", "Asking the stall office…", out refusal);

    static bool Order(Dictionary<string, EncodedValue> request, string whileBusy, string asking, [NotNullWhen(false)] out string? refusal)
    {
        // The first reason that applies wins: a request still running, then one held up, then no
        // player. Null means that the request may go out, and it is the only case in which Order
        // returns true.
        refusal = BuyingNow ? whileBusy : order.IsHeldUp ? InFlight.HeldUp : QelSafeClient.HasPlayer ? null : "Not connected.";
        if (refusal is not null) return false;
        order.Begin(asking, silent: static () => Fail("The stall office did not answer. Try again in a moment."));
        NetworkAPI.SendRequest(VendMessage, request);
        Announce(asking);
        return true;
    }

    public static void OnVendResult(ReplyReader reply)
    {
        var verb = reply.Text("verb");
        // Any other verb, a missing one included, is treated as the answer to an opening and
        // leaves the order untouched.
        if (verb is not ("buy" or "redeem"))
        {
            OnOpenAnswer(reply);
            return;
        }
        // Comes before the check of the answer, so that a refusal also frees the way for the next
        // request.
        order.Land();
        if (!IsGranted(reply))
        {
            Fail(Reason(reply.Text("reason"), verb == "buy" ? "The purchase was refused." : "The licence was not redeemed."));
            return;
        }
        QelUIAudio.Coin();
        Announce(verb == "buy" ? TakeDelivery(reply) : Refund(reply["amount"].ToLong()));
    }

    static string TakeDelivery(ReplyReader reply)
    {
        var what = reply.Text("what");
        if (what == "skin" && reply.Text("id") is { Length: > 0 } id) Mine.OwnedSkins.Add(id);
        // The server's figure is the new total, not an increase. If it is missing or below 1, one
        // SlotPack is added to what is owned; MaxSlots caps both.
        if (what == "slots") Mine.OwnedSlots = Math.Min(reply["slots"].ToInt() is >= 1 and var told ? told : OwnedSlots + SlotPack, MaxSlots);
        return what == "skin" ? "The new stall skin is yours." : "Your stall has more room now.";
    }

    /// <summary>
    /// An amount below 1 is not shown, and the player only hears that the licence was redeemed.
    /// </summary>
    static string Refund(long amount) =>
        amount >= 1 ? $"The stall office paid {QelNum.N(amount)} Verida for the licence." : "The licence was redeemed.";

    static bool IsGranted(ReplyReader reply) => IsTrue(reply, "ok");

    /// <summary>
    /// Text that is missing or is not a boolean word counts as false, so "1" does not pass for a
    /// yes.
    /// </summary>
    static bool IsTrue(ReplyReader reply, string key) => bool.TryParse(reply.Text(key), out var flag) && flag;

    /// <summary>The player's words for a refusal. One that this client does not know stays visible behind the fallback.</summary>
    public static string Reason(string? key, string fallback) => key switch
    {
        null or "" => fallback,
        "instance" => "Stalls cannot be opened here.",
        "error" => "The stall service hit an error. Try again in a moment.",
        "limit" => "You already have a stall standing. Close it first.",
        "skin" => "That stall skin is not yours yet.",
        "disabled" => "The stall service is switched off on this server.",
        "funds" => "You do not have enough Dovoz.",
        "cooldown" => "Too soon. Wait a moment before asking again.",
        "level" => "You are not yet high enough level to open a stall.",
        "item" => "The stall office does not buy that, or it is not in your bag.",
        "dead" => "You cannot open a stall while fallen.",
        "ceiling" => "Your Verida would pass 2,000,000,000. Spend some first.",
        "tickets" => "Not enough Vend Skin Tickets in your bag.",
        "verb" => "The stall service did not understand the request.",
        "owned" => "You already own that.",
        _ => $"{fallback} ({key})",
    };
}
