/*
 * Works the windows mainly by the captions a player reads. Press finds a caption through Saying,
 * clicks its control and pauses; Turn builds on it for whole pages, adding waits for the answer
 * and the painting, then a picture. Named reaches what is known only by its object name. A caption
 * must be on show when it is pressed, so the order of the presses matters: a window or page is
 * opened before anything on it is used. Every station enters an inhabited world and arranges what
 * it needs before it opens the window.
 */
using Qel;
using Selvane;

/// <summary>The ashram in the older interface: its window with nine pages, the browser of guilds, and founding one.</summary>
static class CanvasAshramStations
{
    /// <summary>
    /// Searched for anew at each use. The panel has to exist by then, since nothing here handles a
    /// missing one.
    /// </summary>
    static QelGuildHomePanel Home => Scenes.FindComponent<QelGuildHomePanel>()!;

    static Component Named(string name) => Scenes.Find("Canvas")!.FindFirst(name)!.Box!;

    /// <summary>What can be pressed now and says so. Of several, the one that lies on top.</summary>
    static Component Saying(string caption) => Scenes.Find("Canvas")!.GetAllInChildren<CanvasLabel>()
        .Last(label => label.Box.IsShown && label.Text.Equals(caption, StringComparison.OrdinalIgnoreCase)
            && label.GetInParents<CanvasControl>() is not null)
        .GetInParents<CanvasControl>()!;

    /// <summary>
    /// The caption is looked up at the moment of the press, and Last inside Saying throws if no
    /// shown label matches. A wrong or hidden caption therefore stops the station here and not at a
    /// later picture.
    /// </summary>
    static async Task Press(Tour tour, string caption)
    {
        await tour.Click(Saying(caption));
        await tour.Seconds(0.4);
    }

    /// <summary>
    /// The page's name serves as both caption and file name: "Exams" is saved as exams, or as
    /// new-exams when whose is "new-". The prefix keeps the pages of a newly founded ashram from
    /// overwriting those of the established one.
    /// </summary>
    static async Task Turn(Tour tour, Tests.Visit visit, string page, string whose = "")
    {
        await Press(tour, page);
        await visit.Answered();
        await visit.Painted();
        await tour.Save($"canvas-ashram/{whose}{page.ToLowerInvariant()}");
    }

    [Station(24, Ui = "canvas")]
    static async Task The_canvas_ashram_and_its_pages(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.Arrange("guild rank 0", "give Moon Iron Ore 90", "give Lampwort 30", "give Ashram Silver 40", "as Ilo apply");
        await tour.Click(Named("Other windows"));
        await tour.Seconds(0.4);
        await tour.Save("canvas-ashram/door");
        await Press(tour, "Ashram");
        await visit.Answered();
        await visit.Painted();
        // The window opens on the roster, so this page is saved without pressing a tab. The loop
        // below turns the other eight.
        await tour.Save("canvas-ashram/roster");
        foreach (var page in (string[])["Notice", "Settings", "Resources", "Exams", "Dungeon", "Applications", "Shop", "Crafting"])
            await Turn(tour, visit, page);
    }

    [Station(25, Ui = "canvas")]
    static async Task Browsing_guilds_on_the_canvas(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await tour.Press(Key.G);
        await visit.Painted();
        await Press(tour, "Browse ashrams");
        await visit.Answered();
        await visit.Painted();
        await tour.Save("canvas-ashram/browser");
        await tour.Click(Scenes.FindComponent<CanvasGuildHouseRow>()!.act);
        await tour.Seconds(0.4);
        // No field is clicked first, so the typing depends on the application window having taken
        // the focus when it opened.
        await tour.Type("I carry my own lamp, and I am never late.");
        await tour.Save("canvas-ashram/apply");
        await Press(tour, "Send");
        await visit.Answered();
        await Press(tour, "Rankings");
        await visit.Painted();
        await tour.Save("canvas-ashram/rankings");
        await Press(tour, "My applications");
        await visit.Answered();
        await visit.Painted();
        await tour.Save("canvas-ashram/my-applications");
    }

    [Station(25, Ui = "canvas")]
    static async Task Founding_an_ashram_with_an_emblem_on_the_canvas(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.Arrange("level 30", "give Verida 5000", "give Dovoz 3000");
        Scenes.FindComponent<QelGuildBrowsePanel>()!.Toggle();
        await visit.Answered();
        await Press(tour, "Found your own");
        await tour.Seconds(1);
        await tour.Save("canvas-ashram/founding");
        await tour.Type("Night Herons");
        // Places count from zero among the children of each part: 14 is the fifteenth ground, 9
        // the tenth mark and 3 the fourth shade.
        foreach (var (part, place) in new[] { ("grounds", 14), ("marks", 9), ("shades", 3) })
            await tour.Click(Named("AshramFounding").Object.FindFirst(part)!.Children[place].Box!);
        await tour.Seconds(0.5);
        await tour.Save("canvas-ashram/founding-ready");
        await Press(tour, "Create");
        // The home panel opening is the sign that the founding went through; its pages can be
        // pressed only after that.
        await tour.Until(() => Home.IsOpen);
        await visit.Answered();
        await visit.Painted();
        await tour.Save("canvas-ashram/founded");
        await Press(tour, "Ashram emblem");
        await tour.Seconds(2);
        await tour.Save("canvas-ashram/emblem");
        await Press(tour, "Cancel");
        foreach (var page in (string[])["Exams", "Dungeon", "Shop", "Crafting"]) await Turn(tour, visit, page, "new-");
    }

    [Station(26, Ui = "canvas")]
    static async Task Giving_buying_and_crafting_in_the_canvas_ashram(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.Arrange("guild rank 0", "give Verida 20000", "give Moon Iron Ore 90", "give Lampwort 30", "give Ashram Silver 400");
        Scenes.FindComponent<QelGuildBrowsePanel>()!.Toggle();
        await visit.Answered();
        // Declared before the press on Ana, because her menu opens over other things and that
        // overlap is intended.
        tour.Meant(Flaw.Overlap, "menu");
        await Press(tour, "Ana");
        await tour.Save("canvas-ashram/member");
        await Press(tour, "Promote");
        await tour.Save("canvas-ashram/transfer");
        // Backs out of the transfer, so the steps that follow still run with the rank arranged at
        // the start.
        await Press(tour, "Cancel");

        await Press(tour, "Exams");
        await visit.Answered();
        await tour.Click(Home.GetInChildren<CanvasGuildTaskRow>()!.contribute);
        await tour.Seconds(0.4);
        await tour.Save("canvas-ashram/contribute");
        await Press(tour, "Contribute");
        await tour.Save("canvas-ashram/large-gift");
        // A gift this large is not sent by the button alone: the word has to be typed and
        // confirmed with Return.
        await tour.Type("give");
        await tour.Press(Key.Return);
        await visit.Answered();
        await tour.Seconds(0.3);
        await tour.Save("canvas-ashram/given");

        await Press(tour, "Shop");
        await visit.Answered();
        await tour.Click(Home.GetInChildren<CanvasGuildOffer>()!.buy);
        await tour.Seconds(0.4);
        // Selects what the field already holds so that typing replaces it. Without this, 25 typed
        // behind a 1 would ask for 125.
        await tour.Press(Key.A, Modifiers.Control);
        await tour.Type("25");
        await tour.Save("canvas-ashram/buy");
        await tour.Press(Key.Return);
        await visit.Answered();
        await visit.Painted();
        await tour.Save("canvas-ashram/bought");

        await Press(tour, "Crafting");
        await visit.Answered();
        await Press(tour, "+");
        // The caption carries the amount, so it can be found only if the press on "+" raised it to
        // 2. Finding the button checks the counter as well.
        await Press(tour, "Craft directly  ·  x2");
        await visit.Answered();
        await tour.Seconds(0.3);
        await tour.Save("canvas-ashram/crafted");
    }

    [Station(27, Ui = "canvas")]
    static async Task The_weekly_expedition_on_the_canvas(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        // A Saturday, on which the halls are open.
        visit.InRealm(static world => world.Clock.Calendar = new(2031, 5, 17, 12, 0, 0, DateTimeKind.Utc));
        await visit.Arrange("guild rank 0");
        Scenes.FindComponent<QelGuildBrowsePanel>()!.Toggle();
        await visit.Answered();
        await Press(tour, "Dungeon");
        await visit.Answered();
        string[] members = [.. GuildLineup.OnlineMembers.Take(9).Select(static member => member.name)];
        // Eight members are pressed into the lineup below. The warrior is the eighth of them, and
        // the other is the ninth, held back as a replacement, so at least nine members must be
        // online.
        var (warrior, other) = (members[7], members[8]);
        foreach (var member in members.Take(8)) await Press(tour, member);
        await tour.Save("canvas-ashram/lineup");

        // Sends a chosen member elsewhere after the lineup is made, so that the first launch is
        // refused.
        visit.InRealm(world => world.Try(world.FindPlayer(warrior)!, "go Qel_Vedid"));
        await Press(tour, "REVIEW MATCHUP  ·  8/16");
        await tour.Click(QelOverlay.Instance!.Root.Need("ov_cnf_yes"));
        await visit.Answered();
        await tour.Seconds(0.5);
        await tour.Save("canvas-ashram/refused");
        // Pressing a chosen name takes it out, and pressing a free one puts it in: 8 - 1 + 1 is 8
        // again, which is why the same 8/16 caption is pressed below.
        await Press(tour, warrior);
        await Press(tour, other);

        await Press(tour, "REVIEW MATCHUP  ·  8/16");
        await tour.Save("canvas-ashram/launch");
        await tour.Seconds(0.5);
        await tour.Click(QelOverlay.Instance!.Root.Need("ov_cnf_yes"));
        // The name alone is not enough, as the scene can be active before the world in it is ready
        // to be shown.
        await tour.Until(static () => Scenes.Active.Name.Contains("GuildZurorud") && GameWindow.IsWorldReady);
        await tour.Seconds(3);
        await tour.Save("canvas-ashram/expedition");
    }
}
