namespace Selvane;

/// <summary>How far the player has come in a craft.</summary>
public sealed class UISelvaneCraftSkillSlot
{
    Label m_skillName = null!, m_skillLevel = null!;
    UIProgressBar m_skillFill = null!;

    public void SetElement(Element element) =>
        (m_skillName, m_skillLevel, m_skillFill) =
            (element.Need<Label>("name"), element.Need<Label>("level"), element.Need<UIProgressBar>("progress"));

    /// <param name="skill">The player's own progress in it goes before what this one says.</param>
    public void UpdateDisplay(Skill skill)
    {
        var grows = skill.expMax != 0 || skill.exp != 0;
        var (now, most) = SkillBook.Progress(skill) ?? (skill.currentLevel, skill.maximumLevel);
        m_skillName.Text = Translations.Say(skill.skillname) + (grows ? $" {skill.currentLevel}" : "");
        m_skillLevel.Text = $"{now}/{most}";
        (m_skillFill.High, m_skillFill.Value) = (most, now);
    }
}
