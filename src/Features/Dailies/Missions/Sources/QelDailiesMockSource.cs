/*
 * Plays the server's part in memory: it checks a claim, reroll or spin against its fields, changes
 * them and raises the answer before the call returns. Claims and rerolls run a Take method or
 * Replace, which returns a reason, and Answer turns that into a result followed by a fresh
 * snapshot. Spin does the same work by itself and raises its own kind of result. Rewards reach the
 * purse through Pay; items won are not kept. Subscribe before calling, since answers are not
 * stored.
 */
using BitOperations = System.Numerics.BitOperations;

namespace Qel;

/// <summary>Dailies without a server: a fixed sample state that follows the rules and answers at once. Its day never turns.</summary>
public sealed partial class QelDailiesMockSource : IDailiesSource
{
    const int Days = 30, Guarantee = 40, RerollCost = 10_000, SpinToken = 502394;
    const string Ok = "Ok";

    /// <summary>
    /// The fixed seed makes the wheel give the same series of prizes in each new instance.
    /// </summary>
    readonly Random rng = new(7);
    int weekPoints = 12, streak = 11, pity = 33, paidTokens = 3;
    bool rerollUsed, calClaimedToday, freeSpin = true;
    /// <summary>
    /// One bit for each claimed day, lowest first: 2047 has the eleven lowest bits set, which
    /// agrees with the streak of 11.
    /// </summary>
    long calMask = 2047, verida = 1_284_500, freebie = 42;

    public event Action<DailiesSnapshot>? OnSnapshot;
    public event Action<DailiesResult>? OnResult;
    public event Action<SpinResult>? OnSpinResult;
    public event Action<List<CalendarSlot>>? OnCalendarSlots;
    public event Action<List<SpinPrize>>? OnSpinPrizes;

    public bool WorldReady => true;
    public string PlayerName => "Ann";
    public int Level => 62;

    /// <summary>
    /// Serves both as a count and as the index of the next day. That holds because days are claimed
    /// in order, leaving no gap in the mask.
    /// </summary>
    int DaysClaimed => BitOperations.PopCount((ulong)calMask);

    public void Attach() { }
    public void Detach() { }

    public void RequestSnapshot() => OnSnapshot?.Invoke(Build());
    public void RequestCalendarSlots() => OnCalendarSlots?.Invoke([.. slots]);
    public void RequestSpinPrizes() => OnSpinPrizes?.Invoke([.. prizes]);

    public void ClaimMission(int slot) => Answer("claimMission", slot, TakeMission(slot));
    public void Reroll(int slot) => Answer("reroll", slot, Replace(slot));
    public void ClaimChest(int tier) => Answer("claimChest", tier, TakeChest(tier));
    /// <summary>
    /// Arguments are evaluated from left to right, so the day is read before TakeDay sets its bit:
    /// with 11 days claimed, the result names day 12.
    /// </summary>
    public void ClaimCalendar() => Answer("claimCalendar", DaysClaimed + 1, TakeDay());

    public void Spin(bool paid)
    {
        // A paid spin needs a token, a free one the unused free spin. A refusal changes nothing,
        // so no snapshot follows it.
        if (paid ? paidTokens < 1 : !freeSpin)
        {
            var reason = paid ? "NoSpinItem" : "AlreadyClaimed";
            OnSpinResult?.Invoke(new() { paid = paid, reason = reason, pityCount = pity, prizeId = -1, prizeIndex = -1 });
            return;
        }
        if (paid) (pity, paidTokens) = (pity + 1, paidTokens - 1);
        else freeSpin = false;

        // The count already includes this spin: at 39 before it, a paid spin reaches 40 and is
        // guaranteed. Free spins neither raise nor reset the count.
        var isGuaranteed = paid && pity >= Guarantee;
        var prize = isGuaranteed ? prizes.First(IsLegendary) : Draw();
        // Reset before the result is raised, so a paid legendary prize reports a pityCount of 0.
        if (paid && IsLegendary(prize)) pity = 0;
        Pay(prize.cur, prize.amt);
        OnSpinResult?.Invoke(new()
        {
            ok = true, paid = paid, reason = Ok, pityHit = isGuaranteed, pityCount = pity,
            prizeId = prize.id, prizeIndex = prizes.IndexOf(prize), prizeName = prize.name, prizeTier = prize.tier,
        });
        RequestSnapshot();
    }

    public string CurrencyName(int id) => currencyNames.GetValueOrDefault(id, $"Currency {id}");
    public string ItemName(int id) => id < 1 ? "" : itemNames.GetValueOrDefault(id, $"Item {id}");
    public Picture? CurrencyIcon(int id) => null;
    public Picture? ItemIcon(int id) => null;
    public long Wallet(int currencyId) => currencyId switch { DailyReward.Coins => verida, DailyReward.Tokens => freebie, _ => 0 };
    public int ItemCount(int itemId) => itemId == SpinToken ? paidTokens : 0;

    /// <summary>
    /// The lists are copied, but the chests in them are not: a later claim also shows in snapshots
    /// handed out before.
    /// </summary>
    DailiesSnapshot Build()
    {
        var snapshot = new DailiesSnapshot
        {
            missionsOn = true, calendarOn = true, spinOn = true, receivedAt = Clock.RealTime, minLevel = 60, level = Level,
            utc = 1788134400000, nextResetEpoch = 1788153420000, nextWeekResetEpoch = 1788411600000, resetHour = 4, tzOffsetMin = 480,
            dayKey = 20260910, weekKey = 202637, monthKey = 202609,
            daily = [.. daily], weekly = [.. weekly], chests = [.. chests], weekPoints = weekPoints,
            rerollUsed = rerollUsed, rerollCurrency = DailyReward.Coins, rerollCost = RerollCost,
            calMonthKey = 202609, calDays = Days, calMask = calMask, calNextSlot = Math.Min(Days, DaysClaimed + 1),
            calClaimedToday = calClaimedToday, calStreak = streak, calBestStreak = Math.Max(streak, 23), calTotal = 71,
            spinFreeAvailable = freeSpin, spinPaidItem = SpinToken, spinPityCount = pity, spinPityN = Guarantee,
            spinTotal = 58, spinPrizeCount = prizes.Count,
        };
        // Added after the snapshot is built, because CalClaimable is read from it.
        snapshot.badgeCount = daily.Concat(weekly).Count(static mission => mission.Claimable)
            + chests.Count(chest => !chest.claimed && chest.tier <= weekPoints) + (snapshot.CalClaimable ? 1 : 0) + (freeSpin ? 1 : 0);
        return snapshot;
    }

    void Answer(string verb, int slot, string reason)
    {
        // The caller has changed the state by now, as the reason is computed as an argument.
        // Listeners hear the result first, then the snapshot that shows its effect.
        OnResult?.Invoke(new() { verb = verb, slot = slot, reason = reason, ok = reason == Ok });
        RequestSnapshot();
    }

    string TakeMission(int slot)
    {
        if (daily.Concat(weekly).FirstOrDefault(one => one.slot == slot) is not { } mission) return "BadSlot";
        if (mission.claimed) return "AlreadyClaimed";
        if (!mission.Complete) return "NotComplete";
        mission.claimed = true;
        // These points are what opens the chests, daily and weekly missions alike.
        weekPoints += mission.points;
        Pay(mission.cur, mission.amt);
        return Ok;
    }

    string Replace(int slot)
    {
        var place = daily.FindIndex(mission => mission.slot == slot);
        if (place < 0) return "BadSlot";
        if (daily[place].claimed) return "AlreadyClaimed";
        if (rerollUsed) return "AlreadyRerolled";
        if (verida < RerollCost) return "NoFunds";
        // Reached only after the checks above, so a refused reroll costs nothing and leaves the
        // single reroll unused.
        rerollUsed = true;
        verida -= RerollCost;
        daily[place] = Replacement(slot);
        return Ok;
    }

    string TakeChest(int tier)
    {
        if (chests.Find(one => one.tier == tier) is not { } chest) return "BadSlot";
        if (chest.claimed) return "AlreadyClaimed";
        if (weekPoints < tier) return "NotComplete";
        chest.claimed = true;
        Pay(chest.cur, chest.amt);
        return Ok;
    }

    string TakeDay()
    {
        if (calClaimedToday) return "NotToday";
        if (DaysClaimed >= Days) return "AlreadyClaimed";
        // Must come before the mask changes, since DaysClaimed is computed from it. With 11 days
        // claimed, index 11 is day 12, and setting bit 11 turns 2047 into 4095.
        Pay(slots[DaysClaimed].cur, slots[DaysClaimed].amt);
        calClaimedToday = true;
        calMask |= 1L << DaysClaimed;
        streak += 1;
        return Ok;
    }

    /// <summary>Pays into the purse, which keeps only the two currencies.</summary>
    void Pay(int currency, long amount)
    {
        if (currency == DailyReward.Coins) verida += amount;
        if (currency == DailyReward.Tokens) freebie += amount;
    }

    SpinPrize Draw()
    {
        var roll = rng.Next(prizes.Sum(static prize => prize.oddsBp));
        // Walks the list and takes odds off the roll until it falls below zero. A roll of 3000
        // becomes 400 after the first prize and -800 after the second, which wins. If the odds are
        // all zero, the last prize is taken.
        return prizes.Find(prize => (roll -= prize.oddsBp) < 0) ?? prizes[^1];
    }

    static bool IsLegendary(SpinPrize prize) => prize.tier == QelDailiesWheel.Legendary;
}
