/*
 * Builds, moves and damages pieces on the visitor's land the way a player would, and saves a
 * picture at each stage. Every station starts with GoHome, which returns only when the land's
 * objects have loaded, and then aims at points given as offsets from Land.loc. Those offsets fit
 * the homestead as it stands at Home, so a changed layout there shifts what the pointer hits.
 * After a click, the stations wait on the state of the pieces themselves and not on the click,
 * because placing, rising and falling take time.
 */
using Qel;
using Selvane;
using static Tests.Visit;

/// <summary>What players build on their land.</summary>
static class BuildingStations
{
    const string Home = "Lakeside";

    [Station]
    static async Task A_homestead_in_the_meadow(Tour tour)
    {
        var visit = await GoHome(tour);
        await tour.SaveFrom("building/homestead", Land.loc + new Vector3(-7, 4, -13), Land.loc + Vector3.Up);
        Builder.ShowClaims = true;
        await tour.SaveFrom("building/boundary", Land.loc + new Vector3(-24, 12, -26), Land.loc);
        await visit.Try("hour 21");
        await tour.SaveFrom("building/inside", Land.loc + new Vector3(-3, 1.9f, 1.2f), Land.loc + new Vector3(2, 1.4f, -1));
    }

    [Station]
    static async Task A_room_is_added_by_hand(Tour tour)
    {
        var visit = await GoHome(tour);
        var land = Land.loc;
        var hand = WorldBuilderInterface.Instance!;
        // Camera place and target are kept as a pair, because the view moves close for the lamps
        // and is put back from this pair before the door is used.
        var outside = (land + new Vector3(10, 6, -12), land + new Vector3(6, 0.5f, 0));
        var view = HeldView.Hold(outside.Item1, outside.Item2);
        await tour.Frames(2);

        await visit.TakeInHand("Foundation");
        await visit.PointInWorld(land + new Vector3(6.3f, 0, -0.4f));
        await tour.Save("building/placing-allowed");
        // Both placing pictures come from pointing alone. Nothing is set until Set clicks, and it
        // goes back to the first, allowed point at x + 6.3.
        await visit.PointInWorld(land + new Vector3(3, 0.3f, -3.2f));
        await tour.Save("building/placing-refused");
        await Set("Foundation", land + new Vector3(6.3f, 0, -0.4f), rising: "building/rising");
        await visit.TakeInHand("Wall");
        await Set("Wall", land + new Vector3(6.1f, 0.3f, 1.7f));
        await visit.TakeInHand("Door Wall");
        await Set("Door Wall", land + new Vector3(6.1f, 0.3f, -1.7f));
        await visit.TakeInHand("Roof");
        await Set("Roof", land + new Vector3(6.1f, 3.1f, -2));
        await tour.Save("building/room");

        await visit.TakeInHand("Wall Lamp");
        await Set("Wall Lamp", land + new Vector3(7.4f, 2.1f, -2.15f));
        visit.InRealm(world =>
        {
            for (var i = 0; i < 10; i++) world.Get<Realm.Skills>().Practise(visit.Guest, world.Book.Find("skills", "Smithing")!);
        });
        // Brings the view near the next click: the lamp goes to (5.8, 3.1, -0.35), less than half
        // a unit from the point looked at.
        view.From = land + new Vector3(7.6f, 1, 1.4f);
        view.At = land + new Vector3(5.4f, 2.9f, -0.6f);
        await tour.Frames(2);
        await visit.TakeInHand("Hanging Lamp");
        await Set("Hanging Lamp", land + new Vector3(5.8f, 3.1f, -0.35f));
        await tour.Save("building/lamps");
        (view.From, view.At) = outside;
        await tour.Frames(2);

        // The homestead has a Door Wall of its own, so two stand here. The new one was set at x +
        // 6.1, and the greatest X tells it from the old one.
        var door = Pieces("Door Wall").MaxBy(static piece => piece.Object.Position.X)!;
        visit.InRealm(world => world.SetDown(visit.Guest, new(land.X + 5, land.Y, land.Z - 4.5f)));
        await visit.Answered();
        await visit.ClickInWorld(door.Object.Position + Vector3.Up);
        await tour.Until(() => door.currentState == "DoorOpen");
        await tour.Seconds(1);
        await tour.Save("building/door-open");

        // Sets the piece that TakeInHand has already put in hand. The count must be read before
        // the click: with one Door Wall standing, the wait ends at two, but a count read later
        // could include the new piece and the wait would never be met.
        async Task Set(string building, Vector3 place, string? rising = null)
        {
            var count = Pieces(building).Count;
            await visit.ClickInWorld(place);
            // A reticle that is still there after the click is recorded in a picture, which helps
            // to explain a wait that then fails. It does not stop the method.
            if (hand.currentReticle is not null) await tour.Save($"building/not-set-{building}");
            await tour.Until(() => Pieces(building).Count > count);
            if (rising is not null)
            {
                await tour.Seconds(1.5);
                await tour.Save(rising);
            }
            // Looks at every piece of this name, not just the new one. TrueForAll is also true for
            // an empty list, so the wait for a higher count has to come first.
            await tour.Until(() => Pieces(building).TrueForAll(static piece => piece.complete));
        }
    }

    [Station]
    static async Task A_wall_is_moved_with_what_hangs_on_it(Tour tour)
    {
        var visit = await GoHome(tour);
        var land = Land.loc;
        var hand = WorldBuilderInterface.Instance!;
        HeldView.Hold(land + new Vector3(-9, 5, -12), land + new Vector3(0, 1, -1));
        // Single throws unless exactly one Door Wall stands, so this station needs the homestead
        // without additions.
        var wall = Pieces("Door Wall").Single();
        var place = wall.Object.Position;

        Vector3 grass = land + new Vector3(-6, 0, -5), roof = land + new Vector3(2.1f, 3.4f, -0.1f);
        await Move(grass);
        await tour.Save("building/move-refused");
        await visit.ClickInWorld(grass, button: 1);
        await tour.Until(() => wall.Object.Position == place);

        await Ask();
        await tour.Save("building/move-question");
        await visit.Decline();
        await tour.Until(() => wall.Object.Position == place);
        // Declining put the wall back, so the question has to be brought up again by a whole new
        // move before it can be agreed to.
        await Ask();
        await visit.Agree();
        // The drop to one Roof marks the start of the collapse. It works as a signal only because
        // more than one stands beforehand.
        await tour.Until(() => Pieces("Roof").Count == 1);
        await tour.Seconds(0.6);
        await tour.Save("building/falling");
        await tour.Seconds(5);
        await tour.Save("building/moved");

        async Task Ask()
        {
            await Move(roof);
            await visit.ClickInWorld(roof);
            await tour.Until(() => QelOverlay.IsAsking);
            await tour.Seconds(0.5);
        }

        // Starts the move and points, but does not click, so the move stays open for the caller to
        // refuse, cancel or confirm.
        async Task Move(Vector3 to)
        {
            Builder.SelectedObject = wall;
            hand.StartMove(wall);
            await visit.PointInWorld(to);
        }
    }

    [Station]
    static async Task A_lamp_post_from_its_plans(Tour tour)
    {
        var visit = await GoHome(tour);
        await visit.OpenBags();
        await visit.Choose(visit.Cell("Lamp Post Plans"), "USE");
        await tour.Until(() => WorldBuilderInterface.Instance!.ItemBeingPlaced() is not null);
        var place = Land.loc + new Vector3(-7, 0, -4);
        await visit.PointInWorld(place);
        await tour.Seconds(0.5);
        await tour.Save("building/plans");
        var posts = Pieces("Lamp Post").Count;
        await visit.ClickInWorld(place);
        await tour.Until(() => Pieces("Lamp Post").Count > posts);
        await tour.Seconds(2);
        await tour.Save("building/lamp-post-rising");
        var post = Pieces("Lamp Post").MaxBy(static piece => piece.id)!;
        await tour.Until(() => Pieces("Lamp Post").TrueForAll(static piece => piece.complete));
        post = Pieces("Lamp Post").MaxBy(static piece => piece.id)!;
        await visit.Try("claim hurt 60");
        await tour.Seconds(2);
        await tour.Save("building/hurt");
    }

    static async Task<Visit> GoHome(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.MoveTo(Home);
        await visit.Try("hour 17");
        await tour.Until(() => Land.claimObjects.Count >= 13);
        return visit;
    }
}
