/*
 * Builds the texts and rows of three information sheets and opens them on the shared DailiesSheet.
 * Contents are put together at the moment of opening from the prize table, the session's turns and
 * the desk's snapshot, so a sheet that is already open does not follow later changes. Missing data
 * gives a substitute line, not an error.
 */
using static Qel.DailiesSheet;

namespace Qel;

/// <summary>The wheel's chances, history and rules, each on the sheet.</summary>
sealed class WheelSheets(DailiesDesk desk, PrizeTable prizes, WheelTurns turns, DailiesSheet sheet)
{
    public void OpenChances()
    {
        var lead = prizes.All.Count == 0 ? "The prize table has not arrived yet."
            : "Published chances. Sectors on the wheel are equal in size; the chances are not. "
                + "The server draws every outcome; the wheel only shows it.";
        sheet.OpenSheet("REWARD POOL & CHANCES", [Para(lead, dim: true), .. prizes.All.Select(ChanceRow)]);
    }

    /// <summary>
    /// The index comes from Select over the full table and is compared with LastWon, so the rows
    /// must stay in wheel order.
    /// </summary>
    Element ChanceRow(SpinPrize prize, int index)
    {
        var row = Layout.Need("dailies/chance").CreateOne();
        var tier = QelDailiesWheel.Tier(prize.tier);
        row.Classes.Set("pr--won", index == turns.LastWon);
        row.Need("icon").Style.BackgroundImage = prizes.PictureOf(prize, "reward_pouch");
        row.Need<Label>("name").Plain = QelLocalize.T(prizes.PrizeText(prize));
        row.Need<Label>("tier").Text = tier.ToUpperInvariant();
        // Adding without removing is enough here, as the row has just been created.
        row.Need("tier").Classes.Add($"pr__tier--{tier}");
        // Two decimals, one more than in the strip on the page: 123 reads 1.23% here and 1.2%
        // there.
        row.Need<Label>("odds").Text = $"{prize.oddsBp / 100.0:0.##}%";
        row.On<Click>(_ => sheet.Describe(row, DailyReward.Of(prize)));
        return row;
    }

    public void OpenHistory()
    {
        var lead = turns.History.Count == 0 ? "No spins yet this session."
            : $"This session's spins, newest first. Lifetime spins on this account: {(desk.Snap is { } snapshot ? snapshot.spinTotal : "—")}.";
        // Turns are kept as plain text, so they are escaped before they go into a paragraph.
        sheet.OpenSheet("SPIN HISTORY", [Para(lead, dim: true), .. turns.History.Select(static turn => Para(RichText.Escape(turn)))]);
    }

    /// <summary>
    /// The pattern fails for a missing snapshot as well as for a limit below 1, so both read as no
    /// guarantee. In the last line the first 00 is a number format: hour 4, also the default
    /// without a snapshot, prints as 04:00.
    /// </summary>
    public void OpenRules() => sheet.OpenSheet("PITY RULES & REWARD DETAILS",
        Para("One free spin every day, shared by every character on your account. It never counts toward the guarantee."),
        Para(desk.Snap is not { spinPityN: >= 1 } ? "No guarantee is configured on this wheel."
            : $"Every token spin advances the guarantee counter. When it reaches {desk.Snap.spinPityN}, that spin is guaranteed to land on a "
                + "legendary prize and the counter returns to zero. A legendary won early also resets it."),
        Para("The server draws the outcome before the wheel moves. "
            + "Skipping the animation shows the same result and never costs another spin."),
        Para("If your bag is full the prize is sent to your mail instead."),
        Para($"Daily reset {desk.Snap?.resetHour ?? 4:00}:00 server time.", dim: true));
}
