/*
 * Keeps the four requests and turns each answer into a status line and whatever must follow it.
 * TakeAnswers runs on the answer events and also from OnFrame while a request is busy, so that one
 * without an answer is noticed too. Each of its blocks acts only if its own request has ended.
 */
using Qel;

namespace Selvane;

// Requests that charge somebody or spend the week's run, one of each kind at a time. Their answers are told on whatever page the player is.
public sealed partial class QelGuildHomePanel
{
    const string Silence = "No response from the server — please try again.";

    public GuildRequest Contribution { get; } = new();
    public GuildRequest Purchase { get; } = new();
    public GuildRequest Launch { get; } = new();
    public GuildRequest LaunchRank { get; } = new();

    /// <summary>The members that the player wants to send on the weekly expedition.</summary>
    public GuildLineup Lineup { get; } = new();

    /// <summary>The names that kept the last expedition from starting.</summary>
    public IReadOnlyList<string> Hindered { get; private set; } = [];

    /// <summary>
    /// Keeps OnFrame looking for answers, and makes IsRefusalAwaited take an error as being about
    /// this window.
    /// </summary>
    bool IsWaiting => Contribution.IsBusy || Purchase.IsBusy || Launch.IsBusy || LaunchRank.IsBusy;

    void TakeAnswers()
    {
        // A null answer means that none came, and is told as Silence; the same holds for the
        // purchase and the launch below.
        if (Contribution.Ended(out var gift))
        {
            if (gift?.RejectKey == "GuildObjStale") Guild.RequestObjectives();
            Tell(gift is null ? Silence : gift.Outcome switch
            {
                "CREDITED" => $"Contributed {QelNum.N(gift.Charged)} to the exam.",
                "CLAMPED" => $"Contributed {QelNum.N(gift.Charged)} — the objective is now full.",
                "DUPLICATE" => "Already recorded — no double charge.",
                _ => ContributionRefusal(gift.RejectKey),
            });
        }
        if (Purchase.Ended(out var bought))
        {
            var isBought = bought?.Outcome == "PURCHASED";
            // Asks for the shop again after a purchase, and after a refusal whose key says that
            // the offers shown are out of date.
            if (isBought || GuildPurchase.IsStale(bought?.RejectKey ?? "")) Guild.RequestShop();
            Tell(bought is null ? Silence : isBought ? "Purchased." : PurchaseRefusal(bought.RejectKey));
        }
        if (Launch.Ended(out var start))
        {
            var isLaunched = start?.Outcome == "LAUNCHED";
            // The picks are kept after a refusal or silence, so the player can change the lineup
            // and try again.
            if (isLaunched) Lineup.Clear();
            // The names come as one string: "A, B," gives A and B, without blanks or empty
            // entries. A launch or silence leaves nobody marked.
            Hindered = isLaunched || start is null
                ? []
                : start.BadNames.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
            Tell(start is null ? Silence : isLaunched ? "Expedition confirmed — entering the dungeon."
                : GuildExpedition.RejectText(start.RejectKey, start.BadNames));
        }
        // Success empties the line. Everything else, silence included, gets the same words.
        if (LaunchRank.Ended(out var change)) Tell(change?.Outcome == "RANK_SET" ? "" : "That permission change didn't go through.");
    }

    /// <summary>
    /// The line is set even while the window is closed; Refresh fills a page only if it is open.
    /// </summary>
    void Tell(string outcome)
    {
        Status(outcome);
        Refresh();
    }

    /// <summary>
    /// A key not listed gets the general words. For GuildObjStale, TakeAnswers has already asked
    /// for the objectives again.
    /// </summary>
    static string ContributionRefusal(string key) => key switch
    {
        "GuildObjLocked" => "That exam isn't unlocked yet.",
        "GuildObjNotActive" => "That objective isn't the active one.",
        "GuildObjPaused" or "GuildObjClosed" => "Contributions are paused right now.",
        "GuildObjInvalidQty" => "Enter a valid amount.",
        "GuildObjContribCapped" => "You've hit today's contribution cap.",
        "GuildObjStale" => "The exam moved on — refreshing…",
        "GuildObjFull" => "That objective is already complete.",
        _ => "That contribution didn't go through.",
    };

    static string PurchaseRefusal(string key) => key switch
    {
        "GuildShopLocked" => "The guild shop isn't unlocked yet.",
        "GuildShopOfferInvalid" => "That offer changed — refreshing the shop.",
        "GuildShopClosed" => "The guild shop is closed right now.",
        "insufficient_funds" => "Not enough currency for that.",
        "insufficient_space" => "No inventory space for that.",
        _ => "That purchase didn't go through.",
    };
}
