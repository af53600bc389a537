/*
 * Passes each call on to the panel `second`, and has to be kept in step with the methods for the
 * first card, which differ only in the panel they reach. Rows wait in the panel until
 * UpdateAdditionalTooltipContent2 or ShowAdditionalTooltip2 builds them. Unlike its counterpart
 * for the first card, ShowAdditionalTooltip2 leaves the main card's buttons as they are.
 */
namespace Selvane;

// For those who fill the second card beside it line by line.
public sealed partial class UISelvaneTooltip
{
    /// <summary>
    /// The title comes before its colour: SetTitle goes back to defaultTitleColor and clears the
    /// grade, so a colour set earlier is lost.
    /// </summary>
    public void SetAdditionalTitle2(string titleText)
    {
        second.SetTitle(titleText);
        second.HideTitle(false);
    }

    /// <summary>
    /// The panel trims blanks at the start, so " Sword" is shown as "Sword".
    /// </summary>
    public void SetAdditionalType2(string typeText)
    {
        second.SetType(typeText);
        second.HideType(false);
    }

    public void SetAdditionalWeight2(string? weightText)
    {
        second.SetWeight(weightText);
        second.HideWeight(false);
    }

    public void HideAdditionalTitle2(bool b) => second.HideTitle(b);
    public void HideAdditionalType2(bool b) => second.HideType(b);
    public void HideAdditionalWeight2(bool b) => second.HideWeight(b);
    public void SetAdditionalTitleColour2(Colour color) => second.SetTitleColour(color);
    public void SetAdditionalTypeColour2(Colour color) => second.SetTypeColour(color);
    /// <summary>
    /// With null or an empty text the label is hidden rather than left blank.
    /// </summary>
    public void SetAdditionalDescription2(string? descriptionText) => second.SetDescription(descriptionText);
    public void SetAdditionalIcon2(Picture? icon) => second.SetIcon(icon);
    public void EnableAdditionalIcon2(bool i) => second.EnableIcon(i);
    public void SetAdditionalQuality2(int quality) => second.SetQuality(quality);

    public void AddAdditionalAttributeTitle2(string text, Colour? colour = null) => second.AddTitle(text, colour);
    public void AddAdditionalAttributeSeperator2() => second.AddSeparator();
    public void AddAdditionalAttributeSocket2(string text, Picture? socketIcon, bool singleColumn) =>
        second.AddSocket(text, socketIcon, singleColumn);
    public void AddAdditionalAttributeResource2(string text, string value, Picture? socketIcon, bool singleColumn) =>
        second.AddResource(text, value, socketIcon, singleColumn);
    public void AddAdditionalAttribute2(string text, string value, bool singleColumn, int compare1, int compare2) =>
        second.AddValue(text, value, singleColumn, null, compare1, compare2);
    public void AddAdditionalAttribute2(string text, string value, bool singleColumn, Colour colour, int compare1, int compare2) =>
        second.AddValue(text, value, singleColumn, colour, compare1, compare2);

    /// <summary>
    /// Needed only for rows added after ShowAdditionalTooltip2, which has built those queued before
    /// it.
    /// </summary>
    public void UpdateAdditionalTooltipContent2() => second.Build();
    public void CleanupAdditional2() => second.Cleanup();
}
