namespace Selvane;

/// <summary>What the skills windows say of the skill that is chosen, and how many points the player has for it.</summary>
public sealed class CanvasSkillDetails : CanvasPart
{
    public bool talents, showMaxLevel = true;
    public CanvasPicture? skillIcon;
    public CanvasLabel? RichSkillName, RichSkillLevel, RichSkillExp, RichCostText, RichPointsText;
    public CanvasSlider? RichSkillExpSlider;
    public CanvasButton? increaseButton;
    public CanvasAbilitiesList? abilitiesList;

    /// <param name="cost">What is said of it. Null for none, also where the skill can be learnt.</param>
    public void Show(Skill? skill, int? cost)
    {
        skillIcon?.Enabled = skill is not null;
        skillIcon?.Picture = skill?.Icon;
        RichSkillName?.Text = skill is null ? "" : SkillBook.NameOf(skill);
        RichSkillLevel?.Text = SkillBook.Level(skill, showMaxLevel);
        var progress = SkillBook.Progress(skill);
        RichSkillExpSlider?.Object.Active = progress is not null;
        RichSkillExpSlider?.High = Math.Max(1, progress?.Most ?? 1);
        RichSkillExpSlider?.SetSilently(progress?.Now ?? 0);
        RichSkillExp?.Text = progress is null ? "" : $"{progress.Value.Now}/{progress.Value.Most}";
        RichCostText?.Text = $"{cost}";

        var points = talents ? Skills.Instance?.CurrentTalentPoints : Skills.Instance?.CurrentSkillPoints;
        RichPointsText?.Text = $"{points ?? 0}";
        increaseButton?.Interactable = skill is not null && points >= (cost ?? SkillBook.Cost(skill)) && !SkillBook.IsMastered(skill);
        if (skill is not null) abilitiesList?.UpdateAbilities(skill);
    }
}
