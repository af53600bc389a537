/*
 * Draws one row of the skill list and reports clicks on it to the skills window. SetSkillData must
 * bind the row first; until then a click does nothing.
 */
using Qel;

namespace Selvane;

/// <summary>One skill of the list. A click selects it.</summary>
public sealed class UISelvaneSkillButton
{
    readonly Element m_Root, m_icon, m_selectIcon;
    readonly Label name;

    Skill? skill;
    UISelvaneSkillsWindow? skillsWindow;
    int pos;

    public UISelvaneSkillButton(Element root)
    {
        m_Root = root;
        m_icon = root.Need("icon");
        m_selectIcon = root.Need("selected");
        name = root.Need<Label>("name");
        // The handler reads the window and position at the time of the click, so a row that is
        // bound again needs no new handler.
        root.On<Click>(_ => skillsWindow?.SelectSkill(pos));
    }

    public bool MouseEntered
    {
        set
        {
            if (value && skill is { } told) UISelvaneTooltip.Instance?.Show(m_Root, Describe(told));
            else UISelvaneTooltip.Instance?.Hide();
        }
    }

    public void SetSkillData(Skill shown, UISelvaneSkillsWindow window, int position, bool isSelected)
    {
        skill = shown;
        skillsWindow = window;
        pos = position;
        LateIcon.Show(m_icon, () => shown.Icon);
        m_selectIcon.Displayed = isSelected;
        name.Text = SkillBook.NameOf(shown);
        name.Classes.Set("skill-learnt", SkillBook.Learnt(shown) is not null);
    }

    static TooltipText Describe(Skill skill)
    {
        // An unlearnt skill counts as level 0 and gets no suffix: level 3 gives "Name (3)", level
        // 0 just "Name".
        var level = SkillBook.Learnt(skill)?.currentLevel ?? 0;
        return new() { Title = SkillBook.NameOf(skill) + (level != 0 ? $" ({level})" : ""), Icon = () => skill.Icon };
    }
}
