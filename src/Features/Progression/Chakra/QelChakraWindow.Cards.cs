/*
 * Builds the cards and step chips of the right pane and keeps them in step with what is staged.
 * The two Build methods wire presses and typing to the staging methods, and RefreshChakra repaints
 * the whole pane from the skills and points as they then stand. The cards must be built before a
 * refresh can show anything of them.
 */
using static Qel.QelNum;

namespace Qel;

// The right pane: the points, the four cards, the size of a step, and the buttons that clear and awaken.
public sealed partial class QelChakraWindow
{
    /// <summary>
    /// Runs parallel to StepChoices, chip by chip. While it is empty, PaintStepChips has nothing to
    /// pair and does nothing.
    /// </summary>
    Element[] stepChips = [];

    void BuildCards(Wiring wiring)
    {
        cards = [.. SkillRail.Select(static (skill, index) => new ChakraCard(skill, chakraTints[index], Piece("card")))];
        // Each turn of the loop has its own card, so each handler keeps acting on the card it was
        // wired for.
        foreach (var card in cards)
        {
            Need("Cards").Add(card.Root);
            wiring.Click(card.Info, () => ToggleChakraTip(card));
            wiring.Click(card.Minus, () => Step(card, -1));
            wiring.Click(card.Plus, () => Step(card, +1));
            wiring.Click(card.Root.Need("max"), () => StepMax(card));
            wiring.On<ValueChange<string>>(card.StepField, _ => CommitTyped(card, card.StepField.Value));
            wiring.Return(card.StepField, card.StepField.Input.Blur);
            // What is typed takes the place of the count, and is not written into it.
            wiring.On<FocusIn>(card.StepField, _ => card.StepField.Schedule.Once(card.StepField.SelectAll));
        }
    }

    void BuildStepChips(Wiring wiring)
    {
        stepChips = Array.ConvertAll(StepChoices, size => Need($"ck_step_{size}"));
        foreach (var (chip, size) in stepChips.Zip(StepChoices))
        {
            wiring.Tap(chip, () =>
            {
                StepSize = size;
                // All chips are painted, so that the one chosen before loses its mark.
                PaintStepChips();
            });
        }
    }

    void PaintStepChips()
    {
        foreach (var (chip, size) in stepChips.Zip(StepChoices)) chip.Classes.Set("k-chip--on", size == StepSize);
    }

    void RefreshChakra()
    {
        // An awakening goes on behind the closed window.
        if (!IsOpen) return;
        // The skills come first, because PaintVerbs counts staged levels only on cards that have
        // one, and the path, ring and seals below are drawn from the cards' levels.
        foreach (var card in cards) card.Cached = SkillFor(card.SkillId);
        CountArrivals();
        foreach (var card in cards) card.Paint(AvailablePoints());
        PaintPoints();
        PaintVerbs();
        PaintStepChips();
        RefreshPath();
        SyncAwakenGlow();
        SyncSanctumExtras();
    }

    void PaintPoints()
    {
        var (points, cost) = (TalentPoints(), PendingCost());
        Set("PointsValue", N(points));
        Set("PointsPending", cost > 0 ? $"− {N(cost)}" : "");
        Set("ck_tab_points", points > 0 ? N(points) : "");
        // A cost of 1 reads "1 POINT STAGED", a cost of 2 "2 POINTS STAGED". With nothing staged,
        // the hint shows only while there are points to spend.
        Set("ck_stagedline", cost > 0 && !busy ? $"{N(cost)} {(cost == 1 ? "POINT" : "POINTS")} STAGED"
            : points > 0 ? "TAP + OR TYPE A NUMBER" : "");
    }

    void PaintVerbs()
    {
        // Levels staged on a card without a skill count as none, so they neither enable the clear
        // button nor show in the caption.
        var levels = cards.Sum(static card => card.Cached is null ? 0 : card.Pending);
        Need("Btn_Awaken").Enabled = MayAwaken;
        Need("Btn_Clear").Enabled = levels > 0 && !busy;
        Set("ck_awaken_t", busy ? "AWAKENING…" : levels > 0 ? $"AWAKEN  {N(levels)}" : "AWAKEN");
    }
}
