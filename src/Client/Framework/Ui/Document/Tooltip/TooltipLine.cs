/*
 * Holds the views that write queued tooltip rows into the elements of a line, one view class for
 * each kind of row. SetElement looks up the parts of a freshly made line, then Fill writes one row
 * into its left or right half. TooltipPanel.Build calls Fill for the left half first and, if that
 * worked, may offer the right half to the next row. The result of Fill steers this pairing, so a
 * new kind of line has to return false when it could not place the row's text.
 */
using Qel;

namespace Selvane;

/// <summary>One built line of the document tooltip, with a left and a right half.</summary>
public abstract class TooltipLine
{
    /// <summary>Of the line while nothing stands in its right half, and of one that a full row has taken.</summary>
    public const string HalfClass = "fw-tip__line--half", FullClass = "fw-tip__line--full";

    public Label? LeftText, RightText;

    /// <summary>
    /// An override has to call this one, or LeftText and RightText stay null and each Fill returns
    /// false.
    /// </summary>
    public virtual void SetElement(Element element)
    {
        LeftText = element.Find<Label>("left-attribute");
        RightText = element.Find<Label>("right-attribute");
    }

    /// <summary>False when the template has no place for the row on that side.</summary>
    public abstract bool Fill(UIAttributeInfo row, bool isLeft);

    protected static void Write(Label label, string text, Colour colour)
    {
        // A gem's text ends with a line break, which would leave a blank line.
        label.Text = text.TrimEnd('\n');
        label.Style.Colour = colour;
    }

    protected static void ShowIcon(Element? icon, UIAttributeInfo row)
    {
        if (icon is not null && row.socketIcon is { } find) LateIcon.Show(icon, find);
        // A row without a socketIcon marks the icon's parent as an empty socket; one with an icon
        // takes the mark off. The icon element is shown in both cases.
        icon?.Parent?.Classes.Set("qel-tt__sockwell--empty", row.socketIcon is null);
        UITools.ShowElement(icon);
    }
}

/// <summary>
/// Writes a stat as text and value, with a mark for how it compares. Each part is optional except
/// the text label of the side that is filled.
/// </summary>
public sealed class UISelvaneTooltipAttributeRow : TooltipLine
{
    public Label? LeftTextValue, RightTextValue;
    public Label? LeftCompare, RightCompare;

    public override void SetElement(Element element)
    {
        base.SetElement(element);
        LeftTextValue = element.Find<Label>("left-attribute-value");
        RightTextValue = element.Find<Label>("right-attribute-value");
        LeftCompare = element.Find<Label>("left-compare");
        RightCompare = element.Find<Label>("right-compare");
    }

    public override bool Fill(UIAttributeInfo row, bool isLeft)
    {
        Mark(isLeft ? LeftCompare : RightCompare, row.compare);
        if ((isLeft ? LeftText : RightText) is not { } label) return false;
        // A layout may have no label for the value. It is then put in front of the text, with no
        // space added: "5" and " Armour" become "5 Armour".
        var value = isLeft ? LeftTextValue : RightTextValue;
        Write(label, value is null ? row.value + row.text : row.text, row.textColour);
        if (value is not null) Write(value, row.value, row.textColour);
        return true;
    }

    /// <summary>Each mark has a sign of its own, for those who cannot tell the colours apart.</summary>
    static void Mark(Label? mark, Comparison? comparison)
    {
        // Null falls to the last arm and gives no class and an empty sign; the mark is then hidden
        // as well.
        var (look, sign) = comparison switch
        {
            Comparison.Equal => ("tooltip-attribute-neutral", "="),
            Comparison.Higher => ("tooltip-attribute-positive", "▲"),
            Comparison.Lower => ("tooltip-attribute-negative", "▼"),
            Comparison.New => ("tooltip-attribute-new", "New"),
            _ => (null, ""),
        };
        UITools.SetShown(mark, comparison is not null);
        // The class is only added and no earlier one is removed. That holds because TooltipPanel
        // makes a new element and view for each line; reused lines would need the old class taken
        // off first.
        if (look is not null) mark?.Classes.Add(look);
        mark?.Text = sign;
    }
}

/// <summary>
/// Writes a socket row: an icon and a text. It has no label for a value, so row.value is not shown.
/// </summary>
public sealed class UISelvaneTooltipSocketRow : TooltipLine
{
    public Element? LeftIcon, RightIcon;

    public override void SetElement(Element element)
    {
        base.SetElement(element);
        LeftIcon = element.Find("left-icon");
        RightIcon = element.Find("right-icon");
    }

    public override bool Fill(UIAttributeInfo row, bool isLeft)
    {
        if ((isLeft ? LeftText : RightText) is not { } label)
        {
            Log.Warning($"Tooltip Socket row text is null isLeft:{isLeft}");
            return false;
        }
        Write(label, row.text, row.textColour);
        ShowIcon(isLeft ? LeftIcon : RightIcon, row);
        return true;
    }
}

/// <summary>
/// Writes a resource row: icon, text and value, each in its own element.
/// </summary>
public sealed class UISelvaneTooltipResourceRow : TooltipLine
{
    public Label? LeftTextValue, RightTextValue;
    public Element? LeftIcon, RightIcon;

    public override void SetElement(Element element)
    {
        base.SetElement(element);
        LeftTextValue = element.Find<Label>("left-attribute-value");
        RightTextValue = element.Find<Label>("right-attribute-value");
        LeftIcon = element.Find("left-icon");
        RightIcon = element.Find("right-icon");
    }

    public override bool Fill(UIAttributeInfo row, bool isLeft)
    {
        if ((isLeft ? LeftText : RightText) is not { } label)
        {
            Log.Warning($"Tooltip Resource row text is null isLeft:{isLeft}");
            return false;
        }
        Write(label, row.text, row.textColour);
        // Unlike the attribute row, this one does not join the value to the text when its label is
        // missing. It logs a warning and still returns true, since the text has been placed and
        // the half is taken.
        if ((isLeft ? LeftTextValue : RightTextValue) is { } value) Write(value, row.value, row.textColour);
        else Log.Warning($"Tooltip Resource row value text is null isLeft:{isLeft}");
        ShowIcon(isLeft ? LeftIcon : RightIcon, row);
        return true;
    }
}
