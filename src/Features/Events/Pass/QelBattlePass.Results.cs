/*
 * Turns the server's answers to claims and purchases into what the player reads, sees and hears.
 * ReadResult takes the verdict on an order and ReadReward the goods that were paid out; Watch
 * wires both to their replies. Neither touches levels, prices or the texts of taken rewards:
 * ReadState stores those, so a granted claim shows as taken once a state follows.
 */
using Selvane;

namespace Qel;

// What has come of a claim or a purchase.
public static partial class QelBattlePass
{
    const string Over = "This season has ended. You can still claim what you reached.";

    /// <summary>The sentence for a refusal; empty for what needs none.</summary>
    public static string Words(string reason, string detail)
    {
        // A detail that is no number counts as 0, which picks the sentence without a figure;
        // NoDovoz with 250 names the sum.
        var number = detail.AsLong() ?? 0;
        // An unlisted reason gives an empty text, which Say does not show.
        return reason switch
        {
            "NothingReady" => "Nothing to claim yet.",
            "BadCount" => "That many levels can't be bought right now.",
            "NoSeason" => "No season is running.",
            "NoDovoz" => number >= 1 ? $"You need {QelNum.N(number)} Dovoz." : "You don't have enough Dovoz.",
            "Failed" => detail is "gender" or "item"
                ? "This reward isn't ready yet. Try again later." : "Something went wrong. Nothing was lost; try again.",
            "AlreadyEmpowered" => "Your Empowered track is already open.",
            "NotForSale" => "That is not for sale right now.",
            "NotReached" => number >= 1 ? $"Reach level {number} first." : "Reach that level first.",
            "Disabled" => "The Battle Pass is not open yet.",
            "SeasonOver" => Over,
            "PriceChanged" => "The price changed. Check the new cost and try again.",
            "MaxLevel" => "No levels left to buy.",
            "NoPass" => "You have no Empowered Battle Pass.",
            "NotEmpowered" => "This reward needs the Empowered pass.",
            "AlreadyClaimed" => "Already claimed.",
            _ => "",
        };
    }

    static void ReadResult(ReplyReader reply)
    {
        var verb = reply.Text("verb");
        var reason = reply.Text("reason");
        var detail = reply.Text("detail");
        // The answer is not matched to a level, so it ends the wait of all claims at once.
        Mine.Claims.Clear();
        if (verb == "buylevels")
        {
            Mine.Buying.Land();
            Mine.IsPriceOutdated = reason == "PriceChanged";
            // The number ordered is kept only after a changed price, when the order is to be
            // offered again.
            if (!Mine.IsPriceOutdated) Mine.Ordered = 0;
        }
        if (!reply.Flag("ok"))
        {
            Say(Words(reason, detail));
            // No state has changed, but the reward is free again, so that "try again" can be followed.
            TellChanged();
        }
        else if (verb == "buylevels") QelUIAudio.Open();
        else if (verb == "empower") Say(detail == "dovoz" ? "The Empowered track is open." : $"Your {PassName} is active.");
    }

    static void ReadReward(ReplyReader reply)
    {
        foreach (var row in reply.Rows("n"))
        {
            // An item goes before a currency in the same row, and a quantity that is missing or
            // below 1 counts as 1.
            if (reply.Int($"item{row}") is > 0 and var item) QelOverlay.Received(item, Math.Max(1, reply.Int($"qty{row}", 1)));
            else if (reply.Int($"cur{row}") is > 0 and var currency)
                QelOverlay.ReceivedAmount(CurrencyName(currency),
                    reply.Long($"amt{row}"), SelvanePrefabManager.Instance?.GetCurrencyIconByID(currency));
        }
        if (reply.Long("mailed") is > 0 and var mailed) QelOverlay.ReceivedAmount(QelEvGift.Mailed, mailed, null);
        QelUIAudio.Open();
    }
}
