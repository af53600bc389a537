/*
 * Ties a searchable list to one picked entry, for whichever catalogue the console has current.
 * Show reads a new AdminCatalog, and Filter puts its matches in `shown` and on the list; rows and
 * selection are indexes into `shown`, so the two must change together. `catalog` is null until the
 * first Show, which has to come before any search or painting. An icon event of the current kind
 * makes the rows and the pick look for their icons again.
 */
using Selvane;
using static System.FormattableString;

namespace Qel;

/// <summary>The page of items, currencies and skills: a list to search, and beside it the entry that is picked.</summary>
sealed partial class CatalogPage : AdminPage
{
    const float RowHeight = 64;
    /// <summary>Items of a lower quality are written in the plain colour.</summary>
    const int FirstColouredQuality = 2;

    static readonly Colour plainName = new(0.933f, 0.894f, 0.831f, 1);

    readonly TextField search, countF;
    readonly ListView list;
    AdminCatalog catalog = null!;
    List<CatalogEntry> shown = [];
    CatalogEntry? selected;

    public CatalogPage(QelAdminWindow console, Wiring wiring) : base(console, "adm_page_catalog")
    {
        search = Need<TextField>("adm_search");
        countF = Need<TextField>("adm_count");
        list = Need<ListView>("adm_list");
        list.MakeRow = MakeRow;
        list.BindRow = BindRow;
        list.RowHeight = RowHeight;
        list.SelectionChanged += OnListSelection;
        list.ItemsChosen += _ => SendCatalog();
        search.OnChange(_ => Filter());
        wiring.Return(search, PickFirst);
        OnEnterOrClick(wiring, countF, "adm_get", SendCatalog);
        recents = new(Need<Element>("adm_recent"), "admin/recent", static entry => entry.Id, BindRecent)
        {
            SelectedClass = null,
            Clicked = (entry, _) => PickRecent(entry),
        };
        foreach (var kind in CatalogKind.All) wiring.Event(kind.IconEvent, () => RefreshIcons(kind));
    }

    /// <summary>Reads the catalogue anew. Pick and search last until another catalogue is shown.</summary>
    public override void Show()
    {
        var kind = CatalogKind.All[(int)Console.Current];
        // On the first Show catalog is still null, so the kinds differ and the page starts with no
        // pick and an empty search.
        if (kind != catalog?.Kind)
        {
            selected = null;
            search.SetSilently("");
        }
        catalog = new(kind);
        // The new reading has entry objects of its own, so the pick is looked up again by id; if
        // the id is no longer there, nothing is picked.
        selected = selected is null ? null : catalog.FindEntry(selected.Id);
        Need<Label>("adm_cat_title").Text = kind.Title;
        Need<Label>("adm_cat_note").Text = catalog.Count == 0 ? kind.EmptyNote : "";
        Filter();
        PaintPick();
    }

    void Filter()
    {
        shown = catalog.Filter(Text(search));
        Need<Label>("adm_cat_count").Text = catalog.Count > 0 ? Invariant($"{shown.Count} of {catalog.Count}") : "nothing loaded";
        list.Items = shown;
        MarkSelected();
        // When the pick is not among the matches the index is -1, and the list goes to its top.
        list.ScrollTo(Math.Max(0, list.SelectedIndex));
    }

    void MarkSelected() => list.SelectSilently(shown.FindIndex(entry => entry.Id == selected?.Id));

    void PickFirst()
    {
        if (shown.Count == 0) return;
        // Set through SelectedIndex and not SelectSilently, because OnListSelection has to run to
        // make this entry the pick.
        list.SelectedIndex = 0;
        list.ScrollTo(0);
    }

    void OnListSelection(IReadOnlyList<object> items)
    {
        if (items is not [CatalogEntry entry, ..]) return;
        selected = entry;
        PaintPick();
    }

    static Element MakeRow() => Layout.Need("admin/row").CreateOne();

    void BindRow(Element row, int index)
    {
        var entry = shown[index];
        var name = row.Need<Label>("n");
        name.Plain = entry.Name;
        name.Style.Colour = QualityColor(entry);
        row.Need<Label>("m").Plain = entry.Meta;
        row.Need<Label>("id").Plain = $"#{entry.IdText}";
        row.Need("ic").Style.BackgroundImage = catalog.IconFor(entry);
    }

    /// <summary>
    /// Currencies and skills leave Quality at 0 and get the plain colour, as does an item of
    /// quality 1. From 2 on the settings choose, provided that their colour list is not empty.
    /// </summary>
    static Colour QualityColor(CatalogEntry entry) =>
        entry.Quality >= FirstColouredQuality && SelvaneSettings.Instance is { itemQualityColor.Count: > 0 } settings
            ? settings.ItemQualityColor(entry.Quality)
            : plainName;

    void RefreshIcons(CatalogKind kind)
    {
        // IsShown is tested first, as catalog is null before the page was ever shown.
        if (!IsShown || kind != catalog.Kind) return;
        // Must precede the repaint, which calls IconFor again: an id already asked for would
        // otherwise be passed over. An id gets two asks per reading of the catalogue, and after
        // that no more.
        catalog.RefreshIcons();
        list.Refresh();
        PaintPick();
    }
}
