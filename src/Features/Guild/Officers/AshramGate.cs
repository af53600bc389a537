/*
 * Runs the page for a player without a guild, with one list that shows either recruiting guilds or
 * the player's own applications. Paint rebuilds that list from Src according to the chosen tab,
 * turning each entry into a House whose caption and verb decide what its button says and does.
 * Applying and founding go through the desk's shared sheet, whose confirm callback returns true to
 * close it and false to keep it open. Requests return nothing here; their effect appears when a
 * later Paint reads Src again.
 */
using Selvane;
using static Qel.GuildWords;

namespace Qel;

/// <summary>The window without an ashram: those that take members, the player's own applications, and founding one.</summary>
sealed class AshramGate
{
    /// <summary>
    /// OpenApply's text also spells this out as 120 characters, so the two must change together.
    /// </summary>
    const int MessageCap = 120;
    const float HouseHeight = 136;

    /// <param name="Verb">Null for a button that only says why there is nothing to do.</param>
    sealed record House(string Name, string Line, string Facts, string Caption, Action? Verb, string Emblem = "", int Faction = 0);

    readonly NamedParts parts;
    readonly AshramDesk desk;
    readonly TabStrip tabs;
    /// <summary>
    /// The list view is given this very instance in the constructor, so Paint has to clear and
    /// refill it and then call Refresh; a new list would not reach the view.
    /// </summary>
    readonly List<House> houses = [];
    readonly ListView houseList;

    public AshramGate(Wiring wiring, Element page, AshramDesk desk)
    {
        parts = new(page);
        this.desk = desk;
        // The callback reads the field that this statement is still assigning, hence the
        // null-forgiving mark; it may run only after the constructor of TabStrip has returned.
        tabs = new(wiring, () =>
        {
            if (tabs!.Index == 0) Src.RequestList();
            else Src.RequestMyApplications();
            // Repaints at once from what Src already holds, without waiting for the answer to the
            // request.
            desk.PaintSoon();
        }, parts["as_gtab0"], parts["as_gtab1"]);
        houseList = parts.Get<ListView>("as_grows");
        houseList.RowHeight = HouseHeight;
        houseList.Selection = ListSelection.None;
        houseList.MakeRow = static () => VerbRow.Make("ashram/house");
        houseList.BindRow = BindHouse;
        houseList.Items = houses;
        wiring.Tap(parts["as_create"], CreateAshram);
        wiring.Tap(parts["as_grefresh"], () =>
        {
            Src.RequestList();
            Src.RequestMyApplications();
            desk.Say("Asking the server...");
        });
    }

    GuildSource Src => desk.Src;

    public void TurnToFirst() => tabs.Select(0);

    string Fee => Src.CreateFee < 1 ? "FREE" : $"{N(Src.CreateFee)} VERIDA";

    public void Paint()
    {
        var mine = Src.MyApplications;
        // Only pending applications are counted, and a count of zero leaves the badge empty.
        parts.Set("as_gtab_n", mine.Count(IsPending) is > 0 and var waiting ? $"{waiting}" : "");
        parts.Set("as_gate_fee", $"FOUNDING FEE  {Fee}");
        parts.Set("as_gate_cap",
            !Src.GuildReady ? "Waiting for the guild service."
            : Src.BrowserEnabled ? "Ashrams of your faction that are recruiting. Apply, or found your own."
            : "The browser is dark: GUILD_BROWSER_ENABLED is off on the server. Founding still works; invites still reach you.");
        parts["as_create"].Enabled = Src.GuildReady;

        houses.Clear();
        // Applications are listed even while browsing is off; only the listings depend on
        // BrowserEnabled.
        houses.AddRange(tabs.Index == 1 ? mine.Select(Applied)
            : Src.BrowserEnabled ? Src.Listings.OrderByDescending(static guild => guild.members).Select(Listed)
            : []);
        houseList.Refresh();
        // The order of the arms matters. With browsing off, an empty list on either tab gets the
        // first text, so the next arm can take for granted that browsing is on. The counting arms
        // come after those for zero and see only counts of one or more: tab 1 with 3 applications
        // falls through to the last.
        parts.Set("as_gstatus", (tabs.Index, houses.Count) switch
        {
            (_, 0) when !Src.BrowserEnabled => "Guild browsing opens with an upcoming update.",
            (0, 0) => "No ashrams are recruiting in your faction yet.",
            (0, var count) => Joined(InWords.Counted(count, "ASHRAM"), "LARGEST FIRST"),
            (_, 0) => "You have not applied anywhere yet.",
            var (_, count) => InWords.Counted(count, "APPLICATION"),
        });
    }

    House Listed(QelGuildListing guild)
    {
        var isPending = Src.MyApplications.Any(one => one.guildId == guild.guildId && IsPending(one));
        // The first match wins: the player's own pending application hides everything else, and a
        // full guild reads FULL even while it is recruiting. Only APPLY gets a verb below, so the
        // other captions come with a disabled button.
        var caption = isPending ? "PENDING" : guild.IsFull ? "FULL" : guild.recruiting ? "APPLY" : "CLOSED";
        return new(Joined(Upper(GuildName.Bare(guild.name)), guild.verified ? QelLocalize.T("VERIFIED") : null),
            guild.blurb.Length > 0 ? guild.blurb : QelLocalize.T("No blurb."),
            Joined(QelLocalize.T($"LV {guild.level}"), $"{guild.members}{(guild.cap > 0 ? $" / {guild.cap}" : "")}"),
            caption, caption == "APPLY" ? () => OpenApply(guild) : null, guild.emblem, guild.faction);
    }

    /// <summary>
    /// A settled application keeps its WITHDRAW caption but has no verb, which disables the button.
    /// The emblem is borrowed from the listings and stays empty when that guild is not among them.
    /// </summary>
    House Applied(QelMyApplication application)
    {
        var word = Upper(application.StatusText);
        return new(Upper(GuildName.Bare(application.guildName)),
            QelLocalize.T(Joined(application.created.Length > 0 ? $"Applied {application.created}" : null, word)), word,
            "WITHDRAW", !IsPending(application) ? null : () =>
            {
                Src.CancelApply(application.id);
                desk.Say("Withdrawing...");
            }, Src.Listings.FirstOrDefault(guild => guild.guildId == application.guildId)?.emblem ?? "", Src.PlayerFaction);
    }

    /// <summary>
    /// Sets each property whichever way it falls, since a row can be bound again to another house.
    /// </summary>
    void BindHouse(Element row, int index)
    {
        var house = houses[index];
        row.UserData = house.Verb;
        row.Need("emblem").Style.BackgroundImage = Src.EmblemSprite(house.Emblem, house.Faction);
        row.Need<Label>("name").Plain = house.Name;
        row.Need<Label>("line").Plain = house.Line;
        row.Need<Label>("facts").Text = house.Facts;
        var act = row.Need<Button>("act");
        act.Enabled = house.Verb is not null;
        act.Text = QelLocalize.T(house.Caption, "Ashram");
        // Compares the untranslated caption, so captions must stay in English until the text is
        // set above.
        act.Classes.Set("k-b--go", house is { Verb: not null, Caption: "APPLY" });
    }

    void OpenApply(QelGuildListing guild)
    {
        var id = guild.guildId;
        var name = GuildName.Bare(guild.name).Clipped();
        const string Line = "A short message for their officers (120 characters, plain text). Optional.";
        // Runs on confirm, so it reads the message as it stands then. An empty one is sent too,
        // and returning true closes the sheet.
        desk.Sheet.Show(new($"APPLY TO {Upper(name)}", Line, QelLocalize.T("APPLY", "Ashram"), () =>
        {
            Src.Apply(id, desk.Sheet.Written);
            desk.Say($"Sending your application to {name}...");
            Src.RequestMyApplications();
            return true;
        })
        {
            IsOfTheGate = true, Longest = MessageCap,
            Note = static () => "The server answers in chat; your application appears under MY APPLICATIONS.",
        });
    }

    void CreateAshram()
    {
        Src.RequestList();
        // Holds the name last sent. The note compares it with the cleaned text at each paint:
        // after sending Lotus it reports the founding, and once the player types Lotus2 it shows
        // the fee again.
        var founding = "";
        const string Line = "2 to 16 characters - letters, numbers and spaces only. The emblem is set afterwards, from MANAGE.";
        desk.Sheet.Show(new("FOUND AN ASHRAM", Line, "FOUND", () =>
        {
            // Length and letters are checked on the cleaned name, which is also the one sent.
            var name = GuildNaming.Clean(desk.Sheet.Written);
            if (!GuildNaming.HasGoodLength(name)) return desk.Sheet.Reject("The name must be 2 to 16 characters.");
            if (!GuildNaming.HasGoodLetters(name)) return desk.Sheet.Reject("Letters, numbers and spaces only - no punctuation.");
            if (!PaidRequests.Went(() => Src.Create(name))) return false;
            founding = name;
            desk.Say($"Founding {name}...");
            // Keeps the sheet open after sending, so that the note can show that the founding is
            // under way.
            return false;
        })
        {
            IsOfTheGate = true, Longest = GuildNaming.Longest,
            Note = () => founding.Length > 0 && founding == GuildNaming.Clean(desk.Sheet.Written)
                ? $"Founding {founding}... the server refuses in chat, or opens the hall."
                : Joined($"Founding fee  {(Src.CreateFee < 1 ? "FREE" : $"{N(Src.CreateFee)} Verida")}",
                    $"you hold {N(Src.Currency(GuildSource.VeridaId))}", "the fee is the server's, never this client's."),
        });
    }
}
