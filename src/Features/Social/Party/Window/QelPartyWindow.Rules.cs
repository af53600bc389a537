/*
 * Wires and paints two sets of rules: the party's loot rules, which only a leader can change, and
 * the player's own invitation rules, kept in QelPartyAutoAccept. Taps go through SetLoot or Auto,
 * which check their precondition again, and the paint methods read the current state back instead
 * of remembering what was tapped.
 */
namespace Qel;

// The party's rules for loot, and the player's own for invitations.
public sealed partial class QelPartyWindow
{
    /// <summary>From Poor to Legendary.</summary>
    const int Grades = 6;

    /// <summary>
    /// One row for each on/off rule, used by both wiring and painting, so a new switch needs only a
    /// new row and its button.
    /// </summary>
    static readonly (string Button, Func<QelPartyAutoAccept, bool> IsOn, Action<QelPartyAutoAccept> Flip)[] switches =
    [
        ("pw_auto_accept", auto => auto.enabledForMe, auto => auto.enabledForMe = !auto.enabledForMe),
        ("pw_faction", auto => auto.sameFactionOnly, auto => auto.sameFactionOnly = !auto.sameFactionOnly),
        ("pw_no_pvp", auto => auto.neverInPvP, auto => auto.neverInPvP = !auto.neverInPvP),
        ("pw_no_dead", auto => auto.neverWhileDead, auto => auto.neverWhileDead = !auto.neverWhileDead),
    ];

    static bool CurrentDice => Group?.GetDice == 1;
    /// <summary>
    /// No group counts as grade 0, and a value beyond the buttons is held at the nearest one: 9
    /// becomes 5.
    /// </summary>
    static int CurrentGrade => Math.Clamp(Group?.GetGrade ?? 0, 0, Grades - 1);

    void WireRules(Wiring wiring)
    {
        // CurrentGrade is read when the button is tapped, not when it is wired, so changing the
        // roll keeps the latest grade.
        wiring.Tap(Need("pw_loot_roll"), static () => SetLoot(dice: false, CurrentGrade));
        wiring.Tap(Need("pw_loot_dice"), static () => SetLoot(dice: true, CurrentGrade));
        foreach (var grade in Enumerable.Range(0, Grades)) wiring.Tap(Need($"pw_grade_{grade}"), () => SetLoot(CurrentDice, grade));
        foreach (var (button, _, flip) in switches) Choose(wiring, button, () => Auto(flip));
        foreach (var (index, band) in QelPartyAutoAccept.Bands.Index()) Choose(wiring, $"pw_band_{index}", () => Auto(auto => auto.levelBand = band));
    }

    /// <summary>Who gets the loot is not chosen here, and stays as it is.</summary>
    static void SetLoot(bool dice, int grade)
    {
        // The call sends all the loot settings together, so the group's present GetRoll is passed
        // back to leave it unchanged.
        if (Leads) QelPartyCore.SetLoot(Group!.GetRoll, dice, grade);
    }

    static void Auto(Action<QelPartyAutoAccept> edit)
    {
        if (QelPartyAutoAccept.Instance is not { } auto) return;
        edit(auto);
        auto.Save();
    }

    void PaintLoot()
    {
        Need("pw_loot_gate").Displayed = !Leads;
        Set("pw_loot_gate", PartySize > 0 ? "Only the party leader can change loot rules." : "Loot rules apply once you are in a party.");
        Need("pw_loot").Enabled = Leads;
        Mark("pw_loot_roll", !CurrentDice);
        Mark("pw_loot_dice", CurrentDice);
        for (var grade = 0; grade < Grades; grade++) Need($"pw_grade_{grade}").Classes.Set("pw__grade--on", grade == CurrentGrade);
    }

    void PaintInvitationRules()
    {
        var auto = QelPartyAutoAccept.Instance;
        Need("pw_auto_gate").Displayed = auto is null;
        Need("pw_auto").Enabled = auto is not null;
        foreach (var (button, isOn, _) in switches) Mark(button, auto is not null && isOn(auto));
        // With no instance the left side is null and no band is lit.
        foreach (var (index, band) in QelPartyAutoAccept.Bands.Index()) Mark($"pw_band_{index}", auto?.levelBand == band);
    }
}
