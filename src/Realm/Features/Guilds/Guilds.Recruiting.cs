/*
 * Brings characters into guilds by two ways, invitation and application, and lists the guilds that
 * a player may look through. An invitation lives only in memory: Invite adds it, and the guest's
 * answer removes it. An application is kept in the saved register: Apply checks it, File stores
 * it, and Judge or the applicant settles it. Both ways ask Objection again at the moment of
 * admission, since faction, room or membership may have changed meanwhile, and both end in Join.
 * Every change of an outcome runs through Conclude, so that applicant and officers see fresh
 * lists.
 */
using System.Globalization;

namespace Realm;

// Invitations, the browser, and applications.
public sealed partial class Guilds
{
    const string Invited = "guildInvite";
    /// <summary>
    /// Apply refuses a fourth application while three are pending. File trims the settled ones of
    /// an applicant to ten whenever that applicant files another.
    /// </summary>
    const int MostPending = 3, MostRemembered = 10;

    /// <summary>Clients know them by these numbers.</summary>
    enum Outcome { Pending, Accepted, Declined, Withdrawn }

    /// <summary>
    /// Holds ids instead of the guild and the character, so both are looked up at each use. Outcome
    /// alone can change, and it changes on the very object that stands in the register.
    /// </summary>
    sealed record Application(int Id, int Guild, long Applicant, string Message, DateTime Made)
    {
        public Outcome Outcome { get; set; }
    }

    /// <summary>The question has no countdown, so it stands until its guest answers or leaves.</summary>
    readonly List<(Guild Guild, Player Host, Player Guest)> invitations = [];

    List<Application> Applications => World.State<Register>().Applications;

    /// <summary>
    /// Evaluated anew at each use, so an application leaves it as soon as its outcome is set.
    /// </summary>
    IEnumerable<Application> Pending => Applications.Where(application => application.Outcome == Outcome.Pending);

    /// <summary>0 for none.</summary>
    int CapOf(Guild guild) => EntryOf(guild).Int("cap", LevelOf(guild).Int("cap"));

    /// <summary>
    /// "strangers" in the guild's entry count as members without being in Members: 8 members and 4
    /// strangers make 12, both in the browser and against the cap.
    /// </summary>
    int SizeOf(Guild guild) => guild.Members.Count + EntryOf(guild).Int("strangers");

    /// <summary>
    /// A cap of 0 means no limit, so such a guild is never full. With a cap of 12, the twelfth
    /// member fills it.
    /// </summary>
    bool IsFull(Guild guild) => CapOf(guild) is > 0 and var cap && SizeOf(guild) >= cap;

    /// <summary>
    /// Serves both verbs: a name in the data decides who is meant, and only without one does
    /// targetOid count.
    /// </summary>
    [Request(Command, Verb, "invite"), Request(Command, Verb, "inviteByName")]
    void Invite(Player player, Properties request)
    {
        if (Allowed(player, "invite") is not { } guild) return;
        var name = TextOf(request);
        var guest = name.Length > 0 ? World.FindPlayer(name) : World.FindPlayer(request.Find<Oid>("targetOid").Value);
        // A mistyped name is worth telling the player. An id that finds nobody falls through to
        // the plain CantInvite below.
        if (guest is null && name.Length > 0) throw new Denial($"Nobody named {name} is online.");
        // The whole triple is compared, so one host cannot ask the same guest twice, while another
        // member of the guild still can.
        if (guest is null || Friends.Blocks(guest, player) || invitations.Contains((guild, player, guest))) Deny(player, "CantInvite");
        else if (Objection(guild, guest) is { } code) Deny(player, code, guest.Name);
        else
        {
            // Stored before the guest is told, because AnswerInvitation accepts only what it finds
            // in this list.
            invitations.Add((guild, player, guest));
            ShowOwn(player);
            player.Inform($"You have invited {guest.Name} to your ashram.");
            guest.Tell(Invited, new()
            {
                ["inviterOid"] = new Oid(player.Id), ["inviterName"] = player.Name, ["guildID"] = guild.Id, ["guildName"] = guild.Name,
            });
        }
    }

    /// <summary>The code of what keeps somebody out of a guild; null for nothing.</summary>
    string? Objection(Guild guild, Character character) =>
        GuildOf(character) is not null ? "ErrorAlreadyInGuild"
        : character.God != guild.Faction ? "GuildApplyWrongFaction"
        : IsFull(guild) ? "ErrorGuildMemberLimit"
        : null;

    /// <summary>
    /// The guest is the one who sends the answer; the request names only host and guild. All three
    /// must match an invitation that stands.
    /// </summary>
    [Request("guild.inviteResponse")]
    void AnswerInvitation(Player player, Properties request)
    {
        var inviter = request.Find<Oid>("inviter").Value;
        var id = request.Need<int>("guildID");
        var invitation = invitations.Find(one => one.Guest == player && one.Host.Id == inviter && one.Guild.Id == id);
        // When nothing matches, Find gives a tuple of nulls, which is never in the list, so Remove
        // returns false and the answer is ignored. A match is used up here, whatever the answer
        // and even if joining is then denied.
        if (!invitations.Remove(invitation)) return;
        var (guild, host, _) = invitation;
        if (!request.Need<bool>("response")) host.Inform($"{player.Name} does not join your ashram.");
        else if (!All.Contains(guild) || !guild.Allows(host, "invite")) throw new Denial("That invitation does not stand any more.");
        else if (Objection(guild, player) is { } code) Deny(player, code, player.Name);
        else Join(guild, player, guild.LowestRank);
    }

    /// <summary>"1|text" opens the doors, "0|text" shuts them.</summary>
    [Request(Command, Verb, "setRecruiting")]
    void SetRecruiting(Player player, Properties request)
    {
        // Either right is enough. The one asked for is editPublic if the player has it, otherwise
        // invite, so the denial comes only when both are missing.
        if (Allowed(player, Own(player).Allows(player, "editPublic") ? "editPublic" : "invite") is not { } guild) return;
        // "1|Healers wanted" gives 1 and the blurb. Any number other than 1 shuts the doors, and
        // the blurb is replaced in either case, so "0" alone also empties it.
        var (flag, blurb) = Halves(request);
        guild.IsRecruiting = flag == 1;
        guild.Blurb = blurb;
        Show(guild);
        if (guild.IsRecruiting) DrawPetitioners(guild);
    }

    [Request(Command, Verb, "listGuilds")]
    void List(Player player)
    {
        // Numbered among those that are listed, or places would be missing.
        var rows = All.Where(guild => guild.Faction == player.Character.God)
            .OrderByDescending(guild => EntryOf(guild).Long("points")).Index().ToArray();
        // numGuilds tells the client how many numbered rows to read; the keys of each row end in
        // its number, counted from 0.
        var list = new Properties { ["browserEnabled"] = true, ["createFee"] = Data.Long("fee"), ["numGuilds"] = rows.Length };
        foreach (var (n, (place, guild)) in rows.Index())
        {
            list[$"gId{n}"] = guild.Id;
            list[$"gName{n}"] = guild.Name;
            list[$"gLevel{n}"] = guild.Level;
            list[$"gFaction{n}"] = guild.Faction;
            // SizeOf and not the bare member count, so that the figure agrees with the cap that
            // IsFull applies.
            list[$"gMembers{n}"] = SizeOf(guild);
            list[$"gCap{n}"] = CapOf(guild);
            list[$"gEmblem{n}"] = guild.Emblem;
            list[$"gRecruiting{n}"] = Flag(guild.IsRecruiting);
            list[$"gBlurb{n}"] = guild.Blurb;
            list[$"gPoints{n}"] = EntryOf(guild).Long("points");
            // Places count from 0 and ranks from 1: the guild with the most points is row 0 with
            // rank 1. Guilds with equal points keep their order in the register.
            list[$"gRank{n}"] = place + 1;
            list[$"gVerified{n}"] = Flag(IsVerified(guild));
        }
        player.Tell("guildList", list);
    }

    /// <summary>"12|text".</summary>
    [Request(Command, Verb, "apply")]
    void Apply(Player player, Properties request)
    {
        var (id, message) = Halves(request);
        var guild = All.Find(guild => guild.Id == id);
        // Made into an array because both the duplicate check and the count below read it.
        var pending = Pending.Where(application => application.Applicant == player.Id).ToArray();
        // The first objection that fits is the one told. The second line also catches an unknown
        // id, where guild is null, so the lines after it may use guild. A player with three
        // pending applications who repeats one of them hears of the duplicate, not of the limit.
        var objection =
            GuildOf(player) is not null ? "GuildApplyInGuild"
            : guild is not { IsRecruiting: true } ? "GuildApplyNotRecruiting"
            : IsFull(guild) ? "GuildApplyGuildFull"
            : pending.Any(application => application.Guild == id) ? "GuildApplyDuplicate"
            : pending.Length >= MostPending ? "GuildApplyCapPlayer"
            : Objection(guild, player);
        if (objection is not null) Deny(player, objection);
        else File(guild!, player, message);
    }

    void File(Guild guild, Player applicant, string message)
    {
        var application = new Application((int)World.NextId(), guild.Id, applicant.Id, message, Clock.Calendar);
        // New applications go to the end of the list, so these stand from oldest to newest.
        // FindAll copies them, so the removal below does not disturb what it reads.
        var settled = Applications.FindAll(old => old.Applicant == applicant.Id && old.Outcome != Outcome.Pending);
        // Drops all but the last ten: of 12 settled applications the two oldest go. Pending ones
        // are not among them and stay.
        Applications.RemoveAll(settled.SkipLast(MostRemembered).Contains);
        Applications.Add(application);
        applicant.Report("general_event", "GuildApplySent", text: guild.PlainName);
        foreach (var officer in Officers(guild)) officer.Report("general_event", "GuildApplicationReceived", text: applicant.Name);
        TellOf(application);
        // Comes last, when the application is already in the register and both sides have been
        // told of it.
        AnswerByItself(guild, application);
    }

    [Request(Command, Verb, "cancelApply")]
    void CancelApplication(Player player, Properties request)
    {
        var id = NumberIn(TextOf(request));
        // Only a pending application of the player's own can be withdrawn. For anything else the
        // list is sent again, so that an outdated window shows how things stand.
        if (Pending.FirstOrDefault(one => one.Id == id && one.Applicant == player.Id) is not { } application) ListOwnApplications(player);
        else
        {
            player.Report("general_event", "GuildApplyWithdrawn");
            Conclude(application, Outcome.Withdrawn);
        }
    }

    [Request(Command, Verb, "acceptApplication"), Request(Command, Verb, "declineApplication")]
    void Judge(Player player, Properties request)
    {
        if (Allowed(player, "invite") is not { } guild) return;
        var id = NumberIn(TextOf(request));
        var accepts = request.Need<string>(Verb) == "acceptApplication";
        // The id must belong to the judge's own guild and still be pending, since another officer
        // may have been quicker. A full guild is checked here as well, because Decide would turn
        // the acceptance into a decline; this way the application stays pending until there is
        // room.
        if (Pending.FirstOrDefault(one => one.Id == id && one.Guild == guild.Id) is not { } application) Deny(player, "GuildApplyAlreadyHandled");
        else if (accepts && IsFull(guild)) Deny(player, "ErrorGuildMemberLimit");
        else Decide(guild, application, accepts ? guild.LowestRank : null);
    }

    /// <param name="rank">Null declines.</param>
    void Decide(Guild guild, Application application, int? rank)
    {
        // Looked up among the accounts, so an applicant who is away can be admitted too; only the
        // report needs them online.
        var applicant = World.Accounts.FindCharacter(application.Applicant);
        // A rank is no promise. The application ends as declined if the character is gone, has
        // joined a guild, has the wrong faction or finds the guild full.
        var isAdmitted = rank is not null && applicant is not null && Objection(guild, applicant) is null;
        World.FindPlayer(application.Applicant)?.Report("general_event", isAdmitted ? "GuildApplyAccepted" : "GuildApplyDeclined",
            text: guild.PlainName);
        // Must come before Join, which withdraws whatever the character still has pending. The
        // other way round, this one would be marked Withdrawn first and officers would be told
        // twice.
        Conclude(application, isAdmitted ? Outcome.Accepted : Outcome.Declined);
        if (isAdmitted) Join(guild, applicant!, rank!.Value);
    }

    /// <summary>
    /// Join and Bury call this, so officers are not left to judge somebody who has found a guild or
    /// been deleted.
    /// </summary>
    void WithdrawApplicationsOf(Character character)
    {
        foreach (var application in Pending.Where(one => one.Applicant == character.Id).ToArray()) Conclude(application, Outcome.Withdrawn);
    }

    /// <summary>
    /// The application is not removed: it leaves the officers' list, which shows pending ones, but
    /// stays in the applicant's own.
    /// </summary>
    void Conclude(Application application, Outcome outcome)
    {
        application.Outcome = outcome;
        TellOf(application);
    }

    void TellOf(Application application)
    {
        if (World.FindPlayer(application.Applicant) is { } applicant) ListOwnApplications(applicant);
        foreach (var officer in Officers(GuildOf(application))) ListApplications(officer);
    }

    /// <summary>
    /// Throws if the guild is gone. End therefore removes a guild's applications together with the
    /// guild.
    /// </summary>
    Guild GuildOf(Application application) => All.First(guild => guild.Id == application.Guild);

    /// <summary>
    /// Whoever may invite may also judge applications; there is no separate right for it.
    /// </summary>
    IEnumerable<Player> Officers(Guild guild) => Online(guild).Where(member => guild.Allows(member, "invite"));

    [Request(Command, Verb, "myApplications")]
    void ListOwnApplications(Player player)
    {
        // Settled applications are listed too, and their outcome goes out as its number.
        var own = Applications.FindAll(application => application.Applicant == player.Id);
        var list = new Properties { ["numApps"] = own.Count };
        foreach (var (n, application) in own.Index())
        {
            list[$"appId{n}"] = application.Id;
            list[$"appStatus{n}"] = (int)application.Outcome;
            list[$"appCreated{n}"] = DateOf(application);
            list[$"appGuildId{n}"] = application.Guild;
            list[$"appGuildName{n}"] = GuildOf(application).Name;
        }
        player.Tell("guildMyApplications", list);
    }

    /// <summary>Lists the applications. A player who may not judge them gets an empty list: windows ask whenever they open.</summary>
    [Request(Command, Verb, "listApplications")]
    void ListApplications(Player player)
    {
        // Asks the right of each application's guild. The join then leaves out applications whose
        // applicant is no longer among the characters.
        var rows = Pending.Where(application => GuildOf(application).Allows(player, "invite"))
            .Join(World.Accounts.Characters, application => application.Applicant, who => who.Id, (application, who) => (application, who))
            .ToArray();
        var list = new Properties { ["numApps"] = rows.Length };
        foreach (var (n, (application, who)) in rows.Index())
        {
            list[$"appId{n}"] = application.Id;
            list[$"appMsg{n}"] = application.Message;
            list[$"appCreated{n}"] = DateOf(application);
            list[$"appOid{n}"] = who.Id;
            list[$"appName{n}"] = who.Name;
            list[$"appLevel{n}"] = who.Level;
            list[$"appRace{n}"] = who.Properties.Find<string>("race");
            list[$"appClass{n}"] = who.Properties.Find<string>("aspect");
        }
        player.Tell("guildApplications", list);
    }

    /// <summary>
    /// The invariant culture keeps digits, separators and calendar the same whatever the server's
    /// own settings are.
    /// </summary>
    static string DateOf(Application application) => application.Made.ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture);

    /// <summary>The number before the first bar, and all that stands behind it.</summary>
    static (int Number, string Text) Halves(Properties request)
    {
        // Splits at the first bar only, so "12|a|b" gives 12 and "a|b". Without a bar the text is
        // empty. TextOf has already cut the whole, number included, to its longest length.
        var halves = TextOf(request).Split('|', 2);
        return (NumberIn(halves[0]), halves.ElementAtOrDefault(1) ?? "");
    }
}
