using Qel;

namespace Selvane;

/// <summary>An event that is under way everywhere. Under the pointer it tells of itself.</summary>
public sealed class CanvasGlobalEventEntry : CanvasPart, IHoverable
{
    public CanvasPicture icon = null!;

    GlobalEvent? shown;

    /// <summary>Some events have none, and the first look at an icon finds it on its way.</summary>
    Picture? Icon => shown is null ? null : WorldEvents.IconOf(shown) ?? Resources.Load<Picture>("relief/gilt/CalendarStar");

    public void UpdateDisplay(GlobalEvent worldEvent)
    {
        shown = worldEvent;
        loadIcon();
    }

    public void loadIcon() => icon.Picture = Icon ?? Picture.None;

    public void OnPointerEnter(CanvasPointer pointer) => ShowTooltip();
    public void OnPointerExit(CanvasPointer pointer) => HideTooltip();

    public void ShowTooltip()
    {
        if (shown is null) return;
        var text = WorldEvents.Describe(shown);
        if (!QelTooltip.LegacyDiversion || !QelTooltip.Ready) CanvasTooltip.Instance?.Show(Object, text);
        else QelTooltip.ShowSimple(text.Title, "EVENT", text.Description, Icon, QelTooltip.AnchorFor(Object));
    }

    public void HideTooltip() => CanvasTooltip.Instance?.HideUnlessPinned();

    protected override void OnDisabled() => HideTooltip();
}
