/*
 * Holds the pending requests and turns their ends into messages. Contribute starts the
 * contribution here with Begin, and TakeAnswers asks every request through Ended whether it is
 * over. Tell then picks the text for success, refusal or silence and refreshes the window. A new
 * kind of request needs its own field and its own block in TakeAnswers, or its answer would go
 * unreported.
 */
namespace Qel;

// Requests that are charged or spent, one of each kind at a time. Their answers are told also while the window is closed.
public sealed partial class QelAshramWindow
{
    const string Silence = "No answer from the server - try again.";

    /// <summary>
    /// Separate objects, so one kind that waits does not hold up the others.
    /// </summary>
    readonly GuildRequest contribution = new(), launch = new(), purchase = new(), launchRank = new();

    void TakeAnswers()
    {
        // The message names the amount charged in the answer, not the one asked for, as the two
        // can differ. An outcome not listed gives null and is told as a refusal.
        if (contribution.Ended(out var gift)) Tell(gift, gift?.Outcome switch
        {
            "CREDITED" => $"Contributed {N(gift.Charged)} to the exam.",
            "CLAMPED" => $"Contributed {N(gift.Charged)} - the objective is now full.",
            "DUPLICATE" => "That contribution was already counted.",
            _ => null,
        }, static answer => ObjReject(answer.RejectKey));

        if (launch.Ended(out var start))
        {
            // Only a launch that went through empties the lineup; after a refusal or silence the
            // chosen members stay for another try. It comes before Tell, whose Refresh then shows
            // the result.
            if (start?.Outcome == "LAUNCHED") lineup.Clear();
            Tell(start, start?.Outcome == "LAUNCHED" ? "Expedition confirmed - entering the dungeon." : null,
                static answer => GuildExpedition.RejectText(answer.RejectKey, answer.BadNames));
        }

        if (launchRank.Ended(out var change))
            Tell(change, change?.Outcome == "RANK_SET" ? "" : null, static _ => "That launch-permission change did not go through.");

        if (purchase.Ended(out var bought))
        {
            Tell(bought, bought?.Outcome == "PURCHASED" ? "Purchased." : null, static answer => ShopReject(answer.RejectKey));
            // The shop is asked for again after a purchase, and after a refusal that IsStale
            // recognises. A missing answer passes an empty key.
            if (bought?.Outcome == "PURCHASED" || GuildPurchase.IsStale(bought?.RejectKey ?? "")) Src.RequestShop();
        }
    }

    /// <param name="good">Null for a refusal; empty when the page itself shows what has changed.</param>
    void Tell(QelGuildAnswer? answer, string? good, Func<QelGuildAnswer, string> refusal)
    {
        // Three cases: an empty text says nothing, a text is told as success, and null is told as
        // bad. For null, a missing answer gives Silence, so the refusal function only ever gets an
        // answer that is there and can read its key without a test.
        if (good != "") Say(good ?? (answer is null ? Silence : refusal(answer)), isBad: good is null);
        Refresh();
    }

    /// <summary>
    /// An empty key gets the plain sentence, while an unknown one is shown in brackets so that a
    /// player can report it. ShopReject leaves unknown keys out.
    /// </summary>
    static string ObjReject(string key) => key switch
    {
        "GuildObjClosed" => "That objective is not taking contributions right now.",
        "GuildObjTierMismatch" or "GuildObjStale" => "The exam moved on - refreshing.",
        "insufficient_funds" => "Not enough to contribute that.",
        "insufficient_items" => "You do not hold enough of that item.",
        "" => "That contribution did not go through.",
        _ => $"That contribution did not go through ({key}).",
    };

    static string ShopReject(string key) => key switch
    {
        "GuildShopLocked" => "The ashram store is not unlocked yet.",
        "GuildShopOfferInvalid" => "That offer changed - refreshing the store.",
        "GuildShopClosed" => "The ashram store is closed right now.",
        "insufficient_funds" => "Not enough currency for that.",
        "insufficient_space" => "No bag space for that.",
        _ => "That purchase did not go through.",
    };
}
