/*
 * Plays through the windows for guilds, friends, arenas, a shared dungeon and PK mode, and saves
 * pictures on the way. Each station enters the world, some of them in an inhabited one where other
 * players are already present, and then works mostly through toolbar buttons and window parts. The
 * helpers find a toolbar button, a window's root or a person's row, and Press adds a wait for the
 * answer to a click. Where the realm has to change something first, such as a new guild member or
 * an arriving friend, the station waits for that state and not just for time.
 */
using Selvane;

/// <summary>Guild, friends and arenas, in the framework's documents.</summary>
static class DocumentSocietyStations
{
    /// <summary>
    /// Toolbar buttons belong to the shared panel and not to one window's document, so the search
    /// starts at the panel's root.
    /// </summary>
    static Element Bar(string button) => DocumentUi.Panel.Root.Need(button);
    static Element Root<T>() where T : UISelvaneWindowBase => Find<T>().uiDocument!.Root!;
    /// <summary>
    /// Finds the label called "name" with exactly this text and returns its parent, so a click
    /// lands on the row. It works only where the label sits directly in the row, and throws when
    /// nobody of that name is listed.
    /// </summary>
    static Element Row(Element list, string name) => list.FindAll<Label>().First(label => label.Name == "name" && label.Text == name).Parent!;

    /// <summary>
    /// For buttons whose effect needs an answer before the next step. A plain click on the tour
    /// would go on without that wait.
    /// </summary>
    static async Task Press(Visit visit, Element button)
    {
        await visit.Press(button);
        await visit.Answered();
    }

    [Station(32, Ui = "documents")]
    static async Task Founding_a_guild_in_documents(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("level 30", "give Verida 5000", "give Lampwort 30");
        await tour.Press(Key.G);
        await visit.Painted();
        // The guild's name is typed without a click, so the founding question must already hold
        // the focus.
        await tour.Type("Tide Turners");
        await tour.Seconds(0.5);
        await tour.Save("document-society/founding");
        await tour.Press(Key.Return);
        await tour.Until(() => Scenes.FindComponent<UISelvaneGuildPanel>()!.IsVisible);
        await visit.Painted();
        await tour.Save("document-society/founded");

        var guild = Root<UISelvaneGuildPanel>();
        await Press(visit, guild.Need("motd-panel"));
        await tour.Type("We meet at the gate when the lamps are lit.");
        await tour.Save("document-society/notice");
        await Press(visit, Root<UISelvaneGuildEditMotdPanel>().Need("save-button"));
        // Chiro has to be in the world before he can be invited by name.
        visit.InRealm(static world => world.Companion("Chiro"));
        await Press(visit, guild.Need("add-player-button"));
        await tour.Type("Chiro");
        await tour.Save("document-society/invite");
        await tour.Press(Key.Return);
        // Two members are the founder and Chiro, so this count shows that the invitation was
        // accepted and has reached the client.
        await tour.Until(() => SelvaneGuild.Instance!.Members.Count == 2);
        await visit.Painted();
        await tour.Save("document-society/joined");

        await Press(visit, guild.Need("resource-button"));
        await tour.Save("document-society/tribute");
    }

    [Station(33, Ui = "documents")]
    static async Task The_guild_window_in_documents(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.Arrange("guild rank 0", "give Moon Iron Ore 90", "give Lampwort 30");
        await Press(visit, Bar("toolbar-guild"));
        var guild = Root<UISelvaneGuildPanel>();
        await tour.Save("document-society/guild");
        // Button 1 on the row opens the choices for that member, among them the kick button used
        // below.
        await tour.Click(Row(guild.Need("member-list"), "Ana"), button: 1);
        await tour.Seconds(0.5);
        await tour.Save("document-society/member");
        await Press(visit, guild.Need("kick-button"));
        await tour.Save("document-society/member-question");
        // Escape is pressed in place of an answer, so the kick is not confirmed.
        await tour.Press(Key.Escape);

        await Press(visit, guild.Need("guild-settings-button"));
        // The index is set directly instead of opening the list and clicking. It counts from zero,
        // so 2 is the third rank.
        guild.Need<UIDropdown>("rank-list-dropdown").Index = 2;
        await visit.Painted();
        await tour.Save("document-society/rights");
        guild.Need<UIDropdown>("settings-type").Index = 0;
        await visit.Painted();
        await tour.Save("document-society/ranks");

        // The search begins at the settings panel, so its own close button is pressed and not
        // another of the same name in the guild window.
        await Press(visit, guild.Need("guild-settings-panel").Need("Window-close-button"));
        await Press(visit, guild.Need("resource-button"));
        // The slot's click handler is called without moving the pointer. The resource panel must
        // be open by then, for the Lampwort to be offered as a gift.
        Scenes.FindComponent<UISelvaneInventory>()!.Slots.First(static slot => slot.item?.name == "Lampwort").UIActivatable!.OnClick();
        await visit.Painted();
        await tour.Save("document-society/gift");
    }

    [Station(34, Ui = "documents")]
    static async Task Friends_in_documents(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        // The friendships are made before the window is opened, so Ana's row is there to be
        // clicked.
        await visit.MakeFriends("Ana", "Belan", "Chiro", "Jaya");
        await Press(visit, Bar("toolbar-social"));
        var social = Root<UISelvaneSocialPanel>();
        await tour.Save("document-society/friends");
        await tour.Click(Row(social.Need("friend-list"), "Ana"), button: 1);
        await tour.Seconds(0.5);
        await tour.Save("document-society/friend");
        // The second child of the menu switches to the block page, where the add button is found.
        await Press(visit, social.Need("menu").Children[1]);
        await Press(visit, social.Need("block-panel").Need("add-block-button"));
        await tour.Type("Mavi");
        await tour.Save("document-society/block");
        await tour.Press(Key.Return);
        await visit.Answered();
        await tour.Seconds(0.5);
        await tour.Save("document-society/blocked");
    }

    [Station(35, Ui = "documents")]
    static async Task A_match_in_documents(Tour tour)
    {
        var visit = await tour.EnterWorld();
        // The ring is cleared before the player queues for it below.
        visit.ClearTheRing();
        await visit.Arrange("level 15");
        await Press(visit, Bar("toolbar-arena"));
        var arenas = Root<UISelvaneArenaList>();
        await tour.Click(Row(arenas.Need("arena-list-grid"), "Three Lamps"));
        await visit.Painted();
        await tour.Save("document-society/arenas");
        // The first arena was selected only for its picture. The choice must move to The Ring
        // before joining, since join-solo acts on the selected row.
        await tour.Click(Row(arenas.Need("arena-list-grid"), "The Ring"));
        await Press(visit, arenas.Need("join-solo"));
        await tour.Save("document-society/queued");

        await tour.Until(() => Arena.Instance!.InArena);
        await tour.Seconds(2);
        await tour.Press(Key.H);
        await visit.Painted();
        await tour.Save("document-society/match");
        // The second H puts away what the first one opened, before the fight begins.
        await tour.Press(Key.H);
        // Strikes until the match is over; there is no limit on the number of blows. A turn
        // without a foe in sight just waits its second and looks again, so a fighter who is not
        // there for a moment does no harm.
        for (var blows = 0; Arena.Instance!.InArena;)
        {
            if (visit.World.GetMobNodes().FirstOrDefault(static mob => mob.Name == "Ring Fighter") is { } foe)
            {
                // The target is set again on each turn, because the fighter's node is looked up
                // anew.
                ClientAPI.SetTarget(foe.Oid);
                await tour.Press(Key.Alpha1);
                // Only the first blow is pictured: blows goes from 0 to 1 and the test holds, and
                // from the second blow on it fails.
                if (++blows == 1) await tour.Save("document-society/fight");
            }
            await tour.Seconds(1);
        }
        await visit.Painted();
        await tour.Seconds(0.5);
        await tour.Save("document-society/match-over");
        await Press(visit, Root<UISelvaneArenaScore>().Need("leave-button"));
        await tour.Save("document-society/after-the-match");
    }

    /// <summary>Beside the map stand the way out and an outlaw's button.</summary>
    [Station(36, Ui = "documents")]
    static async Task A_friend_is_called_into_the_halls_in_documents(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.MakeFriends("Ana");
        await visit.Arrange("level 60", "karma 900");
        // The command is run for the guest on the realm's side, and the wait below covers the
        // journey it starts.
        visit.InRealm(world => world.Try(visit.Guest, "run halls"));
        // During the journey the player can be missing, so its presence is asked along with the
        // dungeon and a ready world before anything is clicked.
        await tour.Until(static () => Qel.QelSafeClient.Player is not null && InstanceExit.IsDungeon && Qel.GameWindow.IsWorldReady);
        await Press(visit, Bar("toolbar-social"));
        await tour.Click(Row(Root<UISelvaneSocialPanel>().Need("friend-list"), "Ana"), button: 1);
        await tour.Seconds(0.5);
        await tour.Save("document-society/into-the-halls");
        // The button is sought in the whole panel by name and by being shown, so hidden ones of
        // the same name are passed over.
        await Press(visit, DocumentUi.Panel.Root.FindAll<Button>().First(static button => button is { Name: "priv-button", IsShown: true }));
        await tour.Press(Key.Escape);
        // Ana's node in the client's world is the proof that she has arrived.
        await tour.Until(() => visit.World.GetMobNodes().Any(static mob => mob.Name == "Ana"));
        await tour.Seconds(1);
        await tour.Save("document-society/halls");
    }

    [Station(37, Ui = "documents")]
    static async Task PK_mode_in_documents(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("level 20");
        await visit.GoTo("Qel_MainWorld", "Ring");
        var ana = await visit.MeetCompanion("Ana");
        await tour.Click(DocumentUi.Panel.Root.FindAll<Button>().First(static button => button is { Name: "pk-button", IsShown: true }));
        // Ana becomes attackable only after the mode has been switched on, and an attack sent
        // earlier would not count as one on a lawful target.
        await tour.Until(() => ana.CheckBooleanProperty("attackable"));
        await visit.Attack(ana);
        // The state turns purple as a result of the attack, so the picture waits for it.
        await tour.Until(static () => Qel.QelPk.State == Qel.QelPk.Purple);
        await tour.Save("document-society/pk-mode");
    }
}
