/*
 * Writes a craft's name, level, icon and progress into whichever widgets are assigned.
 */
namespace Selvane;

/// <summary>A craft, with how far the player has come in it.</summary>
public sealed class CanvasCraftSkillSlot : CanvasPart
{
    public new CanvasLabel? Name;
    public CanvasLabel? level;
    public CanvasPicture? icon;
    public CanvasSlider? slider;

    public void UpdateDisplay(Skill skill)
    {
        Name?.Text = SkillBook.NameOf(skill);
        level?.Text = SkillBook.Level(skill, withMost: true);
        icon?.Picture = skill.Icon;
        var progress = SkillBook.Progress(skill) ?? (0, 1);
        // A skill without progress counts as (0, 1), an empty bar. The floor of 1 keeps the range
        // above zero when Most is 0.
        slider?.High = Math.Max(1, progress.Most);
        slider?.SetSilently(progress.Now);
    }
}
