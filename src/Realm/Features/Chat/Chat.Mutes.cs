/*
 * Lets game masters mute, unmute and list characters, and lets players report one another. Each
 * request comes as a chat line on its own channel, and Find turns its target into a Character,
 * online or not. The mute is a saved Silence with an end time, and nothing has to run when it
 * ends: MinutesLeft compares that time with the calendar whenever it is asked. MuteReminder builds
 * on it, both to greet a muted player at login and to let Utter refuse a line.
 */
namespace Realm;

// Game masters silence a character for a while, present or not. The fields of their requests are parted by bars.
public sealed partial class Chat
{
    const int MuteChannel = -3, UnmuteChannel = -4, ReportChannel = -5, ListChannel = -6;
    const string ByName = "name:";

    [Saved("chat")]
    sealed record Silence
    {
        /// <summary>
        /// The default is the earliest date there is, so a character who was never muted has 0
        /// minutes left.
        /// </summary>
        public DateTime Until { get; set; }
        public string Reason { get; set; } = "";
    }

    [Request(WorldChat, "channel", MuteChannel, Admin = GameMaster, IsWritten = true)]
    void Mute(Player master, Properties request)
    {
        var fields = request.Need<string>("message").Split('|');
        // Exactly three fields, as in "name:Ann|10|spam". A reason with a bar in it makes a fourth
        // and is refused, as are 0 minutes.
        if (fields is not [var target, var time, var reason] || !int.TryParse(time, out var minutes) || minutes < 1)
            throw new Refusal("A mute names somebody, the minutes and a reason.");
        var muted = Find(target);
        var silence = muted.State<Silence>();
        // A new mute replaces the old one and adds nothing to it, so it can also shorten it.
        silence.Until = Clock.Calendar.AddMinutes(minutes);
        silence.Reason = reason;
        var length = minutes == 1 ? "1 minute" : $"{minutes} minutes";
        master.Inform($"{muted.Name} is muted for {length}.");
        World.FindPlayer(muted.Id)?.Inform($"You have been muted for {length}.");
    }

    [Request(WorldChat, "channel", UnmuteChannel, Admin = GameMaster, IsWritten = true)]
    void Unmute(Player master, Properties request)
    {
        var muted = Find(request.Need<string>("message"));
        if (MinutesLeft(muted) == 0) throw new Refusal($"{muted.Name} is not muted.");
        muted.Forget<Silence>();
        master.Inform($"{muted.Name} may speak again.");
        // No other sentence gives a client its composer back.
        World.FindPlayer(muted.Id)?.Inform("You are muted for 0 more minutes: you may speak again.");
    }

    [Request(WorldChat, "channel", ListChannel, Admin = GameMaster)]
    void ListMutes(Player master)
    {
        var muted = World.Accounts.Characters.Where(character => MinutesLeft(character) > 0).ToArray();
        if (muted.Length == 0) master.Inform("Nobody is muted.");
        foreach (var character in muted)
            master.Inform($"{character.Name}: {MinutesLeft(character)} min left. {character.State<Silence>().Reason}".TrimEnd());
    }

    [Request(WorldChat, "channel", ReportChannel)]
    void Report(Player player, Properties request)
    {
        // Only the first field is used; Split gives at least one, even without a bar.
        var reported = Find(request.Need<string>("message").Split('|')[0]);
        foreach (var master in World.Players.Where(other => other.AdminLevel >= GameMaster))
            master.Inform($"{player.Name} reports {reported.Name}.");
        player.Inform($"You have reported {reported.Name}.");
    }

    [On]
    void Remind(LoggedIn login)
    {
        if (MuteReminder(login.Player) is { } reminder) login.Player.Inform(reminder);
    }

    string? MuteReminder(Character character) =>
        MinutesLeft(character) is > 0 and var minutes ? $"You are muted for {minutes} more {(minutes == 1 ? "minute" : "minutes")}." : null;

    /// <summary>
    /// Rounded up, so that the last second still counts as a minute and 61 seconds as 2. A time
    /// gone by would be negative and becomes 0, which means free to speak.
    /// </summary>
    int MinutesLeft(Character character) => (int)Math.Max(0, Math.Ceiling((character.State<Silence>().Until - Clock.Calendar).TotalMinutes));

    Character Find(string target)
    {
        // "name:" in just these small letters leads to a search by name; anything else must be a
        // number, the character's id.
        var found = target.StartsWith(ByName, StringComparison.Ordinal) ? World.Accounts.FindCharacter(target[ByName.Length..])
            : long.TryParse(target, out var id) ? World.Accounts.FindCharacter(id)
            : null;
        return found ?? throw new Refusal("There is no such character.");
    }
}
