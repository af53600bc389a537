namespace Selvane;

/// <summary>The abilities of one skill, from which they are dragged onto the action bar.</summary>
public sealed class CanvasAbilitiesList : VyList<CanvasAbility>
{
    Skill? selectedSkill;

    public void UpdateAbilities(Skill? selectedSkill)
    {
        this.selectedSkill = selectedSkill;
        Refresh();
    }

    public override int NumberOfCells() => selectedSkill?.abilities.Count ?? 0;
    public override void UpdateCell(int index, CanvasAbility cell) =>
        cell.UpdateAbilityData(Abilities.Instance?.GetAbility(selectedSkill!.abilities[index]));
}
