/*
 * Gives a player a limited stay on the map of the hollows, and takes them home when it runs out.
 * Entering that map starts the hour or takes up what is left of it; entering another map ends it.
 * The end is saved and outlives a logout, but the alarm in hours is dropped when the player
 * leaves, so KeepHour has to set it anew.
 */
namespace Realm;

// The hollows of Ruzize have no gate of their own here. Whoever travels there has an hour, and is then carried home.
public sealed partial class Dungeons
{
    /// <summary>So that the hour runs on through a logout.</summary>
    [Saved("hour of ruzize")]
    sealed record Hour
    {
        public DateTime? EndsAt { get; set; }
    }

    readonly Dictionary<Player, Alarm> hours = [];

    Definition Hollows => Data.Part("hollows");

    Properties DescribeHollows() => new()
    {
        ["key"] = Hollows.Text("key"), ["name"] = Hollows.Name, ["mode"] = "ZONE", ["min"] = 1, ["max"] = NoUpperLevel,
        ["roster"] = Party.MostMembers, ["dayCap"] = ChestsADay, ["timer"] = Hollows.Int("seconds"),
    };

    /// <summary>
    /// Zero without an hour, as the default date lies far in the past, and zero once the end has
    /// passed.
    /// </summary>
    float SecondsOfHour(Player player) => (float)Math.Max(0, ((player.State<Hour>().EndsAt ?? default) - Clock.Calendar).TotalSeconds);

    [On]
    void KeepHour(Entered entry)
    {
        var player = entry.Player;
        var wasOpen = player.State<Hour>().EndsAt is not null;
        // An hour that ran out during a logout resumes with 0 seconds, so its alarm is due without
        // delay.
        if (player.Instance.Map.Scene == Hollows.Text("map")) SetHour(player, wasOpen ? SecondsOfHour(player) : Hollows.Int("seconds"));
        else if (wasOpen) EndHour(player);
    }

    [Practice("run hour")]
    void SetHour(Player player, float seconds)
    {
        player.State<Hour>().EndsAt = Clock.Calendar.AddSeconds(seconds);
        // Otherwise the earlier alarm would still go off and cut the new hour short.
        hours.GetValueOrDefault(player)?.Cancel();
        hours[player] = player.After(seconds, () =>
        {
            // The hour is forgotten before the way home, so KeepHour finds none open on arrival
            // there.
            EndHour(player);
            CarryHome(player);
        });
        TellHour(player);
    }

    void EndHour(Player player)
    {
        if (hours.Remove(player, out var alarm)) alarm.Cancel();
        player.Forget<Hour>();
        TellHour(player);
    }

    void TellHour(Player player) => player.Tell("qelDungeon.ruzize", new()
    {
        ["key"] = Hollows.Text("key"), ["left"] = (long)Math.Ceiling(SecondsOfHour(player)), ["hour"] = Hollows.Int("seconds"),
        ["expiresAt"] = Stamp(player.State<Hour>().EndsAt ?? Clock.Calendar),
    });

    [On] void DropAlarm(Left left) => hours.Remove(left.Player);
}
