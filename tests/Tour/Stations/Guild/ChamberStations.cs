/*
 * Leads the player through the officers' window: its gate for those without a guild, its faces,
 * the sheets that open over them, and its look when the server has told nothing. The stations find
 * elements by name through the visit's Chamber and press them as a player would. Two small sources
 * of guild data stand in where a wanted state is easier to hand to the window than to bring about
 * in the realm. CloseSheet is shared, so that a station can leave a sheet without knowing which
 * buttons it has.
 */
using Qel;
using Selvane;

/// <summary>The officers' window of the ashram, which no scene of the game holds yet.</summary>
static class ChamberStations
{
    /// <summary>A server that has not told of the house's shared life.</summary>
    sealed class SilentHouse : GuildSource
    {
        /// <summary>
        /// Each state is made once with the house and stays as constructed, so the window finds
        /// objects to read but no news in them.
        /// </summary>
        public override QelObjectivesState Objectives { get; } = new();
        public override QelDungeonState Dungeon { get; } = new();
        public override QelShopState Shop { get; } = new();
    }

    /// <summary>Nothing asks the player but the window's own card.</summary>
    sealed class InvitingHouse : GuildSource
    {
        /// <summary>
        /// The guild's name opens a colour tag and does not close it, so the picture also shows how
        /// the card copes with markup in a name.
        /// </summary>
        public override GuildInvitation? Invitation { get; } = new(OID.fromLong(7)!, "Ana", 1, "<#F5CC40>Lotus");
    }

    /// <summary>
    /// Prefers as_sh_no, which leaves without doing the deed. Where that button is hidden, as_sh_go
    /// is the way out; on a sheet that shows both, pressing as_sh_go would carry the deed out.
    /// </summary>
    static Task CloseSheet(Visit visit) =>
        visit.Press(visit.Chamber.Need("as_sh_no") is { IsShown: true } wayOut ? wayOut : visit.Chamber.Need("as_sh_go"));

    [Station]
    static async Task The_gate_of_the_officers_window(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.OpenChamber();
        await tour.Save("chamber/browse");
        await visit.Press(visit.ChamberHouse("REED AND HERON"));
        await visit.FillIn(visit.Chamber.Need("as_sh_f"), "I carry my own lamp, and I am never late.");
        await tour.Save("chamber/apply");
        await visit.Press(visit.Chamber.Need("as_sh_go"));
        await visit.Press(visit.Chamber.Need("as_gtab1"));
        await tour.Save("chamber/applications");
        await visit.Press(visit.Chamber.Need("as_create"));
        await visit.FillIn(visit.Chamber.Need("as_sh_f"), "Night-Herons");
        // The sheet is expected to stay open after this press, for CloseSheet presses one of its
        // buttons after the picture.
        await visit.Press(visit.Chamber.Need("as_sh_go"));
        await tour.Save("chamber/found");
        await CloseSheet(visit);
        // The source is exchanged while the window is open, and the second that follows gives it
        // time to notice and raise the card.
        QelAshramWindow.MockSource = new InvitingHouse();
        await tour.Seconds(1);
        await tour.Save("chamber/invitation");
    }

    [Station]
    static async Task The_faces_of_the_officers_window(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        // The rank must be set before the window opens, so that it shows the hall and not the gate
        // pictured by the station above.
        await visit.Arrange("guild rank 0", "give Ashram Silver 40");
        await visit.OpenChamber();
        await tour.Save("chamber/hall");
        await visit.Turn("members");
        await tour.Save("chamber/members");
        await visit.Press(visit.ChamberRow("as_mrows", "Devi"));
        await tour.Save("chamber/member");
        await visit.Press(visit.Chamber.Need("as_manage_b"));
        await tour.Save("chamber/manage");
        await visit.Press(visit.Chamber.Need("as_m_close"));
        await visit.Turn("exams");
        await tour.Save("chamber/exams");
        await visit.Turn("dungeon");
        await visit.Press(visit.Chamber.Need("as_djoin"));
        await tour.Save("chamber/dungeon");
        // Children count from zero, so this is the fourth seat; pressing it opens the list from
        // which Ana is chosen.
        await visit.Press(visit.Chamber.Need("as_seats").Children[3]);
        await visit.Press(visit.ChamberRow("as_sh_list", "Ana"));
        await tour.Save("chamber/lobby");
        // The lobby's sheet is finished before the turn to the stores, since it lies over the
        // faces.
        await visit.Press(visit.Chamber.Need("as_sh_go"));
        await visit.Turn("stores");
        await tour.Save("chamber/stores");
    }

    [Station]
    static async Task The_sheets_of_the_officers_window(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.Arrange("guild rank 0", "give Moon Iron Ore 100", "give Verida 20000");
        await visit.OpenChamber();
        // Opens one sheet, pictures it and closes it again. The opener is looked up by the caller
        // before this runs, so the face or panel that holds it must already be showing; that is
        // why Turn or a press on as_manage_b comes before some of the calls.
        async Task Sheet(string name, Element opener)
        {
            await visit.PressInSight(opener);
            await tour.Save($"chamber/{name}");
            await CloseSheet(visit);
        }

        await Sheet("announce", visit.Chamber.Need("as_pen2"));
        await Sheet("donate", visit.Chamber.Need("as_donate"));
        await visit.Turn("members");
        await Sheet("invite", visit.Chamber.Need("as_add"));
        await visit.Press(visit.Chamber.Need("as_manage_b"));
        await Sheet("recruit", visit.ChamberVerb("CLOSE RECRUITING"));
        await Sheet("ranks", visit.ChamberVerb("EDIT RANKS"));
        // Done by hand and not through Sheet, because as_sh_go leads on to a question that needs a
        // picture of its own. Escape then leaves the question, and CloseSheet the emblem sheet
        // beneath it.
        await visit.Press(visit.ChamberVerb("SET EMBLEM"));
        await tour.Seconds(1.5f);
        await tour.Save("chamber/emblem");
        await visit.Press(visit.Chamber.Need("as_sh_go"));
        await tour.Save("chamber/emblem-question");
        await tour.Press(Key.Escape);
        await CloseSheet(visit);
        await visit.Turn("exams");
        // The row is found by its words, but the button "act" sits beside it, so the search goes
        // up to the parent first.
        await Sheet("amount", visit.ChamberRow("as_exams", "A lamp in every window").Parent!.Need("act"));
        await visit.Arrange("as Ilo apply");
        // The application arrives some time after Ilo sends it; opened sooner, the inbox could be
        // empty.
        await tour.Until(() => SelvaneGuild.Instance!.GuildApplications.Count > 0);
        await Sheet("inbox", visit.Chamber.Need("as_inbox"));
    }

    [Station]
    static async Task The_officers_window_without_news(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.Arrange("guild rank 0");
        // Set before the window opens, so that its faces draw on the silent source from the start.
        QelAshramWindow.MockSource = new SilentHouse();
        await visit.OpenChamber();
        foreach (var face in (string[])["exams", "dungeon", "stores"])
        {
            await visit.Turn(face);
            await tour.Save($"chamber/dark-{face}");
        }
    }
}
