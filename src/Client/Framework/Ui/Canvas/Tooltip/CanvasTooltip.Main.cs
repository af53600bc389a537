/*
 * Passes each call on to the main card, which, unlike the side cards, must be set. Fill it before
 * Show, since Show builds the queued rows into lines and empties the queue; a row added later
 * waits for the next Show.
 */
namespace Selvane;

// For those who fill the main card line by line.
public sealed partial class CanvasTooltip
{
    public void SetTitle(string titleText) => main.SetTitle(titleText);
    public void SetType(string typeText) => main.SetType(typeText);
    public void SetWeight(string? weightText) => main.SetWeight(weightText);
    public void HideType(bool b) => main.HideType(b);
    public void HideWeight(bool b) => main.HideWeight(b);
    public void SetTitleColour(Colour color) => main.SetTitleColour(color);
    public void SetTypeColour(Colour color) => main.SetTypeColour(color);
    public void SetDescription(string? descriptionText) => main.SetDescription(descriptionText);
    public void SetIcon(Picture? icon) => main.SetIcon(icon);
    public void EnableIcon(bool i) => main.EnableIcon(i);
    /// <summary>
    /// Leaves rarityFrame as it is, unlike SetQuality.
    /// </summary>
    public void SetQualityColor(Colour quality) => main.SetQualityColor(quality);
    public void AddAttributeTitle(string text, Colour? colour = null) => main.AddTitle(text, colour);
    public void AddAttributeSeperator() => main.AddSeparator();
    /// <summary>
    /// Build calls this itself before it makes new lines, so a refill needs no Cleanup first.
    /// </summary>
    public void Cleanup() => main.Cleanup();

    public void AddAttribute(string text, string value, bool singleColumn, Colour? colour = null) =>
        main.AddValue(text, value, singleColumn, colour);

    public void AddAttributeSocket(string text, Picture? socketIcon, bool singleColumn) =>
        main.AddSocket(text, socketIcon, singleColumn);

    public void AddAttributeResource(string text, string value, Picture? socketIcon, bool singleColumn) =>
        main.AddResource(text, value, socketIcon, singleColumn);

    /// <summary>
    /// PutAway clears the frame, so a quality that is set before the last tooltip is hidden is lost
    /// from it.
    /// </summary>
    public void SetQuality(int quality)
    {
        main.SetQuality(quality);
        rarityFrame?.SetQuality(quality);
    }
}
