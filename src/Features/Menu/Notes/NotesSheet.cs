/*
 * Shows the patch notes held by QelPatchNotes in a sheet over the menu, with a rail of versions
 * beside the text of the picked one. A tap on a version goes through Pick, which stores the index
 * and calls Paint; a change in the notes also ends in Paint, which redraws the whole sheet from
 * the current state. The elements come from the layout by numbered names, so the rail and the rows
 * have fixed sizes, and unused ones are hidden rather than removed.
 */
using System.Globalization;
using static Qel.QelPatchNotes;

namespace Qel;

/// <summary>The news of the game's versions: the releases on a rail, and the chosen one beside it.</summary>
sealed class NotesSheet : MenuSheet
{
    const int NoteRail = 8;

    readonly QelPatchNotes notes;
    readonly Element unread;
    readonly ScrollView page;
    int pick;

    public NotesSheet(Element root, Wiring wiring, QelPatchNotes notes) : base(root, wiring, "notes")
    {
        this.notes = notes;
        unread = root.Need("util_notes_new");
        page = Scrim.Need<ScrollView>("notes_page");
        Label("notes_build").Text = "BUILD " + Engine.Options.Version;
        wiring.Tap(root.Need<Button>("util_notes"), Show);
        wiring.Tap(Scrim.Need<Button>("notes_retry"), notes.Refresh);
        foreach (var index in Enumerable.Range(0, NoteRail)) wiring.Tap(Scrim.Need<Button>($"notes_v_{index}"), () => Pick(index));
        // The subscription has to end with the wiring, or the notes would go on painting a sheet
        // whose menu is done.
        notes.Changed += Paint;
        wiring.AtEnd(() => notes.Changed -= Paint);
    }

    public override void Show()
    {
        base.Show();
        Pick(0);
        // Marking comes before the fetch, so it covers the newest release held at this moment. If
        // the fetch then brings another version on top, the unread mark lights again.
        notes.MarkSeen();
        notes.Refresh();
    }

    public override void Paint()
    {
        // This mark sits on the menu, outside the sheet, and so has to be painted before the
        // return for a hidden sheet.
        unread.Classes.Set("util__new--on", notes.HasUnread);
        if (!IsShown) return;
        var releases = notes.Releases;
        // New notes may be fewer than the old ones: with pick at 5 and 3 releases left, pick
        // becomes 2. The inner Max keeps the upper bound at 0 for an empty list, as Clamp throws
        // when its maximum lies below its minimum.
        pick = Math.Clamp(pick, 0, Math.Max(0, releases.Count - 1));
        PaintStatus();
        PaintRail(releases);
        PaintRelease(releases.ElementAtOrDefault(pick));
        PaintEmpty(releases.Count == 0);
    }

    void Pick(int index)
    {
        pick = index;
        page.Offset = default;
        Paint();
    }

    void PaintStatus()
    {
        var status = Scrim.Need("notes_status");
        status.Classes.Set("notes__status--stale", notes.Now is State.Stale or State.Empty);
        status.Classes.Set("notes__status--live", notes.Now == State.Live);
        Label("notes_state").Text = notes.Now switch
        {
            State.Loading => "Checking for new notes...",
            State.Live => "Up to date  ·  checked " + notes.Age(),
            State.Stale => $"Saved {notes.Age()}. Could not reach the server.",
            _ => "No notes saved on this device.",
        };
    }

    void PaintRail(IReadOnlyList<Release> releases)
    {
        for (var index = 0; index < NoteRail; index++)
        {
            var button = Scrim.Need($"notes_v_{index}");
            button.Displayed = index < releases.Count;
            // Past the end of the list there is no release to read, so the hidden buttons keep
            // their old texts.
            if (!button.Displayed) continue;
            button.Classes.Set("notes__ver--on", index == pick);
            Label($"notes_vn_{index}").Plain = "v" + releases[index].version;
            Label($"notes_vd_{index}").Plain = PrettyDate(releases[index].date);
            Scrim.Need($"notes_vb_{index}").Classes.Set("notes__verbadge--on", index == 0 && notes.HasUnread);
        }
    }

    void PaintRelease(Release? release)
    {
        Label("notes_title").Plain = release is null ? "" : QelLocalize.T("Version " + release.version);
        Label("notes_date").Plain = PrettyDate(release?.date ?? "");
        Label("notes_lede").Plain = QelLocalize.T(release?.lede ?? "");
        Label("notes_lede").Displayed = release?.lede is [_, ..];

        var lines = release is null ? [] : NoteLine.Of(release);
        // Runs over the full set of rows, not just the lines there are, so that rows left from a
        // longer release are hidden.
        for (var index = 0; index < NoteLine.MostRows; index++) SetNoteRow(index, lines.ElementAtOrDefault(index));
    }

    void SetNoteRow(int index, NoteLine? line)
    {
        var row = Scrim.Need($"notes_r_{index}");
        row.Displayed = line is not null;
        if (line is null) return;
        row.Classes.Set("notes__row--head", line.Head.Length > 0);
        // A heading and the row that counts the rest have an empty Kind, which matches no group
        // and clears the colour classes of an earlier use.
        foreach (var (kind, _) in NoteLine.Groups) row.Classes.Set("notes__row--" + kind, kind == line.Kind);
        row.Need<Label>($"notes_h_{index}").Text = line.Head;
        row.Need<Label>($"notes_t_{index}").Plain = QelLocalize.T(line.Text);
    }

    void PaintEmpty(bool isEmpty)
    {
        const string NotReached = "Patch notes are fetched from the web and kept for offline. This device has not managed to reach them yet";
        Scrim.Need("notes_empty").Classes.Set("notes__empty--on", isEmpty);
        Scrim.Need("notes_body").Displayed = !isEmpty;
        (Label("notes_emptyt").Text, Label("notes_emptys").Plain) = notes.Now == State.Loading
            ? ("Fetching the notes", Translations.Say("One moment."))
            : ("Nothing saved yet", Translations.Say(NotReached) + (notes.LastError is [_, ..] error ? " — " + error : "."));
    }

    /// <summary>
    /// A text that is no date, the empty one included, comes back unchanged.
    /// </summary>
    static string PrettyDate(string iso) => DateTime.TryParse(iso, CultureInfo.InvariantCulture, out var date) ? DateText.Whole(date, "d MMMM yyyy") : iso;
}
