using static Qel.AlmanacTexts;
using static Qel.KitElements;

namespace Qel;

/// <summary>The rail: all that is on, in groups of which one is open, and the attendance at its end.</summary>
/// <param name="choose">Turns to the page of something that is on.</param>
/// <param name="attend">Turns to the attendance.</param>
sealed class AlmanacRail(Element host, MinuteHand hand, Action<AlmanacRow> choose, Action attend, Action repaint)
{
    /// <summary>Chosen, in the place of a row.</summary>
    public const string Attendance = "attendance";

    /// <summary>Null leaves that group open which holds the chosen row; an empty name closes all.</summary>
    string? openGroup;
    string? chosenId;

    public void ShowChosenGroup() => openGroup = null;

    /// <param name="chosen">Its id.</param>
    public void PaintHall(List<AlmanacRow> rows, string? chosen)
    {
        chosenId = chosen;
        host.Clear();
        // What has no group is one by itself.
        foreach (var group in rows.GroupBy(static row => row.Group.Length > 0 ? row.Group : row.Id))
        {
            if (group.First() is { Group: "" } single) host.Add(RowEntry(single, keepOpen: null));
            else AddGroup(group.Key, [.. group]);
        }
        var day = QelAttendance.Today(QelAttendance.Month);
        host.Add(Entry("ATTENDANCE", "", chosen == Attendance, day > 0 ? "TAKE" : null, attend));
        QelRailFx.Attach(host);
    }

    void AddGroup(string name, AlmanacRow[] members)
    {
        var isOpen = openGroup is null ? members.Any(IsSel) : openGroup == name;
        var count = members.Length == 1 ? "1 EVENT" : $"{members.Length} EVENTS";
        var head = Entry(name, count, on: false, isOpen ? null : Notice(members), () => PressGroup(name, members, isOpen));
        head.Add(Group("er__m").With("er__m--open", isOpen));
        host.Add(head.With("er--group"));
        if (!isOpen) return;
        foreach (var row in members) host.Add(RowEntry(row, keepOpen: name).With("er--c"));
    }

    Element RowEntry(AlmanacRow row, string? keepOpen)
    {
        var entry = Entry(row.Name, "", IsSel(row), Notice([row]), () =>
        {
            if (IsSel(row)) return;
            QelUIAudio.Tick();
            openGroup = keepOpen;
            choose(row);
        });
        var line = entry.Need<Label>("sub");
        hand.Each(() => line.Text = StateLine(row));
        return entry;
    }

    void PressGroup(string name, AlmanacRow[] members, bool isOpen)
    {
        QelUIAudio.Tick();
        openGroup = isOpen ? "" : name;
        if (isOpen || members.Any(IsSel)) repaint();
        else choose(members[0]);
    }

    /// <param name="notice">Says at its end that something waits there; an empty one is a mere dot.</param>
    static Element Entry(string text, string sub, bool on, string? notice, Action pressed)
    {
        var entry = Layout.Need("kit/rail-item").CreateOne().With("er").With("rw-ri--on", on);
        entry.Need<Label>("title").Plain = QelLocalize.T(text.ToUpperInvariant());
        entry.Need<Label>("sub").Text = sub;
        if (notice is not null) entry.Add(notice.Length > 0 ? Words(notice, "k-pip k-pip--gold er__take") : Group("k-dot er__pip"));
        ((Button)entry).Clicked += pressed;
        return entry;
    }

    bool IsSel(AlmanacRow row) => row.Id == chosenId;

    /// <summary>A gift that can be taken goes before an event that was never looked at.</summary>
    static string? Notice(AlmanacRow[] members) => members.Any(HasGift) ? "TAKE" : members.Any(IsNew) ? "" : null;

    static bool IsNew(AlmanacRow row) => row.f is null || !QelEventFeed.Viewed(row.f);

    static bool HasGift(AlmanacRow row) =>
        row.f is { } one && QelEvGift.Of(EventDoors.GiftCode(one)) is { open: true, need: > 0, today: false, done: false };

    /// <summary>How long it lasts, or when it begins.</summary>
    static string StateLine(AlmanacRow row)
    {
        if (row.f is not { } one) return row.e is { IsEvent: true } entry ? entry.Hours : "OPEN NOW";
        var (chip, count) = FeedStatus(one);
        return count.Length > 0 ? count : chip;
    }
}
