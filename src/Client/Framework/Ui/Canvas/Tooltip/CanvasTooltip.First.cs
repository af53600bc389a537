/*
 * Passes each call on to the first side card, and does nothing when that card is not set. Filling
 * the card does not show it: queued rows become lines only when ShowCard makes it active and
 * builds it, as ShowBeside does. Show with a text puts both side cards away first, so they have to
 * be shown from its fillBeside or later.
 */
namespace Selvane;

// For those who fill the first card beside it line by line.
public sealed partial class CanvasTooltip
{
    public void SetAdditionalTitle(string titleText) => additionalTooltip?.SetTitle(titleText);
    public void SetAdditionalType(string typeText) => additionalTooltip?.SetType(typeText);
    public void SetAdditionalWeight(string? weightText) => additionalTooltip?.SetWeight(weightText);
    public void HideAdditionalTitle(bool b) => additionalTooltip?.HideTitle(b);
    public void HideAdditionalType(bool b) => additionalTooltip?.HideType(b);
    public void HideAdditionalWeight(bool b) => additionalTooltip?.HideWeight(b);
    public void SetAdditionalTitleColour(Colour color) => additionalTooltip?.SetTitleColour(color);
    public void SetAdditionalTypeColour(Colour color) => additionalTooltip?.SetTypeColour(color);
    public void SetAdditionalDescription(string? descriptionText) => additionalTooltip?.SetDescription(descriptionText);
    public void SetAdditionalIcon(Picture? icon) => additionalTooltip?.SetIcon(icon);
    public void EnableAdditionalIcon(bool i) => additionalTooltip?.EnableIcon(i);
    /// <summary>
    /// Reaches this card alone; rarityFrame goes by the main card's quality.
    /// </summary>
    public void SetAdditionalQuality(int quality) => additionalTooltip?.SetQuality(quality);
    public void AddAdditionalAttributeTitle(string text, Colour? colour = null) => additionalTooltip?.AddTitle(text, colour);
    public void AddAdditionalAttributeSeperator() => additionalTooltip?.AddSeparator();
    /// <summary>
    /// Destroys the lines already built, while rows still queued stay for the next Build.
    /// </summary>
    public void CleanupAdditional() => additionalTooltip?.Cleanup();

    /// <summary>
    /// Two half rows in turn can share a line; a singleColumn row ends the open line and stands
    /// alone.
    /// </summary>
    public void AddAdditionalAttribute(string text, string value, bool singleColumn, Colour? colour = null) =>
        additionalTooltip?.AddValue(text, value, singleColumn, colour);

    public void AddAdditionalAttributeSocket(string text, Picture? socketIcon, bool singleColumn) =>
        additionalTooltip?.AddSocket(text, socketIcon, singleColumn);

    public void AddAdditionalAttributeResource(string text, string value, Picture? socketIcon, bool singleColumn) =>
        additionalTooltip?.AddResource(text, value, socketIcon, singleColumn);
}
