/*
 * Passes each call on to the second side card, and does nothing when that card is not set. The
 * card has its own queue and lines, so filling or cleaning it leaves the main and first cards
 * alone. ShowBeside picks it for every place but FirstBeside, then fills, activates and builds it.
 */
namespace Selvane;

// For those who fill the second card beside it line by line.
public sealed partial class CanvasTooltip
{
    public void SetAdditionalTitle2(string titleText) => additionalTooltip2?.SetTitle(titleText);
    public void SetAdditionalType2(string typeText) => additionalTooltip2?.SetType(typeText);
    public void SetAdditionalWeight2(string? weightText) => additionalTooltip2?.SetWeight(weightText);
    public void HideAdditionalTitle2(bool b) => additionalTooltip2?.HideTitle(b);
    public void HideAdditionalType2(bool b) => additionalTooltip2?.HideType(b);
    public void HideAdditionalWeight2(bool b) => additionalTooltip2?.HideWeight(b);
    public void SetAdditionalTitleColour2(Colour color) => additionalTooltip2?.SetTitleColour(color);
    public void SetAdditionalTypeColour2(Colour color) => additionalTooltip2?.SetTypeColour(color);
    public void SetAdditionalDescription2(string? descriptionText) => additionalTooltip2?.SetDescription(descriptionText);
    public void SetAdditionalIcon2(Picture? icon) => additionalTooltip2?.SetIcon(icon);
    public void EnableAdditionalIcon2(bool i) => additionalTooltip2?.EnableIcon(i);
    public void SetAdditionalQuality2(int quality) => additionalTooltip2?.SetQuality(quality);
    public void AddAdditionalAttributeTitle2(string text, Colour? colour = null) => additionalTooltip2?.AddTitle(text, colour);
    /// <summary>
    /// Build hides a separator that another one follows, and a last one when no description is
    /// enabled; of two in a row only the second can be seen.
    /// </summary>
    public void AddAdditionalAttributeSeperator2() => additionalTooltip2?.AddSeparator();
    public void CleanupAdditional2() => additionalTooltip2?.Cleanup();

    public void AddAdditionalAttribute2(string text, string value, bool singleColumn, Colour? colour = null) =>
        additionalTooltip2?.AddValue(text, value, singleColumn, colour);

    public void AddAdditionalAttributeSocket2(string text, Picture? socketIcon, bool singleColumn) =>
        additionalTooltip2?.AddSocket(text, socketIcon, singleColumn);

    /// <summary>
    /// A half row that joins an open line takes that line's kind: after a socket half row it lands
    /// in the socket's line, not in one made from resourceRow.
    /// </summary>
    public void AddAdditionalAttributeResource2(string text, string value, Picture? socketIcon, bool singleColumn) =>
        additionalTooltip2?.AddResource(text, value, socketIcon, singleColumn);
}
