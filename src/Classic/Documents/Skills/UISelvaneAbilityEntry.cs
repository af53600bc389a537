/*
 * Fills one row of the ability list and reuses it for whatever ability is bound next.
 * UpdateAbilityData passes the ability on to the slot, which handles dragging, and writes the
 * texts; the pointer events drive MouseEntered, which shows or hides the tooltip. Dispose takes
 * down the slot's drag handling.
 */
namespace Selvane;

/// <summary>An ability that a skill teaches, and the level at which it comes. One that the player knows can be dragged from here to a bar.</summary>
public sealed class UISelvaneAbilityEntry : IDisposable
{
    readonly Element m_Root;
    readonly Label m_Name, m_Description, m_LevelReq;
    readonly UISelvaneAbilitySlot abilitySlot;

    SelvaneAbility? ability;

    public UISelvaneAbilityEntry(Element root)
    {
        m_Root = root;
        m_LevelReq = root.Need<Label>("level");
        m_Name = root.Need<Label>("name");
        m_Description = root.Need<Label>("description");
        abilitySlot = new(root.Need("slot"));
        root.On<PointerEnter>(_ => MouseEntered = true);
        root.On<PointerLeave>(_ => MouseEntered = false);
    }

    public bool MouseEntered
    {
        get;
        set
        {
            field = value;
            // Entering a row without an ability, or while something is being dragged, takes the
            // else branch and hides the tooltip just as leaving does.
            if (value && ability is not null && DragDropManager.CurrentlyDraggedObject is null) ability.ShowUITooltip(m_Root);
            else UISelvaneTooltip.Instance?.Hide();
        }
    }

    public void UpdateAbilityData(SelvaneAbility? shown)
    {
        ability = shown;
        // Without an Abilities instance the ability counts as unknown, so the row looks disabled
        // and cannot be dragged.
        var isKnown = shown is not null && Abilities.Instance?.GetPlayerAbility(shown.id) is not null;
        abilitySlot.UpdateAbilityData(shown, isKnown);
        m_Name.Text = shown is null ? "" : SkillBook.Word(shown.name);
        m_Description.Text = shown is null ? "" : SkillBook.Word(shown.tooltip);
        m_LevelReq.Text = shown is not null && SkillBook.LevelFor(shown.id) is { } level ? $"{level}" : "";
        m_Root.Classes.Set("ability-disabled", !isKnown);
    }

    public void Dispose() => abilitySlot.TakeDown();
}
