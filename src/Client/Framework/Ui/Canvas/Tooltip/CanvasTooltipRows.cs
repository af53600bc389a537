/*
 * Puts attribute data into the labels and icons of tooltip lines, each with a left and a right
 * half. Fill is the way in: it hands the row to the subclass's Write and wakes the right half only
 * if that succeeds. Attribute rows are content with either their plain or their rich label, while
 * socket and resource rows need the rich text label and log a warning without it.
 */
namespace Selvane;

/// <summary>A line of the canvas tooltip, with room for two half rows.</summary>
public abstract class CanvasTooltipLine : CanvasPart
{
    /// <summary>Inactive until it is filled, so that a single row has the whole line.</summary>
    public SceneObject? rightHalf;

    /// <summary>False when the line has no label on that side.</summary>
    internal bool Fill(AttributeInfo row, bool isLeft)
    {
        if (!Write(row, isLeft)) return false;
        if (!isLeft) rightHalf?.Active = true;
        return true;
    }

    /// <summary>Whether a side has more words than room.</summary>
    internal virtual bool IsCrowded => false;

    private protected abstract bool Write(AttributeInfo row, bool isLeft);

    /// <summary>
    /// A null colour leaves the label as it is tinted. The result says only whether there was a
    /// label to write to.
    /// </summary>
    private protected static bool Write(CanvasLabel? label, string text, Colour? colour)
    {
        label?.Text = text;
        if (colour is { } given) label?.Colour = given;
        return label is not null;
    }

    private protected static void Show(CanvasPicture? icon, Picture? picture)
    {
        if (icon is null || picture is null) return;
        icon.Picture = picture;
        icon.Enabled = true;
        icon.Object.Active = true;
    }

    private protected static bool Miss(string what, bool isLeft)
    {
        Log.Warning($"Tooltip {what} is null isLeft:{isLeft}");
        return false;
    }
}

public sealed class CanvasTooltipAttributeRow : CanvasTooltipLine
{
    public CanvasLabel? leftText, RichLeftText, leftTextValue, RichLeftTextValue;
    public CanvasLabel? rightText, RichRightText, rightTextValue, RichRightTextValue;

    /// <summary>On the main card the plain labels keep the colour of their template.</summary>
    internal bool ColoursPlainLabels { get; set; }

    /// <summary>
    /// A missing label compares null with null, which is false, so it never counts. A preferred
    /// width of 130 in a box of 120 is crowded, one of exactly 120 is not.
    /// </summary>
    internal override bool IsCrowded =>
        Array.Exists([leftText, RichLeftText, rightText, RichRightText], static label => label?.PreferredWidth > label?.Box.Width);

    /// <summary>
    /// The single | makes both sets get written; with || a present plain label would leave the rich
    /// one with old text.
    /// </summary>
    private protected override bool Write(AttributeInfo row, bool isLeft) =>
        Write(isLeft ? leftText : rightText, isLeft ? leftTextValue : rightTextValue, row, ColoursPlainLabels ? row.textColour : null)
        | Write(isLeft ? RichLeftText : RichRightText, isLeft ? RichLeftTextValue : RichRightTextValue, row, row.textColour);

    /// <summary>
    /// Without a label for the value, both go into one with nothing in between: "+5" and " Armour"
    /// become "+5 Armour".
    /// </summary>
    static bool Write(CanvasLabel? label, CanvasLabel? value, AttributeInfo row, Colour? colour)
    {
        if (label is not null) Write(value, row.value, colour);
        return Write(label, value is null ? row.value + row.text : row.text, colour);
    }
}

public sealed class CanvasTooltipSocketRow : CanvasTooltipLine
{
    public CanvasPicture? leftIcon, rightIcon;
    public CanvasLabel? RichLeftText, RichRightText;

    private protected override bool Write(AttributeInfo row, bool isLeft)
    {
        if (!Write(isLeft ? RichLeftText : RichRightText, row.text, row.textColour)) return Miss("Socket row text", isLeft);
        Show(isLeft ? leftIcon : rightIcon, row.socketIcon);
        return true;
    }
}

public sealed class CanvasTooltipResourceRow : CanvasTooltipLine
{
    public CanvasPicture? leftIcon, rightIcon;
    public CanvasLabel? RichLeftText, RichLeftTextValue, RichRightText, RichRightTextValue;

    private protected override bool Write(AttributeInfo row, bool isLeft)
    {
        if (!Write(isLeft ? RichLeftText : RichRightText, row.text, row.textColour)) return Miss("Resource row text", isLeft);
        // A missing value label is only logged: the text is already written, so the side still
        // counts as filled.
        if (!Write(isLeft ? RichLeftTextValue : RichRightTextValue, row.value, row.textColour)) Miss("Resource row value text", isLeft);
        Show(isLeft ? leftIcon : rightIcon, row.socketIcon);
        return true;
    }
}
