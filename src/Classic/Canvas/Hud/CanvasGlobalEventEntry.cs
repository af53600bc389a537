/*
 * Shows the icon of one event and opens a tooltip for it when the pointer enters. UpdateDisplay
 * sets the event that the icon and the tooltip both read; before that, there is no tooltip.
 */
using Qel;

namespace Selvane;

/// <summary>An event that is under way everywhere. Under the pointer it tells of itself.</summary>
public sealed class CanvasGlobalEventEntry : CanvasPart, IHoverable
{
    public CanvasPicture icon = null!;

    GlobalEvent? shown;

    /// <summary>
    /// Looked up at each use, so a picture that arrives late is found the next time.
    /// </summary>
    Picture? OwnIcon => shown is { id: > 0 } ? SelvanePrefabManager.Instance?.GetGlobalEventIconByID(shown.id) : null;

    public void UpdateDisplay(GlobalEvent worldEvent)
    {
        shown = worldEvent;
        loadIcon();
    }

    /// <summary>It may still be on its way, and is asked for then.</summary>
    public void loadIcon() => icon.Picture = OwnIcon ?? Picture.None;

    public void OnPointerEnter(CanvasPointer pointer) => ShowTooltip();
    public void OnPointerExit(CanvasPointer pointer) => HideTooltip();

    public void ShowTooltip()
    {
        if (shown is null) return;
        var (name, about) = (Translations.Say(shown.name), Translations.Say(shown.description));
        // This tooltip gets the picture as it is now; the other gets a function and can ask again.
        if (QelTooltip.LegacyDiversion && QelTooltip.Ready) QelTooltip.ShowSimple(name, "EVENT", about, OwnIcon, QelTooltip.AnchorFor(Object));
        else CanvasTooltip.Instance?.Show(Object, new()
        {
            Title = name, Description = about, Icon = () => OwnIcon, Colour = SelvaneSettings.Instance?.effectQualityColor,
        });
    }

    public void HideTooltip() => CanvasTooltip.Instance?.HideUnlessPinned();

    /// <summary>
    /// An entry that vanishes under the pointer may get no exit, so it hides the tooltip itself.
    /// </summary>
    protected override void OnDisabled() => HideTooltip();
}
