/*
 * Ties the controls of the settings page to two stores with different timing. Invitation rules go
 * through Change, which edits QelPartyAutoAccept.Instance and saves at once. Loot rules go through
 * Stage, which only alters RollChoice, DiceChoice and GradeChoice until ApplyLoot hands all three
 * to QelPartyCore. Both ways end in Refresh, which writes the stored values back to the controls.
 * News of the group comes in through SeedFromTruth, which replaces the staged choices unless
 * touched protects them.
 */
using Selvane;

namespace Qel;

/// <summary>
/// The player's rules for invitations, which hold at once, and the party's for its loot, which the leader applies when all are chosen.
/// </summary>
public sealed class QelPartySettingsBinder : ListeningComponent
{
    static readonly string[] gradeNames = ["Poor", "Common", "Uncommon", "Rare", "Epic", "Legendary"];

    public CanvasToggle apply = null!, auto = null!, recruit = null!, roll = null!;
    /// <summary>One for each of <see cref="QelPartyAutoAccept.Bands"/>.</summary>
    public List<CanvasToggle> bandButtons = [];
    /// <summary>Free for all, each in turn, the leader.</summary>
    public List<CanvasToggle> lootButtons = [];
    public CanvasLabel bandValue = null!, bandHint = null!, gradeValue = null!;
    public CanvasButton applyLoot = null!;

    /// <summary>The player has chosen something since the page was opened: news of the party do not undo that.</summary>
    bool touched;

    public int RollChoice { get; private set; }
    public bool DiceChoice { get; private set; }
    public int GradeChoice { get; private set; }

    static SelvaneGroup? Group => SelvaneGroup.Instance;
    static bool IsAlone => QelPartyCore.SizeOf(Group) == 0;
    static bool CanEditLoot => IsAlone || QelPartyCore.IsLeader(Group);

    public void ToggleApply() => Change(static rules => rules.listedForApplications = !rules.listedForApplications);
    public void ToggleAuto() => Change(static rules => rules.enabledForMe = !rules.enabledForMe);
    public void ToggleRecruit() => Change(static rules => rules.autoRecruit = !rules.autoRecruit);

    public void ToggleRoll() => Stage(() => DiceChoice = !DiceChoice);
    public void StepGradeDown() => StepGrade(-1);
    public void StepGradeUp() => StepGrade(1);

    /// <summary>
    /// Clearing touched before Refresh turns the apply button off, and lets the next group event
    /// load the party's own values again.
    /// </summary>
    public void ApplyLoot()
    {
        QelPartyCore.SetLoot(RollChoice, DiceChoice, GradeChoice);
        touched = false;
        Refresh();
    }

    protected override void OnCreated()
    {
        foreach (var (place, band) in QelPartyAutoAccept.Bands.Index()) OnChosen(bandButtons[place], () => Change(rules => rules.levelBand = band));
        foreach (var (rule, button) in lootButtons.Index()) OnChosen(button, () => Stage(() => RollChoice = rule));

        // Acts only for the toggle that goes on; the one that goes off would otherwise choose its
        // own value again.
        static void OnChosen(CanvasToggle button, Action act) => button.Changed += isOn =>
        {
            if (isOn) act();
        };
    }

    protected override void Listen(Wiring wiring)
    {
        touched = false;
        wiring.Events([EVENTS.GROUP_UPDATE, EVENTS.GROUP_UPDATE_SETTINGS], SeedFromTruth);
        SeedFromTruth();
    }

    void SeedFromTruth()
    {
        // What was chosen as a leader, or alone, is void in the party of another.
        touched &= CanEditLoot;
        if (!touched)
        {
            // Math.Clamp throws when its upper bound is below the lower, so lootButtons needs at
            // least one entry. Without a group the choices fall back to 0, no dice and "Poor".
            RollChoice = Math.Clamp(Group?.GetRoll ?? 0, 0, lootButtons.Count - 1);
            DiceChoice = Group?.GetDice == 1;
            GradeChoice = Graded(Group?.GetGrade ?? 0);
        }
        Refresh();
    }

    void Change(Action<QelPartyAutoAccept> edit)
    {
        if (QelPartyAutoAccept.Instance is not { } rules) return;
        edit(rules);
        rules.Save();
        Refresh();
    }

    void StepGrade(int direction) => Stage(() => GradeChoice = Graded(GradeChoice + direction));

    /// <summary>
    /// Keeps the grade a valid index of gradeNames: a step up from 5 gives 6 and comes back as 5, a
    /// step down from 0 stays 0.
    /// </summary>
    static int Graded(int grade) => Math.Clamp(grade, 0, gradeNames.Length - 1);

    /// <summary>
    /// Refresh also runs after a refusal, since the clicked toggle has already changed its look and
    /// must return to the staged value.
    /// </summary>
    void Stage(Action choose)
    {
        if (CanEditLoot)
        {
            touched = true;
            choose();
        }
        else QelPartyCore.Toast("Only the party leader can change loot rules.");
        Refresh();
    }

    void Refresh()
    {
        if (QelPartyAutoAccept.Instance is { } rules)
        {
            // A setter that raised Changed would lead through OnChosen into Change or Stage and
            // back to Refresh, hence the silent one.
            apply.SetSilently(rules.listedForApplications);
            auto.SetSilently(rules.enabledForMe);
            recruit.SetSilently(rules.autoRecruit);
            foreach (var (place, band) in QelPartyAutoAccept.Bands.Index()) bandButtons[place].SetSilently(band == rules.levelBand);
            bandValue.Text = Range(rules.levelBand);
            bandHint.Text = rules.levelBand < 1 ? "Anyone may apply. Applicants are never refused on level."
                : "Applicants outside the band are refused with a reason, not ignored.";
        }
        foreach (var (rule, button) in lootButtons.Index()) button.SetSilently(rule == RollChoice);
        gradeValue.Text = gradeNames[GradeChoice];
        roll.SetSilently(DiceChoice);
        // Someone alone may stage choices, but there is no party to apply them to.
        applyLoot.Interactable = touched && !IsAlone;
    }

    /// <summary>
    /// With a band of 5, level 20 gives "15 – 25" and level 3 gives "1 – 8", as the lower end stops
    /// at 1. If the level cannot be read, the −1 fails the pattern and "±5" is shown.
    /// </summary>
    static string Range(int band) => band < 1 ? "Any level"
        : QelPartyCore.ReadInt(QelSafeClient.Player, "level", -1) is >= 0 and var level ? $"{Math.Max(1, level - band)} – {level + band}"
        : $"±{band}";
}
