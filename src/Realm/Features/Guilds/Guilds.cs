/*
 * Keeps the guilds in a saved register and carries out founding, joining, leaving and disbanding.
 * Membership is an entry in a guild's Members, from character id to rank, where 0 is the master
 * and higher numbers rank lower. Create goes through Found and Join, while Quit and the deletion
 * of a character go through Remove and Settle, which ends an empty guild or names a new master.
 * After a change, Show sends the whole description to the members online, and Badge puts name and
 * emblem among the player's own properties.
 */
namespace Realm;

/// <summary>Founding and leaving guilds, and what their members are told of them.</summary>
[Feature]
public sealed partial class Guilds(World world) : Feature(world)
{
    internal const string Command = "guild.guildCommand", Verb = "commandType";
    internal const string LetterHead = "The Ashram";
    /// <summary>
    /// The limits for names apply without colour marks. LongestText cuts the data of a guild
    /// command instead of refusing it.
    /// </summary>
    const int ShortestName = 2, LongestName = 16, LongestText = 300;

    [Saved("guilds")]
    sealed record Register
    {
        public List<Guild> Guilds { get; init; } = [];
        /// <summary>
        /// Tied to the guilds by id alone, so whoever removes a guild must remove its applications
        /// as well.
        /// </summary>
        public List<Application> Applications { get; init; } = [];
        /// <summary>The guilds of the feature's file that have been founded: one that is disbanded does not come back.</summary>
        public HashSet<string> Founded { get; init; } = [];
    }

    /// <summary>
    /// Written only when somebody leaves the world as a member of a guild; until then Left is null
    /// and clients get 0.
    /// </summary>
    [Saved("last seen")]
    sealed record Presence
    {
        public DateTime? Left { get; set; }
    }

    /// <summary>
    /// The register's own list, so adding or removing here changes what is saved.
    /// </summary>
    List<Guild> All => World.State<Register>().Guilds;

    /// <summary>
    /// Takes the first guild that has the character, so the code relies on nobody being in two.
    /// Create and Objection turn away those who are already in one.
    /// </summary>
    public Guild? GuildOf(Character character) => All.Find(guild => guild.Members.ContainsKey(character.Id));

    /// <summary>All members of a guild, also those who are away.</summary>
    public IEnumerable<Character> MembersOf(Guild guild) => World.Accounts.Characters.Where(character => guild.Members.ContainsKey(character.Id));

    public int ExamsToBeVerified => Data.Int("exams to be verified");

    /// <summary>The realm vouches for a guild that has passed enough exams.</summary>
    public bool IsVerified(Guild guild) => guild.Exams >= ExamsToBeVerified;

    /// <summary>
    /// Evaluated when it is walked through, against the members of that moment. Take an array first
    /// if the members are about to change.
    /// </summary>
    public IEnumerable<Player> Online(Guild guild) => World.Players.Where(player => guild.Members.ContainsKey(player.Id));

    /// <summary>Tells all members how the guild is now.</summary>
    public void Show(Guild guild)
    {
        var description = Describe(guild);
        foreach (var member in Online(guild)) member.Tell("sendGuildData", description);
    }

    /// <summary>
    /// For commands that make no sense without a guild: the Refusal ends the request, so callers
    /// need no check for null.
    /// </summary>
    Guild Own(Player player) => GuildOf(player) ?? throw new Refusal("You are in no ashram.");

    /// <summary>The player's guild; null, and the player is told, when the rank does not allow that.</summary>
    Guild? Allowed(Player player, string permission)
    {
        // A player without a guild does not get null but the Refusal from Own.
        var guild = Own(player);
        if (guild.Allows(player, permission)) return guild;
        Deny(player, "ErrorInsufficientPermission");
        return null;
    }

    /// <summary>
    /// Only reports and does not throw, so the caller must see to it that nothing more is done.
    /// </summary>
    static void Deny(Player player, string code, string about = "") => player.Report("error_event", code, text: about);

    /// <summary>
    /// Missing data gives an empty text, never null.
    /// </summary>
    static string TextOf(Properties request) => request.Find<string>("data") is { } text ? text[..Math.Min(text.Length, LongestText)] : "";

    /// <summary>
    /// Unlike Own, this does not refuse a player without a guild: a null guildName tells the client
    /// that there is none.
    /// </summary>
    [Request(Command, Verb, "requestData")]
    void ShowOwn(Player player) => player.Tell("sendGuildData", GuildOf(player) is { } guild ? Describe(guild) : new() { ["guildName"] = null });

    [Request("guild.createGuild")]
    void Create(Player player, Properties request)
    {
        var name = request.Need<string>("guildName").Trim();
        var fee = Data.Long("fee");
        // The guild keeps the name with its colours, but length, letters and likeness to other
        // names are judged without them.
        var plain = Guild.WithoutColour(name);
        if (plain.Trim().Length is < ShortestName or > LongestName || !plain.All(static letter => char.IsAsciiLetterOrDigit(letter) || letter == ' '))
            throw new Refusal($"An ashram's name has {ShortestName} to {LongestName} letters, numbers and spaces.");

        // Neither case nor colour makes a name different: "Red Sun" and "red sun" clash. The fee
        // is taken in the last check, so that a name or player turned away by the earlier ones
        // pays nothing.
        if (All.Exists(guild => guild.PlainName.Equals(plain, StringComparison.OrdinalIgnoreCase))) Deny(player, "GuildNameTaken");
        else if (GuildOf(player) is not null) Deny(player, "ErrorAlreadyInGuild", player.Name);
        else if (!Ledger.Deal().Take(player, Data.Text("currency"), fee).Close()) Deny(player, "GuildCreateFeeShort", $"{fee}");
        else
        {
            World.Raise(new Spent(player, Data.Text("currency"), fee));
            Join(Found(name, player.Character.God), player, rank: 0);
        }
    }

    Guild Found(string name, int faction)
    {
        // A rank is its place in this list. Rank 0 gets every permission, and the others get what
        // the feature's data lists under their names.
        List<List<string>> rights = [[.. Guild.Permissions], .. Guild.UsualRanks.Skip(1).Select(rank => Data.Part("rights").Texts(rank).ToList())];
        var guild = new Guild { Id = (int)World.NextId(), Name = name, Faction = faction, Rights = rights };
        All.Add(guild);
        return guild;
    }

    /// <summary>
    /// Checks nothing itself: callers must make sure beforehand that the character may enter.
    /// </summary>
    void Join(Guild guild, Character character, int rank)
    {
        // Reported before the newcomer is entered, so only the older members hear of it.
        foreach (var member in Online(guild)) member.Report("general_event", "GuildMemberJoined", text: character.Name);
        guild.Members[character.Id] = rank;
        WithdrawApplicationsOf(character);
        // Somebody who is away gets the badge from WearBadge on arriving.
        World.FindPlayer(character.Id)?.Set(Badge(guild));
        // Comes last, so that the description includes the newcomer and reaches them too.
        Show(guild);
    }

    [Request(Command, Verb, "quit")]
    void Quit(Player player)
    {
        var guild = Own(player);
        // The master may leave only as the last member, and the guild then ends in Settle.
        if (guild.Members[player.Id] == 0 && guild.Members.Count > 1) Deny(player, "GuildMasterNoLeave");
        else Remove(guild, player);
    }

    [Request(Command, Verb, "disband")]
    void Disband(Player player)
    {
        if (Allowed(player, "disband") is not { } guild) return;
        // The array must be taken before End empties Members, or nobody would be left to tell.
        var present = Online(guild).ToArray();
        End(guild);
        foreach (var member in present) TellOfNoGuild(member);
    }

    void Remove(Guild guild, Character character)
    {
        // Taken out first, because TellOfNoGuild looks the guild up again and must find none.
        guild.Members.Remove(character.Id);
        if (World.FindPlayer(character.Id) is { } player) TellOfNoGuild(player);
        foreach (var member in Online(guild)) member.Report("general_event", "GuildMemberLeft", text: character.Name);
        Settle(guild);
    }

    [On]
    void Bury(Deleted deletion)
    {
        // Applications are withdrawn while the character's guild is still untouched; then Remove
        // finds a new master if the deleted one led it.
        WithdrawApplicationsOf(deletion.Character);
        if (GuildOf(deletion.Character) is { } guild) Remove(guild, deletion.Character);
    }

    /// <summary>A guild without members ends; one without a master gets the highest of them.</summary>
    void Settle(Guild guild)
    {
        // The smallest number is the highest rank: of ranks 2, 3 and 3, the 2 becomes 0. If there
        // is a master already, the master is found and set to 0 again, so calling this on a
        // healthy guild changes nothing.
        if (guild.Members.Count == 0) End(guild);
        else guild.Members[guild.Members.MinBy(member => member.Value).Key] = 0;
        // Reaches nobody if the guild has just ended, as its members are cleared.
        Show(guild);
    }

    void End(Guild guild)
    {
        All.Remove(guild);
        // Others may still hold this guild, as an open invitation does; with no members left,
        // nobody counts as belonging to it.
        guild.Members.Clear();
        Applications.RemoveAll(application => application.Guild == guild.Id);
    }

    void TellOfNoGuild(Player player)
    {
        // Sends empty texts rather than nothing, so that they replace the old name and emblem.
        player.Set(Badge(null));
        ShowOwn(player);
    }

    /// <summary>The public side of a player's guild.</summary>
    static Properties Badge(Guild? guild) => new() { ["guildName"] = guild?.Name ?? "", ["guildEmblem"] = guild?.Emblem ?? "" };

    [On]
    void WearBadge(Arriving arrival)
    {
        if (GuildOf(arrival.Player) is { } guild) arrival.Player.Properties.AddRow("", Badge(guild));
    }

    /// <summary>The others see from it that the player is there, and where.</summary>
    [On]
    void Come(Entered entry)
    {
        // Settle serves here mainly for its Show, by which the newcomer gets the data and the
        // others see the change.
        if (GuildOf(entry.Player) is { } guild) Settle(guild);
        else ShowOwn(entry.Player);
    }

    [On]
    void Go(Left left)
    {
        // Only the guest's leaving withdraws an invitation; when the host leaves, it stands.
        invitations.RemoveAll(invitation => invitation.Guest == left.Player);
        if (GuildOf(left.Player) is not { } guild) return;
        // Set before Describe, which reads it for the time the member was last online.
        left.Player.State<Presence>().Left = Clock.Calendar;
        var update = new Properties(Describe(guild, left.Player)) { ["action"] = "Update" };
        foreach (var member in Online(guild)) member.Tell("guildMemberUpdate", update);
    }

    Properties Describe(Guild guild)
    {
        // Sorted by rank, the master first. A member's row is a place in this order and not the
        // rank, which is sent as memberRank.
        var members = MembersOf(guild).OrderBy(one => guild.Members[one.Id]).ToArray();
        var all = new Properties(DescribeTribute(guild))
        {
            ["guildName"] = guild.Name, ["motd"] = guild.Notice, ["omotd"] = "", ["emblem"] = guild.Emblem, ["faction"] = guild.Faction,
            ["verified"] = Flag(IsVerified(guild)), ["recruiting"] = Flag(guild.IsRecruiting), ["recruitBlurb"] = guild.Blurb,
            ["numMembers"] = members.Length, ["numRanks"] = guild.Rights.Count,
        };
        // Each field gets the row as its ending: the name of the third member is memberName2.
        foreach (var (row, member) in members.Index())
            foreach (var (key, value) in Describe(guild, member)) all[$"{key}{row}"] = value;
        // Rights and Ranks run side by side, so a rank needs an entry in both. The first
        // permission of rank 1 goes out as rankNum1Permission0.
        foreach (var (rank, rights) in guild.Rights.Index())
        {
            all[$"rankLevel{rank}"] = rank;
            all[$"rankName{rank}"] = guild.Ranks[rank];
            all[$"rankNumPermissions{rank}"] = rights.Count;
            foreach (var (place, right) in rights.Index()) all[$"rankNum{rank}Permission{place}"] = right;
        }
        return all;
    }

    Properties Describe(Guild guild, Character member)
    {
        // Null for a member who is away, which gives status 0 and an empty zone.
        var player = World.FindPlayer(member.Id);
        return new()
        {
            ["memberOid"] = new Oid(member.Id), ["memberName"] = member.Name, ["memberRank"] = guild.Members[member.Id],
            ["memberLevel"] = member.Level, ["memberRace"] = member.Properties.Find<string>("race") ?? "", ["memberNote"] = "",
            ["memberStatus"] = player is null ? 0 : 1, ["memberZone"] = player?.Instance.Map.Sheet.Name ?? "",
            ["memberLastOnline"] = member.State<Presence>().Left is { } left ? TextRows.UnixMs(left) / 1000 : 0,
        };
    }
}
