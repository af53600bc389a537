/*
 * Plays through the ashram window against a realm of its own, from searching the register and
 * founding a house to its treasury, stores, exams and dungeon. A test either visits a realm that
 * already has houses or calls Lead to found one and fill its roster. It then presses verbs, agrees
 * to the question they open and reads the receipt, the line in which the window tells what became
 * of the request. To test waiting, the realm is silenced and news is dispatched by hand; those
 * steps use plain clicks and counted frames.
 */
using Qel;
using Selvane;

namespace Tests.Guilds;

public class GuildWindowTests
{
    /// <summary>
    /// Fills the register with houses before the guest arrives. Tests that call Lead do without it,
    /// as they found their own.
    /// </summary>
    static readonly Arrival amongGuilds = new() { Prepare = static world => world.Inhabit<Realm.Guilds>() };

    /// <summary>Passes nothing on, and answers when the test wants it.</summary>
    sealed class SlowSource : GuildSource
    {
        /// <summary>
        /// The id of the latest contribution, null until one is made; the test needs it to build a
        /// matching answer.
        /// </summary>
        public string? Asked;
        /// <summary>
        /// Null stands for an answer that has not come yet.
        /// </summary>
        public QelGuildAnswer? Answer;

        public override void Contribute(string uuid, long objId, long qty, long rev) => Asked = uuid;
        /// <summary>
        /// An answer is given out only for the contribution last asked for, so a stale id gets
        /// nothing.
        /// </summary>
        public override QelGuildAnswer? AnswerTo(string uuid) => uuid == Asked ? Answer : null;
    }

    /// <summary>
    /// Filtered rows may still be in the tree, so only those shown count. The names come in the
    /// order of the rows, which lets a test check sorting too.
    /// </summary>
    static string[] Houses(Visit visit) =>
        [.. visit.Ashram.Need("gl_houses").FindAllByClass("gl__hrow").Where(row => row.IsShown).Select(row => row.Need<Label>("name").Text)];

    /// <summary>
    /// The small line on a verb that tells why it can't be pressed, or SENDING while a request is
    /// open; it is empty when the verb is free.
    /// </summary>
    static string Reason(Element verb) => verb.Need<Label>("reason").Text;

    /// <summary>Ann leads a house with these members, each by the rank.</summary>
    static async Task Lead(Visit visit, params (string Name, int Rank)[] members)
    {
        await visit.Arrange("give Verida 5000");
        SelvaneGuild.Instance!.CreateGuild("Herons");
        // The realm must have founded the house before the next step looks it up there, or GuildOf
        // finds none for the guest.
        await visit.Answered();
        visit.InRealm(world =>
        {
            // The members are written straight into the realm's roster, past all invitations. The
            // client learns of them only through Show. A lower number is a higher rank: 1 stands
            // just below the Maharaja and 4 is the lowest.
            var guild = world.Get<Realm.Guilds>().GuildOf(visit.Guest)!;
            foreach (var (name, rank) in members) guild.Members[world.Companion(name).Id] = rank;
            world.Get<Realm.Guilds>().Show(guild);
        });
        await visit.OpenAshram();
    }

    [Fact]
    public void The_register_is_searched_and_filtered_and_a_petition_can_be_withdrawn() => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Until(() => visit.Hud.IsShown);
        await visit.Press(visit.Hud.Need("hud_guild"));
        Assert.Equal(("7 ASHRAMS", "THE OPEN ROAD"), (visit.AshramText("gl_gstat"), Houses(visit)[0]));
        // The search ignores case and matches inside a word: "ON" is in "Moon" and in "Heron",
        // which leaves 2 of the 7 houses.
        await visit.FillIn(visit.Ashram.Need("gl_find"), "ON");
        await visit.Press(visit.Ashram.Need("gl_th0"));
        Assert.Equal("2 ASHRAMS  ·  OF 7", visit.AshramText("gl_gstat"));
        Assert.Equal(["MOON IRON COMPANY", "REED AND HERON"], Houses(visit));
        await visit.Press(visit.Ashram.Need("gl_canjoin"));
        Assert.Equal(2, Houses(visit).Length);

        await visit.Press(visit.House("REED AND HERON").Need("act"));
        await visit.FillIn(visit.Ashram.Need("gl_askf"), new string('a', 130));
        await visit.AgreeInAshram();
        // The filter for houses that can be joined is still on, so the one just petitioned drops
        // out of the list and a single house remains.
        Assert.Equal(("Petition sent to Reed and Heron.", "MOON IRON COMPANY"), (visit.GuildReceipt, Houses(visit).Single()));
        await visit.Press(visit.Ashram.Need("gl_tab1"));
        await visit.Press(visit.House("REED AND HERON").Need("act"));
        Assert.Equal("The petition is withdrawn.", visit.GuildReceipt);
        // Withdrawing does not open the way for a new petition at once: the row stays but its
        // button is off.
        Assert.False(visit.House("REED AND HERON").Need("act").Enabled);
    }, amongGuilds);

    [Fact]
    public void Who_is_admitted_stands_in_the_hall_and_can_leave_again() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenAshram();
        await visit.Press(visit.House("LOTUS").Need("act"));
        await visit.AgreeInAshram();
        await visit.Game.Until(() => visit.Ashram.Need("gl_hall").IsShown);
        // The hall can be shown before its labels are filled in, so the texts are read only after
        // a painting.
        await visit.Painted();
        Assert.Equal(("LOTUS", "LEVEL 3  ·  TAPASA"), (visit.AshramText("gl_idname"), visit.AshramText("gl_sub")));
        await visit.Press(visit.GuildVerb("LEAVE"));
        await visit.AgreeInAshram();
        Assert.Equal(("You have left the ashram.", true), (visit.GuildReceipt, visit.Ashram.Need("gl_gate").IsShown));
    }, amongGuilds);

    /// <summary>
    /// The name is judged after cleaning: outer spaces go, inner ones shrink to one and a colour
    /// tag is not counted, so "&lt;#00ff00&gt;Herons" has 6 characters. The third seal stays empty
    /// as long as length or characters are wrong. Whether a name is taken is decided without regard
    /// to case, so "reed  AND heron" becomes 14 characters and meets Reed and Heron.
    /// </summary>
    [Theory]
    [InlineData("", "0 / 16||", "The name needs at least 2 characters.")]
    [InlineData("  x ", "1 / 16|CLEAN|", "The name needs at least 2 characters.")]
    [InlineData("  Night   Herons  ", "12 / 16|CLEAN|FREE", "All four seals burn. The fee is charged only if the server accepts it.")]
    [InlineData("<#00ff00>Herons", "6 / 16|CLEAN|FREE", "All four seals burn. The fee is charged only if the server accepts it.")]
    [InlineData("Seventeen letters", "17 / 16|CLEAN|", "The name may not exceed 16 characters.")]
    [InlineData("Night-Herons", "12 / 16|BAD CHARACTER|", "Letters, numbers and spaces only - the server rejects punctuation.")]
    [InlineData("reed  AND heron", "14 / 16|CLEAN|TAKEN", "An ashram of your faction already carries that name.")]
    public void Each_seal_judges_the_name_as_it_will_be_sent(string typed, string seals, string reason) => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("give Verida 1000");
        await visit.OpenAshram();
        await visit.Press(visit.Ashram.Need("gl_tab2"));
        visit.Ashram.Need<TextField>("gl_name").Value = typed;
        await visit.Painted();
        // Joins the first three seals as length, characters and availability; the reason under the
        // button is compared along with them.
        Assert.Equal((seals, reason),
            (string.Join('|', new[] { 0, 1, 2 }.Select(seal => visit.AshramText($"gl_s{seal}v"))), visit.AshramText("gl_founds")));
    }, amongGuilds);

    [Fact]
    public void A_house_is_founded_in_its_colour_and_takes_the_mark_that_was_designed_for_it() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("give Verida 2500", "give Dovoz 1500");
        await visit.OpenAshram();
        await visit.Press(visit.Ashram.Need("gl_regfound"));
        // Pressing with no name opens no question but puts the reason into the receipt.
        await visit.Press(visit.Ashram.Need("gl_foundgo"));
        Assert.Equal("The name needs at least 2 characters.", visit.GuildReceipt);
        await visit.FillIn(visit.Ashram.Need("gl_name"), "Herons");
        await visit.Press(visit.Ashram.Need("gl_swatches").Children[2]);
        await visit.Press(visit.Ashram.Need("gl_munopen"));
        // Tiles are counted from 0 here and from 1 in the label: child 4 is ground 5, and child 29
        // on the other tab is mark 30.
        await visit.Press(visit.Ashram.Need("gl_muntiles").Children[4]);
        await visit.Press(visit.Ashram.Need("gl_muntab1"));
        await visit.Press(visit.Ashram.Need("gl_muntiles").Children[29]);
        await visit.Press(visit.Ashram.Need("gl_munok"));
        Assert.Equal("GROUND 5  ·  MARK 30  ·  750 DOVOZ", visit.AshramText("gl_munlab"));

        await visit.Press(visit.Ashram.Need("gl_foundgo"));
        await visit.AgreeInAshram();
        // The chosen colour travels inside the name as a tag, so the stored name is longer than
        // the one typed.
        Assert.Equal(("You are the Maharaja of Herons.", "<#3498DB>Herons"), (visit.GuildReceipt, SelvaneGuild.Instance!.GuildName));
        // The mark can only be bought for a house that exists, so a second question follows the
        // founding. Of 2,500 Verida 1,500 are left after the fee of 1,000, and of 1,500 Dovoz 750
        // after the mark.
        await visit.Game.Until(() => visit.Ashram.Need("gl_ask").IsShown);
        await visit.AgreeInAshram();
        Assert.Equal(("The ashram wears its munyang.", "5|30|0", "1,500", "750"),
            (visit.GuildReceipt, SelvaneGuild.Instance!.GuildEmblem, visit.AshramText("gl_purse1v"), visit.AshramText("gl_purse4v")));
    });

    [Fact]
    public void A_receipt_waits_for_what_was_asked_and_not_for_other_news() => Visit.ToTheWorld(async visit =>
    {
        await Lead(visit, ("Ana", 1), ("Belan", 4));
        await visit.Press(visit.MemberRow("Ana"));
        Assert.Equal("JUST BELOW YOU", Reason(visit.GuildVerb("PROMOTE")));

        // The realm hears nothing of this one, and a member comes home meanwhile.
        await visit.Press(visit.MemberRow("Belan"));
        GameServers.OwnRealm!.Switches.Silent = true;
        await visit.Game.Click(visit.GuildVerb("PROMOTE"));
        // News that the guild has changed, but with Belan's rank as it was. The receipt must go on
        // waiting, and the other verbs stay locked.
        SelvaneEventSystem.DispatchEvent(EVENTS.GUILD_UPDATE, [null]);
        await visit.Game.Frames(5);
        Assert.Equal(("Promoting Belan...", "SENDING"), (visit.GuildReceipt, Reason(visit.GuildVerb("DEMOTE"))));
        // An error does end the wait: its text becomes the receipt and the verbs are free again.
        SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, "You can not promote Belan");
        await visit.Game.Frames(5);
        Assert.Equal(("You can not promote Belan", ""), (visit.GuildReceipt, Reason(visit.GuildVerb("PROMOTE"))));

        // An invitation changes nothing in the guild, so any word of it will do, but no other.
        await visit.Game.Press(Key.Escape);
        await visit.Game.Frames(3);
        await visit.Game.Click(visit.GuildVerb("INVITE"));
        await visit.Game.Frames(3);
        visit.Ashram.Need<TextField>("gl_askf").Value = "Orsi";
        await visit.Game.Click(visit.Ashram.Need("gl_askgo"));
        // The order matters: the inventory news must leave the receipt as it is, and only then may
        // the guild news settle it.
        foreach (var (news, said) in new[] { (EVENTS.INVENTORY_UPDATE, "Invitation sent to Orsi."), (EVENTS.GUILD_UPDATE, "The ashram answered.") })
        {
            SelvaneEventSystem.DispatchEvent(news, [null]);
            await visit.Game.Frames(5);
            Assert.Equal(said, visit.GuildReceipt);
        }

        await visit.Game.Click(visit.MemberRow("Belan"));
        await visit.Game.Frames(3);
        await visit.Game.Click(visit.GuildVerb("REMOVE"));
        await visit.Game.Frames(3);
        await visit.Game.Click(visit.Ashram.Need("gl_askgo"));
        // While the line is stalled it may still be carried out, so nothing else can be sent.
        await visit.Game.Seconds(12.5f);
        Assert.Equal(("No word from the server yet. What comes of this shows here.", "SENDING"),
            (visit.GuildReceipt, Reason(visit.GuildVerb("PROMOTE"))));
        // With the line back, silence means something else: the receipt changes from "no word yet"
        // to the statement that the server has not answered in 12 seconds.
        GameServers.OwnRealm!.Switches.Silent = false;
        await visit.Game.Until(() => visit.GuildReceipt.StartsWith("The server has not answered in 12 seconds.", StringComparison.Ordinal));
        visit.InRealm(world => world.Get<Realm.Guilds>().Show(world.Get<Realm.Guilds>().GuildOf(visit.Guest)!));
        await visit.Painted();
    });

    [Fact]
    public void A_gift_that_is_held_back_is_not_reported_as_sent() => Visit.ToTheWorld(async visit =>
    {
        await Lead(visit);
        await visit.Arrange("give Lampwort 5");
        await visit.ChooseRoom("TREASURY");
        // Without a first heartbeat the client can't tell a stalled line from a working one, and
        // the second gift depends on that.
        await visit.Game.Until(static () => NetworkAPI.MayBeUnderWay(Clock.Time), what: "a first heartbeat has come back");
        // Has to listen before the first gift, as the count at the end covers both.
        var gifts = visit.Overhear(static what => what == "guild.addResource");
        GameServers.OwnRealm!.Switches.Silent = true;
        await Give();
        Assert.StartsWith("Donating", visit.GuildReceipt);
        SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, "Target is too far away");
        // One that follows at once is meant.
        await visit.Game.Seconds(1.2f);
        await Give();
        // Two gifts were agreed to but one call went out. The receipt still shows the earlier
        // error, because a new "Donating" would claim something that was held back.
        Assert.Equal(("Target is too far away", 1), (visit.GuildReceipt, gifts.Count));
        GameServers.OwnRealm!.Switches.Silent = false;

        async Task Give()
        {
            await visit.Game.Frames(5);
            // The row is looked up anew for each gift, by its name in capitals.
            await visit.Game.Click(visit.Ashram.Need("gl_treasury").Children.First(row => row.Need<Label>("name").Text == "LAMPWORT").Need("give"));
            await visit.Game.Frames(3);
            await visit.Game.Click(visit.Ashram.Need("gl_askgo"));
            await visit.Game.Frames(5);
        }
    });

    [Fact]
    public void A_press_and_the_typing_outlast_the_news() => Visit.ToTheWorld(async visit =>
    {
        await Lead(visit, ("Ana", 4), ("Belan", 4));
        var place = visit.MemberRow("Ana").PanelArea.Centre;
        // The position is fixed before the roster changes, so press and release hit the same pixel
        // though the row there is another by then.
        var pixels = visit.Ashram.Panel!.ToScreen(place);
        await visit.Game.Point(InputKind.PointerMove, pixels);
        await visit.Game.Point(InputKind.PointerDown, pixels);
        // Another member takes the row's place.
        visit.InRealm(world =>
        {
            var guild = world.Get<Realm.Guilds>().GuildOf(visit.Guest)!;
            // Rank 1 puts Aa above Ana, who has rank 4, and so pushes Ana's row down between press
            // and release.
            guild.Members[world.Companion("Aa").Id] = 1;
            world.Get<Realm.Guilds>().Show(guild);
        });
        await visit.Painted();
        await visit.Game.Point(InputKind.PointerUp, pixels);
        await visit.Painted();
        // The card that opens is the one of the row pressed, not of the row under the release. The
        // count begins with 4 for Ann, Ana, Belan and Aa.
        Assert.Equal(("ANA", "4"), (visit.AshramText("gl_bark"), visit.AshramText("gl_counts")[..1]));

        await visit.Game.Press(Key.Escape);
        await visit.Press(visit.GuildVerb("ANNOUNCE"));
        await visit.FillIn(visit.Ashram.Need("gl_askf"), "Bring ");
        visit.InRealm(world => world.Get<Realm.Guilds>().Show(world.Get<Realm.Guilds>().GuildOf(visit.Guest)!));
        await visit.Painted();
        // Typed without touching the field again: the text so far, the focus and the caret must
        // all have outlasted the repainting.
        await visit.Game.Type("oil");
        await visit.AgreeInAshram();
        Assert.Equal("Bring oil", visit.AshramText("gl_notice"));
    });

    [Fact]
    public void A_question_of_the_hall_ends_with_the_membership_and_the_register_is_fetched() => Visit.ToTheWorld(async visit =>
    {
        await Lead(visit, ("Ana", 1));
        await visit.Press(visit.GuildVerb("DISBAND"));
        // The membership ends outside the window while the question to disband is still open. That
        // question has lost its subject and must close by itself.
        await visit.Arrange("guild leave");
        Assert.Equal((false, true), (visit.Ashram.Need("gl_ask").IsShown, visit.Ashram.Need("gl_gate").IsShown));
        await visit.Game.Until(() => visit.AshramText("gl_gstat") != "THE REGISTER IS CLOSED");
    });

    [Fact]
    public void Tribute_raises_the_house_until_its_Maharaja_dissolves_it() => Visit.ToTheWorld(async visit =>
    {
        await Lead(visit);
        await visit.Arrange("give Moon Iron Ore 50", "give Lampwort 5");
        await visit.ChooseRoom("TREASURY");
        // The limit is what the house still needs, not what is carried: 10 of the 50 ore. A
        // refused entry leaves the question open with a note, so it can be corrected in place.
        foreach (var (name, typed, said) in new[]
            { ("MOON IRON ORE", "1000000", "At most 10 right now."), ("LAMPWORT", "five", "Enter a whole number of at least 1.") })
        {
            var line = visit.Ashram.Need("gl_treasury").Children.First(row => row.Need<Label>("name").Text == name);
            await visit.Press(line.Need("give"));
            // The amount filled in beforehand is kept before it is overwritten. Giving just that
            // much meets the need, which the row then shows as MET.
            var offered = visit.Ashram.Need<TextField>("gl_askf").Value;
            await visit.FillIn(visit.Ashram.Need("gl_askf"), typed);
            await visit.AgreeInAshram();
            Assert.Equal(said, visit.AshramText("gl_askn"));
            await visit.FillIn(visit.Ashram.Need("gl_askf"), offered);
            await visit.AgreeInAshram();
            Assert.Equal(("The tribute is in the treasury.", "MET"), (visit.GuildReceipt, line.Need<Button>("give").Text));
        }
        // Comes after the loop because both needs have to be met before the house can rise.
        await visit.Press(visit.GuildVerb("RAISE THE ASHRAM"));
        await visit.AgreeInAshram();
        Assert.Equal(("The ashram has risen a level.", "LEVEL 2  ·  MAHARAJA"), (visit.GuildReceipt, visit.AshramText("gl_sub")));

        await visit.ChooseRoom("THE ROSTER");
        await visit.Press(visit.GuildVerb("DISBAND"));
        await visit.AgreeInAshram();
        Assert.Equal(("The ashram is dissolved.", true), (visit.GuildReceipt, visit.Ashram.Need("gl_gate").IsShown));
    });

    [Fact]
    public void The_house_takes_its_seats_and_stands_in_the_halls() => Visit.ToTheWorld(async visit =>
    {
        await Lead(visit, ("Ana", 1));
        await visit.ChooseRoom("DUNGEON");
        await visit.Game.Until(() => QelDungeonClient.GuildReady.Count == 1);
        await visit.Painted();
        await visit.Press(visit.Plate("gl_comrades", "Ana"));
        // Ann has a seat of her own, so choosing Ana makes two. Launching still waits for Ann to
        // say she is ready.
        Assert.Equal(("2 / 16 SEATED", "WAITING FOR ANN"), (visit.AshramText("gl_seatsn"), Reason(visit.GuildVerb("LAUNCH"))));
        await visit.Press(visit.GuildVerb("READY"));
        await visit.Press(visit.GuildVerb("LAUNCH"));
        await visit.Game.Click(visit.Ashram.Need("gl_askgo"));
        await visit.InTheHalls();

        await visit.OpenAshram();
        await visit.ChooseRoom("DUNGEON");
        Assert.Equal(["Ann", "Ana"], visit.Ashram.Need("gl_runseats").Children.Select(seat => seat.Need<Label>("name").Text));
        await visit.Slay(1);
        await visit.Painted();
        Assert.StartsWith("1 OF ", visit.AshramText("gl_barstat"));
    });

    [Fact]
    public void Quick_presses_on_a_seat_send_one_member_away() => Visit.ToTheWorld(async visit =>
    {
        await Lead(visit, ("Ana", 1), ("Belan", 2), ("Chiro", 2));
        await visit.ChooseRoom("DUNGEON");
        foreach (var name in (string[])["Ana", "Belan", "Chiro"]) await visit.Press(visit.Plate("gl_comrades", name));
        // The place is worked out once, so all three clicks land on the same spot even if the
        // seats move up after the first. Of four seated only Ana may go, which leaves three.
        await visit.Game.ClickThrice(Visitor.PlaceOf(visit.Plate("gl_seats0", "Ana")));
        await visit.Painted();
        Assert.Equal("3 / 16 SEATED", visit.AshramText("gl_seatsn"));
    });

    [Fact]
    public void Of_an_endless_ladder_the_first_exams_are_shown() => Visit.ToTheWorld(async visit =>
    {
        await Lead(visit);
        await visit.ChooseRoom("QUESTS");
        // Two tiers are announced, but the status text splits into 502 entries. The ladder must
        // stop at MAX_ROWS however long the text is.
        await visit.Hear("guildObjectivesV1", new() { ["tier"] = 1, ["numTiers"] = 2, ["tierStatus"] = "C|A" + new string('|', 500) });
        await visit.Painted();
        Assert.Equal(QelGuildNet.MAX_ROWS, visit.Ashram.Need("gl_ladder").Children.Count);
    });

    [Fact]
    public void A_contribution_is_told_however_late_its_answer_comes() => Visit.ToTheWorld(async visit =>
    {
        await Lead(visit);
        await visit.Arrange("give Verida 5000", "give Moon Iron Ore 50");
        await visit.ChooseRoom("QUESTS");
        var give = visit.Ashram.Need("gl_objs").FindAll<Button>().First(button => button is { IsShown: true, Enabled: true });
        await visit.Press(give);
        await visit.FillIn(visit.Ashram.Need("gl_askf"), "2");
        var source = new SlowSource();
        // Put in place before agreeing, as the contribution goes to whichever source is set at
        // that moment.
        QelGuildWindow.MockSource = source;
        await visit.AgreeInAshram();
        await visit.Game.Seconds(12.5f);
        Assert.StartsWith("The server has not answered", visit.GuildReceipt);

        // The answer must be there before the event, which carries none itself; the window then
        // fetches it by id. It still replaces the receipt about the silence, which was already
        // shown.
        source.Answer = new(source.Asked!, "CREDITED", Charged: 2);
        SelvaneEventSystem.DispatchEvent(QelGuildNet.ContributionAnswered);
        await visit.Painted();
        Assert.Equal("Contributed 2 to the exam.", visit.GuildReceipt);
    });

    [Fact]
    public void The_stores_and_the_workshop_serve_once_their_locks_are_taken_away() => Visit.ToTheWorld(async visit =>
    {
        QelGuildWindow.WorkshopLocked = false;
        QelGuildWindow.StoresLocked = false;
        await visit.Arrange("guild rank 1", "give Ashram Silver 10", "give Moon Iron Ore 8");
        await visit.OpenAshram();
        await visit.ChooseRoom("STORES");
        await visit.Press(visit.Plate("gl_wares", "GREAT AMRITA").Need("act"));
        // Twenty digits fit no 64-bit number, so this is refused as unreadable and not cut down to
        // a limit.
        await visit.FillIn(visit.Ashram.Need("gl_askf"), "99999999999999999999");
        await visit.AgreeInAshram();
        Assert.Equal("Enter a whole number of at least 1.", visit.AshramText("gl_askn"));
        await visit.FillIn(visit.Ashram.Need("gl_askf"), "2");
        await visit.AgreeInAshram();
        Assert.Equal(("Bought.", "YOU HOLD 6"), (visit.GuildReceipt, visit.Plate("gl_wares", "GREAT AMRITA").Need<Label>("state").Text));

        await visit.ChooseRoom("WORKSHOP");
        await visit.Press(visit.Plate("gl_wares", "ASHRAM BARS").Need("act"));
        await visit.AgreeInAshram();
        await visit.Game.Until(() => visit.GuildReceipt == "The ashram answered.");
        Assert.False(visit.Plate("gl_wares", "ASHRAM DRAUGHTS").Need("act").Enabled);
    }, new() { Inhabited = true });

    [Fact]
    public void A_Maharaja_admits_declines_invites_removes_and_whispers() => Visit.ToTheWorld(async visit =>
    {
        await Lead(visit, ("Devi", 3));
        await visit.Press(visit.GuildVerb("OPEN THE REGISTER"));
        await visit.FillIn(visit.Ashram.Need("gl_askf"), "Quiet evenings");
        await visit.AgreeInAshram();
        // Opening the register brings in two petitions, from Mavi and Ilo, and the room is entered
        // only once both have arrived.
        await visit.Game.Until(() => SelvaneGuild.Instance!.GuildApplications.Count == 2);
        await visit.ChooseRoom("PETITIONS");
        foreach (var (name, verb, said) in new[]
            { ("MAVI", "ADMIT", "Admitted to the ashram."), ("ILO", "DECLINE", "The petition was declined.") })
        {
            await visit.Press(visit.Plate("gl_petitions", name));
            await visit.Press(visit.GuildVerb(verb));
            Assert.Equal(said, visit.GuildReceipt);
        }

        await visit.ChooseRoom("THE ROSTER");
        await visit.Press(visit.GuildVerb("INVITE"));
        await visit.AgreeInAshram();
        Assert.Equal("Type a player name first.", visit.AshramText("gl_askn"));
        // The spaces around the name must be dropped, or no player called Orsi would be found.
        await visit.FillIn(visit.Ashram.Need("gl_askf"), " Orsi ");
        await visit.AgreeInAshram();
        // Ann, Devi, Mavi and Orsi make four; Ilo was declined.
        await visit.Game.Until(() => visit.AshramText("gl_counts") == "4 / 15 members  ·  4 online");

        await visit.Press(visit.MemberRow("Devi"));
        await visit.Press(visit.GuildVerb("DEMOTE"));
        Assert.Equal("Demoted.", visit.GuildReceipt);
        await visit.Press(visit.MemberRow("Devi"));
        // Devi began at rank 3, so one demotion reaches rank 4 and a further one is refused.
        Assert.Equal("LOWEST RANK", Reason(visit.GuildVerb("DEMOTE")));
        await visit.Press(visit.GuildVerb("REMOVE"));
        await visit.AgreeInAshram();
        Assert.Equal(("Removed from the roster.", 3), (visit.GuildReceipt, SelvaneGuild.Instance!.Members.Count));
        await visit.Press(visit.MemberRow("Mavi"));
        await visit.Press(visit.GuildVerb("WHISPER"));
        // Whispering moves the typing to the chat while the guild window stays open, so the chat
        // field must not be covered by it.
        Assert.Equal((true, true, true), (QelGuildWindow.IsOpen, Router.IsTyping, visit.Chat.Need("ch_field").IsWithinReach()));
    }, new() { Prepare = static world => Array.ForEach(["Ilo", "Mavi", "Orsi"], name => world.Companion(name)) });

    /// <summary>
    /// The first function runs before the restart and the second after it, so what the second reads
    /// must have been saved by the realm.
    /// </summary>
    [Fact]
    public void A_house_is_as_it_was_left_and_a_Tapasa_may_only_leave_it() => Visit.AcrossARestart(async visit =>
    {
        await Lead(visit, ("Ana", 1));
        await visit.Press(visit.GuildVerb("ANNOUNCE"));
        await visit.FillIn(visit.Ashram.Need("gl_askf"), "Bring oil");
        await visit.AgreeInAshram();
        await visit.Arrange("guild exam", "guild rank 4");
        // At rank 4 the verbs that may not be used are left out of the hall altogether, whereas a
        // member's card still shows REMOVE with the reason against it.
        Assert.Equal(["LEAVE"], visit.Ashram.Need("gl_verbs").Children.Select(verb => verb.Need<Label>("text").Text));
        Assert.DoesNotContain(visit.Ashram.Need("gl_rtabs").Children, tab => tab.Need<Label>("title").Text == "PETITIONS");
        await visit.Press(visit.MemberRow("Ana"));
        Assert.Equal("NO PERMISSION", Reason(visit.GuildVerb("REMOVE")));
    }, async visit =>
    {
        await visit.OpenAshram();
        Assert.Equal(("Bring oil", "LEVEL 1  ·  TAPASA"), (visit.AshramText("gl_notice"), visit.AshramText("gl_sub")));
        await visit.ChooseRoom("QUESTS");
        // The first exam was passed before the restart, so the house goes on with the second.
        Assert.StartsWith("EXAM 2", visit.AshramText("gl_barstat"));
    });
}
