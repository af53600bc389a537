using static Qel.OwnParty;

namespace Qel;

/// <summary>The party's rules for loot, which its leader sets.</summary>
sealed class LootRules
{
    /// <summary>The number of grades, from Poor to Legendary.</summary>
    const int Grades = 6;

    readonly PartyChips chips;
    readonly NamedParts parts;

    public LootRules(Wiring wiring, Element view, Action repaint)
    {
        parts = new(view);
        chips = new(wiring, parts, repaint);
        chips.Add("pw_loot_roll", static () => !CurrentDice, static () => SetLoot(dice: false, CurrentGrade));
        chips.Add("pw_loot_dice", static () => CurrentDice, static () => SetLoot(dice: true, CurrentGrade));
        foreach (var grade in Enumerable.Range(0, Grades))
            chips.Add($"pw_grade_{grade}", () => grade == CurrentGrade, () => SetLoot(CurrentDice, grade), "pw__grade--on");
    }

    static bool CurrentDice => Group?.GetDice == 1;
    static int CurrentGrade => Math.Clamp(Group?.GetGrade ?? 0, 0, Grades - 1);

    /// <summary>The share of each member is not chosen here, and stays as it is.</summary>
    static void SetLoot(bool dice, int grade)
    {
        if (Leads) QelPartyCore.SetLoot(Group!.GetRoll, dice, grade);
    }

    public void Paint()
    {
        parts.Show("pw_loot_gate", !Leads);
        parts.Set("pw_loot_gate", PartySize > 0 ? "Only the party leader can change loot rules." : "Loot rules apply once you are in a party.");
        parts["pw_loot"].Enabled = Leads;
        chips.Paint();
    }
}
