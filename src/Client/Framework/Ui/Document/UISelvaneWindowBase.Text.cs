/*
 * Writes pictures, text and type straight into an element's inline style or label, keeping no
 * state of its own. The longer text overload goes through the style method, which hands font, size
 * and, if given, weight and slant to the single setters.
 */
namespace Selvane;

// For windows whose pictures and type are set by the scene instead of a style sheet.
public abstract partial class UISelvaneWindowBase
{
    /// <summary>
    /// A missing element is logged and skipped; a null picture is still assigned, which clears the
    /// inline background.
    /// </summary>
    public void ApplyTexture(Element? thisElement, Picture? thisTexture)
    {
        if (thisElement is null) Log.Error("ApplyTexture Exception object is null", this);
        else thisElement.Style.BackgroundImage = thisTexture;
    }

    public void ApplyText(Label? thisLabelElement, string thisText)
    {
        if (thisLabelElement is null) Log.Error("ApplyText Exception object is null", this);
        else thisLabelElement.Text = thisText;
    }

    /// <summary>
    /// The label must exist here: it is dereferenced at once, without the logged check of the
    /// shorter overload.
    /// </summary>
    public void ApplyText(Label thisLabelElement, string thisText, string thisFont, float thisFontSize, FontStyle? thisFontStyleAndWeight = null)
    {
        thisLabelElement.Text = thisText;
        ApplyStyle(thisLabelElement, thisFont, thisFontSize, thisFontStyleAndWeight);
    }

    public void ApplyStyle(Element thisElement, string thisFont, float thisFontSize, FontStyle? thisFontStyleAndWeight = null)
    {
        ApplyFont(thisElement, thisFont);
        ApplyFontSize(thisElement, thisFontSize);
        // Null leaves the weight and slant that the element already has.
        if (thisFontStyleAndWeight is { } style) ApplyFontStyleAndWeight(thisElement, style);
    }

    public void ApplyFont(Element thisElement, string thisFont) => thisElement.Style.Font = thisFont;
    public void ApplyFontSize(Element thisElement, float thisFontSize) => thisElement.Style.FontSize = thisFontSize;

    public void ApplyFontStyleAndWeight(Element thisElement, FontStyle thisFontStyleAndWeight)
    {
        thisElement.Style.FontWeight = thisFontStyleAndWeight.Weight;
        thisElement.Style.FontSlant = thisFontStyleAndWeight.Slant;
    }

    /// <summary>
    /// Both values are written together, so new FontStyle(700) also sets the slant to its default,
    /// replacing one set earlier.
    /// </summary>
    public readonly record struct FontStyle(int Weight, FontSlant Slant = default);
}
