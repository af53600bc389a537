namespace Selvane;

/// <summary>How far the player has come in a craft.</summary>
public sealed class UISelvaneCraftSkillSlot
{
    Label m_skillName = null!, m_skillLevel = null!;
    UIProgressBar m_skillFill = null!;

    public void SetElement(Element element)
    {
        m_skillName = element.Need<Label>("name");
        m_skillLevel = element.Need<Label>("level");
        m_skillFill = element.Need<UIProgressBar>("progress");
    }

    /// <param name="skill">The player's own progress in it goes before what this one says.</param>
    public void UpdateDisplay(Skill skill)
    {
        var grows = skill.expMax != 0 || skill.exp != 0;
        var (now, most) = SkillBook.Progress(skill) ?? (skill.currentLevel, skill.maximumLevel);
        m_skillName.Text = Translations.Say(skill.skillname) + (grows ? $" {skill.currentLevel}" : "");
        m_skillLevel.Text = $"{now}/{most}";
        m_skillFill.High = most;
        m_skillFill.Value = now;
    }
}
