/*
 * Builds and paints the page of the wheel: the strip of prizes, the progress of the guarantee, and
 * the buttons for a free and a paid turn. OnSpinPrizes brings the table, StockWheel puts it on the
 * wheel, and PaintSpin draws the rest from the snapshot. The buttons only call StartSpin; the
 * turn's own state, spinning, lastWon and resultLine, is read here to disable buttons and mark the
 * prize won. BuildSpin must run before PaintSpin, as it creates the wheel and the pool.
 */
using static Qel.DailiesWording;

namespace Qel;

// The page of the wheel: its prizes, the guarantee and what a turn costs.
public sealed partial class QelDailiesWindow
{
    const string SkipKey = "qel.dailies.skipturn.v2";

    /// <summary>
    /// The place in the table is the key of the cell, so two prizes with the same id still get a
    /// cell each.
    /// </summary>
    sealed record PoolCell(int Index, SpinPrize Prize);

    List<SpinPrize> prizes = [];
    QelDailiesWheel wheel = null!;
    KeyedList<int, PoolCell> pool = null!;
    /// <summary>
    /// iconsDirty asks for the wheel to be stocked again; PaintSpin does it once no turn is
    /// running.
    /// </summary>
    bool skipAnim = Preferences.GetInt(SkipKey) == 1, iconsDirty;

    /// <summary>
    /// The first legendary prize in the table, or null when it has none.
    /// </summary>
    SpinPrize? Legendary => prizes.Find(static prize => QelDailiesWheel.Tier(prize.tier) == QelDailiesWheel.Legendary);

    void BuildSpin(Wiring wiring)
    {
        Need("dl_wheel_host").Add(wheel = new() { Name = "dl_wheel" });
        StockWheel();
        pool = new(Need("dl_pool_strip"), "dailies/pool-cell", static cell => cell.Index, ShowPoolCell) { SelectedClass = null };
        QelDragScroll.EnableHorizontal(Need<ScrollView>("dl_pool_scroll"));
        wiring.Tap(Need("dl_spin_free"), () => StartSpin(paid: false));
        wiring.Tap(Need("dl_spin_paid"), () => StartSpin(paid: true));
        wiring.Tap(Need("dl_pool_btn"), OpenChances);
        wiring.Tap(Need("dl_history_btn"), OpenHistory);
        wiring.Tap(Need("dl_rules_btn"), OpenRules);
        wiring.Click(Need("dl_pity_ico"), () =>
        {
            // Looked up at the tap, so the current table counts and not the one at building time.
            if (Legendary is { } prize) Describe(Need("dl_pity_ico"), DailyReward.Of(prize));
        });
        wiring.Tap(Need("dl_skip"), () =>
        {
            skipAnim = !skipAnim;
            Preferences.Set(SkipKey, skipAnim ? 1 : 0);
            PaintSoon();
        });
    }

    void OnSpinPrizes(List<SpinPrize> table)
    {
        // A turning wheel is on its way to a place in the old table.
        CutTurnShort();
        // lastWon is a place, not an id, so it survives only if the table is as long as before and
        // has the same id there. If place 3 held prize 12 and now holds 15, the mark is dropped.
        // With no mark both sides are null and nothing changes.
        var isMarkStale = table.Count != prizes.Count || table.ElementAtOrDefault(lastWon)?.id != prizes.ElementAtOrDefault(lastWon)?.id;
        if (isMarkStale) lastWon = -1;
        prizes = table;
        // Before the window is built there is no wheel; BuildSpin stocks it later from the stored
        // prizes.
        if (IsBuilt) StockWheel();
        PaintSoon();
    }

    void StockWheel()
    {
        wheel.SetPrizes(prizes, PrizeIcon, PrizeFallback);
        if (lastWon < 0) wheel.SetHighlight(-1);
        iconsDirty = false;
    }

    void PaintSpin(DailiesSnapshot snapshot)
    {
        PaintGuarantee(snapshot);
        PaintToken(snapshot);
        var isFree = snapshot.spinFreeAvailable;
        Offer("dl_spin_free", isFree ? "FREE SPIN · TODAY" : "FREE SPIN USED", isFree && !spinning && !Locked);
        Need("dl_skip_box").Classes.Set("chk__box--on", skipAnim);
        if (iconsDirty && !spinning) StockWheel();
        pool.Show(prizes.Select(static (prize, index) => new PoolCell(index, prize)));

        Need("dl_spin_result").Classes.Set("sp__result--on", resultLine.Length > 0);
        Need("dl_spin_result_ico").Style.BackgroundImage = PictureOf(resultPrize, "reward_pouch");
        SetPlain("dl_spin_result_t", resultLine);
    }

    void PaintGuarantee(DailiesSnapshot snapshot)
    {
        var (count, limit) = (snapshot.spinPityCount, snapshot.spinPityN);
        // Widened to long so that the subtraction cannot overflow. With a limit of 50, a count of
        // 48 leaves 2 and the hint says "within 2"; a count of 50 leaves 0 and the next token spin
        // is named as guaranteed.
        var left = (long)limit - count;
        Need("dl_pity_ico").Style.BackgroundImage = PictureOf(Legendary, "lotus_chest");
        SetPlain("dl_pity_name", Legendary is { } prize ? PrizeText(prize) : "A legendary prize");
        Set("dl_pity_count", limit < 1 ? "—" : $"{count} / {limit}");
        Need("dl_pity_fill").FillTo(count, limit);
        Set("dl_pity_hint", limit < 1 ? "No guarantee is configured."
            : left > 0 ? $"Guaranteed within {left} {Plural("spin", left)}" : "The next token spin is guaranteed.");
        // The count is flagged from the moment when at most one spin is left, 49 of 50 for
        // example.
        Stats("dl_spin_stats", ($"{snapshot.spinTotal}", false), (limit < 1 ? "-" : $"{count}", limit >= 1 && count >= 1 && left <= 1));
    }

    void PaintToken(DailiesSnapshot snapshot)
    {
        var (item, currency) = (snapshot.spinPaidItem, snapshot.spinPaidCurrency);
        // An item to pay with comes before a currency and always costs one, whatever spinPaidCost
        // says. Without an item, the currency needs an id and a price above zero, or the button is
        // closed.
        var isClosed = item < 1 && (currency < 1 || snapshot.spinPaidCost <= 0);
        var (name, icon, held, cost) = item >= 1
            ? (source.ItemName(item), source.ItemIcon(item), source.ItemCount(item), 1)
            : (source.CurrencyName(currency), source.CurrencyIcon(currency), source.Wallet(currency), snapshot.spinPaidCost);
        Need("dl_token_ico").Style.BackgroundImage = icon ?? Kit("fortune_token");
        SetPlain("dl_token_name", isClosed ? "Token spins closed" : name);
        Set("dl_token_count", isClosed ? "" : Amount(held));

        var unit = item >= 1 ? "TOKEN" : RichText.Escape(PluralOfName(name, cost).ToUpperInvariant());
        // The holding must cover the price: 3 held at a price of 3 is enough, 2 is not.
        var mayTurn = !isClosed && !spinning && held >= cost && !Locked;
        Offer("dl_spin_paid", isClosed ? "SPIN" : $"SPIN · {Amount(cost)} {unit}", mayTurn, "kb--secondary");
    }

    void ShowPoolCell(Element cell, PoolCell entry)
    {
        var prize = entry.Prize;
        var tier = QelDailiesWheel.Tier(entry.Prize.tier);
        cell.Classes.Set("pool__c--rare", tier == QelDailiesWheel.Rare);
        cell.Classes.Set("pool__c--legendary", tier == QelDailiesWheel.Legendary);
        cell.Classes.Set("pool__c--won", entry.Index == lastWon);
        cell.Need("icon").Style.BackgroundImage = PictureOf(prize, "reward_pouch");
        cell.Need<Label>("name").Plain = QelLocalize.T(PrizeText(prize));
        // One decimal here, where the sheet shows two: 1234 gives 12.3%. Odds below 1 leave the
        // label empty.
        cell.Need<Label>("odds").Text = prize.oddsBp >= 1 ? $"{prize.oddsBp / 100.0:0.#}%" : "";
    }

    /// <summary>
    /// withoutOne is the art for no prize at all. A prize whose own icon is missing takes the art
    /// of its currency, or else that of its tier.
    /// </summary>
    Picture? PictureOf(SpinPrize? prize, string withoutOne) => prize is null ? Kit(withoutOne) : PrizeIcon(prize) ?? PrizeFallback(prize);

    Picture? PrizeIcon(SpinPrize prize) => DailyReward.Of(prize).IconIn(source);

    static Picture? PrizeFallback(SpinPrize prize) => Kit(DailyReward.CurrencyArt(prize.cur) ?? TierArt(prize));

    /// <summary>
    /// Prizes that are neither legendary nor rare are spread by id over three pictures: 6 gives the
    /// potion, 7 the ore and 8 the pouch.
    /// </summary>
    static string TierArt(SpinPrize prize) => (QelDailiesWheel.Tier(prize.tier), prize.id % 3) switch
    {
        (QelDailiesWheel.Legendary, _) => "lotus_chest",
        (QelDailiesWheel.Rare, _) => "refining_crystal",
        (_, 0) => "jade_potion",
        (_, 1) => "refining_ore",
        _ => "reward_pouch",
    };

    /// <summary>
    /// The name in the table wins, then words made from the reward; a prize with neither is called
    /// by its id, such as "Prize 12".
    /// </summary>
    string PrizeText(SpinPrize prize) => prize switch
    {
        { name.Length: > 0 } => prize.name,
        { cur: > 0, amt: > 0 } or { item: >= 1 } => Words(DailyReward.Of(prize)),
        _ => $"Prize {prize.id}",
    };
}
