using Selvane;

namespace Qel;

/// <summary>
/// The guild, as its windows read it, and their requests. Every read has an answer at once, every request is sent and forgotten: the events
/// tell what came of it. To show a window without a server, override what it is to show.
/// </summary>
public partial class GuildSource
{
    readonly Throttle rising = new(seconds: 2);

    static SelvaneGuild? Guild => SelvaneGuild.Instance;

    public virtual bool WorldReady => GameWindow.IsWorldReady;
    public virtual bool GuildReady => Guild is not null;
    public virtual long PlayerOid => QelSafeClient.PlayerOid;
    public virtual string PlayerName => QelSafeClient.Player?.Name ?? "";

    public bool InGuild => GuildName.Length > 0;
    public virtual string GuildName => Guild?.GuildName ?? "";
    /// <summary>The guild's name as a heading, without its colour.</summary>
    public string GuildTitle => Selvane.GuildName.Bare(GuildName).ToUpperInvariant();
    public virtual string Level => Guild?.Level ?? "";
    /// <summary>A guild that has just been founded may have none yet.</summary>
    public string LevelText => Level.Length > 0 ? Level : "1";
    public virtual string Motd => Guild?.Motd ?? "";
    /// <summary>The officers' message to one another.</summary>
    public virtual string Omotd => Guild?.Omotd ?? "";
    public virtual string Emblem => Guild?.GuildEmblem ?? "";
    public virtual int FactionId => Guild?.FactionID ?? -1;
    public virtual bool Verified => Guild?.GuildVerified ?? false;
    public virtual bool Recruiting => Guild?.GuildRecruiting ?? false;
    public virtual string RecruitBlurb => Guild?.GuildRecruitBlurb ?? "";
    /// <summary>0 or less for no limit.</summary>
    public virtual int MemberCap => Guild?.MemberNum ?? 0;
    public virtual IReadOnlyList<SelvaneGuildMember> Members => Guild?.Members ?? [];
    public virtual IReadOnlyList<SelvaneGuildRank> Ranks => Guild?.Ranks ?? [];
    public virtual IReadOnlyList<QelGuildApplication> Applications => Guild?.GuildApplications ?? [];

    public virtual IReadOnlyList<QelGuildListing> Listings => Guild?.GuildListings ?? [];
    public virtual IReadOnlyList<QelMyApplication> MyApplications => Guild?.MyApplications ?? [];
    public virtual bool BrowserEnabled => Guild?.GuildBrowserEnabled ?? false;
    /// <summary>In Verida; less than 1 for none.</summary>
    public virtual long CreateFee => Guild?.GuildCreateFee ?? 0;

    /// <summary>Null until the guild's data has come.</summary>
    public virtual IReadOnlyDictionary<int, int>? TributeNeed => InGuild ? Guild?.RequiredItems : null;
    public virtual IReadOnlyDictionary<int, int> TributeHave => Guild?.Items ?? new Dictionary<int, int>();

    public GuildTribute[] Tributes => TributeNeed is not { } need ? [] :
        [.. need.Select(line => new GuildTribute(line.Key, line.Value, TributeHave.GetValueOrDefault(line.Key)))];

    /// <summary>To another guild; null when nobody waits for an answer.</summary>
    public virtual GuildInvitation? Invitation => Guild?.Invitation;

    public virtual void RequestData() => Guild?.RequestGuildData();
    public virtual void RequestList() => Guild?.RequestGuildList();
    public virtual void RequestApplications() => Guild?.RequestGuildApplications();
    public virtual void RequestMyApplications() => Guild?.RequestMyApplications();

    public virtual void Create(string name) => Guild?.CreateGuild(name);
    public virtual void Apply(int guildId, string message) => Guild?.ApplyToGuild(guildId, message);
    public virtual void CancelApply(int id) => Guild?.CancelApplication(id);

    /// <summary>The next applicant moves up into the row, so a double click answers one.</summary>
    public virtual void Accept(int id)
    {
        Router.CountOnce();
        Guild?.AcceptApplication(id);
    }

    /// <inheritdoc cref="Accept"/>
    public virtual void Decline(int id)
    {
        Router.CountOnce();
        Guild?.DeclineApplication(id);
    }

    public virtual void SetRecruiting(bool on, string blurb) => Guild?.SetRecruiting(on, blurb);
    public virtual void SetEmblem(string emblem) => Guild?.SetGuildEmblem(emblem);
    public virtual void InviteByName(string name) => Guild?.InviteByName(name);

    /// <summary>A gift does not come back, so a double click gives once.</summary>
    public virtual void Donate(int itemId, int count)
    {
        Router.CountOnce();
        Guild?.SendGuildResource(itemId, count);
    }

    /// <summary>Spends the tribute. A second press before the answer would be told that there is none.</summary>
    public bool LevelUp()
    {
        if (!rising.Try()) return false;
        Command("levelUp");
        return true;
    }

    /// <summary>All else that members can do, by its verb.</summary>
    public virtual void Command(string verb, OID? target = null, string data = "") => Guild?.SendGuildCommand(verb, target, data);

    public virtual void RespondInvite(GuildInvitation invitation, bool accepts) =>
        Guild?.RespondToGuildInvitation(invitation.Inviter, invitation.GuildId, accepts);

    public virtual void PartyInvite(OID member) => SelvaneGroup.Instance?.SendInviteRequestMessage(member);
    public virtual void Whisper(string name) => Door<IChatDoor>.Window?.StartWhisper(name);
}
