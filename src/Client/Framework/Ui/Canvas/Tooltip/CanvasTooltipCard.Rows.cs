namespace Selvane;

public sealed partial class CanvasTooltipCard
{
    readonly List<AttributeInfo> attributes = [];
    readonly List<SceneObject> attributesRows = [];

    public void Add(AttributeInfo row) => attributes.Add(row);

    public void Cleanup()
    {
        foreach (var row in attributesRows) row.DestroyNow();
        attributesRows.Clear();
    }

    /// <summary>
    /// Turns the queue into lines, with the description behind them. Two half rows share one, which is of the kind of the first, unless
    /// that would break their words.
    /// </summary>
    internal void Build()
    {
        Cleanup();
        if (Owner.attributeRow is null) return;
        CanvasTooltipLine? open = null;
        foreach (var (place, row) in attributes.Index())
        {
            if (row.separator || row.title || row.singleColumnRow) open = null;
            if (row.separator) Append(Owner.separator)?.Active = Separates(place);
            else if (row.title) BuildTitle(row);
            else if (open is null) open = BuildLine(row);
            else if (open.Fill(row, isLeft: false)) open = open.IsCrowded ? BuildApart(open, row) : null;
        }
        attributes.Clear();
        (description, RichDescription).DrawLast();
    }

    void BuildTitle(AttributeInfo row)
    {
        if (Append(Owner.attributeTitle)?.GetInChildren<CanvasLabel>(inactive: true) is { } label)
            (label.Text, label.Colour) = (row.text, row.textColour);
    }

    /// <summary>The line, if it still has room for another row.</summary>
    CanvasTooltipLine? BuildLine(AttributeInfo row)
    {
        var line = Append(row.socket ? Owner.socketRow : row.resource ? Owner.resourceRow : Owner.attributeRow)?.Get<CanvasTooltipLine>();
        (line as CanvasTooltipAttributeRow)?.ColoursPlainLabels = IsBeside;
        return line?.Fill(row, isLeft: true) == true && !row.singleColumnRow ? line : null;
    }

    CanvasTooltipLine? BuildApart(CanvasTooltipLine crowded, AttributeInfo row)
    {
        crowded.rightHalf?.Active = false;
        return BuildLine(row);
    }

    /// <summary>Sections open and close with a rule each; one is seen only before something to read.</summary>
    bool Separates(int place) => attributes.ElementAtOrDefault(place + 1) is { } next
        ? !next.separator
        : (description ?? RichDescription) is { Enabled: true };

    SceneObject? Append(SceneObject? template)
    {
        if (template?.Copy(contentPanel) is not { } row) return null;
        attributesRows.Add(row);
        return row;
    }
}
