/*
 * Shows the achievement last given to UpdateInfo, with its progress and a button for wearing it as
 * a title. A click on the slot itself goes through MouseEntered and opens or closes the tooltip,
 * while Click puts the title on or takes it off.
 */
using Qel;

namespace Selvane;

/// <summary>An achievement and how far the player is. A click tells what it asks for; its button wears the name.</summary>
public sealed class CanvasAchievementSlot : CanvasPart, IClickable
{
    /// <summary>
    /// Hides an inherited Name, so code that holds the slot as its base type reaches the other
    /// member.
    /// </summary>
    public new CanvasLabel Name = null!;
    public CanvasLabel Status = null!;
    public CanvasSlider progress = null!;
    public CanvasButton wearButton = null!;
    public CanvasLabel wearText = null!;
    public Colour activeColor = Colour.White, noActiveColor = new(0.5f, 0.5f, 0.5f), activeTitleColor = new(0, 1, 0);

    SelvaneAchievement? achievement;
    bool isClicked;

    public bool MouseEntered
    {
        set
        {
            // Remembered so that OnPointerClick can turn it round: the first click shows the
            // tooltip, the next one asks to hide it.
            isClicked = value;
            if (value) ShowTooltip();
            else CanvasTooltip.Instance?.HideUnlessPinned();
        }
    }

    public void UpdateInfo(SelvaneAchievement shown)
    {
        achievement = shown;
        Name.Text = Translations.Say(shown.name);
        // Being inactive outranks being worn, so the worn colour appears only on an active
        // achievement.
        Name.Colour = !shown.active ? noActiveColor : WornTitle.IsWorn(shown) ? activeTitleColor : activeColor;
        Status.Text = $"{shown.value}/{shown.max}";
        (progress.Low, progress.High) = (0, shown.max);
        // With a value of 3 and a maximum of 10, the slider stands at 3 on a range of 0 to 10,
        // beside the text 3/10.
        progress.SetSilently(shown.value);
        wearButton.Object.Active = shown.active;
        wearText.Text = WornTitle.IsWorn(shown) ? "Take off" : "Wear";
    }

    public void Click()
    {
        if (achievement is { } worn) WornTitle.Toggle(worn);
    }

    public void OnPointerClick(CanvasPointer pointer) => MouseEntered = !isClicked;

    void ShowTooltip()
    {
        if (achievement is not { } told) return;
        if (QelTooltip.LegacyDiversion && QelTooltip.Ready)
        {
            var progressed = new KeyValuePair<string, string?>("Progress", WornTitle.Progress(told));
            QelTooltip.ShowSimple(Translations.Say(told.name), "ACHIEVEMENT", told.desc, null, QelTooltip.AnchorFor(Object), progressed);
        }
        else CanvasTooltip.Instance?.Show(Object, WornTitle.Describe(told));
    }
}
