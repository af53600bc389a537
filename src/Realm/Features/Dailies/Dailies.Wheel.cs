/*
 * Turns a wheel of prizes for an account, once a day for nothing and otherwise for a token. Spin
 * settles beforehand whether the turn is paid and guaranteed, Turn checks it, picks a prize, pays
 * and records it, and Spin then sends the result and a fresh snapshot. Free turns neither raise
 * nor reset the count towards the guarantee, even when they win a legendary prize. ListPrizes
 * sends the prizes in the order by which the result's prize index counts.
 */
namespace Realm;

// The wheel: a free turn a day for each account, and turns for a token, of which every so many is legendary for certain.
public sealed partial class Dailies
{
    [Saved("wheel")]
    sealed record Fortune
    {
        /// <summary>
        /// The day key of the last free turn. Any other day than today means that one is open.
        /// </summary>
        public int FreeTurnDay { get; set; }
        /// <summary>The token turns since the last legendary prize.</summary>
        public int Pity { get; set; }
        public int Turns { get; set; }
    }

    sealed record Prize(int Id, string Name, string Tier, int Odds, DailyGift Gift)
    {
        public bool IsLegendary => Tier == "legendary";
    }

    readonly Prize[] prizes;
    readonly int token;

    int Guarantee => Data.Int("guarantee");

    Prize ReadPrize(Definition entry)
    {
        var gift = new DailyGift(entry, World.Book);
        // Builds the name from the goods, leaving out a count of 1, as in "500 Verida + Lamp". A
        // prize of experience alone gets an empty name.
        var name = string.Join(" + ", gift.Goods.Select(static good => good.Count > 1 ? $"{good.Count:N0} {good.Name}" : good.Name));
        return new(entry.Id, name, entry.Text("tier", "common"), entry.Int("odds"), gift);
    }

    /// <inheritdoc cref="WriteMissions"/>
    int WriteWheel(Player player, Properties snapshot)
    {
        var mine = player.Account.State<Fortune>();
        snapshot["spinPaidItem"] = token;
        snapshot["spinPaidCurrency"] = 0;
        snapshot["spinPaidCost"] = 0L;
        snapshot["spinPityCount"] = mine.Pity;
        snapshot["spinPityN"] = Guarantee;
        snapshot["spinTotal"] = mine.Turns;
        snapshot["spinPrizeCount"] = prizes.Length;
        snapshot["spinFreeAvailable"] = Flag(mine.FreeTurnDay != DayKey);
        // Just the free turn counts as a waiting reward. Tokens in the bag do not raise the badge.
        return Flag(mine.FreeTurnDay != DayKey);
    }

    [Request(Subtype, "verb", "spinPrizes")]
    void ListPrizes(Player player)
    {
        var list = new Properties { ["numPrizes"] = prizes.Length };
        foreach (var (row, prize) in prizes.Index())
        {
            list[$"p{row}Id"] = prize.Id;
            list[$"p{row}Name"] = prize.Name;
            list[$"p{row}Tier"] = prize.Tier;
            list[$"p{row}OddsBp"] = prize.Odds;
            prize.Gift.WriteTo(list, $"p{row}", "Count");
        }
        player.Tell("qelDaily.spinPrizes", list);
    }

    [Request(Subtype, "verb", "spin")]
    void Spin(Player player, Properties request)
    {
        var mine = player.Account.State<Fortune>();
        var isPaid = request.Find<string>("data") == "paid";
        // The one added is the turn about to be made: with a guarantee of 50, a count of 49 makes
        // this the fiftieth. It must be settled before Turn, which changes the count.
        var isGuaranteed = isPaid && mine.Pity + 1 >= Guarantee;
        // A refused turn brings no prize, so the result carries -1 for its id and index and
        // reports no guaranteed hit.
        var (reason, prize) = Turn(player, mine, isPaid, isGuaranteed);
        player.Tell("qelDaily.spinResult", new()
        {
            ["ok"] = Flag(prize is not null), ["paid"] = Flag(isPaid), ["reason"] = reason,
            ["prizeId"] = prize?.Id ?? -1, ["prizeIndex"] = Array.IndexOf(prizes, prize),
            ["prizeName"] = prize?.Name ?? "", ["prizeTier"] = prize?.Tier ?? "",
            ["pityCount"] = mine.Pity, ["pityHit"] = Flag(isGuaranteed && prize is not null),
        });
        Show(player);
    }

    (string Reason, Prize? Won) Turn(Player player, Fortune mine, bool isPaid, bool isGuaranteed)
    {
        if (Hindered(player, SpinPage) is { } hindrance) return (hindrance, null);
        if (!isPaid && mine.FreeTurnDay == DayKey) return ("AlreadyClaimed", null);
        // Asked before the draw, so that a turn without a token takes nothing from the dice.
        if (isPaid && Ledger.Count(player, Data.Text("token")) < 1) return ("NoSpinItem", null);

        // A guaranteed turn gives the first legendary prize in the file's order without a roll.
        // The file must hold one, or First throws.
        var prize = isGuaranteed ? prizes.First(static one => one.IsLegendary) : Draw();
        // Token and gift share one deal, so a gift that cannot be delivered does not cost the
        // token.
        var reason = Pay(player, prize.Gift, isPaid ? Ledger.Deal().Take(player, Data.Text("token")) : null);
        if (!IsGranted(reason)) return (reason, null);
        // Recorded after payment, so a refused turn uses up neither the free turn nor progress to
        // the guarantee.
        if (isPaid) mine.Pity = prize.IsLegendary ? 0 : mine.Pity + 1;
        else mine.FreeTurnDay = DayKey;
        mine.Turns++;
        Advance(player, Spins);
        return (reason, prize);
    }

    Prize Draw()
    {
        // The odds are weights against their own sum. With 50, 30 and 20, a roll of 60 leaves 10
        // after the first prize and falls below zero at the second, which wins.
        var roll = World.Dice.Between(1, prizes.Sum(static prize => prize.Odds));
        return prizes.First(prize => (roll -= prize.Odds) <= 0);
    }

    /// <summary>Sets the count towards the guarantee.</summary>
    [Practice("wheel")]
    void SetPity(Player player, int count)
    {
        // Stops one short of the guarantee, where the next paid turn is certain.
        player.Account.State<Fortune>().Pity = Math.Clamp(count, 0, Guarantee - 1);
        Show(player);
    }
}
