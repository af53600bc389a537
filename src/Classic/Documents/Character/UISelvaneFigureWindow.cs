/*
 * Base for windows that show a character's figure, worn gear and paged stats. registerUI ties the
 * FigureView to the stand and builds a fixed set of stat rows; UpdateStats fills those rows from
 * the current page. A derived window supplies Subject, calls ShowFigure when that changes, and
 * uses FindSlots to match its layout to the server's slot names. Turning a page only moves the
 * page index and fills the same rows again.
 */
namespace Selvane;

/// <summary>A window that shows somebody in an arch, amid what they wear, with their stats a page at a time.</summary>
public abstract class UISelvaneFigureWindow(string layout, PreviewStand stand) : UISelvaneWindowBase(layout)
{
    /// <summary>
    /// Used both for building rows and for counting pages. The rows are built in registerUI, so a
    /// later change here would alter the paging but not the number of rows.
    /// </summary>
    public int numberElementsPerPage = 8;
    public List<UIStat> StatsName =
    [
        new("level", "Level"), new("health-max", "Health"), new("mana-max", "Mana"), new("muscle", "Muscle"),
        new("nerve", "Nerve"), new("heart", "Heart"), new("mental", "Mental"), new("defense", "Defense"),
        new("attack_rate", "Attack rate"), new("dodge_rate", "Dodge"), new("crit_strike_chance", "Critical"), new("movement_speed", "Speed"),
        new("fire_resistance", "Fire"), new("ice_resistance", "Ice"), new("lightning_resistance", "Lightning"), new("poison_resistance", "Poison"),
    ];

    protected readonly List<UISelvaneCharacterStatEntry> _statEntries = [];
    FigureView figure = null!;
    int page;

    /// <summary>The character that is shown now.</summary>
    protected abstract SelvaneObjectNode? Subject { get; }

    /// <summary>The stats among which one turns the pages.</summary>
    protected virtual IReadOnlyList<UIStat> Stats => StatsName;

    /// <summary>
    /// Rounds up, with at least one page: 16 stats at 8 a page give 23 / 8 = 2, 17 give 3, and none
    /// give 1. Turning pages can therefore divide by it.
    /// </summary>
    protected int Pages => Math.Max(1, (Stats.Count + numberElementsPerPage - 1) / numberElementsPerPage);

    public void OnNextClick() => Turn((page + 1) % Pages);
    public void OnPrevClick() => Turn(PageBefore(page));

    public override void Hide()
    {
        base.Hide();
        stand.Clear();
        // With the stand cleared, Draw finds no body and drops the last picture.
        figure.Draw();
    }

    public virtual void UpdateStats(SelvaneObjectNode? node)
    {
        var all = Stats;
        foreach (var (place, row) in _statEntries.Index())
        {
            // On page 1 with 8 a page, place 2 is stat 10. Past the end of the list this is null,
            // and the row is blanked, as it is when the node lacks the property.
            var stat = all.ElementAtOrDefault(page * numberElementsPerPage + place);
            var isKnown = stat is { name.Length: > 0 } && node?.PropertyExists(stat.name) is true;
            row.UpdateStat(isKnown ? stat!.displayName : "", isKnown ? $"{node!.GetPropertyStatWithPrecision(stat!.name)}" : "");
        }
        uiWindow?.Find<Label>("stat-page")?.Text = $"{page + 1} / {Pages}";
    }

    /// <summary>
    /// Stops at the first page, whereas OnNextClick goes round from the last to the first. An
    /// override must return a page from 0 to Pages - 1.
    /// </summary>
    protected virtual int PageBefore(int page) => Math.Max(0, page - 1);

    protected override bool registerUI()
    {
        if (!base.registerUI() || uiWindow is not { } window) return false;
        (figure = Need<FigureView>("figure")).Stand = stand;
        var statGrid = Need("stat-grid");
        // Old rows go from both the grid and the list, so registering again doesn't double them.
        statGrid.Clear();
        _statEntries.Clear();
        for (var i = 0; i < numberElementsPerPage; i++)
        {
            var row = Layout.Need("framework/stat-row").CreateOne();
            statGrid.Add(row);
            _statEntries.Add(new(row));
        }
        if (window.Find<Button>("next-button") is { } next) Wiring.Click(next, OnNextClick);
        if (window.Find<Button>("prev-button") is { } previous) Wiring.Click(previous, OnPrevClick);
        return true;
    }

    /// <summary>False when the game has no such body: then the last one stays.</summary>
    protected bool ShowFigure(SelvaneObjectNode? who)
    {
        if (!stand.Show(who)) return false;
        // Draw needs the size of the box, which is there only after layout.
        figure.Schedule.AfterLayout(figure.Draw);
        return true;
    }

    /// <summary>The places of the layout by the names under which the server knows them. Any that it does not know are not shown.</summary>
    protected Dictionary<string, T> FindSlots<T>() where T : Element
    {
        const string Prefix = "equip-slot-";
        // Maps element names back to server names: "Main Hand" is found as "equip-slot-Main-Hand".
        // Names that differ only by space and hyphen would collide, and ToDictionary throws on
        // that. Without an inventory the map is empty and all prefixed slots are hidden.
        var known = Inventory.Instance?.itemSlots.Keys.ToDictionary(static name => Prefix + name.Replace(' ', '-')) ?? [];
        Dictionary<string, T> slots = [];
        foreach (var slot in uiWindow!.FindAll<T>())
        {
            if (!slot.Name.StartsWith(Prefix, StringComparison.Ordinal)) continue;
            var isKnown = known.TryGetValue(slot.Name, out var name);
            slot.Style.Visibility = isKnown ? Visibility.Visible : Visibility.Hidden;
            if (isKnown) slots[name!] = slot;
        }
        return slots;
    }

    void Turn(int to)
    {
        page = to;
        UpdateStats(Subject);
    }
}
