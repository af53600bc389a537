/*
 * Shows the party's loot rules and sends the leader's choice to SelvaneGroup. Show and
 * GROUP_UPDATE both lead to UpdateData, which fills the fields only when the rules or the
 * leadership differ from what filled holds. Confirm reads the fields back and closes the window.
 */
using Qel;

namespace Selvane;

/// <summary>How the party shares its loot. Everybody can read it; the leader alone can change it.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class UISelvaneGroupLootSettings() : UISelvaneWindowBase("framework/loot-rules"), ILootRulesDoor
{
    /// <summary>
    /// Positions of the choices in uiDistribution, which Confirm compares with its value.
    /// </summary>
    const int Anybody = 0, InTurn = 1, Leader = 2;

    RadioGroup uiDistribution = null!, uiGrade = null!;
    UIDropdown uiRarity = null!;
    Button uiOK = null!;

    /// <summary>What the fields were last filled with. The party also tells of its members' health, which undoes no choice.</summary>
    (int Way, int Dice, int Grade, bool Leads)? filled;

    protected override bool registerUI()
    {
        if (!base.registerUI() || uiWindow is not { } window) return false;
        uiDistribution = window.Need<RadioGroup>("Distribution");
        uiGrade = window.Need<RadioGroup>("Grade");
        uiRarity = window.Need<UIDropdown>("Rarity");
        uiOK = window.Need<Button>("OK");
        Wiring.Click(uiOK, Confirm);
        Wiring.Click(window.Need("Cancel"), Hide);
        Wiring.Event(EVENTS.GROUP_UPDATE, UpdateData);
        return true;
    }

    public override void Show()
    {
        base.Show();
        // Null equals no set of rules, so each opening fills the fields anew and drops choices
        // that were not confirmed.
        filled = null;
        UpdateData();
    }

    public override void Hide()
    {
        // The dropdown is null until registerUI has run.
        if (isRegisteredUI) uiRarity.HidePopup();
        base.Hide();
    }

    public override void UpdateData()
    {
        if (!IsVisible || SelvaneGroup.Instance is not { } group) return;
        var leads = Portrayed.Leads(QelSafeClient.PlayerOid);
        var rules = (group.GetRoll, group.GetDice, group.GetGrade, leads);
        // If the leader has picked another way and a health update comes, the rules are still
        // equal and the pick stays.
        if (rules == filled) return;
        filled = rules;
        uiDistribution.SetSilently(group.GetRoll);
        uiGrade.SetSilently(group.GetDice);
        uiRarity.SetSilently(group.GetGrade);
        // Cancel is left out, so everybody can still close the window.
        foreach (var control in (Element[])[uiDistribution, uiGrade, uiRarity, uiOK]) control.Enabled = leads;
    }

    void Confirm()
    {
        var way = uiDistribution.Value;
        var rolls = uiGrade.Value == 1;
        // At most one of the three ways is true: a value of 1 gives false, true, false. The flags
        // norm and rolls are always opposite.
        SelvaneGroup.Instance!.SetLootGroup(way == Anybody, way == InTurn, way == Leader, norm: !rolls, rolls, uiRarity.Index);
        Hide();
    }
}
