/*
 * Passes each call on to the panel `first`, so that callers can fill that card without holding the
 * panel itself. Rows added here wait in the panel until UpdateAdditionalTooltipContent builds
 * them. ShowAdditionalTooltip builds them as well, after it has hidden the main card's buttons and
 * shown this card.
 */
namespace Selvane;

// For those who fill the first card beside it line by line.
public sealed partial class UISelvaneTooltip
{
    /// <summary>
    /// Call this before SetAdditionalTitleColour: SetTitle puts the colour back to
    /// defaultTitleColor and empties the grade.
    /// </summary>
    public void SetAdditionalTitle(string titleText)
    {
        first.SetTitle(titleText);
        // Without this, a title hidden earlier by HideAdditionalTitle(true) would stay hidden with
        // its new text.
        first.HideTitle(false);
    }

    public void SetAdditionalType(string typeText)
    {
        first.SetType(typeText);
        first.HideType(false);
    }

    public void SetAdditionalWeight(string? weightText)
    {
        first.SetWeight(weightText);
        first.HideWeight(false);
    }

    public void HideAdditionalTitle(bool b) => first.HideTitle(b);
    public void HideAdditionalType(bool b) => first.HideType(b);
    public void HideAdditionalWeight(bool b) => first.HideWeight(b);
    public void SetAdditionalTitleColour(Colour color) => first.SetTitleColour(color);
    public void SetAdditionalTypeColour(Colour color) => first.SetTypeColour(color);
    /// <summary>
    /// Null or an empty text hides the label, and the next text that is not empty shows it again.
    /// </summary>
    public void SetAdditionalDescription(string? descriptionText) => first.SetDescription(descriptionText);
    public void SetAdditionalIcon(Picture? icon) => first.SetIcon(icon);
    public void EnableAdditionalIcon(bool i) => first.EnableIcon(i);
    public void SetAdditionalQuality(int quality) => first.SetQuality(quality);

    public void AddAdditionalAttributeTitle(string text, Colour? colour = null) => first.AddTitle(text, colour);
    public void AddAdditionalAttributeSeperator() => first.AddSeparator();
    public void AddAdditionalAttributeSocket(string text, Picture? socketIcon, bool singleColumn) =>
        first.AddSocket(text, socketIcon, singleColumn);
    public void AddAdditionalAttributeResource(string text, string value, Picture? socketIcon, bool singleColumn) =>
        first.AddResource(text, value, socketIcon, singleColumn);
    public void AddAdditionalAttribute(string text, string value, bool singleColumn, int compare1, int compare2) =>
        first.AddValue(text, value, singleColumn, null, compare1, compare2);
    public void AddAdditionalAttribute(string text, string value, bool singleColumn, Colour colour, int compare1, int compare2) =>
        first.AddValue(text, value, singleColumn, colour, compare1, compare2);

    /// <summary>
    /// ShowAdditionalTooltip builds too, so this is for rows added while the card is already open.
    /// </summary>
    public void UpdateAdditionalTooltipContent() => first.Build();
    public void CleanupAdditional() => first.Cleanup();
}
