/*
 * Shows one skill as a cell with its icon, selection mark and lock, and passes a click to the
 * callback that came with the skill. SetSkillData comes first and SetLockedState after it, when
 * something hinders the skill. The tooltip is built from that stored state each time the pointer
 * enters.
 */
using Qel;

namespace Selvane;

/// <summary>The cell of one skill. One that the player cannot learn yet is faint, and says why.</summary>
public sealed class CanvasSkillButton : CanvasPart, IClickable
{
    const float Faint = 0.5f;

    public CanvasPicture? icon, selectIcon, lockOverlay;

    Skill? skill;
    string? hindrance;
    Action<Skill>? choose;

    public bool IsLocked => hindrance is not null;

    public bool MouseEntered
    {
        set
        {
            if (value) ShowTooltip();
            else HideTooltip();
        }
    }

    public void SetSkillData(Skill skill, bool isSelected, Action<Skill> choose)
    {
        this.skill = skill;
        this.choose = choose;
        icon?.Picture = skill.Icon;
        selectIcon?.Object.Active = isSelected;
        // Cells are filled again for other skills, so a lock from the last one must go. It also
        // means that a lock set before this call is lost.
        SetLockedState(null);
    }

    /// <param name="hindrance">Why it cannot be learnt yet; null when it can.</param>
    public void SetLockedState(string? hindrance)
    {
        this.hindrance = hindrance;
        icon?.Colour = icon.Colour.WithAlpha(IsLocked ? Faint : 1);
        lockOverlay?.Object.Active = IsLocked;
    }

    public void OnPointerClick(CanvasPointer pointer)
    {
        if (skill is not null) choose?.Invoke(skill);
    }

    void ShowTooltip()
    {
        if (skill is null)
        {
            HideTooltip();
            return;
        }
        // The icon callback below holds this local and not the field, so it stays with this skill
        // if the cell is given another.
        var shown = skill;
        var title = SkillBook.NameOf(shown) + (shown.currentLevel != 0 ? $" ({shown.currentLevel})" : "") + (IsLocked ? " [LOCKED]" : "");
        var description = hindrance ?? "";
        if (QelTooltip.LegacyDiversion && QelTooltip.Ready)
            QelTooltip.ShowSimple(title, "SKILL", description, shown.Icon, QelTooltip.AnchorFor(Object));
        else
            CanvasTooltip.Instance?.Show(Object, new TooltipText { Title = title, Description = description, Icon = () => shown.Icon });
    }

    static void HideTooltip() => CanvasTooltip.Instance?.HideUnlessPinned();
}
