using Selvane;

namespace Qel;

/// <summary>
/// The turns of the wheel: asked for, answered, turning, landed. An answer that comes while the window is closed counts as well.
/// </summary>
/// <param name="isInSight">Whether the player looks at the wheel.</param>
sealed class WheelTurns(DailiesDesk desk, PrizeTable prizes, Func<bool> isInSight)
{
    const string SkipKey = "qel.dailies.skipturn.v2";
    const float TurnPatienceSeconds = 9.2f;
    const int LongestHistory = 30;

    readonly List<string> history = [];
    /// <summary>A turn that costs a token, or the free one.</summary>
    readonly InFlight<bool> asked = new(TurnPatienceSeconds);
    double spinStartedAt;
    /// <summary>The answer that the wheel is turning to.</summary>
    SpinResult? pendingSpinResult;

    /// <summary>The newest first.</summary>
    public IReadOnlyList<string> History => history;
    /// <summary>Whether a turn is on its way, from the request until the landing.</summary>
    public bool Spinning { get; private set; }
    public bool SkipAnim { get; private set; } = Preferences.GetInt(SkipKey) == 1;
    /// <summary>The place of the last prize on the wheel; -1 for none.</summary>
    public int LastWon { get; private set; } = -1;
    public string ResultLine { get; private set; } = "";
    public SpinPrize? ResultPrize { get; private set; }

    /// <summary>The player has seen a prize come into the bag or the purse.</summary>
    public event Action<SpinPrize>? Won;

    public void ToggleSkipping()
    {
        SkipAnim = !SkipAnim;
        Preferences.Set(SkipKey, SkipAnim ? 1 : 0);
        desk.PaintSoon();
    }

    public void OnSpinPrizes(List<SpinPrize> table)
    {
        // A turning wheel is on its way to a place in the old table.
        CutTurnShort();
        var held = prizes.All;
        var isMarkStale = table.Count != held.Count || table.ElementAtOrDefault(LastWon)?.id != held.ElementAtOrDefault(LastWon)?.id;
        prizes.Take(table);
        if (isMarkStale)
        {
            LastWon = -1;
            prizes.Wheel?.SetHighlight(-1);
        }
        desk.PaintSoon();
    }

    public void StartSpin(bool paid)
    {
        if (desk.Snap is null || Spinning) return;
        if (prizes.All.Count == 0)
        {
            desk.Source.RequestSpinPrizes();
            desk.Note("The wheel is still being stocked - try again in a moment.");
            return;
        }
        if (!paid && !desk.Snap.spinFreeAvailable)
        {
            desk.Note("Your free spin comes back at the reset.");
            return;
        }
        if (asked.IsBusy || asked.IsHeldUp)
        {
            desk.Note(InFlight.HeldUp);
            return;
        }
        asked.Begin(paid);
        // Where turns are skipped, the next one is offered before a double click is over.
        Router.CountOnce();
        Spinning = true;
        spinStartedAt = Clock.UnscaledTime;
        desk.Note("");
        desk.PaintSoon();
        if (PaidRequests.Went(() => desk.Source.Spin(paid))) return;
        asked.Land();
        EndTurn();
    }

    public void OnSpinResult(SpinResult result)
    {
        asked.Land();
        CutTurnShort();
        if (!result.ok)
        {
            desk.Note(DailiesWording.SpinSentence(result.reason, DailiesDesk.MinLevel));
            EndTurn();
            return;
        }
        var prize = PrizeOf(result);
        Remember(result, prize);
        if (prize is not null && prizes.Wheel is { } wheel && isInSight() && !SkipAnim && !CalmMotion.IsOn)
        {
            Spinning = true;
            spinStartedAt = Clock.UnscaledTime;
            pendingSpinResult = result;
            ResultLine = "";
            wheel.SpinTo(result.prizeIndex, () => LandSpin(result, celebrate: true));
            desk.PaintSoon();
            return;
        }
        SnapAndLand(result, celebrate: true);
        // The server's table is no longer the one on the wheel.
        if (prize is null) desk.Source.RequestSpinPrizes();
    }

    /// <summary>Null when the table has no such place, or another prize in it.</summary>
    SpinPrize? PrizeOf(SpinResult result) =>
        prizes.All.ElementAtOrDefault(result.prizeIndex) is { } prize && (result.prizeId == -1 || result.prizeId == prize.id) ? prize : null;

    void Remember(SpinResult result, SpinPrize? prize)
    {
        var turn = result.paid ? "Token turn" : "Free turn";
        var won = prize is null ? result.prizeName : prizes.PrizeText(prize);
        history.Insert(0, result.pityHit ? $"{turn} · {won} · guaranteed" : $"{turn} · {won}");
        if (history.Count > LongestHistory) history.RemoveAt(LongestHistory);
    }

    void SnapAndLand(SpinResult result, bool celebrate)
    {
        prizes.Wheel?.SnapTo(PrizeOf(result) is null ? -1 : result.prizeIndex);
        LandSpin(result, celebrate);
    }

    void LandSpin(SpinResult result, bool celebrate)
    {
        var prize = PrizeOf(result);
        var wasMailed = result.reason == DailiesWording.Mailed;
        if (celebrate && desk.IsOpen && !wasMailed && prize is not null) Won?.Invoke(prize);

        var won = prize is not null ? prizes.PrizeText(prize) : result.prizeName.Length > 0 ? result.prizeName : "a prize";
        ResultLine = (result.pityHit ? "Guaranteed · " : "") + won + (wasMailed ? "  (bag full — sent to your mail)" : "");
        ResultPrize = prize;
        LastWon = prize is null ? -1 : result.prizeIndex;
        EndTurn();
    }

    /// <summary>A turning wheel lands at once.</summary>
    public void CutTurnShort()
    {
        if (pendingSpinResult is { } result) SnapAndLand(result, celebrate: true);
    }

    /// <summary>The window closes. An answer that is still to come lands when it does.</summary>
    public void AbandonTurn()
    {
        if (!Spinning) return;
        if (pendingSpinResult is { } result) SnapAndLand(result, celebrate: false);
        else EndTurn();
    }

    public void WatchTurn()
    {
        if (!Spinning || Clock.UnscaledTime - spinStartedAt <= TurnPatienceSeconds) return;
        if (pendingSpinResult is null) desk.Note("The wheel gave no answer. Try again.");
        CutTurnShort();
        EndTurn();
    }

    void EndTurn()
    {
        Spinning = false;
        pendingSpinResult = null;
        desk.TakePendingSnap();
        desk.PaintSoon();
    }
}
