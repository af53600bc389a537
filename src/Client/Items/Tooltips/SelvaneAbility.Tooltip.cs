/*
 * Shows an ability's tooltip on a canvas or in the UI set-up, with the text from AbilityText. The
 * side cards pass their place along, so that the text can suit it.
 */
using Qel;

namespace Selvane;

public sealed partial class SelvaneAbility
{
    public void ShowTooltip(SceneObject? anchor)
    {
        // Both conditions must hold for QelTooltip to take over; otherwise the canvas draws the
        // card, if there is one.
        if (QelTooltip.LegacyDiversion && QelTooltip.Ready) QelTooltip.ShowAbility(this, QelTooltip.AnchorFor(anchor));
        else CanvasTooltip.Instance?.Show(anchor, AbilityText.Of(this));
    }

    public void ShowAdditionalTooltip() => ShowBesideOnCanvas(TooltipPlace.FirstBeside);
    public void ShowAdditionalTooltip2() => ShowBesideOnCanvas(TooltipPlace.SecondBeside);
    public void ShowUITooltip(Element? target) => UISelvaneTooltip.Instance?.Show(target, AbilityText.Of(this));
    public void ShowUIAdditionalTooltip() => ShowBeside(TooltipPlace.FirstBeside);
    public void ShowUIAdditionalTooltip2() => ShowBeside(TooltipPlace.SecondBeside);

    void ShowBesideOnCanvas(TooltipPlace place) => CanvasTooltip.Instance?.ShowBeside(place, AbilityText.Of(this, place));
    void ShowBeside(TooltipPlace place) => UISelvaneTooltip.Instance?.ShowBeside(place, AbilityText.Of(this, place));
}
