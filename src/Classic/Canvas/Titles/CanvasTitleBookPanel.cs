/*
 * Lists the titles of the chosen chapter, taking their order from TitleCategories and their state
 * from SelvaneAchievements. Opening the book may ask the server for news, selects the first tab
 * and draws. After that a tab turned on, an achievement update or a change of the player's title
 * leads back to Refresh, which draws only while the book is open.
 */
using Qel;

namespace Selvane;

/// <summary>The titles that can be earned, a chapter for each tab. A click wears one that was.</summary>
public sealed class CanvasTitleBookPanel : CanvasWindowBase
{
    /// <summary>In the order of <see cref="TitleCategories.Category"/>.</summary>
    public List<CanvasToggle> tabButtons = [];
    public SceneObject content = null!;
    public CanvasTitleBookRow rowPrefab = null!;
    public CanvasLabel emptyStateText = null!;
    public string emptyStateMessageDefault = "No titles in this category yet.", emptyStateMessageLoading = "Loading titles…";
    /// <summary>In seconds: however often the book is opened, the server is asked no more often.</summary>
    public float cacheTtlSeconds = 60;

    readonly TitleCategories categories = Resources.Load<TitleCategories>(TitleCategories.Path) ?? new();
    readonly List<CanvasTitleBookRow> rows = [];
    /// <summary>
    /// Null until the first request, so the first opening asks whatever the clock says.
    /// </summary>
    double? lastFetchTime;
    bool hasAnyData;

    public IEnumerable<CanvasTitleBookRow> Rows => rows.Where(static row => row.Object.Active);

    TitleCategories.Category Chapter => (TitleCategories.Category)tabButtons.FindIndex(static tab => tab.IsOn);

    public void SelectTab(int category) => tabButtons[category].IsOn = true;

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.ACHIEVEMENT_UPDATE, () =>
        {
            hasAnyData = true;
            Refresh();
        });
        if (QelSafeClient.Player is { } player) wiring.Properties(player, ["title"], Refresh);
    }

    protected override void OnStarted()
    {
        foreach (var tab in tabButtons)
        {
            tab.Changed += isOn =>
            {
                // Changed also tells of a tab going off, which needs no drawing.
                if (isOn) Refresh();
            };
        }
    }

    protected override void Shown()
    {
        // With 60 seconds, a book that asked at 100 does not ask at 130, but does at 160.
        if (lastFetchTime is null || Clock.UnscaledTime - lastFetchTime >= cacheTtlSeconds)
        {
            SelvaneAchievements.Instance?.GetAchievementStatus();
            lastFetchTime = Clock.UnscaledTime;
        }
        SelectTab(0);
        // Called outright, so that the page is drawn even if the first tab was on already and
        // SelectTab changed nothing.
        Refresh();
    }

    void Refresh()
    {
        if (!IsOpen) return;
        // Each id of the chapter is matched to the first achievement that has it; ids without one,
        // or with a nameless one, drop out. Ids 3, 7 and 9 with 7 unknown give two titles, 3 and
        // then 9.
        var all = SelvaneAchievements.Instance?.achivments ?? [];
        // The chapter says in which order.
        var titles = (from id in categories.GetIds(Chapter)
                      let title = all.FirstOrDefault(one => one.id == id)
                      where title is { name.Length: > 0 }
                      select title).ToArray();
        rows.Fit(content, rowPrefab, titles.Length);
        foreach (var (row, title) in rows.Zip(titles)) row.Bind(title, categories.GetMetadata(title.id));
        emptyStateText.Object.Active = titles.Length == 0;
        // An empty chapter reads as loading only while no update has come and no achievement is
        // known.
        emptyStateText.Text = hasAnyData || all.Count > 0 ? emptyStateMessageDefault : emptyStateMessageLoading;
    }
}
