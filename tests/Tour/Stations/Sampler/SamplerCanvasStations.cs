/*
 * Works the canvas pieces with clicks, drags and typing, and saves a picture after each group of
 * steps. Two stations run on the bare sampler scene; the third enters the game world, as its
 * button moves a real player. Put supplies the quest table and the canvas for the first and the
 * third, while the controls station makes another canvas that needs no table.
 */
using Qel;
using Selvane;

/// <summary>The components that a canvas scene can carry, each worked by the pointer.</summary>
static class SamplerCanvasStations
{
    /// <summary>
    /// Six columns to a row. The rows are uneven on purpose of the test data: one has only two
    /// fields, and the chain column differs in case (BeginnersQuest, beginnersquest) and carries a
    /// trailing space in "MainQuest ", so keep these when editing.
    /// </summary>
    const string Quests = """
        id,name,level,instructions,chain,giver
        1,The Dark Ford,1,Carry oil to the lamp at the ford.,BeginnersQuest,Isha
        2,A Wet Welcome,2,Drive the crabs off the steps.,beginnersquest,Vanu
        3,The Silent Bells,5,Ring the three bells of the ruin.,MainQuest ,Isha
        broken line, with too little
        4,Feathers for Mira,8,Bring seven heron feathers to the pier.,WorldQuest,Mira
        5,Keeper of Lamps,12,Light every lamp of the causeway in one night.,TitleQuest,Isha
        """;

    /// <summary>
    /// The table is added to the resources first, so that it can be found as soon as the canvas is
    /// made.
    /// </summary>
    static SceneObject Put()
    {
        Resources.Add("quests", Quests);
        return CanvasKitStations.Make("sampler-canvas");
    }

    [Station(Scene = SamplerScene.Name, With = typeof(SamplerScene))]
    static async Task Canvas_pieces_are_worked_by_the_pointer(Tour tour)
    {
        var canvas = Put();
        // Searches the canvas afresh at each call, so a piece that was rebuilt by an earlier click
        // is still found; a missing name throws.
        CanvasBox Named(string name) => canvas.FindFirst(name)!.Box!;
        await tour.Seconds(0.5);
        await tour.Click(Named("Open First steps"));
        await tour.Click(Named("Open The lamp"));
        await tour.Click(Named("Open First steps"));
        await tour.Click(Named("Open First steps"));
        await tour.Click(Named("Next page"));
        await tour.Seconds(0.8);
        await tour.Save("sampler-canvas");

        // The drag starts at the pager's place and ends 150 to the left of it, so a pager at x =
        // 400 is let go at 250.
        var pager = Visitor.PlaceOf(Named("Pager"));
        await tour.Drag(pager, pager - new Vector2(150, 0));
        await tour.Click(Named("Pray"));
        await tour.Click(Named("Hint"));
        await tour.Click(Named("Word"));
        // Typing follows the click on Word, and Burn is clicked only once the text is in.
        await tour.Type("DEL#ETE");
        await tour.Click(Named("Burn"));
        // Set by code and not by the pointer, so the picture shows the well at 0.7.
        Named("Well").Get<CanvasPicture>()!.FillAmount = 0.7f;
        await tour.Seconds(0.3);
        await tour.Save("sampler-canvas-worked");

        await tour.Seconds(3);
        await tour.Click(Named("Open menu"));
        await tour.Save("sampler-canvas-menu");
        await tour.Click(Named("Close menu"));
        await tour.Save("sampler-canvas-menu-closed");
    }

    [Station(Scene = SamplerScene.Name, With = typeof(SamplerScene))]
    static async Task Switches_and_selectors_are_worked_by_the_pointer(Tour tour)
    {
        new SceneObject("FrameRate").Add<FrameRateManager>();
        var canvas = CanvasKitStations.Make("sampler-controls");
        await tour.Seconds(0.5);
        await tour.Save("sampler-controls");
        // Clicked strictly in this order; "Next thing" stands twice to step the selector two
        // times.
        foreach (var name in (string[])["120", "Switch set", "Next thing", "Next thing", "Modest", "Picture"])
            await tour.Click(canvas.FindFirst(name)!.Box!);
        await tour.Seconds(0.5);
        await tour.Save("sampler-controls-worked");
    }

    [Station]
    static async Task A_canvas_button_takes_the_traveller_along(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Settle();
        var canvas = Put();
        foreach (var other in (string[])["Guide", "HUD"]) canvas.FindFirst(other)!.Active = false;
        var travel = canvas.FindFirst("Travel")!;
        await tour.Seconds(0.5);
        // Taken before the click, because the arrival below is measured from here.
        var from = visit.Player.Position;
        await tour.Click(travel.Box!);
        await tour.Seconds(0.5);
        await tour.Save("sampler-travel-asks");
        await tour.Click(QelOverlay.Instance!.Root.Need("ov_cnf_yes"));
        // The player is read anew at each check and may be null on the way; only a player more
        // than 5 from the start ends the wait.
        await tour.Until(() => visit.World.Player is { } player && Vector3.Distance(player.Position, from) > 5);
        canvas.Destroy();
        await tour.Seconds(1.5);
        await tour.Save("sampler-travelled");
    }
}
