using static Qel.KitElements;

namespace Qel;

// The rail: all that is on, in groups of which one is open, and the attendance at its end.
public sealed partial class QelAlmanacWindow
{
    /// <summary>Null leaves that group open which holds the chosen row; an empty name closes all.</summary>
    string? openGroup;

    void PaintHall()
    {
        var rail = Need("alz_rows");
        rail.Clear();
        // What has no group is one by itself.
        foreach (var group in rows.GroupBy(static row => row.Group.Length > 0 ? row.Group : row.Id))
        {
            if (group.First() is { Group: "" } single) rail.Add(RowEntry(single, () => openGroup = null));
            else AddGroup(rail, group.Key, [.. group]);
        }
        var day = QelAttendance.Today(QelAttendance.Month);
        rail.Add(Entry("ATTENDANCE", "", page == Page.Attend, day > 0 ? "TAKE" : null, OpenAttendance));
        QelRailFx.Attach(rail);
    }

    void AddGroup(Element rail, string name, Row[] members)
    {
        var isOpen = openGroup is null ? members.Any(IsSel) : openGroup == name;
        var count = members.Length == 1 ? "1 EVENT" : $"{members.Length} EVENTS";
        var head = Entry(name, count, on: false, isOpen ? null : Notice(members), () => PressGroup(name, members, isOpen));
        head.Add(Group("er__m").With("er__m--open", isOpen));
        rail.Add(head.With("er--group"));
        if (!isOpen) return;
        foreach (var row in members) rail.Add(RowEntry(row, () => openGroup = name).With("er--c"));
    }

    Element RowEntry(Row row, Action keepGroup)
    {
        var entry = Entry(row.Name, "", IsSel(row), Notice([row]), () =>
        {
            if (IsSel(row)) return;
            QelUIAudio.Tick();
            Choose(row);
            keepGroup();
            PaintSoon();
        });
        var line = entry.Need<Label>("sub");
        EachMinute(() => line.Text = StateLine(row));
        return entry;
    }

    void PressGroup(string name, Row[] members, bool isOpen)
    {
        QelUIAudio.Tick();
        openGroup = isOpen ? "" : name;
        if (!isOpen && !members.Any(IsSel)) Choose(members[0]);
        PaintSoon();
    }

    void OpenAttendance()
    {
        if (page == Page.Attend) return;
        QelUIAudio.Tick();
        TurnTo(Page.Attend);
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

    bool IsSel(Row row) => page == Page.Events && row.Id == chosenId;

    /// <summary>A gift that can be taken goes before an event that was never looked at.</summary>
    static string? Notice(Row[] members) => members.Any(HasGift) ? "TAKE" : members.Any(IsNew) ? "" : null;

    static bool IsNew(Row row) => row.f is null || !QelEventFeed.Viewed(row.f);

    static bool HasGift(Row row) => row.f is { } one && QelEvGift.Of(GiftCode(one)) is { open: true, need: > 0, today: false, done: false };

    /// <summary>How long it lasts, or when it begins.</summary>
    static string StateLine(Row row)
    {
        if (row.f is not { } one) return row.e is { IsEvent: true } entry ? entry.Hours : "OPEN NOW";
        var (chip, count) = FeedStatus(one);
        return count.Length > 0 ? count : chip;
    }
}
