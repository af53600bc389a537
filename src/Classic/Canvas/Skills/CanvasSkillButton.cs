using Qel;

namespace Selvane;

/// <summary>The cell of one skill. One that the player's level does not allow yet is faint.</summary>
public sealed class CanvasSkillButton : CanvasPart, IClickable
{
    const float Faint = 0.5f;

    public CanvasPicture? icon, selectIcon, lockOverlay;

    Skill? skill;
    bool isLocked;
    Action<Skill>? choose;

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
        (this.skill, this.choose) = (skill, choose);
        icon?.Picture = skill.Icon;
        selectIcon?.Object.Active = isSelected;
        SetLockedState(false);
    }

    public void SetLockedState(bool locked)
    {
        isLocked = locked;
        icon?.Colour = icon.Colour.WithAlpha(locked ? Faint : 1);
        lockOverlay?.Object.Active = locked;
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
        var shown = skill;
        var title = SkillBook.NameOf(shown) + (shown.currentLevel != 0 ? $" ({shown.currentLevel})" : "") + (isLocked ? " [LOCKED]" : "");
        var description = isLocked ? $"Requires Level {shown.playerLevelReq}" : "";
        if (QelTooltip.LegacyDiversion && QelTooltip.Ready)
            QelTooltip.ShowSimple(title, "SKILL", description, shown.Icon, QelTooltip.AnchorFor(Object));
        else
            CanvasTooltip.Instance?.Show(Object, new TooltipText { Title = title, Description = description, Icon = () => shown.Icon });
    }

    static void HideTooltip() => CanvasTooltip.Instance?.Hide();
}
