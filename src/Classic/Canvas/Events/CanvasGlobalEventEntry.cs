using Qel;

namespace Selvane;

/// <summary>An event that is under way everywhere. Under the pointer it tells of itself.</summary>
public sealed class CanvasGlobalEventEntry : CanvasPart, IHoverable
{
    public CanvasPicture icon = null!;

    GlobalEvent? shown;

    Picture? OwnIcon => shown is null ? null : WorldEvents.IconOf(shown);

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
        var text = WorldEvents.Describe(shown);
        if (!QelTooltip.LegacyDiversion || !QelTooltip.Ready) CanvasTooltip.Instance?.Show(Object, text);
        else QelTooltip.ShowSimple(text.Title, "EVENT", text.Description, OwnIcon, QelTooltip.AnchorFor(Object));
    }

    public void HideTooltip() => CanvasTooltip.Instance?.HideUnlessPinned();

    protected override void OnDisabled() => HideTooltip();
}
