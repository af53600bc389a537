/*
 * Plays through the ashram window from both sides of its gate: searching, petitioning and founding
 * without a guild, then roster, quests, treasury, dungeon and petitions within one. Most stations
 * enter an inhabited world, arrange a guild rank where they need one, open the window and press
 * elements found by name or by the words they show. Questions are mostly accepted through
 * AgreeInAshram; stations that picture the moments in between click and wait for themselves. Two
 * stations go further and test the window against a silent realm and against absurd guild data
 * sent by hand.
 */
using Qel;
using Selvane;

static class GuildStations
{
    [Station]
    static async Task The_register_and_petitions(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.OpenAshram();
        await tour.Save("ashram/register");
        await visit.Press(visit.Ashram.Need("gl_sellevel"));
        await visit.Press(visit.Ashram.Need("gl_sellevel"));
        await visit.Press(visit.Ashram.Need("gl_canjoin"));
        await tour.Save("ashram/register-filtered");
        // The controls used for the filtered picture are pressed again before the search by name,
        // so that the houses sought below are not hidden by the filters.
        await visit.Press(visit.Ashram.Need("gl_canjoin"));
        await visit.FillIn(visit.Ashram.Need("gl_find"), "heron");
        await visit.Press(visit.Ashram.Need("gl_sellevel"));
        await visit.Press(visit.Ashram.Need("gl_sellevel"));

        await visit.Press(visit.House("REED AND HERON").Need("act"));
        await visit.FillIn(visit.Ashram.Need("gl_askf"), "I carry my own lamp, and I am never late.");
        await tour.Save("ashram/petition");
        await visit.AgreeInAshram();
        // The search must change first: "heron" would keep The Closed Hand off the list, and House
        // could not find it.
        await visit.FillIn(visit.Ashram.Need("gl_find"), "hand");
        await visit.Press(visit.House("THE CLOSED HAND").Need("act"));
        await visit.AgreeInAshram();
        await tour.Seconds(3);
        await visit.Press(visit.Ashram.Need("gl_tab1"));
        await tour.Save("ashram/petitions-sent");
    }

    [Station]
    static async Task Founding_an_ashram(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.OpenAshram();
        await visit.Press(visit.Ashram.Need("gl_regfound"));
        await tour.Save("ashram/founding-empty");
        // This name is pictured as already taken; further down it is replaced by one that is free.
        await visit.FillIn(visit.Ashram.Need("gl_name"), "Lotus");
        await visit.Press(visit.Ashram.Need("gl_swatches").Children[5]);
        await tour.Save("ashram/founding-taken");

        await visit.Press(visit.Ashram.Need("gl_munopen"));
        // Both tabs fill the same gl_muntiles, so an index has its meaning from the tab chosen
        // before it: tile 17 is a ground here, and tile 15 is a mark once gl_muntab1 is pressed.
        await visit.Press(visit.Ashram.Need("gl_muntiles").Children[17]);
        await tour.Seconds(0.5f);
        await tour.Save("ashram/grounds");
        await visit.Press(visit.Ashram.Need("gl_muntab1"));
        await visit.Press(visit.Ashram.Need("gl_muntiles").Children[15]);
        await visit.Press(visit.Ashram.Need("gl_munshades").Children[2]);
        await tour.Seconds(1);
        await tour.Save("ashram/marks");
        // Confirms the emblem and returns to the founding form, where the name and the swatch are
        // still to be settled.
        await visit.Press(visit.Ashram.Need("gl_munok"));

        await visit.FillIn(visit.Ashram.Need("gl_name"), "Night Herons");
        await visit.Press(visit.Ashram.Need("gl_swatches").Children[3]);
        await tour.Seconds(1);
        await tour.Save("ashram/founding-ready");
        await visit.Press(visit.Ashram.Need("gl_foundgo"));
        await tour.Save("ashram/founding-question");
        // The answer shows itself in two steps, each awaited by what appears: first the hall, then
        // a question that opens without a further press. Agreeing to that one leads to the picture
        // of the emblem worn.
        await tour.Click(visit.Ashram.Need("gl_askgo"));
        await tour.Until(() => visit.Ashram.Need("gl_hall").IsShown);
        await tour.Seconds(0.5f);
        await tour.Save("ashram/founded");
        await tour.Until(() => visit.Ashram.Need("gl_ask").IsShown);
        await tour.Save("ashram/founded-question");
        await visit.AgreeInAshram();
        await tour.Save("ashram/worn");
    }

    [Station]
    static async Task A_founding_that_is_not_answered(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.OpenAshram();
        await visit.Press(visit.Ashram.Need("gl_regfound"));
        await visit.FillIn(visit.Ashram.Need("gl_name"), "Night Herons");
        await visit.Press(visit.Ashram.Need("gl_foundgo"));
        // Silenced at the last moment, because entering the world and opening the window still
        // need answers; the founding is what goes unheard.
        GameServers.OwnRealm!.Switches.Silent = true;
        await tour.Click(visit.Ashram.Need("gl_askgo"));
        await tour.Seconds(3);
        await tour.Save("ashram/founding-sent");
        // With the three seconds before it, this makes at least thirteen without an answer, long
        // enough for the window to show that none has come.
        await tour.Seconds(10);
        await tour.Save("ashram/founding-unanswered");
        // The realm is reached through a static member and not through the visit, so it is made to
        // answer again before the station ends.
        GameServers.OwnRealm!.Switches.Silent = false;
    }

    [Station]
    static async Task The_roster_and_its_verbs(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.Arrange("guild rank 0");
        await visit.OpenAshram();
        await tour.Save("ashram/roster");
        await visit.Press(visit.MemberRow("Belan"));
        await tour.Save("ashram/member-raja");
        await visit.Press(visit.MemberRow("Devi"));
        await visit.Press(visit.GuildVerb("PROMOTE"));
        await tour.Save("ashram/promoted");
        await visit.Press(visit.GuildVerb("DISBAND"));
        await tour.Save("ashram/disband");
        // Escape leaves the question about disbanding without agreeing, since the steps below
        // still need the guild.
        await tour.Press(Key.Escape);
        await visit.Press(visit.GuildVerb("INVITE"));
        await visit.FillIn(visit.Ashram.Need("gl_askf"), "Chiro");
        await visit.AgreeInAshram();
        await tour.Save("ashram/refused");
        await visit.Press(visit.GuildVerb("THE MUNYANG"));
        await visit.Press(visit.Ashram.Need("gl_muntiles").Children[20]);
        // The 800 Dovoz are taken by a deal in the realm's ledger while the emblem choice is open,
        // so the window has to learn of the loss by itself. Answered lets the news arrive before
        // the picture of a purse that falls short.
        visit.InRealm(world => world.Ledger.Deal().Take(visit.Guest, "Dovoz", 800).Close());
        await visit.Answered();
        await tour.Save("ashram/munyang-short");
    }

    [Station]
    static async Task The_work_of_the_house(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.Arrange("guild rank 1", "give Moon Iron Ore 300", "give Verida 200000");
        await visit.OpenAshram();
        await visit.ChooseRoom("QUESTS");
        await visit.Press(visit.Plate("gl_objs", "A lamp in every window").Need("give"));
        // More than any sum arranged above, to show how the window treats a gift that the player
        // cannot make.
        await visit.FillIn(visit.Ashram.Need("gl_askf"), "1000000");
        await visit.AgreeInAshram();
        await tour.Save("ashram/contribute");
        // Clears away what the overlarge gift may have left open, so that the next plate can be
        // pressed.
        await tour.Press(Key.Escape);
        await visit.Press(visit.Plate("gl_objs", "Ore for the siege").Need("give"));
        // No amount is written this time; the gift goes through with what the question offers.
        await visit.AgreeInAshram();
        await tour.Save("ashram/exams");

        await visit.ChooseRoom("TREASURY");
        await visit.Press(visit.Plate("gl_treasury", "MOON IRON ORE").Need("give"));
        await visit.AgreeInAshram();
        await tour.Save("ashram/treasury");
        foreach (var room in (string[])["WORKSHOP", "STORES", "FORTRESS WAR"])
        {
            await visit.ChooseRoom(room);
            // The room's words become the picture's name: "FORTRESS WAR" is saved as
            // ashram/fortress-war.
            await tour.Save($"ashram/{room.ToLowerInvariant().Replace(' ', '-')}");
        }
    }

    [Station]
    static async Task The_weekly_halls(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        // Ana is set waiting before the window opens, so that she can be among the comrades chosen
        // below.
        await visit.Arrange("guild rank 1", "as Ana wait");
        await visit.OpenAshram();
        await visit.ChooseRoom("DUNGEON");
        await tour.Seconds(4);
        // The four comrades are chosen before READY, so that the picture shows a full choice
        // already declared.
        foreach (var name in (string[])["Ana", "Belan", "Devi", "Gopal"]) await visit.Press(visit.Plate("gl_comrades", name));
        await visit.Press(visit.GuildVerb("READY"));
        await tour.Save("ashram/halls");
    }

    [Station]
    static async Task Petitions_to_the_house(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.Arrange("guild rank 0");
        await visit.OpenAshram();
        // Closing and opening each raise a question, and the order leaves the register open, as
        // the petitions awaited below require.
        foreach (var verb in (string[])["CLOSE THE REGISTER", "OPEN THE REGISTER"])
        {
            await visit.Press(visit.GuildVerb(verb));
            await visit.AgreeInAshram();
        }
        // Waits for exactly two; if the realm sent a different number, the wait would not end as
        // intended, so the two must change together.
        await tour.Until(() => SelvaneGuild.Instance!.GuildApplications.Count == 2);
        await visit.ChooseRoom("PETITIONS");
        await visit.Press(visit.Ashram.Need("gl_petitions").Children[0]);
        await tour.Save("ashram/petitions");
    }

    [Station]
    static async Task The_rooms_behind_the_locks(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.Arrange("guild rank 1", "give Ashram Silver 40");
        // The locks are static and are lifted before the window is opened, so that the rooms are
        // built unlocked. The ending "-open" keeps these pictures apart from those of the same
        // rooms in The_work_of_the_house.
        QelGuildWindow.WorkshopLocked = false;
        QelGuildWindow.StoresLocked = false;
        await visit.OpenAshram();
        foreach (var room in (string[])["WORKSHOP", "STORES"])
        {
            await visit.ChooseRoom(room);
            await tour.Save($"ashram/{room.ToLowerInvariant()}-open");
        }
    }

    /// <summary>Endless names with markup, no ranks, the player missing from the roster, and a notch on both sides.</summary>
    [Station]
    static async Task What_a_server_might_send(Tour tour)
    {
        // Ten characters five hundred times make 5000, with 500 bold tags that are never closed.
        var endless = string.Concat(Enumerable.Repeat("<b>Long wo", 500));
        // The world is entered without inhabitants; the guild comes from the messages handed to
        // Hear.
        var visit = await tour.EnterWorld();
        Realm.Properties guild = new()
        {
            ["guildName"] = endless, ["motd"] = endless, ["omotd"] = endless, ["emblem"] = "999|0|x", ["faction"] = 77, ["verified"] = 1,
            ["recruiting"] = 1, ["recruitBlurb"] = endless, ["level"] = int.MaxValue, ["memberNum"] = int.MaxValue,
            ["resource"] = "", ["req"] = "1401|0|987654|999999",
            ["numMembers"] = 2, ["numRanks"] = 0,
        };
        // Row 0 becomes Oid 700 with the endless name and rank 0, row 1 becomes Oid 701 with an
        // empty name and rank 9. As numRanks is 0, neither rank has an entry to match it.
        foreach (var row in new[] { 0, 1 })
        {
            guild[$"memberOid{row}"] = new Realm.Oid(700 + row);
            guild[$"memberName{row}"] = row == 0 ? endless : "";
            guild[$"memberRank{row}"] = 9 * row;
            guild[$"memberLevel{row}"] = int.MaxValue;
            guild[$"memberStatus{row}"] = row;
            guild[$"memberZone{row}"] = endless;
            guild[$"memberRace{row}"] = endless;
        }
        await visit.OpenAshram();
        await Overfill();
        await visit.Press(visit.Ashram.Need("gl_members").FindAllByClass("gl__mrow")[0]);
        await tour.Save("ashram/overfull-roster");
        tour.Meant(Flaw.StandIn, "gl_treasury");
        await visit.ChooseRoom("TREASURY");
        // Sent again with the treasury showing, so that the room has to take in the data while it
        // is open.
        await Overfill();
        await tour.Save("ashram/overfull-treasury");
        // The numbers contradict each other on purpose: the tier is -5 of 9 while names exist for
        // 0 and 1 alone, and the progress is -1 towards the largest long, which would overflow in
        // careless sums.
        await visit.Hear("guildObjectivesV1", new()
        {
            ["rev"] = 1L, ["tier"] = -5, ["numTiers"] = 9, ["tierStatus"] = "C|A",
            ["tierName0"] = endless, ["tierName1"] = endless, ["tierBlurb1"] = endless,
            ["numObj"] = 1, ["obj0Id"] = 1L, ["obj0Kind"] = "DONATE_ITEM", ["obj0Name"] = endless,
            ["obj0Req"] = long.MaxValue, ["obj0Cur"] = -1L, ["obj0Open"] = 1,
        });
        await visit.ChooseRoom("QUESTS");
        await tour.Save("ashram/overfull-exams");
        // The notches stay at the edges of a picture of any size.
        Engine.Each(FrameStep.Input, static () => GameWindow.SafeAreaOverride = new(140, 0, Screen.Width - 280, Screen.Height));
        await tour.Seconds(1);
        await visit.ChooseRoom("THE ROSTER");
        await tour.Save("ashram/narrow");
        // A guild without a name stands for having none, which brings the window back to its gate,
        // here still between the notches.
        await visit.Hear("sendGuildData", new() { ["guildName"] = null });
        await tour.Seconds(0.5f);
        await tour.Save("ashram/narrow-gate");

        // Hands the same guild to the window as if the server had sent it, then gives the layout
        // half a second to settle under the long texts.
        async Task Overfill()
        {
            await visit.Hear("sendGuildData", guild);
            await tour.Seconds(0.5f);
        }
    }
}
