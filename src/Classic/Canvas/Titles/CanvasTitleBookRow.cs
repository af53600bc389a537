/*
 * Paints one title as worn, earned or locked, and lets a click put it on or take it off. Bind
 * stores the title in Achievement, which the click reads later, so a row does nothing before its
 * first Bind.
 */
using Qel;

namespace Selvane;

/// <summary>A title, and what it grants.</summary>
public sealed class CanvasTitleBookRow : CanvasPart, IClickable
{
    public CanvasLabel nameRich = null!, statsRich = null!, descRich = null!;
    public CanvasPicture lockIcon = null!;
    /// <summary>Shown on the one that is worn.</summary>
    public SceneObject activeIndicator = null!;
    public Colour achievedColor = Colour.White, lockedColor = new(0.5f, 0.5f, 0.5f), activeTitleColor = new(0, 1, 0.36f);
    public Colour perkLineColor = new(0.78f, 0.66f, 0.34f), descLineColor = new(0.62f, 0.58f, 0.48f);

    public SelvaneAchievement? Achievement { get; private set; }

    public void Bind(SelvaneAchievement title, TitleCategories.TitleMetadata? metadata)
    {
        Achievement = title;
        // Both must hold, so a locked title is never painted as worn.
        var isWorn = title.active && WornTitle.IsWorn(title);
        nameRich.Text = Translations.Say(title.name);
        nameRich.Colour = isWorn ? activeTitleColor : title.active ? achievedColor : lockedColor;
        Write(statsRich, TitleCategories.FormatPerkLine(metadata), title.active ? perkLineColor : lockedColor);
        // The description in the metadata goes first; the achievement's own text stands in when
        // that is empty or there is no metadata.
        Write(descRich, metadata is { description.Length: > 0 } ? metadata.description : title.desc, title.active ? descLineColor : lockedColor);
        lockIcon.Object.Active = !title.active;
        activeIndicator.Active = isWorn;
    }

    public void OnPointerClick(CanvasPointer pointer)
    {
        if (Achievement is { active: true } title) WornTitle.Toggle(title);
    }

    static void Write(CanvasLabel label, string text, Colour colour)
    {
        label.Text = text;
        label.Colour = colour;
        // A label without text is switched off, and comes back when a later Bind gives it some.
        label.Object.Active = text.Length > 0;
    }
}
