/*
 * Drives the guild, friends and arena windows, and some smaller features such as PK mode,
 * announcements and logout, by input and by messages. Most guild tests start with FoundAGuild,
 * which leaves the guild panel open, and then use Press, Choose and Give, which wait for the
 * realm's answer before returning. Where the realm would not readily produce a state, Hear
 * delivers a message directly to the client. Checks compare what is shown with what the client's
 * singletons hold, so a step that skips its wait may read the state from before the answer.
 */
using Qel;
using Selvane;

namespace Tests.Documents;

/// <summary>Guild, friends and arenas in the framework's documents, against the realm.</summary>
public class SocietyTests
{
    /// <summary>
    /// Fetches the root of the document belonging to a window type. The window must exist and its
    /// document must be built, as both are taken without a null check.
    /// </summary>
    static Element Root<T>() where T : UISelvaneWindowBase => Find<T>().uiDocument!.Root!;

    static void InTheWorld(Func<Visit, Task> body) => Visit.ToTheWorld(body, new() { Ui = "documents" });

    /// <summary>
    /// Compares the whole shown text, so "&lt;b&gt;0" does not match "&lt;b&gt;10". It returns the
    /// name label itself and not its row, which is enough as a target for a right click.
    /// </summary>
    static Element Named(Element list, string name) => list.FindAll<Label>().First(label => label.Name == "name" && label.ShownText == name);

    /// <summary>
    /// Waits for the answer after the press, so callers can check the effect on the realm straight
    /// away.
    /// </summary>
    static async Task Press(Visit visit, Element button)
    {
        await visit.Press(button);
        await visit.Answered();
    }

    /// <summary>A right click, and a choice.</summary>
    static async Task Choose(Visit visit, Element who, string verb)
    {
        await visit.Game.Click(who, button: 1);
        await visit.Game.Frames(2);
        // The menu is sought in the whole panel and not in the window that was clicked. The
        // IsShown test matters because buttons of the same name can be present but hidden.
        await Press(visit, DocumentUi.Panel.Root.FindAll<Button>().First(button => button.Name == verb && button.IsShown));
    }

    /// <summary>
    /// Supplies the money first, then opens the founding panel with G and types at once, relying on
    /// its name field having the focus. Waiting for the guild panel makes sure that the founding
    /// went through before a test goes on.
    /// </summary>
    static async Task FoundAGuild(Visit visit)
    {
        await visit.Arrange("give Verida 1000");
        await visit.Game.Press(Key.G);
        await visit.Painted();
        await visit.Game.Type("Tide Turners");
        await visit.Game.Press(Key.Return);
        await visit.Game.Until(() => Find<UISelvaneGuildPanel>().IsVisible);
        await visit.Answered();
    }

    /// <summary>
    /// Needs the guild panel open on its resource page, because only then does using an item offer
    /// it as tribute. Control+A selects the count already in the field, so that the typed one
    /// replaces it instead of being added to it.
    /// </summary>
    static async Task Give(Visit visit, string item, string count)
    {
        Find<UISelvaneInventory>().Slots.First(slot => slot.item?.name == item).UIActivatable!.OnClick();
        await visit.Painted();
        await visit.Game.Click(Root<UISelvaneGuildPanel>().Need("resource-count"));
        await visit.Game.Press(Key.A, Modifiers.Control);
        await visit.Game.Type(count);
        await Press(visit, Root<UISelvaneGuildPanel>().Need("resource-add-button"));
    }

    [Fact]
    public void A_guild_is_founded_and_its_members_rise_and_go() => InTheWorld(async visit =>
    {
        await FoundAGuild(visit);
        var root = Root<UISelvaneGuildPanel>();
        var guild = SelvaneGuild.Instance!;
        visit.InRealm(static world => world.Companion("Chiro"));
        await Invite("Chiro");
        var members = root.Need("member-list");
        // With two members, index 1 is the newcomer. A lower number is a higher rank, so a
        // promotion takes one away.
        var first = guild.Members[1].rank;
        await Choose(visit, Named(members, "Chiro"), "promote-button");
        Assert.Equal(first - 1, guild.Members[1].rank);

        // What was asked about one is not done to another, nor to nobody.
        await Choose(visit, Named(members, "Chiro"), "kick-button");
        // Chiro leaves on his own while the question about kicking him is still open. The question
        // has to go with him, or a later yes would be about someone who is no longer there.
        visit.InRealm(static world => world.Try(world.Companion("Chiro"), "guild leave"));
        await visit.Game.Until(() => guild.Members.Count == 1);
        await visit.Game.Frames(2);
        Assert.False(DocumentUi.Panel.Root.Need("button-yes").IsShown);
        // Brings him back so that the same question can now be answered with yes, leaving the
        // founder alone.
        await Invite("Chiro");
        await Choose(visit, Named(members, "Chiro"), "kick-button");
        await Press(visit, DocumentUi.Panel.Root.Need("button-yes"));
        Assert.Single(guild.Members);

        await Press(visit, root.Need("guild-settings-button"));
        await Press(visit, root.Need("disband-guild-button"));
        await Press(visit, DocumentUi.Panel.Root.Need("button-yes"));
        // Disbanding clears the name and closes the guild panel, and the founding panel must not
        // open in its place.
        Assert.Equal((null, false, false), (guild.GuildName, Find<UISelvaneGuildPanel>().IsVisible, Find<UISelvaneGuildCreatePanel>().IsVisible));

        // Waits for a count of exactly two, so it may be called only while the founder is the sole
        // member.
        async Task Invite(string name)
        {
            await Press(visit, root.Need("add-player-button"));
            await visit.Game.Press(Key.A, Modifiers.Control);
            await visit.Game.Type(name);
            await visit.Game.Press(Key.Return);
            await visit.Game.Until(() => guild.Members.Count == 2);
            await visit.Painted();
        }
    });

    [Fact]
    public void A_founding_that_the_line_holds_back_keeps_the_name_that_was_typed() => InTheWorld(async visit =>
    {
        // The line is already held up by one founding when the player's own is sent. The panel
        // must then stay open with its text, so that the name need not be typed again.
        await visit.HoldUp(static () => SelvaneGuild.Instance!.CreateGuild("Herons"));
        await visit.Game.Press(Key.G);
        await visit.Game.Frames(2);
        await visit.Game.Type("Tide Turners");
        await visit.Game.Press(Key.Return);
        await visit.Game.Frames(2);
        Assert.Equal((true, "Tide Turners"),
            (Find<UISelvaneGuildCreatePanel>().IsVisible, Root<UISelvaneGuildCreatePanel>().Need<UITextField>("guild-name-input").Value));
    });

    [Fact]
    public void Two_rights_are_switched_in_a_breath_and_a_rank_may_have_a_comma_in_its_name() => InTheWorld(async visit =>
    {
        await FoundAGuild(visit);
        var root = Root<UISelvaneGuildPanel>();
        var guild = SelvaneGuild.Instance!;
        var (pages, ranks) = (root.Need<UIDropdown>("settings-type"), root.Need<UIDropdown>("rank-list-dropdown"));
        await Press(visit, root.Need("guild-settings-button"));
        // Page 0 of the settings lists the ranks and page 1 the rights of the chosen rank, so the
        // index is changed before the controls of either are used.
        pages.Index = 0;
        await Press(visit, root.Need("add-rank-button"));
        // The new rank is added at the end, so its field is the last one. It becomes Ranks[5], the
        // sixth, after the five that a new guild has.
        var name = root.Need("rank-list").FindAll<UITextField>().Last();
        await visit.Game.Click(name);
        await visit.Game.Press(Key.A, Modifiers.Control);
        await visit.Game.Type("Lamps, oil");
        await visit.Game.Press(Key.Return);
        await visit.Answered();
        Assert.Equal("Lamps, oil", guild.Ranks[5].rankName);

        pages.Index = 1;
        ranks.Index = 5;
        await visit.Painted();
        // Six ranks must give six choices. If the names were joined and split at commas, "Lamps,
        // oil" would make seven.
        Assert.Equal(6, ranks.Choices.Count);
        // There is no wait for an answer between the two clicks. If the second were built on
        // rights read before the first was answered, it could undo the first; both must end up
        // beside chat.
        await visit.Game.Click(root.Need("guild-invite-member"));
        await visit.Game.Click(root.Need("guild-promote"));
        await visit.Answered();
        // Sorted before the comparison, so the order in which the rights were stored does not
        // matter.
        Assert.Equal(
            [SelvaneGuildRankPermission.chat, SelvaneGuildRankPermission.invite, SelvaneGuildRankPermission.promote],
            guild.Ranks[5].permissions.Order());

        // With the chosen rank gone the first is shown, whose rights are fixed.
        pages.Index = 0;
        await visit.Painted();
        // The last button belongs to the last rank, the one still chosen in the dropdown. Removing
        // it takes the count from 6 to 5 and must bring the choice back to 0 instead of leaving it
        // at an index that is gone.
        await Press(visit, root.Need("rank-list").FindAll<Button>().Last());
        Assert.Equal((5, 0, false), (guild.Ranks.Count, ranks.Value, root.Need("guild-promote").Enabled));
    });

    [Fact]
    public void A_guild_of_500_without_any_rank_can_be_read() => InTheWorld(async visit =>
    {
        // An extreme guild told straight to the client: no ranks at all, yet 500 members who each
        // claim rank 99. Reading a rank by its number without a check would fail here. The names
        // carry markup to show that it is not obeyed.
        var told = new Realm.Properties
        {
            ["guildName"] = "<#7AB2D6><b>Otters", ["motd"] = "<i>Come", ["omotd"] = "", ["numRanks"] = 0, ["numMembers"] = 500,
            ["level"] = 4, ["memberNum"] = 0, ["resource"] = "0|3", ["req"] = "0|5|999999|7",
        };
        // The keys end in the row number, from 0 to 499, and the status runs through 0, 1 and 2 in
        // turn.
        for (var row = 0; row < 500; row++)
        {
            told[$"memberOid{row}"] = new Realm.Oid(9000 + row);
            told[$"memberName{row}"] = $"<b>{row}";
            told[$"memberRank{row}"] = 99;
            told[$"memberLevel{row}"] = row;
            told[$"memberStatus{row}"] = row % 3;
            told[$"memberNote{row}"] = "";
        }
        await visit.Hear("sendGuildData", told);
        await visit.Game.Press(Key.G);
        await visit.Painted();
        var root = Root<UISelvaneGuildPanel>();
        // The leading colour tag is gone from the title, while "<b>" and "<i>" remain as plain
        // text that can be read.
        Assert.Equal(("<b>Otters", "<i>Come", "500"),
            (root.Need<Label>("Window-title").ShownText, root.Need<Label>("motd").ShownText, root.Need<Label>("member-num-text").Text));
        Assert.True(Named(root.Need("member-list"), "<b>0").IsShown);
        await Press(visit, root.Need("guild-settings-button"));
        // Without a rank there are no rights to rely on, so any one of the three being enabled
        // fails the test.
        Assert.False(root.Need("guild-promote").Enabled || root.Need("disband-guild-button").Enabled || root.Need("add-rank-button").Enabled);
        await Press(visit, root.Need("resource-button"));
        Assert.False(root.Need("level-up-button").Enabled);
    });

    [Fact]
    public void Tribute_is_given_from_the_bags_and_raises_the_level() => InTheWorld(async visit =>
    {
        await FoundAGuild(visit);
        await visit.Arrange("give Lampwort 30", "give Moon Iron Ore 10", "give Moth Dagger");
        var root = Root<UISelvaneGuildPanel>();
        await Press(visit, root.Need("resource-button"));
        // The dagger is not wanted as tribute, so using it must not bring up the question of how
        // many.
        Find<UISelvaneInventory>().Slots.First(static slot => slot.item?.name == "Moth Dagger").UIActivatable!.OnClick();
        Assert.False(root.Need("resource-count-panel").Displayed);

        // The question how many lies in front of the bags, so Escape is for it.
        var lampwort = Find<UISelvaneInventory>().Slots.First(static slot => slot.item?.name == "Lampwort");
        await visit.Game.Click(lampwort);
        await visit.Game.Click(lampwort);
        Assert.True(root.Need("resource-count-panel").Displayed);
        await visit.Game.Press(Key.Escape);
        // One Escape closes only the question; the guild panel and the bags behind it stay open.
        Assert.Equal((false, true, true),
            (root.Need("resource-count-panel").Displayed, Find<UISelvaneGuildPanel>().IsVisible, Find<UISelvaneInventory>().IsVisible));

        var before = visit.CountOf("Lampwort");
        // Asks for 400 of at least 30 held, but only 5 are taken: the gift is cut to what the
        // level still needs, not to what the bags hold.
        await Give(visit, "Lampwort", "400");
        Assert.Equal(before - 5, visit.CountOf("Lampwort"));
        // Lampwort alone is not enough. The button becomes usable only once the ore has been given
        // too.
        Assert.False(root.Need("level-up-button").Enabled);
        await Give(visit, "Moon Iron Ore", "10");
        await Press(visit, root.Need("level-up-button"));
        Assert.Equal("2", root.Need<Label>("guild-level").Text);

        // The bags, and then the guild.
        await visit.Game.Press(Key.Escape);
        await visit.Game.Press(Key.Escape);
        // While tribute is being collected, using an item is diverted to the guild. With the
        // windows closed that diversion must be gone, or items in the bags would no longer work
        // normally.
        Assert.False(SelvaneCursor.Instance!.HandleUIActivatableUseOverride(null!));
    });

    [Fact]
    public void Friends_are_added_spoken_to_blocked_and_forgiven() => InTheWorld(async visit =>
    {
        // Belan has to be in the realm before he can be added by name. Ana is made a friend
        // beforehand, so adding him brings the count to 2.
        visit.InRealm(static world => world.Companion("Belan"));
        await visit.MakeFriends("Ana");
        await visit.Game.Press(Key.O);
        await visit.Answered();
        var root = Root<UISelvaneSocialPanel>();
        var social = SelvaneSocial.Instance!;
        await Press(visit, root.Need("friend-panel").Need("add-friend-button"));
        await visit.Game.Type("Belan");
        await visit.Game.Press(Key.Return);
        await visit.Game.Until(() => social.Friends.Count == 2);
        await visit.Painted();

        await Choose(visit, Named(root.Need("friend-list"), "Ana"), "whisper-button");
        // Whispering gives the keyboard to a text field, so Escape is pressed before the next
        // choice is made.
        Assert.True(ClientAPI.UIHasFocus());
        await visit.Game.Press(Key.Escape);
        await Choose(visit, Named(root.Need("friend-list"), "Ana"), "delete-button");
        Assert.Equal(["Belan"], social.Friends.Select(static friend => friend.name));

        await Press(visit, root.Need("menu").Children[1]);
        await Press(visit, root.Need("block-panel").Need("add-block-button"));
        await visit.Game.Type("Belan");
        await visit.Game.Press(Key.Return);
        await visit.Answered();
        // Blocking Belan also ends the friendship: the friends go from 1 to 0 as the blocked go
        // from 0 to 1.
        Assert.Equal((0, 1), (social.Friends.Count, social.Banneds.Count));
        await visit.Game.Click(Named(root.Need("block-list"), "Belan"), button: 1);
        await visit.Game.Frames(2);
        // The menu for a blocked person must not offer a whisper. Only shown buttons count, since
        // a hidden one may remain in the document.
        Assert.DoesNotContain(DocumentUi.Panel.Root.FindAll<Button>(), static button => button is { Name: "whisper-button", IsShown: true });
        await Choose(visit, Named(root.Need("block-list"), "Belan"), "delete-button");
        Assert.Empty(social.Banneds);

        // Opened anew it begins with the friends, and so does its tab.
        await visit.Game.Press(Key.O);
        await visit.Game.Press(Key.O);
        Assert.Equal((0, true), (root.Need<UIButtonToggleGroup>("menu").ItemIndex, root.Need("friend-panel").Displayed));
    });

    [Fact]
    public void A_match_is_queued_for_fought_and_its_board_put_away() => InTheWorld(async visit =>
    {
        await Press(visit, DocumentUi.Panel.Root.Need("toolbar-arena"));
        var list = Root<UISelvaneArenaList>();
        var board = Find<UISelvaneArenaScore>();
        await Press(visit, Named(list.Need("arena-list-grid"), "Dawn Trial"));
        // Dawn Trial offers neither way of joining and nothing to leave, unlike The Ring, which is
        // chosen next.
        Assert.False(list.Need("join-solo").Displayed || list.Need("join-group").Displayed || list.Need("leave").Displayed);
        await Press(visit, Named(list.Need("arena-list-grid"), "The Ring"));
        await Press(visit, list.Need("join-solo"));
        Assert.True(list.Need("leave").IsShown);
        await visit.Game.Until(() => Arena.Instance!.InArena);
        await visit.Game.Frames(2);
        Assert.False(Find<UISelvaneArenaList>().IsVisible);

        while (Arena.Instance!.InArena) await visit.FellTheFighter();
        await visit.Painted();
        var root = Root<UISelvaneArenaScore>();
        // After the last fight the board opens by itself, and its button reads "Close": the match
        // is over, so one press puts it away without a question.
        Assert.Equal((true, "3 : 0", "Close"), (board.IsVisible, root.Need<Label>("score").Text, root.Need<Button>("leave-button").Text));
        await Press(visit, root.Need("leave-button"));
        Assert.False(board.IsVisible);

        // Whoever leaves in the middle is asked.
        await visit.Hear("arena_setup", ArenaBoards.Of(("<b>Herons", 1, ["<i>Ana"]), ("Otters", 2, ["Ann", "Belan"]), ("Crows", 0, ["Chiro"])));
        await visit.Game.Press(Key.H);
        await visit.Painted();
        // Three teams show that the board is not bound to two. The scores 1, 2 and 0 are joined in
        // team order, and the second list has two rows, for Ann and Belan.
        Assert.Equal(("1 : 2 : 0", "<b>Herons", 2),
            (root.Need<Label>("score").Text, root.Need<Label>("team-1").ShownText, root.Need("list-2").Children.Count));
        await Press(visit, root.Need("leave-button"));
        // This match is still running, so the same button asks first and the board stays until
        // there is an answer.
        Assert.True(DocumentUi.Panel.Root.Need("button-yes").IsShown && board.IsVisible);
    });

    [Fact]
    public void PK_mode_is_switched_on_and_ends_in_town() => InTheWorld(async visit =>
    {
        await visit.Try("level 20");
        await visit.GoTo("Qel_MainWorld", "Ring");
        await visit.Game.Click(Stand.Shown("pk-button"));
        await visit.Game.Until(static () => QelPk.On);
        Assert.Equal("PK: ON", Label().ShownText);
        // Nothing is clicked here; arriving at the market is what ends the mode, and the label has
        // to follow.
        await visit.GoTo("Qel_MainWorld", "Market");
        await visit.Game.Until(static () => !QelPk.On);
        await visit.Game.Frames(2);
        Assert.Equal("PK: OFF", Label().ShownText);

        // Finds the label again at each call, so the second check does not depend on an element
        // from before the journey.
        static Label Label() => (Label)Stand.Shown("pk-state");
    });

    [Fact]
    public void A_leaders_call_is_read_in_the_players_language() => InTheWorld(async visit =>
    {
        QelLocalize.SetLanguage(1);
        // The sentence and the name of the place are both translated, while the leader's name is
        // kept as it is.
        await visit.Hear("announcement", new() { ["AnnouncementText"] = "Gopal waits for you at Vuded Dungeon" });
        Assert.Contains(DocumentUi.Panel.Root.FindAll<Label>("announcement-message"), static line => line.Plain == "Gopal te espera en Mazmorra de Vuded");
    });

    [Fact]
    public void What_people_write_is_never_translated_and_the_events_are() => InTheWorld(async visit =>
    {
        QelLocalize.SetLanguage(1);
        SelvaneEventSystem.DispatchEvent("CHAT_MSG_SAY", "I lost my way.", "Ana", "1");
        await visit.Game.Frames(3);
        // Picks out the line by a part of its text. The check then looks only at the end, because
        // other text may come before the message.
        var line = DocumentUi.Panel.Root.FindAll<Label>("chat-label__item").Single(static line => line.ShownText.Contains("my way"));
        Assert.EndsWith("I lost my way.", line.ShownText);

        await visit.Hear("announcement", new() { ["AnnouncementText"] = "Gopal waits for you at Vuded Dungeon" });
        // The announcement is looked for under the Events tab, which must be in front for its
        // lines to count as shown.
        await visit.Game.Click(DocumentUi.Panel.Root.FindAll<Button>().First(static tab => tab.IsShown && tab.Text == "Events"));
        await visit.Game.Frames(3);
        Assert.Contains(DocumentUi.Panel.Root.FindAll<Label>("chat-label__item"), static line => line.IsShown && line.ShownText.Contains("te espera"));
    });

    [Fact]
    public void A_logout_that_the_server_begins_is_counted_down() => InTheWorld(async visit =>
    {
        // The message comes without any request from the player, and the panel must open all the
        // same. Escape then closes it.
        await visit.Hear("logout_timer", new() { ["timer"] = 25 });
        await visit.Game.Frames(2);
        Assert.True(Find<UISelvaneLogoutPanel>().isShow());
        await visit.Game.Press(Key.Escape);
        await visit.Game.Frames(2);
        Assert.False(Find<UISelvaneLogoutPanel>().isShow());
    });

    [Fact]
    public void A_logout_that_was_cancelled_before_the_server_answered_does_not_come_back() => InTheWorld(async visit =>
    {
        // Both calls are made with no wait between them, so the answer to the request arrives
        // after the cancelling. It must neither set the logout pending again nor open the panel.
        QelLogout.Request();
        QelLogout.Cancel();
        await visit.Answered();
        await visit.Game.Frames(2);
        Assert.False(QelLogout.IsPending || Find<UISelvaneLogoutPanel>().isShow());
    });

    [Fact]
    public void An_invitation_whose_question_gave_way_hides_nothing_any_more() => InTheWorld(async visit =>
    {
        await visit.Hear("sv.GROUP_INVITE_REQUEST", new() { ["groupLeaderOid"] = new Realm.Oid(77), ["groupLeaderName"] = "Ana", ["groupInviteTimeout"] = 35 });
        Assert.True(SelvaneSettings.Instance!.isWindowOpened());
        // A new question pushes the invitation aside. Once that one is answered, nothing may still
        // count as an open window. There is no wait in between, so the result does not come from
        // the invitation's 35 running out.
        var other = Question.Put(null, "Another one?", static () => { });
        other.Answer(false);
        Assert.False(SelvaneSettings.Instance.isWindowOpened());
    });
}
