/*
 * Lists the guilds or the player's own applications, and leads into a guild that accepts. A tab
 * calls Turn, which sets the board, sends a request and fills from what is already known; the
 * event of the reply fills again. Fill makes GuildHouse rows whose deeds apply or withdraw. While
 * the window is open, OnFrame asks for the applications at intervals, and WatchApplications looks
 * for one that went from waiting to accepted. Once the player is in a guild, Shown hands over to
 * homePanel.
 */
using Qel;

namespace Selvane;

/// <summary>
/// The guilds of the server, for those who are in none: to look for one, to apply, or to found their own. Others get to their own guild by
/// it.
/// </summary>
public sealed class QelGuildBrowsePanel : CanvasWindowBase
{
    enum Board { All, Recruiting, Applications, Rankings }

    /// <summary>
    /// EntrySeconds serves twice: for the wait after an acceptance, and for the time in which an
    /// error message is taken as the answer to an application or a withdrawal.
    /// </summary>
    const float PollSeconds = 10, EntrySeconds = 8;
    const int LongestMessage = 120;

    /// <summary>Said until the applications are told again.</summary>
    const string Withdrawing = "Withdrawing…";

    public QelGuildHomePanel homePanel = null!;
    public QelGuildCreateModal createModal = null!;
    public CanvasGuildPrompt prompt = null!;
    public CanvasLongList list = null!;
    public CanvasField searchInput = null!;
    public CanvasLabel statusLabel = null!, resultsLabel = null!, heroSeatsLabel = null!, feeLabel = null!;

    /// <summary>The tab of all guilds, with which the window always opens.</summary>
    public CanvasToggle firstTab = null!;

    /// <summary>Those who were applied to since the window opened: the list itself does not tell.</summary>
    readonly HashSet<int> appliedGuildIds = [];

    /// <summary>Applications that were seen to wait. One that is accepted while the player looks on leads into the guild.</summary>
    readonly HashSet<int> watchedPendingApps = [];

    /// <summary>
    /// Begun by Enter and landed in Shown. While it is busy, Fill leaves the status line alone, so
    /// that the news of the acceptance is not wiped out.
    /// </summary>
    readonly InFlight<string> entering = new(EntrySeconds);

    GuildHouse[] houses = [];
    Board board;
    int factionFilter;
    double nextPoll;
    /// <summary>Refusals do not say what they refuse: until then, one is about what was asked for here.</summary>
    double answerDue;

    /// <summary>Why the list was last empty.</summary>
    string lastWhy = "";

    static GuildSource Guild => CanvasGuildPanel.Guild;

    public void ShowAll(bool isOn) => Turn(isOn, Board.All);
    public void ShowRecruiting(bool isOn) => Turn(isOn, Board.Recruiting);
    public void ShowApplications(bool isOn) => Turn(isOn, Board.Applications);
    public void ShowRankings(bool isOn) => Turn(isOn, Board.Rankings);

    /// <param name="god">0 for all.</param>
    public void SetFactionFilter(int god)
    {
        // The gods count from 1 and their factions follow FACTION_BRAHMA: 1 gives FACTION_BRAHMA
        // itself, 3 gives FACTION_BRAHMA + 2. What is below 1 becomes 0, which Listings takes as
        // no filter.
        factionFilter = god < 1 ? 0 : GuildEmblemData.FACTION_BRAHMA + god - 1;
        Fill();
    }

    public void Fill()
    {
        var isBrowsing = board != Board.Applications;
        var found = isBrowsing ? Listings() : [];
        houses = isBrowsing ? [.. found.Select(ToHouse)] : [.. Guild.MyApplications.Select(ToHouse)];
        // The rows read the field by their place, so houses must be replaced before the list is
        // told the new count.
        list.Show(houses.Length, (place, row) => row.Get<CanvasGuildHouseRow>()!.Show(houses[place]));
        resultsLabel.Text = board == Board.Rankings ? $"{houses.Length} RANKED ASHRAMS" : $"{houses.Length} ASHRAM{(houses.Length == 1 ? "" : "S")}";
        // A guild at or over its cap counts as 0 and takes nothing from the others: 15 of 20 and
        // 12 of 10 give 5 free seats. The sum is a long so that many large caps cannot overflow
        // it.
        heroSeatsLabel.Text = $"{found.Sum(static guild => (long)Math.Max(0, guild.cap - guild.members))} FREE SEATS";
        resultsLabel.Object.Active = isBrowsing;
        heroSeatsLabel.Object.Active = isBrowsing && board != Board.Rankings;
        feeLabel.Text = $"FOUNDING FEE  {(Guild.CreateFee < 1 ? "FREE" : $"{QelNum.N(Guild.CreateFee)} VERIDA")}";
        if (!entering.IsBusy) ShowWhyEmpty();
    }

    public void CreateGuildClicked()
    {
        Hide();
        createModal.Show();
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Event("GUILD_LIST_UPDATE", FillIfOpen);
        wiring.Event("GUILD_MYAPPS_UPDATE", WatchApplications);
        wiring.Event(EVENTS.GUILD_UPDATE, () =>
        {
            // Show is called again for the sake of Shown, whose first branch sends a member on to
            // the guild's own window.
            if (IsOpen && Guild.InGuild) Show();
        });
        wiring.Event(EVENTS.ERROR_MESSAGE, refusal =>
        {
            // The pattern wants a first argument that is a text and not empty; other messages are
            // passed over.
            if (IsOpen && Clock.UnscaledTime < answerDue && refusal.eventArgs is [{ Length: > 0 } why, ..]) Status(Translations.Say(why));
        });
    }

    protected override void Shown()
    {
        if (Guild.InGuild)
        {
            entering.Land();
            Hide();
            // The same button closes it.
            homePanel.Toggle();
            return;
        }
        appliedGuildIds.Clear();
        // Setting a toggle that is already on changes nothing and would not turn the board, so
        // Turn is called directly. Otherwise the toggle's own change does it.
        if (firstTab.IsOn) Turn(true, Board.All);
        else firstTab.IsOn = true;
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (!IsOpen || Clock.UnscaledTime < nextPoll) return;
        // Counted from now and not from the last due time, so a window that was closed for long
        // asks once and does not catch up.
        nextPoll = Clock.UnscaledTime + PollSeconds;
        Guild.RequestMyApplications();
    }

    void FillIfOpen()
    {
        if (IsOpen) Fill();
    }

    void Status(string message) => statusLabel.Plain = message;

    void Turn(bool isOn, Board next)
    {
        // A toggle also reports when it goes off. Only the one that goes on may set the board, or
        // the tab being left could take it back.
        if (!isOn || !IsOpen) return;
        board = next;
        Status("");
        if (next == Board.Applications) Guild.RequestMyApplications();
        else Guild.RequestList();
        Fill();
    }

    IEnumerable<QelGuildListing> Listings()
    {
        if (!Guild.BrowserEnabled) return [];
        var term = searchInput.Text.Trim();
        // Nothing is filtered yet. Fill runs through the result twice, for the rows and for the
        // free seats, and the filter works each time. An empty search fits all names.
        var fitting = Guild.Listings.Where(guild => (factionFilter < 1 || guild.faction == factionFilter)
            && (board != Board.Recruiting || guild is { recruiting: true, IsFull: false })
            && GuildName.Bare(guild.name).Contains(term, StringComparison.OrdinalIgnoreCase));
        // A rank below 1 means none and sorts last: ranks 2, 0, 1 come out as 1, 2, 0. Guilds
        // without a rank then stand by their points.
        return board == Board.Rankings
            ? fitting.OrderBy(static guild => guild.serverRank < 1 ? int.MaxValue : guild.serverRank).ThenByDescending(static guild => guild.points)
            : fitting.OrderByDescending(static guild => guild.members);
    }

    void ShowWhyEmpty()
    {
        // For guilds this looks at the whole list and not at the rows, so a search that finds
        // nothing is not explained as a server without guilds.
        var isBlank = board == Board.Applications ? houses.Length == 0 : Guild.Listings.Count == 0 || !Guild.BrowserEnabled;
        var why = !Guild.BrowserEnabled ? "Guild browsing opens with an upcoming update."
            : board == Board.Applications ? "You haven't applied to any guilds yet."
            : board == Board.Rankings ? "Ashram rankings arrive with the next update."
            : "No guilds are recruiting in your faction yet.";
        // What was said before a reply must not stay over its rows; what was said of an application stays.
        if (isBlank) Status(why);
        else if (statusLabel.Plain == lastWhy) Status("");
        // Remembered so that the next Fill can tell this text from one about an application, and
        // clears only its own.
        lastWhy = isBlank ? why : "";
    }

    GuildHouse ToHouse(QelGuildListing guild, int place)
    {
        var isRanking = board == Board.Rankings;
        // The set covers the time until the server's own list names the application. There, status
        // 0 is one that still waits.
        var hasApplied = appliedGuildIds.Contains(guild.guildId) || Guild.MyApplications.Any(one => one.guildId == guild.guildId && one.status == 0);
        // The first that fits wins: a guild that was applied to says PENDING even if it is full.
        // Only APPLY gets a deed below; the others merely tell.
        var caption = isRanking ? "" : hasApplied ? "PENDING" : guild.IsFull ? "FULL" : guild.recruiting ? "APPLY" : "CLOSED";
        return new(GuildName.Bare(guild.name), isRanking ? $"{QelNum.N(guild.points)} SEASON POINTS" : guild.blurb,
            caption, caption == "APPLY" ? () => Apply(guild) : null)
        {
            Rank = !isRanking ? $"{place + 1}" : guild.serverRank > 0 ? $"{guild.serverRank}" : "—",
            Placement = isRanking ? guild.serverRank : 0,
            Emblem = Guild.EmblemSprite(guild.emblem, guild.faction),
            Badges =
            [
                guild.verified ? "VERIFIED" : "", $"GUILD LV {guild.level}", $"{guild.members}{(guild.cap > 0 ? $"/{guild.cap}" : "")} MEMBERS",
                Gods.NameOf(guild.faction, "All gods").ToUpperInvariant(), isRanking && guild.serverRank < 1 ? "PROVISIONAL" : "",
            ],
        };
    }

    GuildHouse ToHouse(QelMyApplication application, int place)
    {
        var isPending = application.status == 0;
        return new(GuildName.Bare(application.guildName), $"Applied {application.created}",
            isPending ? "WITHDRAW" : application.StatusText.ToUpperInvariant(),
            !isPending ? null : () =>
            {
                answerDue = Clock.UnscaledTime + EntrySeconds;
                Guild.CancelApply(application.id);
                // Forgotten here, so that the guild can say APPLY again as soon as the server's
                // list no longer has the application waiting.
                appliedGuildIds.Remove(application.guildId);
                Status(Withdrawing);
            }) { Rank = $"{place + 1}", Badges = [application.StatusText.ToUpperInvariant()] };
    }

    void Apply(QelGuildListing guild)
    {
        var name = GuildName.Bare(guild.name).Clipped();
        prompt.Ask(new($"APPLY TO {name.ToUpperInvariant()}", "A few words for their officers, if you like.",
            "SEND") { Hint = "Your message", Longest = LongestMessage }, message =>
        {
            answerDue = Clock.UnscaledTime + EntrySeconds;
            Guild.Apply(guild.guildId, message);
            // Added before Fill, which then shows the guild as PENDING without waiting for the
            // server.
            appliedGuildIds.Add(guild.guildId);
            Status($"Sending application to {name}…");
            Fill();
            return null;
        });
    }

    void WatchApplications()
    {
        if (!IsOpen || Guild.InGuild) return;
        if (statusLabel.Plain == Withdrawing) Status("");
        foreach (var application in Guild.MyApplications)
        {
            // Only an application seen with status 0 can lead in when it turns to 1, so one that
            // was accepted earlier is passed over. Remove succeeds once: if 7 goes from 0 to 1 it
            // enters, and at the next poll, still 1, it does not.
            if (application.status == 0) watchedPendingApps.Add(application.id);
            else if (application.status == 1 && watchedPendingApps.Remove(application.id)) Enter(GuildName.Bare(application.guildName));
        }
        Fill();
    }

    /// <summary>The guild's own data opens its window.</summary>
    void Enter(string guild)
    {
        // Begin refuses while an entry is under way, and then nothing is asked again. If no data
        // comes in time, the callback tells the player to relog, unless the guild is there after
        // all.
        if (!entering.Begin(guild, silent: () =>
        {
            if (!Guild.InGuild) Status("You were accepted — relog to enter your ashram.");
        })) return;
        Status($"You were accepted into {(guild.Length > 0 ? guild : "your ashram")} — entering…");
        Guild.RequestData();
    }
}
