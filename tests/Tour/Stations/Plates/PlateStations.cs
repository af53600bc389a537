/*
 * Fills a live world with named figures, creatures, stalls and signs, and saves pictures of the
 * plates, marks, effects and chat chips that result. Most stations start from Enter, which gives
 * them one fixed camera, then place figures through Meet or MeetNamed with property pairs. A wait
 * in seconds before each picture gives the display time to follow the properties. The figures a
 * station changes later are kept as handles and passed to Change. The pictures are meant to be
 * looked at, since nothing here compares them with anything.
 */
using Qel;
using Selvane;

/// <summary>What stands over heads and places.</summary>
static class PlateStations
{
    /// <summary>The camera looks along the causeway.</summary>
    static async Task<Visit> Enter(Tour tour)
    {
        // Settle comes before the camera is set, so callers start from yaw 0 and pitch 10 whatever
        // view the arrival left. The positions in the stations below are laid out for this view: x
        // runs across it and a growing z leads away.
        var visit = await tour.EnterWorld();
        await visit.Settle();
        visit.Controller.CameraYaw = 0;
        visit.Controller.CameraPitch = 10;
        return visit;
    }

    [Station]
    static async Task Names_can_be_read_near_and_far(Tour tour)
    {
        var visit = await Enter(tour);
        await visit.SetOwn(("guildName", "Reed Walkers"));
        // Ishani carries the same guild name that the player was just given, so the picture
        // includes a fellow member.
        await visit.MeetNamed("Ishani", new(-2.8f, 0, 1), ("guildName", "Reed Walkers"));
        await visit.MeetNamed("Pilgrim", new(2.6f, 0, 1), ("reaction", 0));
        // Meet takes a resource path, so the name has to come as a displayName pair, while
        // MeetNamed takes the name first.
        await visit.Meet("Creatures/Lion", new(-2.2f, 0, 9), 130, ("displayName", "Temple lion"), ("reaction", -1));
        await visit.Meet("Creatures/Stonewarden", new(3, 0, 19), 180, ("displayName", "Stonewarden"), ("aggressive", true));
        await visit.MeetNamed("Ferryman", new(-3, 0, 37));
        // Stands ten units behind the Ferryman, at z 47 against 37. By its name this figure should
        // show no plate; that has to be seen in the picture, as no code checks it.
        await visit.MeetNamed("Out of sight", new(2, 0, 47));
        await tour.Seconds(2.5);
        await tour.Save("plates/near-and-far");
    }

    [Station]
    static async Task A_crowd_has_its_names(Tour tour)
    {
        var visit = await Enter(tour);
        // Ten names and seven sets of honours have no common divisor, so a pairing would first
        // repeat after 70 figures. The 30 below are therefore all different. Adding or removing an
        // entry in either list can break this.
        string[] names = ["Ishani", "Harun", "Devaki", "Tollan", "Maive", "Ravindar", "Sita", "Oren", "Kalyani", "Bhim"];
        (string, object?)[][] honours =
        [
            [], [("guildName", "Reed Walkers"), ("guildEmblem", "35|25|1"), ("faction", 10)], [("qelPatron", 1)],
            [], [("title", "Lamplighter")], [("guildName", "Still Water"), ("guildEmblem", "56|26|2"), ("faction", 11)], [],
        ];
        // The remainder keeps x between -4 and 4 while z grows by 0.9, which scatters the crowd
        // without chance, the same in each run. For i = 4, 9.88 % 8 - 4 gives x = -2.12 and z =
        // 4.6; the last figure stands at z = 27.1.
        for (var i = 0; i < 30; i++)
            await visit.MeetNamed(names[i % names.Length], new(i * 2.47f % 8 - 4, 0, 1 + i * 0.9f), honours[i % honours.Length]);
        await tour.Seconds(2);
        await tour.Save("plates/crowd");
        // The same crowd is kept and just the pitch changes, so the two pictures can be compared
        // figure by figure.
        visit.Controller.CameraPitch = 25;
        await tour.Seconds(1);
        await tour.Save("plates/crowd-from-above");
    }

    [Station]
    static async Task The_party_stands_out_in_the_town(Tour tour)
    {
        // Enter is passed by here because the arrival must ask for an inhabited world; the camera
        // stays as the arrival leaves it.
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.Settle();
        await visit.Try("party");
        await tour.Seconds(2);
        await tour.Save("plates/party");
    }

    [Station]
    static async Task A_full_plate_sinks_with_its_head_and_goes_with_its_life(Tour tour)
    {
        var visit = await Enter(tour);
        // The handle is kept because Devaki is seated and killed below. Harun gets no later change
        // and stands beside her for comparison.
        var honoured = await visit.MeetNamed("Devaki", new(2.4f, 0, 1), Visit.EveryHonour);
        // The guild name brings its own colour tag, so the plate is also tried with markup inside
        // a property.
        await visit.MeetNamed("Harun", new(-2.4f, 0, 1), ("qelPatron", 1), ("guildName", "<#7AB2D6>Still Water"),
            ("guildEmblem", "56|26|2"), ("faction", 11));
        await tour.Seconds(2);
        await tour.Save("plates/full");
        await visit.Change(honoured, ("sitState", 1));
        await tour.Seconds(2.5);
        await tour.Save("plates/seated");
        // The changes add up: sitState is not taken back first, so this picture shows a death out
        // of the seated pose.
        await visit.Change(honoured, ("deadstate", true));
        await tour.Seconds(2);
        await tour.Save("plates/dead");
    }

    [Station]
    static async Task Marks_tell_who_has_something_to_offer(Tour tour)
    {
        var visit = await Enter(tour);
        // The six stand in mirrored pairs at z 0, 3 and 7, drawing closer to the middle with
        // distance. Each has one property that calls for a mark, and Foe adds a reaction of -1 to
        // show an offer on somebody hostile.
        await visit.MeetNamed("Offers", new(-3.2f, 0, 0), ("questavailable", true));
        await visit.MeetNamed("Waits", new(-2.6f, 0, 3), ("questinprogress", true));
        await visit.MeetNamed("Rewards", new(-1.6f, 0, 7), ("questconcludable", true));
        await visit.MeetNamed("Foe", new(1.6f, 0, 7), ("questavailable", true), ("reaction", -1));
        await visit.MeetNamed("Keeps", new(2.6f, 0, 3), ("bankteller", true));
        await visit.MeetNamed("Sells", new(3.2f, 0, 0), ("itemstosell", true));
        await tour.Seconds(1.5);
        await tour.Save("plates/marks");
    }

    [Station]
    static async Task Killers_and_rivals_wear_their_colours(Tour tour)
    {
        var visit = await Enter(tour);
        // The player gets faction 9 and Rivalry below gets 11, so the two differ. Giving both the
        // same number would take the rivalry out of the picture.
        await visit.SetOwn(("qelPkWorld", 0), ("faction", 9));
        await visit.MeetNamed("Purple", new(-3.2f, 0, 0), ("qelPkState", 1), ("qelPkOn", true));
        await visit.MeetNamed("Red", new(-2.8f, 0, 4), ("qelPkState", 2), ("qelPkOn", true));
        await visit.MeetNamed("Locked", new(-2, 0, 10), ("qelPkState", 3));
        await visit.MeetNamed("Rivalry", new(2, 0, 10), ("rpColorName", true), ("faction", 11));
        // Has a title and none of the qelPk properties, so an ordinary plate stands among the
        // coloured ones.
        await visit.MeetNamed("Ishvar", new(3.2f, 0, 0), ("title", "Redorazurav Ishvara"));
        var attacked = await visit.MeetNamed("Attacked", new(3.1f, 0, 5), ("pvpMark", 1));
        await tour.Seconds(1.5);
        await BlowStations.Still(tour, "plates/pvp");
        // The mark's time is added after the first picture, so one figure serves for both the
        // steady and the blinking state. The short wait that follows decides which moment of the
        // blinking is caught.
        await visit.Change(attacked, ("pvpMarkTime", 10));
        await tour.Seconds(0.6);
        await BlowStations.Still(tour, "plates/pvp-blinking");
    }

    [Station]
    static async Task A_stall_has_its_sign(Tour tour)
    {
        var visit = await Enter(tour);
        await visit.Meet("Stalls/vermilion", new(2, 0, 1), 180, ("playerShop", true), ("displayName", "Ana's Stall"), ("shopTitle", "Lamps and oil"));
        await tour.Seconds(2);
        await tour.Save("plates/stall");
    }

    [Station]
    static async Task Places_have_signs(Tour tour)
    {
        var visit = await tour.EnterWorld();
        // The journey comes before Settle and the camera angles, because this view belongs to the
        // place arrived at and not to the one entered first.
        await visit.GoTo("Qel_MainWorld");
        await visit.Settle();
        visit.Controller.CameraYaw = 140;
        visit.Controller.CameraPitch = 8;
        await tour.Seconds(2);
        await tour.Save("plates/signs");
    }

    [Station]
    static async Task Smoke_blinds_and_the_hud_stays_clear(Tour tour)
    {
        var visit = await Enter(tour);
        await visit.Try("effect Blinded");
        await tour.Seconds(1);
        await tour.Save("plates/blind");
    }

    [Station]
    static async Task A_boon_goes_when_its_days_are_over(Tour tour)
    {
        var visit = await Enter(tour);
        await visit.Try("effect Blessing of the Lake");
        await tour.Seconds(1);
        await tour.Save("plates/boon");
        await visit.Try("days 31");
        // Waits for the whole list of effects to empty, not for this one boon, so any other effect
        // on the player would hold the station here.
        await tour.Until(() => Abilities.Instance!.PlayerEffects.Count == 0);
        await tour.Seconds(0.5);
        await tour.Save("plates/boon-over");
    }

    [Station]
    static async Task Patrons_have_chips_in_frames_and_chat(Tour tour)
    {
        var visit = await Enter(tour);
        await visit.Try("patron 1");
        // The player is patron 1 and the target patron 2, which puts two different ranks into one
        // picture.
        var patron = await visit.TargetPlayer(("qelPatron", 2));
        await visit.Say("Who holds the ford tonight?");
        // This line is passed the speaker's Oid and Harun's is not, so the chat shows one speaker
        // tied to a player in the world and one known by name alone.
        Visit.Hear(1, patron.Name, "We do, and we have lamps enough for all who come before the second bell is rung.", patron.Oid);
        Visit.Hear(1, "Harun", "Then I will bring the oil.");
        await tour.Seconds(1);
        await tour.Save("plates/chips");

        // The pass has to be given before UsePass can spend it, and Answered is awaited before the
        // picture so that the new rank can have arrived.
        await visit.Arrange("give VVIP Pass");
        QelPatronState.UsePass(QelPatronState.Vvip, out _);
        await visit.Answered();
        await tour.Seconds(0.5);
        await tour.Save("plates/upgrade");
    }
}
