/*
 * Flips every VelmoorKitElement below this object, inactive ones too, between the loaded theme and
 * a second one that is built from the same parts in other roles.
 */
namespace Qel;

/// <summary>Hands the elements below it the kit's theme, or one in other colours.</summary>
public sealed class ThemeRack : CanvasPart
{
    bool isOther;

    public void Change()
    {
        isOther = !isOther;
        var theme = VelmoorUITheme.Load();
        if (isOther && theme is not null)
        {
            // A new object, so the loaded theme itself keeps its values for the next change back.
            theme = new VelmoorUITheme
            {
                bodyFont = theme.displayFont, displayFont = theme.bodyFont,
                panelBackground = theme.darkFantasyBackdrop, headerPlate = theme.qualityBanner, buttonPrimary = theme.buttonError,
                sigilWatermark = theme.levelUpBackdrop, titleOrnament = theme.divider,
            };
        }
        foreach (var element in Object.GetAllInChildren<VelmoorKitElement>(inactive: true)) element.Apply(theme);
    }
}
