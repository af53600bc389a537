using static Qel.KitElements;
using static Qel.QelEventFeed;
using static Qel.RewardPieces;

namespace Qel;

/// <summary>The tokens of an event and their worth at the forge; and the strip above all trades, with how many the player has.</summary>
sealed class TokenPage(AlmanacStage stage, EventWells wells, GiftPage gifts)
{
    /// <summary>The reward for so many tokens.</summary>
    public sealed record Mark(long Cost, Reward? Reward);

    /// <param name="next">Stands before the cost of the first that is out of reach.</param>
    /// <param name="all">Stands there when none is.</param>
    public void PaintStrip(Ev one, IEnumerable<Mark> rewards, long have, string next, string all)
    {
        Mark[] marks = [.. rewards.OrderBy(static mark => mark.Cost)];
        var ahead = Array.Find(marks, mark => mark.Cost > have);
        var right = marks.Length == 0 ? "" : ahead is null ? all : $"{next} {QelNum.N(ahead.Cost)}";
        var face = Icon(new() { item = one.token }, "epr__face");
        var fill = Group("rw-pb__f");
        fill.FillTo(Filled(marks, have), 1);

        stage.Progress.Refill(
            Group("epr__head",
                face, Words(QelNum.N(have), "epr__v num"), Words(Capitals(TokenWords(one)), "epr__k"),
                Spacer(), Words(right, "epr__lv")),
            Group("epr__strip",
                Group("rw-pb epr__line", fill),
                Group("epr__cols", marks.Select(mark => Group("epr__col",
                    Group("epr__dia").With("epr__dia--on", mark.Cost <= have),
                    wells.Well(mark.Reward, $"TRADE {QelNum.N(mark.Cost)}", extra: "ew--sm"),
                    Words(AlmanacTexts.Short(mark.Cost), "epr__dian num"))))));
        stage.Progress.Displayed = true;
    }

    /// <summary>The marks stand at equal distances, whatever they cost.</summary>
    public static float Filled(IReadOnlyList<long> costs, long have)
    {
        var reached = costs.TakeWhile(cost => cost <= have).Count();
        if (costs.Count == 0 || reached == costs.Count) return costs.Count == 0 ? 0 : 1;
        var before = reached == 0 ? 0 : costs[reached - 1];
        return (reached + Maths.Clamp01((have - before) / (float)Math.Max(1, costs[reached] - before))) / costs.Count;
    }

    static float Filled(Mark[] marks, long have) => Filled([.. marks.Select(static mark => mark.Cost)], have);

    static string TokenName(Ev one)
    {
        var labelled = one.rewards.Find(reward => reward.item == one.token && reward.label.Length > 0);
        return Either(ItemName(one.token), Either(labelled?.label, "Token"));
    }

    /// <summary>More than one of them.</summary>
    public static string TokenWords(Ev one) => TokenName(one) is var name && name.EndsWith('s') ? name : name + "s";

    /// <summary>Lists the tokens' rewards at the forge, where there is no exchange for them.</summary>
    public void StageTiers(Ev one, Action? go)
    {
        var have = QelAlmanacWindow.Src.Have(one.token);
        var tiers = one.tiers.Where(static tier => tier.count > 0).OrderBy(static tier => tier.count).ToArray();
        var marks = tiers.Select(static tier => new Mark(tier.count, tier.rewards.FirstOrDefault()));
        PaintStrip(one, marks, have, next: "NEXT TIER", all: "EVERY TIER OPEN");
        stage.Section("TRADE AT THE FORGE");
        if (EventDoors.GiftCode(one).Length > 0) gifts.GiftCards(one);
        foreach (var tier in tiers)
        {
            var cost = QelNum.N(tier.count);
            var title = Either(tier.label, $"Trade {cost} {TokenWords(one)}: choose one");
            var pays = tier.rewards.Where(static reward => reward.Pays).Select(reward => wells.Well(reward, $"TRADE {cost}"));
            var card = TaskCards.TaskCard(title, pays, CardEnd.Go(go), have, tier.count);
            stage.Cards.Add(card.With("k-card--on", have >= tier.count));
        }
    }
}
