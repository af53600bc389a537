namespace Selvane;

/// <summary>The player's level in one skill, wherever it is wanted. No played scene has it.</summary>
public sealed class CanvasSkillText : ListeningComponent
{
    public CanvasLabel? text, RichText;
    public int skillID;
    /// <summary>Whether the highest level that there is stands behind the player's.</summary>
    public bool showMax;

    public void UpdateSkillText()
    {
        if (text is null && RichText is null) RichText = Get<CanvasLabel>();
        var known = Skills.Instance?.PlayerSkills.GetValueOrDefault(skillID);
        (text, RichText).Write(showMax && known is not null ? $"{known.currentLevel}/{known.maximumLevel}" : $"{known?.currentLevel ?? 0}");
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Events([EVENTS.SKILL_UPDATE, EVENTS.SKILL_ICON_UPDATE], UpdateSkillText);
        UpdateSkillText();
    }
}
