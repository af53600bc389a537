/*
 * Gives a player one gift a day from each live event that has some, and shows how far he has come.
 * The saved GiftDays hold a GiftTrack for each event, which TrackOf makes when needed and sets
 * back when a streak is broken. ClaimGift finds the event by its code, TakeGift checks and
 * delivers, and ShowGifts then sends the state of all tracks. Read a track through TrackOf, or a
 * broken streak would still count.
 */
using static Realm.TextRows;

namespace Realm;

// A gift a day from each event that has some.
public sealed partial class Events
{
    const string GiftSubtype = "sv.QEL_EVGIFT", Ok = "Ok";

    [Saved("event gifts")]
    sealed record GiftDays
    {
        /// <summary>By the event's id.</summary>
        public Dictionary<int, GiftTrack> Tracks { get; init; } = [];
    }

    sealed record GiftTrack
    {
        /// <summary>
        /// How many gifts are taken, so the next one is that of day Taken + 1.
        /// </summary>
        public int Taken { get; set; }
        /// <summary>
        /// The day number of the last gift, 0 before the first.
        /// </summary>
        public int LastDay { get; set; }
    }

    int DayKey => Clock.Today.DayNumber;

    /// <summary>The player's track as it is today: a missed day ends a streak, and begins the whole track anew.</summary>
    GiftTrack TrackOf(Player player, Happening one)
    {
        var tracks = player.State<GiftDays>().Tracks;
        if (!tracks.TryGetValue(one.Id, out var track)) tracks[one.Id] = track = new();
        // With a last gift on day 100, the streak holds on day 101 (100 < 100 is false) and is
        // broken on day 102 (100 < 101). A finished track is left alone, or its gifts could be had
        // again. The event must have a gift, which both callers check.
        if (one.Gift!.IsStreak && track.Taken < one.Gift.Days && track.LastDay < DayKey - 1) track.Taken = 0;
        return track;
    }

    [Request(GiftSubtype, "verb", "status", Routine = true)]
    void ShowGifts(Player player)
    {
        // Events that are not live are listed as well; their "open" flag tells them apart.
        var events = Programme.Where(static one => one.Gift is not null).ToArray();
        var state = new Properties
        {
            ["enabled"] = Flag(IsInhabited), ["n"] = events.Length, ["nowMs"] = UnixMs(Clock.Calendar), ["nextResetMs"] = UnixMs(Clock.StartOf(1)),
        };
        foreach (var (row, one) in events.Index())
        {
            var gift = one.Gift!;
            var track = TrackOf(player, one);
            var isDone = track.Taken >= gift.Days;
            state[$"code{row}"] = one.Code;
            state[$"name{row}"] = one.Name;
            state[$"startsMs{row}"] = UnixMs(Clock.StartOf(one.From));
            state[$"endsMs{row}"] = UnixMs(Clock.StartOf(one.Until));
            state[$"open{row}"] = Flag(IsLive(one));
            state[$"need{row}"] = gift.Days;
            state[$"days{row}"] = track.Taken;
            state[$"today{row}"] = Flag(track.LastDay == DayKey);
            state[$"done{row}"] = Flag(isDone);
            state[$"auto{row}"] = 0;
            state[$"streak{row}"] = Flag(gift.IsStreak);
            // A finished track has no next gift. For the others Taken + 1 is at most Days, and
            // EventGift refuses a table with an empty day, so First finds something.
            if (isDone) continue;
            var next = gift.GoodsOf(track.Taken + 1).First();
            state[$"nextItem{row}"] = next.Item;
            state[$"nextQty{row}"] = next.Count;
            state[$"nextDay{row}"] = track.Taken + 1;
        }
        player.Tell("qelEvGift.state", state);
    }

    /// <summary>A state follows every answer, since only that moves the next gift.</summary>
    [Request(GiftSubtype, "verb", "claim")]
    void ClaimGift(Player player, Properties request)
    {
        var code = request.Need<string>("data");
        // An unknown code gives null, which TakeGift answers with "NoTrack".
        var (reason, detail) = TakeGift(player, Programme.FirstOrDefault(one => one.Gift is not null && one.Code == code));
        player.Tell("qelEvGift.result", new() { ["ok"] = Flag(reason == Ok), ["reason"] = reason, ["detail"] = detail });
        ShowGifts(player);
    }

    (string Reason, string Detail) TakeGift(Player player, Happening? one)
    {
        // Asked first, because the programme is empty here and the reason would otherwise be
        // "NoTrack".
        if (!IsInhabited) return ("Disabled", "");
        if (one is not { Gift: { } gift } || !IsLive(one)) return ("NoTrack", "");
        var track = TrackOf(player, one);
        if (player.Level < gift.Level) return ("Level", $"{gift.Level}");
        // Comes before the check of the day, so whoever has just taken the last gift hears
        // "Complete" and not "TakenToday".
        if (track.Taken >= gift.Days) return ("Complete", "");
        if (track.LastDay == DayKey) return ("TakenToday", "");

        // The track moves only after the delivery, so a failed one costs no day. With 2 taken, the
        // goods of day 3 are given, Taken becomes 3, and the reward names day 3.
        if (Good.Deliver(player, Ledger.Deal(), gift.GoodsOf(track.Taken + 1), Ledger) is not { } reward) return ("Failed", "");
        track.Taken += 1;
        track.LastDay = DayKey;
        reward["code"] = one.Code;
        reward["day"] = track.Taken;
        player.Tell("qelEvGift.reward", reward);
        return (Ok, "");
    }

    /// <summary>Every gift can be taken from its first day on again.</summary>
    [Practice("event anew")]
    void ForgetGifts(Player player)
    {
        // Forgets the tracks of all events, not of one.
        player.Forget<GiftDays>();
        ShowGifts(player);
    }

    /// <summary>
    /// The new day opens the next gift and may break a streak, so the client gets a new state
    /// without asking.
    /// </summary>
    [On] void RenewGifts(DayTurned day) => ShowGifts(day.Player);
}
