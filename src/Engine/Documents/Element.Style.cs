namespace Diya;

public partial class Element
{
    Style? style;

    /// <summary>What code sets on this element alone. It wins over every style sheet; null gives a property back to the sheets.</summary>
    public Style Style => style ??= new(this);

    /// <summary>What the element looks like now: sheets, own style, transitions and layout together.</summary>
    public Resolved Resolved => new(this);

    /// <summary>Style sheets that hold for this element and all below it, later ones winning.</summary>
    public void AddSheet(StyleSheet sheet)
    {
        if (sheets.Contains(sheet)) return;
        sheets.Add(sheet);
        MarkMatching();
    }

    public void RemoveSheet(StyleSheet sheet)
    {
        if (sheets.Remove(sheet)) MarkMatching();
    }

    public IReadOnlyList<StyleSheet> Sheets => sheets;

    readonly List<StyleSheet> sheets = [];

    internal void MarkMatching() { }
    internal void MarkStyle(Property property) { }
    internal void MarkLayout() { }
}
