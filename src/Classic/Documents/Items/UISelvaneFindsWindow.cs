using Qel;

namespace Selvane;

/// <summary>A list of things to take. It opens when the server names some, and closes with the last of them.</summary>
public abstract class UISelvaneFindsWindow : UISelvaneWindowBase
{
    readonly string list, row;
    KeyedList<string, FoundThing> rows = null!;

    /// <summary>It leaves the middle free, and with that the Tab key to the fight that may go on.</summary>
    /// <param name="list">The element that holds the rows.</param>
    /// <param name="row">The layout of a row.</param>
    protected UISelvaneFindsWindow(string layout, string list, string row) : base(layout)
    {
        (this.list, this.row) = (list, row);
        showOnCenter = false;
    }

    protected abstract List<FoundThing> Found { get; }

    /// <summary>False for news of what is left after something was taken.</summary>
    protected abstract bool WasAskedFor { get; }

    protected override bool registerUI()
    {
        if (!base.registerUI() || uiWindow is not { } window) return false;
        rows = new(window.Need(list), row, static thing => thing.Key,
            static (row, thing) => ((UISelvaneLootListEntry)row).Show(thing)) { SelectedClass = null };
        return true;
    }

    public override void Show()
    {
        base.Show();
        rows.Show(Found);
    }

    protected void Follow()
    {
        if (Found.Count == 0) Close();
        else if (IsVisible && !WasAskedFor) rows.Show(Found);
        else Show();
    }

    /// <summary>Hiding it once more would also put an open card away.</summary>
    protected void Close()
    {
        if (IsVisible) Hide();
    }
}
