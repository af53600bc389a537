namespace Qel;

// What each character has seen of the programme, kept on the device.
public static partial class QelEventFeed
{
    const string PopupKey = "qel.ev.pop.", ViewKey = "qel.ev.view.";

    /// <summary>Events are announced at each login; else only until their pop-up was seen.</summary>
    public static bool PopupEveryLogin { get; set; } = true;

    /// <summary>A newer revision of an event is unseen again.</summary>
    public static bool Viewed(Ev one) => IsMarked(ViewKey, one);
    public static bool PopupSeen(Ev one) => IsMarked(PopupKey, one);

    public static void MarkViewed(Ev one)
    {
        if (!Viewed(one)) Mark(ViewKey, one);
    }

    public static void MarkPopupSeen(Ev one) => Mark(PopupKey, one);

    /// <summary>The events to announce, which are live or begin within so many days.</summary>
    public static List<Ev> PopupsDue(int soonDays) => !QelServerClock.Known ? [] : Events.FindAll(one =>
        one.popup && (PopupEveryLogin || !PopupSeen(one)) && StateOf(one) switch
        {
            State.Live => true,
            State.Upcoming => SecondsToStart(one) <= soonDays * DayMs / 1000.0,
            _ => false,
        });

    static bool IsMarked(string key, Ev one) => ReadSet(key).TryGetValue(one.id, out var seen) && seen >= one.rev;

    static void Mark(string key, Ev one)
    {
        var marks = ReadSet(key);
        marks[one.id] = one.rev;
        Preferences.Set(CharacterKey.Of(key, QelSafeClient.PlayerOid), string.Join('|', marks.Select(static mark => $"{mark.Key}:{mark.Value}")));
        Preferences.Save();
    }

    /// <summary>The revision that was seen of each event. An id may hold a ':' itself.</summary>
    static Dictionary<string, int> ReadSet(string key)
    {
        var marks = new Dictionary<string, int>();
        foreach (var entry in Preferences.GetText(CharacterKey.Of(key, QelSafeClient.PlayerOid)).Split('|'))
            if (entry.LastIndexOf(':') is > 0 and var colon && int.TryParse(entry[(colon + 1)..], out var rev)) marks[entry[..colon]] = rev;
        return marks;
    }
}
