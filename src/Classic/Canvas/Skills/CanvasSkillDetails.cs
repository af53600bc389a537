namespace Selvane;

/// <summary>The details of the chosen skill in the skills windows, and the player's points for it.</summary>
public sealed class CanvasSkillDetails : ListeningComponent
{
    const float SecondsToAnswer = 3;

    public bool talents, showMaxLevel = true;
    public CanvasPicture? skillIcon;
    public CanvasLabel? RichSkillName, RichSkillLevel, RichSkillExp, RichCostText, RichPointsText;
    public CanvasSlider? RichSkillExpSlider;
    public CanvasButton? increaseButton;
    public CanvasAbilitiesList? abilitiesList;

    double raisedAt = double.NegativeInfinity;

    public void Raise(int skill)
    {
        raisedAt = Clock.Time;
        Skills.Instance!.IncreaseSkill(skill);
    }

    /// <summary>The server says in the chat why not, and the window lies over that.</summary>
    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.SKILL_UPDATE, () => raisedAt = double.NegativeInfinity);
        wiring.Event(EVENTS.CHAT_MSG_SYSTEM, line =>
        {
            if (Clock.Time - raisedAt > SecondsToAnswer) return;
            raisedAt = double.NegativeInfinity;
            SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, line.eventArgs?.FirstOrDefault());
        });
    }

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
