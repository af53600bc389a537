namespace Realm;

// What can be bought of a season: levels, and the paid track by a pass or by Dovoz. No price is taken that the buyer has not seen.
public sealed partial class BattlePass
{
    [Request(Subtype, "verb", "buylevels")]
    void SellLevels(Player player, Properties request) => Answer(player, request, mine =>
    {
        var levels = request.Number(0);
        var left = track.Length - LevelOf(mine);
        if (Now.IsOver) return ("SeasonOver", "");
        if (left < 1) return ("MaxLevel", "");
        if (levels < 1 || levels > left) return ("BadCount", "");
        var cost = levels * LevelPrice;
        if (request.Number(1) != cost) return ("PriceChanged", "");
        if (!Ledger.Deal().Take(player, Money, cost).Close()) return ("NoDovoz", $"{cost}");
        mine.Points += levels * PointsOfALevel;
        World.Raise(new Spent(player, Money, cost));
        return (Ok, "");
    });

    [Request(Subtype, "verb", "empower")]
    void Empower(Player player, Properties request) => Answer(player, request, mine =>
    {
        if (request.Word(0) != "dovoz") return UsePass(player, mine);
        if (ObjectionToPass(mine) is { } objection) return (objection, "");
        if (request.Number(1) != PassPrice) return ("PriceChanged", "");
        if (Begin(player, mine, Ledger.Deal().Take(player, Money, PassPrice)) is not Ok) return ("NoDovoz", $"{PassPrice}");
        World.Raise(new Spent(player, Money, PassPrice));
        return (Ok, "dovoz");
    });

    /// <summary>Out of the bags.</summary>
    [Use("Event Pass")]
    void Activate(Player player, Item item) => Answer(player, new() { ["verb"] = "empower" }, mine => UsePass(player, mine));

    (string Reason, string Detail) UsePass(Player player, Standing mine)
    {
        if (ObjectionToPass(mine) is { } objection) return (objection, "");
        if (Ledger.Count(player, pass.Name) < 1) return ("NoPass", "");
        return (Begin(player, mine, Ledger.Deal().Take(player, pass.Name)), "");
    }

    string? ObjectionToPass(Standing mine) => Now.IsOver ? "SeasonOver" : mine.IsEmpowered ? "AlreadyEmpowered" : null;

    /// <summary>The gifts of the pass come at once, in the same deal as its price.</summary>
    string Begin(Player player, Standing mine, Deal price)
    {
        if (Good.Deliver(player, price, gifts, Ledger) is not { } reward) return "Failed";
        mine.IsEmpowered = true;
        player.Tell("qelBattlePass.reward", reward);
        return Ok;
    }
}
