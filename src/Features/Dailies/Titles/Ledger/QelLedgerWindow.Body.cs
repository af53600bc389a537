/*
 * Fills the middle of the window with the chapter's titles or the collection's faces, a batch at a
 * time. BuildBody must run before PaintBody, since it finds the search field and builds both
 * lists. PaintBody starts again at one batch when chapter, filter, order or search has changed,
 * and otherwise keeps the batches and the scroll position. While more entries match than there is
 * room for, it schedules ShowMore, which adds a batch and paints again.
 */
namespace Qel;

// The list in the middle: which titles it holds, and how a long one fills over several frames.
public sealed partial class QelLedgerWindow
{
    /// <summary>More than a screen shows, and few enough to be made within one frame.</summary>
    const int PlatesAtOnce = 10, FacesAtOnce = 24;

    TextField search = null!;
    ScheduledJob? filling;
    (int Chapter, Filter Filter, bool ByProgress, string Search)? listKey;
    int batches;

    void BuildBody(Wiring wiring)
    {
        search = Need<TextField>("lg_search");
        wiring.On<ValueChange<string>>(search, _ => PaintBody());
        BuildPlates();
        BuildCollection();
    }

    void PaintBody()
    {
        var key = (chapter, filter, byProgress, search.Value);
        if (key != listKey)
        {
            listKey = key;
            batches = 1;
            Need<ScrollView>("lg_scroll").Offset = Vector2.Zero;
        }
        Need("lg_coll").Displayed = Need("lg_collnote").Displayed = IsOnCollection;
        Need("lg_plates").Displayed = !IsOnCollection;

        var room = batches * (IsOnCollection ? FacesAtOnce : PlatesAtOnce);
        var count = IsOnCollection ? PaintCollection(room) : PaintPlates([.. Listed()], room);
        Set("lg_chn", $"{count} {(IsOnCollection ? "FACES" : "NAMES")}");
        Need("lg_blank").Displayed = count == 0;
        Set("lg_empty", EmptyWords);

        // A waiting job is stopped first, or typing during a fill would leave two chains adding
        // batches. With 60 faces the room grows 24, 48, 72, so the third pass plans no more.
        filling?.Pause();
        if (count > room) filling = Root.Schedule.Once(ShowMore, afterMs: 1);
    }

    void ShowMore()
    {
        batches++;
        PaintBody();
    }

    /// <summary>
    /// The first arm that fits wins, so a missing service or missing data is reported before the
    /// filter is blamed.
    /// </summary>
    string EmptyWords => filter switch
    {
        _ when IsOnCollection => "No face in the collection matches that search.",
        _ when !Src.ServiceReady => "The achievement service is not in this scene.",
        _ when !hasAnyData => "No names yet.",
        Filter.Ready => "No title in this chapter can be started right now.",
        Filter.Locked => "Nothing in this chapter is locked or coming soon.",
        _ => "No names in this chapter match.",
    };

    IEnumerable<Entry> Listed()
    {
        var listed = EntriesOf(chapter).Where(entry => Passes(entry, filter) && IsSought(entry.a.name, entry.a.desc, entry.Description));
        // Sorts by state and then by percentage, highest first; equal entries keep the order they
        // came in.
        return byProgress ? listed.OrderByDescending(static entry => (entry.state, entry.Pct)) : listed;
    }

    bool IsSought(params ReadOnlySpan<string> texts)
    {
        // Trimmed, so blanks around the typed words do not spoil a match; a null text is searched
        // as an empty one.
        var words = search.Value.Trim();
        foreach (var text in texts)
            if (QelLocalize.Holds(text ?? "", words)) return true;
        return false;
    }
}
