/*
 * Turns presses and typed numbers into calls on the staging and the awakening, and paints what
 * those two report. The constructor wires the controls once; Open starts the breathing of the
 * glow, and Paint brings the cards, points, buttons and chips up to date. The pane keeps no count
 * of its own, so a change made elsewhere shows at the next Paint. The chosen StepSize is static
 * and therefore outlasts the pane.
 */
using static Qel.ChakraStaging;
using static Qel.QelNum;

namespace Qel;

/// <summary>The right pane: the points, the four cards, the size of a step, and the buttons that clear and awaken.</summary>
sealed class ChakraPane
{
    const float BreathMs = 900;

    readonly NamedParts parts;
    readonly ChakraStaging staging;
    readonly Awakening awakening;
    readonly Element glow;
    /// <summary>
    /// Runs parallel to StepChoices, with which it is zipped. A new choice needs an element in the
    /// layout named after it, such as "ck_step_5" for 5.
    /// </summary>
    readonly Element[] stepChips;
    /// <summary>
    /// Turns over at each breath of 900 ms, so from bright to bright takes 1.8 seconds.
    /// </summary>
    bool pulseHi;

    /// <param name="explain">A chakra's "i" was pressed.</param>
    public ChakraPane(Wiring wiring, Element pane, ChakraStaging staging, Awakening awakening, Action<ChakraCard> explain)
    {
        parts = new(pane);
        this.staging = staging;
        this.awakening = awakening;
        glow = parts["ck_awakenglow"];
        stepChips = Array.ConvertAll(StepChoices, size => parts[$"ck_step_{size}"]);
        wiring.Click(parts["Btn_Awaken"], awakening.OnAwaken);
        wiring.Tap(parts["Btn_Clear"], staging.ClearPending);
        BuildCards(wiring, explain);
        BuildStepChips(wiring);
    }

    void BuildCards(Wiring wiring, Action<ChakraCard> explain)
    {
        foreach (var card in staging.Cards)
        {
            parts["Cards"].Add(card.Root);
            wiring.Click(card.Info, () => explain(card));
            wiring.Click(card.Minus, () => staging.Step(card, -1));
            wiring.Click(card.Plus, () => staging.Step(card, +1));
            wiring.Click(card.Root.Need("max"), () => staging.StepMax(card));
            wiring.On<ValueChange<string>>(card.StepField, _ => staging.CommitTyped(card, card.StepField.Value));
            // Return gives up the focus, which matters because ChakraCard.Paint writes the count
            // only into a field that lacks it.
            wiring.Return(card.StepField, card.StepField.Input.Blur);
            // A typed number takes the place of the count, and is not written into it.
            wiring.On<FocusIn>(card.StepField, _ => card.StepField.Schedule.Once(card.StepField.SelectAll));
        }
    }

    void BuildStepChips(Wiring wiring)
    {
        foreach (var (chip, size) in stepChips.Zip(StepChoices))
        {
            wiring.Tap(chip, () =>
            {
                // The size has to be set before the chips are painted, as they are compared with
                // it.
                StepSize = size;
                PaintStepChips();
            });
        }
    }

    void PaintStepChips()
    {
        foreach (var (chip, size) in stepChips.Zip(StepChoices)) chip.Classes.Set("k-chip--on", size == StepSize);
    }

    public void Open(Wiring wiring) => wiring.Every(glow, BreathMs, BreatheAwakenGlow, BreathMs);

    public void Paint()
    {
        foreach (var card in staging.Cards) card.Paint(staging.AvailablePoints());
        PaintPoints();
        PaintVerbs();
        PaintStepChips();
        SyncAwakenGlow();
    }

    void PaintPoints()
    {
        var (points, cost) = (TalentPoints(), staging.PendingCost());
        parts.Set("PointsValue", N(points));
        parts.Set("PointsPending", cost > 0 ? $"− {N(cost)}" : "");
        // The line counts points, not levels: a cost of 1 reads "1 POINT STAGED". With neither
        // cost nor points it stays empty.
        parts.Set("ck_stagedline", cost > 0 && !staging.IsSending ? $"{N(cost)} {(cost == 1 ? "POINT" : "POINTS")} STAGED"
            : points > 0 ? "TAP + OR TYPE A NUMBER" : "");
    }

    void PaintVerbs()
    {
        var levels = staging.Levels;
        // MayAwaken also waits for the ceremony, so this button can stay off after the sending has
        // ended. Clearing is barred during the sending, when the cards' pending levels are those
        // still awaited and no longer a choice.
        parts["Btn_Awaken"].Enabled = awakening.MayAwaken;
        parts["Btn_Clear"].Enabled = levels > 0 && !staging.IsSending;
        parts.Set("ck_awaken_t", staging.IsSending ? "AWAKENING…" : levels > 0 ? $"AWAKEN  {N(levels)}" : "AWAKEN");
    }

    void BreatheAwakenGlow()
    {
        // With calm motion this is true every time, and the glow rests at 0.62 instead of changing
        // to 0.22 and back.
        pulseHi = !pulseHi || CalmMotion.IsOn;
        SyncAwakenGlow();
    }

    /// <summary>Lights the button of the awakening: it breathes slowly, but goes out at once.</summary>
    void SyncAwakenGlow()
    {
        // Set before the opacity, so that the empty list already holds when the light drops to 0
        // and no slow fade is begun.
        glow.Style.Transitions = awakening.MayAwaken ? null : [];
        glow.Style.Opacity = !awakening.MayAwaken ? 0 : pulseHi ? 0.62f : 0.22f;
    }
}
