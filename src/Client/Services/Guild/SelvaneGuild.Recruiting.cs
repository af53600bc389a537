/*
 * Lets the player find a guild and guilds find the player, with all state kept per character in a
 * Board. Requests go out through Command and return nothing; their results arrive later as
 * replies, whose handlers replace a whole list and announce it. An invitation is stored by
 * HandleGuildInvite and put as a question. The answer to that question runs through
 * AnswerInvitation and GuildInviteResponse to RespondToGuildInvitation, which clears the
 * invitation and tells the server.
 */
namespace Selvane;

/// <summary>Somebody wants the player in their guild.</summary>
public sealed record GuildInvitation(OID Inviter, string InviterName, int GuildId, string GuildName);

// How players and guilds find one another: invitations, the browser and applications.
public sealed partial class SelvaneGuild
{
    sealed class Board
    {
        public List<QelGuildListing> guildListings = [];
        public List<QelMyApplication> myApplications = [];
        public List<QelGuildApplication> guildApplications = [];
        public bool browserEnabled;
        public long createFee;
        /// <summary>
        /// Whom GuildInviteResponse answers: the last inviter, or the one whose question has just
        /// been answered.
        /// </summary>
        public OID? inviterOid;
        /// <summary>The invitations that wait for an answer, the last one at the end.</summary>
        public readonly List<GuildInvitation> invitations = [];
    }

    readonly PerCharacter<Board> board = new();
    readonly Invitations invitations;

    public IReadOnlyList<QelGuildListing> GuildListings => board.Value.guildListings;
    public IReadOnlyList<QelMyApplication> MyApplications => board.Value.myApplications;
    public IReadOnlyList<QelGuildApplication> GuildApplications => board.Value.guildApplications;
    public bool GuildBrowserEnabled => board.Value.browserEnabled;
    /// <summary>It comes with the browser's list.</summary>
    public long GuildCreateFee => board.Value.createFee;

    /// <summary>The last one that still waits for an answer.</summary>
    public GuildInvitation? Invitation => board.Value.invitations.LastOrDefault();

    public void RequestGuildList() => Command("listGuilds");

    /// <summary>
    /// The two parts travel in one text: guild 7 with "hello" goes out as "7|hello", and with a
    /// null message as "7|".
    /// </summary>
    public void ApplyToGuild(int guildId, string? message) => Command("apply", $"{guildId}|{message}");

    public void CancelApplication(int applicationId) => Command("cancelApply", $"{applicationId}");

    public void RequestMyApplications() => Command("myApplications");

    public void RequestGuildApplications() => Command("listApplications");

    public void AcceptApplication(int applicationId) => Command("acceptApplication", $"{applicationId}");

    public void DeclineApplication(int applicationId) => Command("declineApplication", $"{applicationId}");

    public void SetRecruiting(bool on, string? blurb) => Command("setRecruiting", $"{(on ? 1 : 0)}|{blurb}");

    public void InviteByName(string? playerName) => Command("inviteByName", playerName?.Trim() ?? "");

    /// <summary>An invitation takes one answer, wherever it is given: its question goes off the screen.</summary>
    public void RespondToGuildInvitation(OID? inviterOid, int guildID, bool response)
    {
        // Without an inviter there is nothing to clear here, but the answer is sent all the same.
        if (inviterOid is not null)
        {
            board.Value.invitations.RemoveAll(one => one.Inviter == inviterOid);
            // Does nothing when the answer came from the question itself, which has already left
            // the waiting ones. Otherwise the question is dropped before it leaves the screen, so
            // the overlay's no for it is not sent as a second answer.
            invitations.Withdraw(inviterOid);
        }
        NetworkAPI.SendRequest("guild.inviteResponse", new() { ["inviter"] = inviterOid, ["guildID"] = guildID, ["response"] = response });
    }

    /// <summary>Answers whoever has invited last.</summary>
    public void GuildInviteResponse(int guildID, bool accepted) => RespondToGuildInvitation(board.Value.inviterOid, guildID, accepted);

    /// <summary>Answers an invitation to its own inviter: two may wait.</summary>
    void AnswerInvitation(OID inviter, bool accepted)
    {
        // Must come before the response, which goes to this inviter. If A and then B invite and
        // the player answers A's question, the answer would otherwise go to B.
        board.Value.inviterOid = inviter;
        if (board.Value.invitations.Find(one => one.Inviter == inviter) is { } invitation) GuildInviteResponse(invitation.GuildId, accepted);
    }

    void HandleGuildInvite(ReplyReader reply)
    {
        var inviter = reply.Need<OID>("inviterOid");
        var name = reply.Need<string>("inviterName");
        var guildID = reply.Need<int>("guildID");
        var guildName = reply.Need<string>("guildName");
        SelvaneLogger.LogDebugMessage("HandleGuildInvite");
        board.Value.inviterOid = inviter;
        // Keeps one invitation for each inviter; a repeated one moves to the end and so becomes
        // the Invitation.
        board.Value.invitations.RemoveAll(one => one.Inviter == inviter);
        board.Value.invitations.Add(new(inviter, name, guildID, guildName));
        // Comes after the invitation is stored, because AnswerInvitation looks it up there. The
        // guild's name is escaped here, the inviter's in Ask.
        invitations.Ask(inviter, name, $"{Translations.Say("has invited you to join their Guild")}: {RichText.Escape(Selvane.GuildName.Bare(guildName))}", seconds: 0);
    }

    void HandleGuildList(ReplyReader reply)
    {
        board.Value.browserEnabled = reply["browserEnabled"].ToBool();
        board.Value.createFee = reply.Long("createFee");
        // Rows with an id of 0 or less are dropped, so the list can be shorter than "numGuilds"
        // says.
        board.Value.guildListings =
            [.. reply.Rows("numGuilds").Select(row => QelGuildListing.Read(reply.Values, row)).Where(one => one.guildId > 0)];
        Announce("GUILD_LIST_UPDATE");
    }

    void HandleMyApplications(ReplyReader reply)
    {
        board.Value.myApplications =
            [.. reply.Rows("numApps").Select(row => QelMyApplication.Read(reply.Values, row)).Where(one => one.id > 0)];
        Announce("GUILD_MYAPPS_UPDATE");
    }

    void HandleGuildApplications(ReplyReader reply)
    {
        board.Value.guildApplications =
            [.. reply.Rows("numApps").Select(row => QelGuildApplication.Read(reply.Values, row)).Where(one => one.id > 0)];
        Announce("GUILD_APPS_UPDATE");
    }
}
