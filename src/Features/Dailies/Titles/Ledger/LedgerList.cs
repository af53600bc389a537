using Badge = Qel.QelTitleBadges.Badge;

namespace Qel;

/// <summary>The selection: a title by its id, or a face that has none.</summary>
sealed record LedgerPick(int Title, Badge? Face = null)
{
    public static LedgerPick None { get; } = new(-1);
}

/// <summary>
/// The list in the middle: a chapter's titles or the collection, as far as the search and the chips let them through. A long one fills over
/// several frames.
/// </summary>
sealed class LedgerList
{
    /// <summary>More than a screen shows, and few enough to be made within one frame.</summary>
    const int PlatesAtOnce = 10, FacesAtOnce = 24;

    readonly Element window;
    readonly ScrollView scroll;
    readonly TextField search;
    readonly LedgerTitles titles;
    readonly TitleFilter filter;
    readonly TitlePlates plates;
    readonly CollectionPage collection;

    int chapter;
    LedgerPick picked = LedgerPick.None;
    (int Chapter, (TitleFilter.Filter, bool) Filter, string Search)? listKey;
    int batches;
    ScheduledJob? filling;

    public LedgerList(
        Wiring wiring, Element window, LedgerTitles titles, TitleFilter filter, TitlePlates plates, CollectionPage collection)
    {
        this.window = window;
        this.titles = titles;
        this.filter = filter;
        this.plates = plates;
        this.collection = collection;
        scroll = window.Need<ScrollView>("lg_scroll");
        search = window.Need<TextField>("lg_search");
        wiring.On<ValueChange<string>>(search, _ => Paint());
    }

    bool IsOnCollection => chapter == LedgerTitles.CollectionChapter;

    /// <summary>How many faces the search finds.</summary>
    public int CountFaces() => collection.List(search.Value).Count();

    public void Paint(int number, LedgerPick selected)
    {
        chapter = number;
        picked = selected;
        Paint();
    }

    void Paint()
    {
        var key = (chapter, filter.Key, search.Value);
        if (key != listKey)
        {
            listKey = key;
            batches = 1;
            scroll.Offset = Vector2.Zero;
        }
        collection.Displayed = IsOnCollection;
        plates.Displayed = !IsOnCollection;

        var room = batches * (IsOnCollection ? FacesAtOnce : PlatesAtOnce);
        var count = IsOnCollection ? collection.Paint(search.Value, room, picked) : plates.Paint([.. Listed()], room, picked);
        window.Need<Label>("lg_chn").Text = InWords.Counted(count, IsOnCollection ? "FACE" : "NAME");
        window.Need("lg_blank").Displayed = count == 0;
        window.Need<Label>("lg_empty").Text = EmptyWords;

        filling?.Pause();
        if (count > room) filling = window.Schedule.Once(ShowMore, afterMs: 1);
    }

    void ShowMore()
    {
        batches++;
        Paint();
    }

    string EmptyWords => filter.Chosen switch
    {
        _ when IsOnCollection => "No face in the collection matches that search.",
        _ when !QelLedgerWindow.Src.ServiceReady => "The achievement service is not in this scene.",
        _ when !titles.HasAnyData => "No names yet.",
        TitleFilter.Filter.Ready => "No title in this chapter can be started right now.",
        TitleFilter.Filter.Locked => "Nothing in this chapter is locked or coming soon.",
        _ => "No names in this chapter match.",
    };

    IEnumerable<QelLedgerWindow.Entry> Listed() =>
        filter.Of(titles.Of(chapter).Where(entry => LedgerTitles.IsSought(search.Value, entry.a.name, entry.a.desc, entry.Description)));
}
