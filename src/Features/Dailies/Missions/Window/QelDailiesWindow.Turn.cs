/*
 * Carries a turn from the request to the landing. StartSpin checks and asks, OnSpinResult takes
 * the answer and either turns the wheel to it or lands at once, and LandSpin writes the result and
 * calls EndTurn. While spinning is true new snapshots are held back, and EndTurn takes the last of
 * them. pendingSpinResult is set only while the wheel turns to a known answer, which is how the
 * other methods tell a turn to be cut short from one still unanswered.
 */
using Selvane;

namespace Qel;

// One turn of the wheel: asked for, answered, turning, landed.
public sealed partial class QelDailiesWindow
{
    const float TurnPatienceSeconds = 9.2f;
    const int LongestHistory = 30;

    /// <summary>The newest first.</summary>
    readonly List<string> history = [];
    /// <summary>A turn that costs a token, or the free one.</summary>
    readonly InFlight<bool> asked = new(TurnPatienceSeconds);
    /// <summary>From the request until the landing.</summary>
    bool spinning;
    double spinStartedAt;
    /// <summary>The answer that the wheel is turning to.</summary>
    SpinResult? pendingSpinResult;
    /// <summary>
    /// A place in the prize table; -1 stands for no prize to mark.
    /// </summary>
    int lastWon = -1;
    string resultLine = "";
    SpinPrize? resultPrize;

    void StartSpin(bool paid)
    {
        if (snap is null || spinning) return;
        if (prizes.Count == 0)
        {
            source.RequestSpinPrizes();
            Note("The wheel is still being stocked - try again in a moment.");
            return;
        }
        if (!paid && !snap.spinFreeAvailable)
        {
            Note("Your free spin comes back at the reset.");
            return;
        }
        if (asked.IsBusy || asked.IsHeldUp)
        {
            Note(InFlight.HeldUp);
            return;
        }
        // The state is set before the request goes out. An answer arriving within source.Spin
        // would otherwise end the turn first and then be overwritten by spinning = true.
        asked.Begin(paid);
        spinning = true;
        spinStartedAt = Clock.UnscaledTime;
        Note("");
        PaintSoon();
        source.Spin(paid);
    }

    void OnSpinResult(SpinResult result)
    {
        asked.Land();
        // If the wheel is still turning to an earlier answer, that one lands before this one is
        // handled.
        CutTurnShort();
        if (!result.ok)
        {
            Note(DailiesWording.SpinSentence(result.reason, MinLevel));
            EndTurn();
            return;
        }
        var prize = PrizeOf(result);
        Remember(result, prize);
        if (prize is not null && IsUp && page == Page.Spin && !skipAnim && !ReduceMotion)
        {
            spinning = true;
            // The clock starts again, so the animation gets the full patience of WatchTurn and not
            // what the wait for the answer left over.
            spinStartedAt = Clock.UnscaledTime;
            pendingSpinResult = result;
            resultLine = "";
            wheel.SpinTo(result.prizeIndex, () => LandSpin(result, celebrate: true));
            PaintSoon();
            return;
        }
        SnapAndLand(result, celebrate: true);
        // The server's table is no longer the one on the wheel.
        if (prize is null) source.RequestSpinPrizes();
    }

    /// <summary>Null when the table has no such place, or another prize in it.</summary>
    SpinPrize? PrizeOf(SpinResult result) =>
        prizes.ElementAtOrDefault(result.prizeIndex) is { } prize && (result.prizeId == -1 || result.prizeId == prize.id) ? prize : null;

    void Remember(SpinResult result, SpinPrize? prize)
    {
        var turn = result.paid ? "Token turn" : "Free turn";
        var won = prize is null ? result.prizeName : PrizeText(prize);
        history.Insert(0, result.pityHit ? $"{turn} · {won} · guaranteed" : $"{turn} · {won}");
        // Trims the oldest: the 31st entry pushes out the one at the end.
        if (history.Count > LongestHistory) history.RemoveAt(LongestHistory);
    }

    void SnapAndLand(SpinResult result, bool celebrate)
    {
        // A prize that is not in the table snaps to -1. The wheel exists only once the window is
        // built.
        if (IsBuilt) wheel.SnapTo(PrizeOf(result) is null ? -1 : result.prizeIndex);
        LandSpin(result, celebrate);
    }

    void LandSpin(SpinResult result, bool celebrate)
    {
        var prize = PrizeOf(result);
        var wasMailed = result.reason == DailiesWording.Mailed;
        // No card for a prize that went to the mail, that the table does not know, or that lands
        // while the window is closing; the result line is written in each of these cases.
        if (celebrate && IsUp && !wasMailed && prize is not null) obtained.Gain(DailyReward.Of(prize), tier: QelDailiesWheel.Tier(prize.tier));

        var won = prize is not null ? PrizeText(prize) : result.prizeName.Length > 0 ? result.prizeName : "a prize";
        resultLine = (result.pityHit ? "Guaranteed · " : "") + won + (wasMailed ? "  (bag full — sent to your mail)" : "");
        resultPrize = prize;
        lastWon = prize is null ? -1 : result.prizeIndex;
        EndTurn();
    }

    /// <summary>A turning wheel lands at once.</summary>
    void CutTurnShort()
    {
        // LandSpin ends the turn and so clears pendingSpinResult; a second call does nothing.
        if (pendingSpinResult is { } result) SnapAndLand(result, celebrate: true);
    }

    /// <summary>The window closes. An answer that is still to come lands when it does.</summary>
    void AbandonTurn()
    {
        if (pendingSpinResult is { } result) SnapAndLand(result, celebrate: false);
        else EndTurn();
    }

    void WatchTurn()
    {
        // Measured in unscaled time, so a slowed or paused game does not stretch the wait. Past
        // the limit, a known answer lands at once, while a missing one leaves a note and ends the
        // turn.
        if (!spinning || Clock.UnscaledTime - spinStartedAt <= TurnPatienceSeconds) return;
        if (pendingSpinResult is null) Note("The wheel gave no answer. Try again.");
        CutTurnShort();
        EndTurn();
    }

    void EndTurn()
    {
        spinning = false;
        pendingSpinResult = null;
        // Taken only now, because the snapshot could have told the prize before the wheel did.
        TakePendingSnap();
        PaintSoon();
    }
}
