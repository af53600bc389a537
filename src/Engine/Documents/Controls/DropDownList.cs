namespace Diya;

/// <summary>The open list of a <see cref="DropDown"/>. It lies above the whole document, and a press beside it closes it.</summary>
sealed class DropDownList : Element
{
    const float Gap = 8;
    readonly DropDown owner;
    readonly ScrollView card = new();
    readonly List<Element> rows = [];

    public DropDownList(DropDown owner)
    {
        this.owner = owner;
        Classes.Add("drop-down__veil");
        card.Classes.Add("drop-down__list");
        for (var i = 0; i < owner.Choices.Count; i++)
        {
            var index = i;
            var row = new Element();
            row.Classes.Add("drop-down__item");
            row.Classes.Set("drop-down__item--on", i == owner.Value);
            row.Add(new Label(owner.Choices[i]) { IgnoresPointer = true });
            row.On<Click>(_ => owner.Choose(index));
            row.On<PointerEnter>(_ => Mark(index));
            rows.Add(row);
            card.Add(row);
        }
        Add(card);
        KeepsFocus = true;
        On<PointerDown>(press =>
        {
            if (press.Target == this) owner.Close();
        });
        // Also when the window gets another size meanwhile.
        On<GeometryChange>(_ => Place());
        card.On<GeometryChange>(_ => Place());
        var document = owner.Parent!;
        while (document.Parent is { Parent: not null } above) document = above;
        document.Add(this);
        Mark(Math.Max(0, owner.Value));
        card.ScrollTo(rows[Marked]);
    }

    /// <summary>The choice that the Return key would take.</summary>
    public int Marked { get; private set; }

    public void Mark(int index)
    {
        rows[Marked].Classes.Remove("drop-down__item--marked");
        Marked = Math.Clamp(index, 0, rows.Count - 1);
        rows[Marked].Classes.Add("drop-down__item--marked");
        card.ScrollTo(rows[Marked]);
    }

    /// <summary>Below the control; above it when there is more room.</summary>
    new void Place()
    {
        var control = ToLocalArea(owner.PanelArea);
        float below = base.Place.Height - control.Bottom - 2 * Gap, above = control.Y - 2 * Gap, wanted = card.Content.Place.Height;
        var up = below < wanted && above > below;
        card.Style.Left = control.X;
        card.Style.MinWidth = control.Width;
        card.Style.MaxHeight = MathF.Max(96, up ? above : below);
        card.Style.Top = up ? control.Y - Gap - MathF.Min(above, card.Place.Height) : control.Bottom + Gap;
    }
}
