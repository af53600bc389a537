/*
 * Fills the window's named elements with a binder's data: single texts, meters, and lists whose
 * children are built here in code. The list methods hand their new elements to Refill, which
 * empties the holder before it adds them. Each text ends in Write, which fixes how a label treats
 * it. Names are looked up anew at each call, and one that finds nothing ends the call without
 * effect.
 */
namespace Qel;

// What a binder fills its window with. Any of these texts may be another player's, so no label reads markup,
// and those that hold names (the title, a row's title, the value of a fact) are not translated either.
public sealed partial class QelWindowView
{
    public void SetTitle(string? text) => WriteName(Q<Label>("WindowTitle"), text);
    public void SetSubtitle(string? text) => SetLabel("WindowSubtitle", text);
    public void SetStatus(string? text) => SetLabel("WindowStatus", text);
    public void SetLabel(string name, string? text) => Write(Q<Label>(name), text);

    /// <param name="value">Null leaves the meter's text as it is.</param>
    public void SetMeter(string meterName, float fraction, string? value)
    {
        if (Q(meterName) is not { } meter) return;
        // The width is a percentage held between 0 and 100: a fraction of 0.25 gives 25, and 1.7
        // gives 100.
        meter.FindByClass("qel-meter__fill")?.Style.Width = Length.Percent(Math.Clamp(fraction, 0, 1) * 100);
        if (value is not null) Write(meter.FindByClass<Label>("t-accent"), value);
    }

    public void FillList(string listName, IEnumerable<QelRowData>? rows) => Refill(listName, rows?.Select(BuildRow));

    public void FillKv(string kvName, IEnumerable<(string Key, string? Value, string? ValueClass)>? pairs) =>
        Refill(kvName, pairs?.Select(static pair =>
            Group("qel-kv__row", MakeLabel(pair.Key, "qel-kv__k"), MakeName(pair.Value, $"qel-kv__v {pair.ValueClass}"))));

    /// <summary>Says why a list is empty; without a line it only empties it.</summary>
    public void SetBlank(string listName, string? line, string? sub = null) => Refill(listName, line is null
        ? null
        : [Group("qel-blank", Group("k-empty__lotus"), MakeLabel(line, "qel-blank__line"), LabelIfAny(sub, "qel-blank__sub"))]);

    public Element BuildRow(QelRowData row)
    {
        var element = Group("qel-row",
            MarkOf(row),
            Group("qel-row__body", MakeName(row.Title, "qel-row__title"), LabelIfAny(row.Sub, "qel-row__sub")),
            LabelIfAny(row.Right, $"qel-row__right {row.RightTone}"),
            ChipOf(row));
        // SetSelectedRow finds the row by this name; a null key gives "row:".
        element.Name = $"row:{row.Key}";
        element.Classes.Set("qel-row--tall", row.Tall);
        element.Classes.Set("qel-row--dim", row.Dim);
        element.Classes.Set(SelectedRow, row.Selected);
        // The constructor wires only the rows that the layout held at that time, so a row made
        // later needs its click wired here.
        OnClick(element, () => SelectRow(row.Key ?? "", element));
        return element;
    }

    public static Label MakeLabel(string? text, string? cls)
    {
        var label = new Label();
        label.Classes.AddAll(cls ?? "");
        Write(label, text);
        return label;
    }

    /// <summary>
    /// Only the ASCII digits count: "x12" gives true, null or empty text false.
    /// </summary>
    public static bool ContainsDigit(string? text) => text.AsSpan().ContainsAnyInRange('0', '9');

    static Element? MarkOf(QelRowData row)
    {
        if (string.IsNullOrEmpty(row.Rarity)) return null;
        var mark = Group($"qel-row__mark qel-row__mark--{row.Rarity}");
        if (row.Icon is { } icon) mark.Style.BackgroundImage = icon;
        return mark;
    }

    static Element? ChipOf(QelRowData row) => string.IsNullOrEmpty(row.Chip)
        ? null
        : Group(string.IsNullOrEmpty(row.ChipKind) ? "qel-chip" : $"qel-chip qel-chip--{row.ChipKind}", MakeLabel(row.Chip, "qel-chip__label"));

    void Refill(string name, IEnumerable<Element>? children)
    {
        if (Q(name) is not { } holder) return;
        // The old children go before the sequence is run, so a lazy one must not read from this
        // holder. Null leaves it empty.
        holder.Clear();
        foreach (var child in children ?? []) holder.Add(child);
    }

    static Element Group(string classes, params Element?[] children)
    {
        var group = new Element();
        group.Classes.AddAll(classes);
        // OfType drops the nulls, which is how a row goes without a mark, a chip, a subtitle or a
        // text on the right.
        foreach (var child in children.OfType<Element>()) group.Add(child);
        return group;
    }

    static Label? LabelIfAny(string? text, string classes) => string.IsNullOrEmpty(text) ? null : MakeLabel(text, classes);

    static Label MakeName(string? name, string classes) => MakeLabel(name, $"{classes} qel-noloc");

    static void WriteName(Label? label, string? name)
    {
        label?.Classes.Add("qel-noloc");
        Write(label, name);
    }

    static void Write(Label? label, string? text)
    {
        if (label is null) return;
        label.RichText = false;
        label.Text = text ?? "";
        // Set works both ways, so a label that is written again loses "num" when its new text has
        // no digit.
        label.Classes.Set("num", ContainsDigit(text));
    }
}
