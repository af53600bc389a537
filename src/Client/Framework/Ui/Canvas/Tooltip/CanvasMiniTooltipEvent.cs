namespace Selvane;

/// <summary>Shows the mini tooltip while the pointer is on its control.</summary>
public sealed class CanvasMiniTooltipEvent : CanvasPart, IHoverable
{
    /// <summary>The term that is shown.</summary>
    public string dectName = "";

    public bool MouseEntered
    {
        set
        {
            if (value && dectName.Length > 0) ShowMiniTooltip();
            else HideMiniTooltip();
        }
    }

    public void ShowMiniTooltip()
    {
        CanvasMiniTooltip.Instance?.SetDescription(Translations.Say(dectName));
        CanvasMiniTooltip.Instance?.Show(Object);
    }

    public void HideMiniTooltip() => CanvasMiniTooltip.Instance?.Hide();
    public void OnPointerEnter(CanvasPointer pointer) => MouseEntered = true;
    public void OnPointerExit(CanvasPointer pointer) => HideMiniTooltip();
}
