/*
 * Queues tooltip rows and turns them into lines of the container. Add only collects; Build empties
 * the container, walks the queue in order and then clears it, so rows have to be added before each
 * Build. Ordinary rows are paired: the first makes a line through BuildLine and the second fills
 * its right half. Titles, separators and single column rows stand alone.
 */
namespace Selvane;

public sealed partial class TooltipPanel
{
    readonly List<UIAttributeInfo> attributes = [];
    readonly Element? attributesContainer;
    readonly string noRowsError;

    public void Add(UIAttributeInfo row) => attributes.Add(row);

    public void Cleanup()
    {
        if (attributesContainer is null) Log.Error(noRowsError);
        else attributesContainer.Clear();
    }

    /// <summary>Turns the queue into lines. Two half rows share one, which is of the kind of the first.</summary>
    public void Build()
    {
        Cleanup();
        if (owner.attributeRowTemplate is null) return;
        (Element Element, TooltipLine View)? open = null;
        foreach (var (place, row) in attributes.Index())
        {
            // These rows end the pairing, so a half line before them keeps its empty right side.
            // Otherwise a later row would jump up past the title or rule into that line.
            if (row.separator || row.title || row.singleColumnRow) open = null;
            if (row.separator)
            {
                // A separator gets its element even when it is not to be seen; it is only hidden.
                Append(owner.separatorRowTemplate).Displayed = Separates(place);
            }
            else if (row.title)
            {
                BuildTitle(row);
            }
            else if (open is (var element, var view))
            {
                // A row that the right half cannot take is left out, and the line stays open for
                // the next one.
                if (!view.Fill(row, isLeft: false)) continue;
                element.Classes.Remove(TooltipLine.HalfClass);
                open = null;
            }
            else
            {
                var line = BuildLine(row);
                // Left open only when the left half was written. Of three ordinary rows A, B and
                // C, A and B share a line and C starts another, which keeps HalfClass.
                if (line.View.Fill(row, isLeft: true) && !row.singleColumnRow) open = line;
            }
        }
        attributes.Clear();
    }

    void BuildTitle(UIAttributeInfo row)
    {
        if (Append(owner.titleRowTemplate).Find<Label>() is not { } label) return;
        label.Text = row.text;
        label.Style.Colour = row.textColour;
    }

    (Element Element, TooltipLine View) BuildLine(UIAttributeInfo row)
    {
        (Layout? Template, TooltipLine View) kind = row switch
        {
            { socket: true } => (owner.socketRowTemplate, new UISelvaneTooltipSocketRow()),
            { resource: true } => (owner.resourceRowTemplate, new UISelvaneTooltipResourceRow()),
            _ => (owner.attributeRowTemplate, new UISelvaneTooltipAttributeRow()),
        };
        var element = Append(kind.Template);
        // Each ordinary line starts as a half; Build takes the class off once the right side is
        // filled.
        element.Classes.Add(row.singleColumnRow ? TooltipLine.FullClass : TooltipLine.HalfClass);
        element.UserData = kind.View;
        kind.View.SetElement(element);
        return (element, kind.View);
    }

    /// <summary>Sections open and close with a rule each; one is seen only between two things, and a title brings its own.</summary>
    bool Separates(int place)
    {
        // True for an empty start too, so a rule at place 0 is hidden, as are further ones before
        // the first real row.
        if (attributes.Take(place).All(row => row.separator)) return false;
        // In the queue rule, row, rule, rule, row only the third rule is seen: the first has
        // nothing above it and the second is followed by another rule. A rule at the very end
        // shows only if there is a description text.
        return attributes.ElementAtOrDefault(place + 1) is { } next ? !next.separator && !next.title : description?.Text is { Length: > 0 };
    }

    Element Append(Layout? template)
    {
        // Without a template a bare element is used, so callers need no null check. It has no
        // labels, so Fill then returns false.
        var element = template?.CreateOne() ?? new();
        attributesContainer?.Add(element);
        return element;
    }
}
