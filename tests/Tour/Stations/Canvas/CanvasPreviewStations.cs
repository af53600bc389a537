/*
 * Opens canvas windows that it builds itself from layout templates, works their buttons and saves
 * pictures. Open makes a whole window under "CanvasWindows" and shows it, while the pet station
 * places single parts with its own Put. The pet's data come from PetRehearsal, and the offer frame
 * is parsed from markup written here.
 */
using Selvane;

/// <summary>Windows that no set-up has, since they only show how something could look.</summary>
static class CanvasPreviewStations
{
    /// <summary>
    /// The component T must sit on the root of the layout, because Get is asked of the made object
    /// itself and not of its children. A missing layout or component makes the station fail at
    /// once.
    /// </summary>
    static T Open<T>(string layout) where T : CanvasWindowBase
    {
        var window = Resources.Load<Template>(layout)!.Make(Scenes.Find("CanvasWindows")).Get<T>()!;
        window.Show();
        return window;
    }

    [Station(90, Ui = "canvas")]
    static async Task A_look_ahead_at_the_dungeons(Tour tour)
    {
        await tour.EnterWorld();
        var panel = Open<QelDungeonPanel>("canvas/travel/dungeon-preview");
        await tour.Seconds(0.5);
        // Cards count from zero, so this is the third one, and the second follows below.
        await tour.Click(panel.vudedCards[2].FindFirst("CTA")!.Box!);
        await tour.Save("canvas-dungeons");
        await tour.Click(panel.vudedCards[1].FindFirst("CTA")!.Box!);
        await tour.Save("canvas-dungeons-lobby");
    }

    [Station(91, Ui = "canvas")]
    static async Task A_mock_up_of_the_map_directory(Tour tour)
    {
        await tour.EnterWorld();
        var directory = Open<QelMapDirectoryMockup>("canvas/maps/directory-mockup");
        await tour.Seconds(0.5);
        await tour.Click(directory.actionButton!);
        await tour.Seconds(1);
        await tour.Save("canvas-directory-mockup");
    }

    [Station(92, Ui = "canvas")]
    static async Task Recipes_and_the_grid_in_one_canvas_window(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        var panel = Open<CanvasCraftingPanel>("canvas/crafting/workshop");
        await visit.Painted();
        // The recipes are read only after Painted, when the panel has had time to fill.
        await tour.Click(panel.Recipes.First());
        await tour.Save("canvas-workshop");
    }

    [Station(92, Ui = "canvas")]
    static async Task The_canvas_panel_of_a_worn_pet(Tour tour)
    {
        await tour.EnterWorld();
        var canvas = Scenes.Find("CanvasWindows");
        // Unlike Open, this also finds T further down in the layout and on inactive objects, and
        // it does not call Show. The position is set because several parts share the canvas and
        // would otherwise lie where their layouts put them.
        T Put<T>(string layout, Vector2 at) where T : CanvasPart
        {
            var made = Resources.Load<Template>(layout)!.Make(canvas);
            made.Box!.AnchoredPosition = at;
            return made.GetInChildren<T>(inactive: true)!;
        }
        var panel = Put<QelPetPanelView>("canvas/pets/panel", new(-300, 60));
        // The constructor binds both parts and renders the panel without a pet, which is what the
        // picture "none" shows. Begin brings in the pet afterwards.
        var pet = new PetRehearsal(panel, Put<QelPetSkillHudSlot>("canvas/pets/hud-slot", new(100, 60)));
        Put<PetArtifactToggleButton>("canvas/pets/channel", new(400, 60));
        await tour.Seconds(0.5);
        await tour.Save("canvas-pet/none");
        pet.Begin();
        await tour.Seconds(0.3);
        await tour.Save("canvas-pet/alive");
        // Each click on feed is meant to move the rehearsal one life state on, so these names must
        // keep the order of the states. The pet starts alive, and after three clicks it is dead.
        foreach (var state in (string[])["hungry", "starving", "dead"])
        {
            await tour.Click(panel.feedButton!);
            await tour.Save($"canvas-pet/{state}");
        }
        // Reviving has to follow the dead state, and the food comes after it, so the picture shows
        // a pet both revived and fed.
        await tour.Click(panel.reviveButton!);
        await tour.Click(panel.foodButtons[1].button);
        await tour.Save("canvas-pet/revived");
    }

    [Station(92, Ui = "canvas")]
    static async Task Every_achievement_on_one_canvas_page(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.Arrange("title First Blood");
        var page = Resources.Load<Template>("canvas/titles/all")!.Make(Scenes.Find("CanvasWindows")).Get<CanvasTitlePanel>()!;
        // The slots arrive some time after the page is made; without this wait the picture could
        // show an empty page.
        await tour.Until(() => page.Slots.Any());
        await visit.Painted();
        await tour.Save("canvas-all-titles");
    }

    [Station(92, Ui = "canvas")]
    static async Task A_look_ahead_at_the_dailies(Tour tour)
    {
        var visit = await tour.EnterWorld();
        var panel = Open<QelDailyPanel>("canvas/dailies/preview");
        await tour.Seconds(0.5);
        await tour.Click(panel.missionRows[1].claim);
        await tour.Save("canvas-dailies/tasks");
        await tour.Click(panel.Object.FindFirst("month")!.Box!);
        await tour.Save("canvas-dailies/month");
        await tour.Click(panel.Object.FindFirst("wheel tab")!.Box!);
        panel.SpinClicked();
        // The pause lets the wheel turn before the picture is taken.
        await tour.Seconds(3.5);
        await visit.Painted();
        await tour.Save("canvas-dailies/wheel");
    }

    [Station(93, Ui = "canvas")]
    static async Task An_offer_and_a_button_for_administrators(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("give Moth Dagger", "admin 4");
        // The frame holds an item cell with a tooltip and a button under a visibility controller.
        // The names "offer" and "office" are what the lines below search for.
        var frame = CanvasLayouts.Parse("""
            <CanvasLayout sheets="kit">
              <Frame width="360">
                <Caption text="Offers"/>
                <ItemCell name="offer"><CanvasButton/><OfferTooltip/></ItemCell>
                <Button name="office" text="Administration"><AdminButtonVisibilityController/></Button>
              </Frame>
            </CanvasLayout>
            """).Make(Scenes.Find("CanvasWindows"));
        // The tooltip gets its item by hand, since no shop fills this cell. The dagger must
        // therefore have been given above.
        frame.GetInChildren<OfferTooltip>()!.item = visit.Carried("Moth Dagger");
        await visit.Painted();
        await tour.Click(frame.FindFirst("offer")!.Box!);
        await tour.Save("canvas-offer");
        await visit.Arrange("admin 5");
        // The button turns active only after the level rises from 4 to 5, and this wait fails if
        // it does not.
        await tour.Until(() => frame.FindFirst("office")!.Active);
        await tour.Save("canvas-offer-administrator");
    }
}
