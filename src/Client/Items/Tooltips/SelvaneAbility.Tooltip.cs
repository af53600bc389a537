namespace Selvane;

public sealed partial class SelvaneAbility
{
    public void ShowUITooltip(Element? target) => UISelvaneTooltip.Instance?.Show(target, AbilityText.Of(this));
    public void ShowUIAdditionalTooltip() => ShowBeside(TooltipPlace.FirstBeside);
    public void ShowUIAdditionalTooltip2() => ShowBeside(TooltipPlace.SecondBeside);

    void ShowBeside(TooltipPlace place) => UISelvaneTooltip.Instance?.ShowBeside(place, AbilityText.Of(this, place));
}
