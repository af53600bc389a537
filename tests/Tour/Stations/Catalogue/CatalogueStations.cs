/*
 * Opens the catalogued windows from their dock and saves each empty, filled or with a dialog, and
 * also draws a set of item cells. Stations start with EnterWithDock, and Click then finds elements
 * by name in the host's document. State is changed through Visit, and Answered is awaited so that
 * the client has caught up before a picture is taken.
 */
using Qel;
using Selvane;
using static Qel.QelWindowCatalog;

/// <summary>The catalogued windows, reached through their dock, and the cells that they show items in.</summary>
static class CatalogueStations
{
    const int KarmaOrb = 508618;

    /// <summary>
    /// Usable only once the world is entered and the system exists, which EnterWithDock waits for.
    /// </summary>
    static QelWindowSystem Host => QelWindowSystem.Instance!;

    [Station(Touch = true)]
    static async Task The_dock_and_two_windows(Tour tour)
    {
        var visit = await EnterWithDock(tour);
        // The level is set to 0 in the realm, so that the first picture shows the dock as an
        // ordinary player has it.
        visit.InRealm(_ => visit.Guest.Set("adminLevel", 0));
        await visit.Answered();
        await Click(tour, $"dock:{Vellumar}");
        await tour.Save("catalogue/dock-player");

        // Level 3 comes before the clicks below, since the dock entries they need may depend on
        // it.
        await visit.Try("admin 3");
        await visit.Answered();
        await Click(tour, $"dock:{Merchant}");
        await Click(tour, $"dock:{Vellumar}");
        await Click(tour, $"dock:{PatronsSeal}");
        await tour.Save("catalogue/dock-admin-two-windows");
    }

    [Station(Touch = true)]
    static async Task Vaults_and_vessel(Tour tour)
    {
        var visit = await EnterWithDock(tour);
        await ShowBoth("empty");
        // Helm and cuirass are put on before "wear 85", boots and sword after it, so the filled
        // picture shows worn pieces beside fresh ones.
        await visit.Outfit("Helm of the Lamplit Watch", "Cuirass of the Lamplit Watch");
        await visit.Try("wear 85");
        await visit.Outfit("Boots of the Long Road", "Nightwarden");
        await ShowBoth("filled");

        // Escape closes each window again, so that the next click on the dock opens one instead of
        // meeting the last.
        async Task ShowBoth(string state)
        {
            foreach (var id in (string[])[Cargo, Vessel])
            {
                await Click(tour, $"dock:{id}");
                await visit.Answered();
                await tour.Seconds(0.5);
                await tour.Save($"catalogue/{id}-{state}");
                await tour.Press(Key.Escape);
            }
        }
    }

    [Station(Touch = true)]
    static async Task A_window_without_data(Tour tour)
    {
        await EnterWithDock(tour);
        // The order matters: the dock opens the window, the row is chosen, and only then is there
        // something to act on.
        foreach (var name in (string[])[$"dock:{PlayerShop}", "row:second", "act:openstall"]) await Click(tour, name);
        await tour.Save("catalogue/skeleton");
        foreach (var name in (string[])["tab:page:history", "open:about"]) await Click(tour, name);
        await tour.Save("catalogue/skeleton-dialog");
    }

    [Station(Touch = true)]
    static async Task The_list_windows(Tour tour)
    {
        var visit = await EnterWithDock(tour);
        string[] lists = [AshramHall, Fellowship, Chronicle, QelWindowCatalog.Dialogue];
        // This round must come before anything is arranged, because the same windows are shown
        // filled further down.
        foreach (var id in lists) await Show(id, "empty");

        await visit.Befriend("Ana", "Belan", "Chiro");
        await visit.Try("as Ana recruit");
        await visit.Agree();
        await visit.Try("as Chiro offline");
        await visit.Track("Lionheart");
        // "quest done" falls between the two calls of Track, so it finds Lionheart tracked but not
        // yet the two quests that follow.
        await visit.Try("quest done");
        await visit.Track("A Light for the Ford", "Warden of the Shore");
        await visit.Address("Tollan");
        await tour.Press(Key.Alpha1);
        // The talk has to come to rest before Escape, so that its lines are there for the dialogue
        // window to show.
        await visit.DialogueAtRest();
        await tour.Press(Key.Escape);
        await tour.Seconds(1);
        foreach (var id in lists) await Show(id, "filled");
        await Show(QelWindowCatalog.Arena, "filled");

        Host.Open(QelWindowCatalog.Arena);
        // An empty arena list is fed to the client as a message, which replaces the filled one
        // already pictured.
        await visit.Hear("Arena_List", new() { ["numArena"] = 0 });
        await tour.Save($"catalogue/{QelWindowCatalog.Arena}-empty");

        async Task Show(string id, string state)
        {
            await Click(tour, $"dock:{id}");
            await visit.Answered();
            await tour.Seconds(0.3);
            await tour.Save($"catalogue/{id}-{state}");
            await tour.Press(Key.Escape);
        }
    }

    [Station(Touch = true)]
    static async Task Item_cells(Tour tour)
    {
        var visit = await EnterWithDock(tour);
        await visit.Answered();
        var view = Host.Open(Cargo)!;
        await visit.Answered();
        // Nine items cover the cases a cell must draw: five qualities, one without a template id,
        // a count of 1250, an orb with a count, and a blade at 20 of 100 durability.
        SelvaneInventoryItem[] items =
        [
            .. ((int[])[1, 8, 3, 5, 17]).Select(quality => Tests.Visit.Piece("Nightwarden", sword => sword.quality = quality)),
            new() { name = "Iron Sword", quality = 3 },
            Tests.Visit.Piece("Small Amrita", potions => potions.count = 1250),
            new() { name = "Karma Orb", templateId = KarmaOrb, quality = 5, count = 125 },
            Tests.Visit.Piece("Reedcutter", sword => (sword.durability, sword.maxDurability) = (20, 100)),
        ];
        await visit.Answered();
        // Writes straight into the bag area of the open window, in place of what the vault itself
        // would show.
        QelItemSlot.Fill(view.Q("BagMirror"), items, 12, 112);
        // The icons would have the window fill itself again.
        Host.Get<QelVaultsBinder>()!.Enabled = false;
        await visit.Answered();
        await tour.Seconds(0.5);
        await tour.Save("catalogue/item-cells");
    }

    static async Task<Tests.Visit> EnterWithDock(Tour tour)
    {
        var visit = await tour.EnterWorld();
        // The dock's key is pressed only once the window system is displayed, since a press before
        // that could be lost.
        await tour.Until(() => QelWindowSystem.IsDisplayed);
        await tour.Press(Key.F9);
        await tour.Frames(2);
        Tests.Visit.DoWithoutTheVault();
        return visit;
    }

    static async Task Click(Tour tour, string name)
    {
        // Looks the element up at each call, as windows may have rebuilt their content. Two frames
        // then pass for the click to take effect.
        await tour.Click(Host.Get<Document>()!.Root!.Need(name));
        await tour.Frames(2);
    }
}
