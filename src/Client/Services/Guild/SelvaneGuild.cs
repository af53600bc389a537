/*
 * Holds the guild of each character as the server's replies describe it, and sends what the player
 * wants done. Listen ties every reply to its handler. Most handlers for the guild's own data build
 * a changed copy of the Guild record, with WithMessages and WithResources for the shared pieces,
 * and hand it to Become, which stores and announces it. A member update instead edits the current
 * list in place. Sending a guild command changes nothing in that record: the new state shows only
 * once a reply brings it.
 */
using System.Globalization;
using Qel;

namespace Selvane;

/// <summary>The player's guild, as the server last described it.</summary>
[Service]
public sealed partial class SelvaneGuild : SoleService<SelvaneGuild>
{
    const string ChatChannel = "5";

    /// <summary>A reply makes a changed copy, so a broken one changes nothing.</summary>
    sealed record Guild
    {
        /// <summary>
        /// The empty name and the null one differ: a new record starts with the empty one, and only
        /// HandleGuildData sets null.
        /// </summary>
        public string? guildName = "", motd, omotd;
        public string emblem = "", recruitBlurb = "";
        public int factionID = -1, level, memberNum;
        public bool verified, recruiting;
        /// <summary>
        /// A copy made by "with" shares this list unless it is given a new one. After a rank
        /// update, for example, the new record holds the very same list, and HandleMemberUpdate
        /// goes on changing it.
        /// </summary>
        public List<SelvaneGuildMember> members = [];
        public List<SelvaneGuildRank> ranks = [];
        public Dictionary<int, int> items = [], reqItems = [];
        public SelvaneGuildMember? selectedMember;
    }

    readonly PerCharacter<Guild> guild = new();

    /// <summary>
    /// The questions are made here and not at the field, since an initializer can use neither this
    /// object nor its AnswerInvitation.
    /// </summary>
    public SelvaneGuild() => invitations = new(this, "A GUILD", "JOIN", AnswerInvitation);

    /// <summary>Empty until the server has told; null when it has told that the player is in none.</summary>
    public string? GuildName => guild.Value.guildName;
    public int FactionID => guild.Value.factionID;
    /// <summary>The message of the day.</summary>
    public string? Motd => guild.Value.motd;
    /// <summary>The officers' message of the day.</summary>
    public string? Omotd => guild.Value.omotd;
    public string GuildEmblem => guild.Value.emblem;
    public bool GuildVerified => guild.Value.verified;
    public bool GuildRecruiting => guild.Value.recruiting;
    public string GuildRecruitBlurb => guild.Value.recruitBlurb;
    public int level => guild.Value.level;
    public string Level => level.ToString(CultureInfo.InvariantCulture);
    /// <summary>The most members it can have; 0 or less for no limit.</summary>
    public int MemberNum => guild.Value.memberNum;
    public IReadOnlyList<SelvaneGuildMember> Members => guild.Value.members;
    public IReadOnlyList<SelvaneGuildRank> Ranks => guild.Value.ranks;
    /// <summary>The gifts towards the next level so far: counts by item template.</summary>
    public IReadOnlyDictionary<int, int> Items => guild.Value.items;
    /// <summary>The gifts that the next level takes in all.</summary>
    public IReadOnlyDictionary<int, int> RequiredItems => guild.Value.reqItems;
    /// <summary>The member that a window has chosen.</summary>
    public SelvaneGuildMember? SelectedMember { get => guild.Value.selectedMember; set => guild.Value.selectedMember = value; }

    public static int PropInt(Dictionary<string, EncodedValue> map, string key, int fallback) => map.GetValueOrDefault(key).ToInt(fallback);

    public static long PropLong(Dictionary<string, EncodedValue> map, string key, long fallback) => map.GetValueOrDefault(key).ToLong(fallback);

    public static string PropStr(Dictionary<string, EncodedValue> map, string key) => W.S(map, key);

    public static long QelEpoch(EncodedValue value) => value.ToLong();

    /// <summary>
    /// Null when nobody in the list has this oid; HandleMemberUpdate relies on that to tell members
    /// from strangers.
    /// </summary>
    public SelvaneGuildMember? GetGuildMemberByOid(OID? memberOid) => guild.Value.members.Find(member => member.oid == memberOid);

    /// <summary>Carries nearly all that members can do: "promote", "kick", "setmotd", "editRank", "chat" and their like.</summary>
    public void SendGuildCommand(string commandType, OID? targetOid, string? data) =>
        NetworkAPI.SendRequest("guild.guildCommand", new() { ["commandType"] = commandType, ["targetOid"] = targetOid, ["data"] = data });

    public void CreateGuild(string guildName) => NetworkAPI.SendRequest("guild.createGuild", new() { ["guildName"] = guildName });

    /// <summary>Gives from the bags towards the next level.</summary>
    public void SendGuildResource(int itemId, int count) =>
        NetworkAPI.SendRequest("guild.addResource", new() { ["itId"] = itemId, ["itCount"] = count });

    public void RequestGuildData() => Command("requestData");

    /// <summary>
    /// GuildEmblem keeps its old value until HandleGuildData reads a new one.
    /// </summary>
    public void SetGuildEmblem(string emblem)
    {
        Log.Info($"[QEL-EMBLEM] SetGuildEmblem via guildCommand emblem={emblem}");
        Command("setEmblem", emblem);
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Reply("guildInvite", HandleGuildInvite);
        wiring.Reply("sendGuildData", HandleGuildData);
        wiring.Reply("guildMemberUpdate", HandleMemberUpdate);
        wiring.Reply("guildRankUpdate", HandleRankUpdate);
        wiring.Reply("guildMotd", HandleGuildMotd);
        wiring.Reply("guildChat", HandleGuildChat);
        wiring.Reply("guildResource", HandleGuildResource);
        wiring.Reply("guildList", HandleGuildList);
        wiring.Reply("guildMyApplications", HandleMyApplications);
        wiring.Reply("guildApplications", HandleGuildApplications);
    }

    /// <summary>
    /// Names the player as the target, for commands whose real subject stands in the data:
    /// CancelApplication(7) sends "cancelApply" with the player's oid and "7".
    /// </summary>
    void Command(string verb, string data = "") => SendGuildCommand(verb, OID.fromLong(QelSafeClient.PlayerOid), data);

    void HandleGuildData(ReplyReader reply)
    {
        var known = guild.Value;
        // A null name means that the player is in no guild. Only name, members and ranks are
        // cleared; level, emblem and messages stay, so GuildName is the value to ask.
        if (reply.NeedTextOrNone("guildName") is not { } name)
        {
            Become(known with { guildName = null, members = [], ranks = [] });
            return;
        }
        // Everything is read before Become is called, so a reply that fails halfway leaves the old
        // record in place. Emblem and faction fall back to what was known. Row 3 of the members is
        // read from "memberOid3", "memberName3" and so on.
        Become(WithResources(WithMessages(known, reply), reply) with
        {
            guildName = name,
            emblem = reply.Optional("emblem", known.emblem),
            factionID = reply.Optional("faction", known.factionID),
            verified = reply.Flag("verified"),
            recruiting = reply.Flag("recruiting"),
            recruitBlurb = reply.Text("recruitBlurb"),
            members = [.. reply.NeedRows("numMembers").Select(row => ReadMember(reply, $"{row}"))],
            ranks = SelvaneGuildRank.ReadAll(reply),
        });
        SelvaneLogger.LogDebugMessage($"[QEL-GUILD] guildData received at {Clock.Now:HH:mm:ss.fff}");
    }

    /// <summary>An update of somebody who is no member is passed over.</summary>
    void HandleMemberUpdate(ReplyReader reply)
    {
        var member = GetGuildMemberByOid(reply.Need<OID>("memberOid"));
        var action = reply.Need<string>("action");
        // Take changes the member object itself, so whoever holds it, such as SelectedMember, sees
        // the new values. Any action besides "Update" and "Remove" adds a member.
        if (action == "Update") member?.Take(reply, "");
        else if (action != "Remove") guild.Value.members.Add(ReadMember(reply, ""));
        else if (member is not null) guild.Value.members.Remove(member);
        // Announced here because the list was changed without Become, and also when the update was
        // passed over.
        Announce(EVENTS.GUILD_UPDATE);
    }

    void HandleRankUpdate(ReplyReader reply) => Become(guild.Value with { ranks = SelvaneGuildRank.ReadAll(reply) });

    void HandleGuildMotd(ReplyReader reply) => Become(WithMessages(guild.Value, reply));

    /// <summary>
    /// Level and member limit come along with the gifts, and GUILD_RES_UPDATE is the one event that
    /// tells of them all.
    /// </summary>
    void HandleGuildResource(ReplyReader reply) => Become(WithResources(guild.Value, reply), EVENTS.GUILD_RES_UPDATE);

    /// <summary>
    /// Goes straight on to the chat as an event and touches no guild state; ChatChannel tells the
    /// listener which channel it belongs to.
    /// </summary>
    static void HandleGuildChat(ReplyReader reply) => SelvaneEventSystem.DispatchEvent(
        EVENTS.CHAT_MSG_SAY, reply.Need<string>("message"), reply.Need<string>("senderName"), ChatChannel, $"{reply.Need<OID>("senderOid")}");

    /// <summary>
    /// Stores first and announces second, so that listeners who read the properties find the new
    /// values.
    /// </summary>
    void Become(Guild told, string news = EVENTS.GUILD_UPDATE)
    {
        guild.Value = told;
        Announce(news);
    }

    /// <summary>
    /// An empty row reads the bare keys of a single update, a number those of a list.
    /// </summary>
    static SelvaneGuildMember ReadMember(ReplyReader reply, string row) =>
        new SelvaneGuildMember { oid = reply.Need<OID>("memberOid" + row) }.Take(reply, row);

    static Guild WithMessages(Guild known, ReplyReader reply) =>
        known with { motd = reply.NeedTextOrNone("motd"), omotd = reply.NeedTextOrNone("omotd") };

    /// <summary>
    /// A reply without "memberNum" keeps the known limit, while level and both lists of counts must
    /// be there.
    /// </summary>
    static Guild WithResources(Guild known, ReplyReader reply) => known with
    {
        level = reply.Need<int>("level"),
        memberNum = reply.Optional("memberNum", known.memberNum),
        items = ReadCounts(reply, "resource"),
        reqItems = ReadCounts(reply, "req"),
    };

    /// <summary>From "5|10|7|2". An id at the end that has no count is left out.</summary>
    static Dictionary<int, int> ReadCounts(ReplyReader reply, string key)
    {
        Dictionary<int, int> counts = [];
        // "5|10|7|2" falls into the pairs 5, 10 and 7, 2, which gives ten of item 5 and two of
        // item 7. An empty text makes a single piece, no pair, and so an empty result.
        foreach (var pair in reply.Need<string>(key).Split('|').Chunk(2).Where(pair => pair.Length == 2))
        {
            // TryAdd refuses an item that is named twice, so "5|10|5|2" fails just as a piece that
            // is no number does.
            var isSound = int.TryParse(pair[0], CultureInfo.InvariantCulture, out var item)
                && int.TryParse(pair[1], CultureInfo.InvariantCulture, out var count)
                && counts.TryAdd(item, count);
            // Thrown before the caller reaches Become, so the counts known so far remain.
            if (!isSound) throw new InvalidDataException($"\"{key}\" is no list of items and their counts.");
        }
        return counts;
    }
}
