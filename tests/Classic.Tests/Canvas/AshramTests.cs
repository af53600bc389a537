/*
 * Plays the ashram windows of a guild in an inhabited realm: searching and applying, founding, and
 * the tabs for notices, settings, tribute, petitions, roster, exams, shop and craft. Browser
 * serves players without a guild and Home those with one; Prompt is the one popup that Home's tabs
 * share for amounts and confirmations. A test usually sets a rank and goods through Arrange, opens
 * the window through Browser.Toggle, and goes from tab to tab with Turn. Several tests silence the
 * realm to see what the window says while an answer is missing, and most results are read from
 * Home's status line.
 */
using Qel;
using Selvane;

namespace Tests.Canvases;

/// <summary>The canvas ashram: browsing, founding, and what its members do together.</summary>
public class AshramTests
{
    static QelGuildHomePanel Home => Scenes.FindComponent<QelGuildHomePanel>()!;
    static QelGuildBrowsePanel Browser => Scenes.FindComponent<QelGuildBrowsePanel>()!;
    static CanvasGuildPrompt Prompt => Home.prompt;

    /// <summary>
    /// Starts a visit on the canvas with inhabitants, whom the tests need as leaders, members and
    /// applicants. The body waits until the bags are known, since a count taken earlier would be
    /// wrong.
    /// </summary>
    static void InTheGuildsOfTheRealm(Func<Visit, Task> body) => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Until(() => CanvasTooltip.Instance is not null && visit.Inventory.BagsAreKnown);
        await body(visit);
    }, new() { Ui = "canvas", Inhabited = true });

    /// <summary>
    /// Pages that are not turned to are inactive, so the search has to include those.
    /// </summary>
    static T PageOf<T>() where T : GuildPage => Home.GetInChildren<T>(inactive: true)!;

    /// <summary>
    /// Finds the tab by the page it leads to and switches it on as a click would. The page may ask
    /// the realm for its content, so the answer is awaited first and then two frames in which it is
    /// drawn.
    /// </summary>
    static async Task<T> Turn<T>(Visit visit) where T : GuildPage
    {
        var page = PageOf<T>();
        Home.Object.GetAllInChildren<CanvasToggle>().First(tab => tab.Page == page.Object).IsOn = true;
        await visit.Answered();
        await visit.Game.Frames(2);
        return page;
    }

    /// <summary>
    /// Looks the row up anew each time, because the list may have built other rows since. Throws
    /// when no row has that name.
    /// </summary>
    static CanvasGuildHouseRow House(string name) =>
        Browser.Object.GetAllInChildren<CanvasGuildHouseRow>().First(row => row.nameText.Text == name);

    [Fact]
    public void Whoever_is_accepted_while_looking_on_comes_into_the_window_of_the_guild() => InTheGuildsOfTheRealm(async visit =>
    {
        Browser.Show();
        await visit.Answered();
        // The space in front and the small letter must not matter to the search.
        Browser.searchInput.Text = " lotu";
        await visit.Game.Frames(2);
        Assert.Equal("1 ASHRAM", Browser.resultsLabel.Text);
        await visit.Game.Click(House("Lotus").act);
        Browser.prompt.written.Text = "I carry my own lamp.";
        Browser.prompt.Confirm();
        // Read before any answer is waited for: the row itself has to block a second application.
        Assert.Equal(("PENDING", false), (House("Lotus").actText.Text, House("Lotus").act.Interactable));

        // Nothing more is pressed here. The acceptance arrives from the realm, and Home takes the
        // place of the browser.
        await visit.Game.Until(() => Home.IsOpen);
        Assert.False(Browser.IsOpen);
        await visit.Answered();
        Assert.Equal("Lotus", Home.titleBar!.titleText!.Text);
        // None of the leader's controls is there for a new member.
        Assert.Equal((true, false), (Home.leaveButton.Object.Active, Home.emblemEditorButton.Object.Active));
        var settings = await Turn<QelGuildSettingsTab>(visit);
        // A new member may read the rights and the launch switch but not change them.
        Assert.All([.. settings.rights.switches, settings.launchToggle], static toggle => Assert.False(toggle.Interactable));
        Assert.False(settings.disbandButton.Object.Active);
    });

    [Fact]
    public void A_guild_is_founded_with_an_emblem_and_its_leader_changes_it() => InTheGuildsOfTheRealm(async visit =>
    {
        await visit.Arrange("give Verida 2000", "give Dovoz 1000");
        var founding = Scenes.FindComponent<QelGuildCreateModal>()!;
        Browser.CreateGuildClicked();
        await visit.Answered();
        // One letter, a hyphen, and 17 characters with the space: the window must refuse each by
        // itself, without saying that it is creating anything.
        foreach (var wrong in (string[])["N", "Night-Herons", "Seventeen letters"])
        {
            founding.nameInput.Text = wrong;
            founding.CreateClicked();
            Assert.DoesNotContain("Creating", founding.statusLabel.Text);
        }
        // Spaces at the ends are dropped and those inside shrink to one, so the guild is called
        // "Night Herons".
        founding.nameInput.Text = "  Night   Herons ";
        founding.picker.Offer(GuildEmblemData.FACTION_BRAHMA, "3|7|2");
        founding.CreateClicked();
        // The second click comes before any answer. A second request would be refused, and that
        // refusal would stand in the status line, which must be empty below.
        founding.CreateClicked();
        await visit.Game.Until(() => Home.IsOpen);
        await visit.Game.Until(static () => SelvaneGuild.Instance!.GuildEmblem.Length > 0);
        Assert.Equal("", Home.statusLine.Text);
        Assert.Equal(("Night Herons", "3|7|2"), (SelvaneGuild.Instance!.GuildName, SelvaneGuild.Instance.GuildEmblem));

        await visit.Answered();
        Home.OpenEmblemPanel();
        Assert.Equal("3|7|2", Home.emblemPopup.picker.Emblem);
        Home.emblemPopup.picker.Offer(GuildEmblemData.FACTION_BRAHMA, "5|8|0");
        Home.emblemPopup.Confirm();
        await visit.Game.Until(static () => SelvaneGuild.Instance!.GuildEmblem == "5|8|0");
        // The popup closes only after the realm has taken the emblem, so this is a wait of its
        // own.
        await visit.Game.Until(() => !Home.emblemPopup.Get<CanvasPopup>()!.IsOpen);
    });

    [Fact]
    public void A_leader_runs_the_house_hands_it_over_and_leaves() => InTheGuildsOfTheRealm(async visit =>
    {
        var guild = SelvaneGuild.Instance!;
        // Rank 0 is the leader. Ilo's application is the petition that is accepted and then ended
        // by a kick further down.
        await visit.Arrange("guild rank 0", "give Moon Iron Ore 200", "give Lampwort 100", "as Ilo apply");
        Browser.Toggle();
        await visit.Answered();

        var notice = await Turn<QelGuildNoticeTab>(visit);
        // The marks must come back as they were typed, neither removed nor changed.
        notice.motdInput.Text = "Bring <b>oil</b>.";
        notice.SaveMotd();
        var settings = await Turn<QelGuildSettingsTab>(visit);
        Assert.Equal("Bring <b>oil</b>.", guild.Motd);
        // Keeps the value that was just set, to compare it after the launch switch has made the
        // realm send the settings again.
        var recruits = settings.recruitToggle.IsOn = !guild.GuildRecruiting;
        // Chooses the rank whose rights the next two clicks change. Both must land on rank 4, as
        // the checks on launchRanks and on its permissions show.
        await visit.Game.Click(settings.Object.GetAllInChildren<CanvasGuildRankChoice>()[4]);
        await visit.Game.Click(settings.rights.switches.Single(static right => right.Name == "inviteMember"));
        await visit.Game.Click(settings.launchToggle);
        await visit.Answered();
        await visit.Game.Frames(2);
        Assert.Equal((true, true, ""), (settings.launchToggle.IsOn, settings.launchToggle.Interactable, Home.statusLine.Text));
        // Not saved yet, and still as the player has set it.
        Assert.Equal(recruits, settings.recruitToggle.IsOn);
        Assert.Contains(4, QelGuildNet.Instance!.Dungeon.launchRanks);
        Assert.Contains(SelvaneGuildRankPermission.invite, guild.Ranks[4].permissions);

        var tribute = await Turn<QelGuildTributeTab>(visit);
        foreach (var row in tribute.Object.GetAllInChildren<CanvasGuildTributeRow>())
        {
            // More than the 200 ore and 100 Lampwort that were handed out.
            row.count.Text = "500";
            row.Give();
            // A gift waits for the one before.
            await visit.Answered();
        }
        await visit.Game.Frames(2);
        await visit.Game.Click(tribute.levelUpButton);
        await visit.Answered();
        Assert.Equal(4, guild.level);

        var petitions = await Turn<QelGuildApplicationsTab>(visit);
        petitions.GetInChildren<CanvasGuildApplicationRow>()!.Accept();
        await visit.Answered();
        var roster = await Turn<QelGuildRosterTab>(visit);
        SelvaneGuildMember Member(string name) => guild.Members.Single(member => member.name == name);
        roster.OpenRowMenu(Member("Ilo"), new(Screen.Width / 2f, Screen.Height / 2f));
        await visit.Game.Frames(2);
        // The first click only asks for confirmation. The two quick ones after it must not count
        // as the answer, so Ilo is still a member; half a second later a click does count.
        await visit.Game.ClickThrice(Visitor.PlaceOf(roster.kickLabel));
        await visit.Answered();
        Assert.Equal(("CONFIRM KICK", true), (roster.kickLabel.Text, guild.Members.Any(static member => member.name == "Ilo")));
        await visit.Game.Seconds(0.5);
        await visit.Game.Click(roster.kickLabel);
        // A touchpad may press and let go within one frame.
        var at = Visitor.PlaceOf(Home.Object.GetAllInChildren<CanvasGuildRosterRow>().First(static row => row.nameText.Text == "Devi"));
        await visit.Game.Point(InputKind.PointerMove, at);
        foreach (var what in new[] { InputKind.PointerDown, InputKind.PointerUp }) Input.Feed(new(what) { Position = at, Clicks = 1 });
        await visit.Game.Frames(3);
        Assert.True(roster.rowMenu.IsActive);
        // Promotes at once, without a prompt, because Devi does not reach rank 0 by it.
        roster.MenuPromote();
        await visit.Answered();
        Assert.Equal((1, false), (Member("Devi").rank, guild.Members.Any(static member => member.name == "Ilo")));

        roster.OpenRowMenu(Member("Devi"), default);
        // From rank 1 the next step is the leader's own, so the house changes hands and the prompt
        // wants a word typed. One letter too few is refused, while small letters and spaces around
        // the word are accepted.
        roster.MenuPromote();
        Prompt.written.Text = "MAHARAJ";
        Prompt.Confirm();
        Assert.StartsWith("Not confirmed", Prompt.outcomeText.Text);
        Prompt.written.Text = " maharaja ";
        Prompt.Confirm();
        await visit.Answered();
        await visit.Game.Frames(2);
        // Only now does the old leader get the button to leave, since a leader has to hand over
        // first.
        Assert.Equal((0, true), (Member("Devi").rank, Home.leaveButton.Object.Active));
        Home.LeaveGuild();
        Prompt.written.Text = "leave";
        Prompt.Confirm();
        await visit.Game.Until(() => guild.GuildName is not { Length: > 0 });
        // Without a guild, Home has nothing to show and must stay closed.
        Home.Show();
        Assert.False(Home.IsOpen);
    });

    [Fact]
    public void A_gift_is_charged_once_and_a_potion_does_not_end_the_work_of_the_forge() => InTheGuildsOfTheRealm(async visit =>
    {
        await visit.Arrange("guild rank 0", "give Moon Iron Ore 60", "give Lampwort 12", "give Ashram Silver 10");
        Browser.Toggle();
        await visit.Answered();
        var exams = await Turn<QelGuildObjectivesTab>(visit);
        var ore = QelGuildNet.Instance!.Objectives.objectives.Single(static task => task.name == "Ore for the siege");
        var held = visit.CountOf("Moon Iron Ore");
        exams.OpenQtyPopup(ore);
        await visit.Game.Frames(2);
        // Canceling must leave nothing behind: the same popup is opened again below for the real
        // gift.
        await visit.Game.Click(Prompt.Object.GetAllInChildren<CanvasButton>()
            .Single(static button => button.GetInChildren<CanvasLabel>()?.Text == "Cancel"));
        Assert.False(Prompt.Get<CanvasPopup>()!.IsOpen);
        exams.OpenQtyPopup(ore);
        // Refused in the prompt, which stays open for another number.
        Prompt.written.Text = "-5";
        Prompt.Confirm();
        Assert.Equal("Enter a whole number of at least 1.", Prompt.outcomeText.Text);
        Prompt.written.Text = "5";
        Prompt.Confirm();
        // A second confirmation before the answer must not give twice: 5 pieces are gone, not 10.
        Prompt.Confirm();
        await visit.Answered();
        await visit.Game.Frames(2);
        Assert.Equal((held - 5, "Contributed 5 to the exam."), (visit.CountOf("Moon Iron Ore"), Home.statusLine.Text));

        var shop = await Turn<QelGuildShopTab>(visit);
        shop.OpenBuyPopup(QelGuildNet.Instance!.Shop.items[0]);
        Prompt.written.Text = "5000";
        // No more can be bought at once, and the total says so.
        Assert.Equal("Total: 1,998 Ashram Silver", Prompt.outcomeText.Text);
        // The total is far above the 10 Ashram Silver that were handed out, so the realm refuses
        // and the status line says why.
        Prompt.Confirm();
        await visit.Answered();
        await visit.Game.Frames(2);
        Assert.Equal("Not enough currency for that.", Home.statusLine.Text);

        var craft = await Turn<QelGuildCraftTab>(visit);
        // With the realm silent the craft stays under way, so whatever ends it comes from the
        // window itself.
        GameServers.OwnRealm!.Switches.Silent = true;
        craft.DoCraft();
        Assert.Equal("CRAFTING…", craft.craftText.Text);
        // Drinking a potion raises this event too. A change in the bags alone is no proof that the
        // craft is done.
        SelvaneEventSystem.DispatchEvent(EVENTS.INVENTORY_UPDATE);
        await visit.Game.Frames(2);
        Assert.Equal("CRAFTING…", craft.craftText.Text);
        // Longer than the window waits for an answer; after that the button is free again.
        await visit.Game.Seconds(13);
        Assert.StartsWith("CRAFT DIRECTLY", craft.craftText.Text);
        GameServers.OwnRealm.Switches.Silent = false;
    });

    [Fact]
    public void Three_quick_clicks_in_the_workshop_make_one_piece() => InTheGuildsOfTheRealm(async visit =>
    {
        await visit.Arrange("guild rank 0", "give Moon Iron Ore 60", "give Lampwort 90");
        Browser.Toggle();
        await visit.Answered();
        var craft = await Turn<QelGuildCraftTab>(visit);
        var herbs = visit.CountOf("Lampwort");
        await visit.Game.ClickThrice(Visitor.PlaceOf(craft.craftButton));
        await visit.Painted();
        // One piece takes 6 Lampwort. The 90 handed out would do for more, so a second craft would
        // show here and not fail for want of herbs.
        Assert.Equal(herbs - 6, visit.CountOf("Lampwort"));
    });

    [Fact]
    public void A_refusal_takes_back_what_was_said_of_the_request() => InTheGuildsOfTheRealm(async visit =>
    {
        await visit.Arrange("guild rank 0", "give Moon Iron Ore 60", "give Lampwort 12");
        Browser.Toggle();
        await visit.Answered();
        var craft = await Turn<QelGuildCraftTab>(visit);
        // No true answer may come, since the refusal is put in by hand below.
        GameServers.OwnRealm!.Switches.Silent = true;
        craft.DoCraft();
        Assert.StartsWith("Crafting request sent", Home.statusLine.Text);
        await visit.Game.Frames(2);
        // Often the echo of a heartbeat comes in the same frame.
        SelvaneEventMessageHandler.Instance!.ProcessErrorEvent("GuildCraftTierLow", 2, "");
        NetworkAPI.HandleExtensionMessage(new ExtensionMessage { Properties = { ["ext_msg_subtype"] = "sv.heartbeat", ["time"] = (float)Clock.Time } });
        await visit.Game.Frames(2);
        Assert.Equal("That recipe needs guild Exam 2.", Home.statusLine.Text);
        GameServers.OwnRealm.Switches.Silent = false;

        // What it would have made is found elsewhere.
        await visit.Receive(craft.productNames.Text.Split("  +  ")[0]);
        await visit.Game.Frames(2);
        Assert.Equal("That recipe needs guild Exam 2.", Home.statusLine.Text);
    });

    [Fact]
    public void A_second_press_on_a_stalled_line_does_not_end_the_first_craft() => InTheGuildsOfTheRealm(async visit =>
    {
        await visit.Arrange("guild rank 0", "give Moon Iron Ore 60", "give Lampwort 12");
        Browser.Toggle();
        await visit.Answered();
        var craft = await Turn<QelGuildCraftTab>(visit);
        // The first craft is asked for while the line is held up, and 13 seconds later the button
        // is free for a second press. That press is answered with HeldUp, but the first craft must
        // still be remembered.
        await visit.HoldUp(craft.DoCraft);
        await visit.Game.Seconds(13);
        craft.DoCraft();
        await visit.Game.Frames(3);
        Assert.Equal(InFlight.HeldUp, Home.statusLine.Text);

        GameServers.OwnRealm!.Switches.Silent = false;
        // The product of the first craft arrives at last and has to be reported as complete, in
        // spite of the second press.
        await visit.Receive(craft.productNames.Text.Split("  +  ")[0]);
        await visit.Game.Frames(2);
        Assert.StartsWith("Guild craft complete", Home.statusLine.Text);
    });

    [Fact]
    public void One_button_opens_the_ashram_and_closes_it() => InTheGuildsOfTheRealm(async visit =>
    {
        await visit.Arrange("guild rank 0");
        // The player has a guild, so the button for the browser opens Home. The second press must
        // close it and not bring up the browser instead.
        await visit.PressTool("AshramBrowser");
        Assert.True(Home.IsOpen);
        await visit.PressTool("AshramBrowser");
        Assert.False(Home.IsOpen || Browser.IsOpen);
    });
}
