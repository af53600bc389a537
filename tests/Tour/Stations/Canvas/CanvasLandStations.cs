/*
 * Plays through land in the canvas interface: sharing, selling, enlarging, taxing, building,
 * moving and buying, and last the prompts for talk, loot and harvest. The land stations start with
 * GoTo, which brings the player to a plot, and then work the builder window through Press, which
 * finds a shown button by its caption. A press only asks for a change, so the stations mostly wait
 * on the state behind the window, such as Land or Pieces, before they go on. Questions in the
 * overlay are awaited before they are answered.
 */
using Qel;
using Selvane;
using static Tests.Visit;

/// <summary>Land and what is built on it, in the older interface.</summary>
static class CanvasLandStations
{
    /// <summary>
    /// Looked up on each use, so no window from an earlier visit is kept.
    /// </summary>
    static CanvasWorldBuilder Window => Scenes.FindComponent<CanvasWorldBuilder>()!;

    [Station(33, Ui = "canvas")]
    static async Task The_canvas_window_of_ones_own_land(Tour tour)
    {
        var visit = await GoTo(tour, "Lakeside");
        await visit.Try("give Meadow Deed");
        await tour.Save("canvas-land/prompts");
        Window.Show();
        await visit.Painted();
        await tour.Save("canvas-land/own");
        await Press(tour, "Limits");
        await tour.Save("canvas-land/limits");
        await Press(tour, "Share");
        Window.permissionPlayerName.Text = "Ana";
        await Press(tour, "Add");
        // Exactly one permission is expected after adding Ana and none after removing her, so the
        // plot has to start out unshared.
        await tour.Until(static () => Land.permissions.Count == 1);
        await visit.Painted();
        await tour.Save("canvas-land/shared");
        await Press(tour, "Remove");
        await tour.Until(static () => Land.permissions.Count == 0);
        await Press(tour, "Sell");
        await tour.Save("canvas-land/sale");
        await Press(tour, "Cancel");
        await Press(tour, "Enlarge");
        await tour.Until(() => Window.upgradePanel.Active);
        await visit.Painted();
        await tour.Save("canvas-land/enlarge");
        // Read before the click, since the wait below needs the old size. Read later, it could
        // already be the new one, and the wait would not end.
        var side = Land.sizeX;
        await tour.Click(Buttons(Window.upgradePanel).First());
        await tour.Seconds(1);
        await tour.Save("canvas-land/enlarged");
        await tour.Until(() => Land.sizeX > side);
        await Press(tour, "Pay tax");
        // The question has to be up before Agree can answer it.
        await tour.Until(static () => QelOverlay.IsAsking);
        await tour.Seconds(0.5);
        await tour.Save("canvas-land/tax");
        await visit.Agree();
        Scenes.FindComponent<CanvasPlayerClaimList>()!.Show();
        await visit.Painted();
        await tour.Save("canvas-land/claims");
    }

    [Station(33, Ui = "canvas")]
    static async Task A_lamp_post_is_built_and_improved_on_the_canvas(Tour tour)
    {
        var visit = await GoTo(tour, "Lakeside");
        Window.Show();
        await visit.Painted();
        var land = Land.loc;
        // A held view keeps the building spot in one place on the screen for the pointing and
        // clicking that follow, and two frames let it take effect.
        HeldView.Hold(land + new Vector3(-4, 5, -14), land + new Vector3(-6, 0, -4));
        await tour.Frames(2);
        await tour.Click(Rows().First(static row => row.nameText.Text == "Lamp Post"));
        await visit.PointInWorld(land + new Vector3(-5, 0, -4));
        await tour.Save("canvas-land/placing");
        // Counted before the placing: the wait below needs one post more than this, and the
        // station ends when the count is back at this number.
        var posts = Pieces("Lamp Post").Count;
        await visit.ClickInWorld(land + new Vector3(-5, 0, -4));
        await tour.Until(() => Pieces("Lamp Post").Count > posts);
        // TrueForAll is also true of an empty list, but the wait above has already seen the new
        // post.
        await tour.Until(static () => Pieces("Lamp Post").TrueForAll(static piece => piece.complete));
        // The highest id is taken as the newest piece, which tells this post from others that may
        // stand here already.
        var post = Pieces("Lamp Post").MaxBy(static piece => piece.id)!;

        await Press(tour, "Select");
        await visit.ClickInWorld(post.Object.Position + Vector3.Up);
        // The panel alone is not enough, as the slots below can only be filled once the first
        // requirement is showing.
        await tour.Until(() => Window.constructObjectPanel.Active && Window.requiredItems[0].Object.Active);
        Scenes.FindComponent<CanvasInventory>()!.Show();
        await visit.Painted();
        await tour.Save("canvas-land/needs");
        // ToArray settles which slots are to be filled before the first drag, so changes made by
        // the filling cannot disturb the loop.
        foreach (var slot in Window.requiredItems.Where(static slot => slot.Object.Active).ToArray()) await Fill(slot);
        await visit.Painted();
        await tour.Save("canvas-land/filled");
        await Press(tour, "Build");
        // The panel changes only when the building is done, so this wait has a limit of its own.
        await tour.Until(() => Window.editObjectPanel.Active, seconds: 30);
        await visit.Painted();
        await tour.Save("canvas-land/improved");
        await Press(tour, "Take apart");
        await tour.Until(() => Pieces("Lamp Post").Count == posts);

        // Drags by hand from the first inventory slot whose item has the template the requirement
        // asks for. Empty inventory slots do not match. The requirement must have its component
        // set, so only active ones are passed in.
        async Task Fill(CanvasBuildMaterialSlot slot)
        {
            await tour.PointAt(Scenes.FindComponents<CanvasInventorySlot>()
                .First(place => place.CurrentItem?.templateId == slot.component!.templateId), InputKind.PointerDown);
            await tour.Point(InputKind.PointerMove, Visitor.PlaceOf(slot) + new Vector2(14, -14));
            await tour.PointAt(slot, InputKind.PointerUp);
        }
    }

    [Station(33, Ui = "canvas")]
    static async Task Land_for_sale_on_the_canvas(Tour tour)
    {
        // The plot is not made the player's own, so that the window offers it for sale.
        var visit = await GoTo(tour, "Reed Bank", own: false);
        Window.Show();
        await visit.Painted();
        await tour.Save("canvas-land/for-sale");
        await Press(tour, "Buy");
        await tour.Until(static () => QelOverlay.IsAsking);
        await tour.Seconds(0.5);
        await tour.Save("canvas-land/buy-question");
        await visit.Agree();
        await tour.Until(static () => Land.playerOwned);
        await Press(tour, "Delete");
        await tour.Until(static () => QelOverlay.IsAsking);
        await visit.Agree();
        // The bought land has to be gone before new land is laid out in its stead.
        await tour.Until(static () => Builder.activeClaim is null);
        await visit.Arrange("admin 5");
        Window.Show();
        await visit.Painted();
        await tour.Save("canvas-land/nobodys");
        await Press(tour, "Lay out land here");
        await tour.Save("canvas-land/new-claim");
        // The first field in the panel is taken for the name, so a field put before it in the
        // layout would receive the text instead.
        Window.createClaimPanel.GetInChildren<CanvasField>()!.Text = "Heron Hill";
        Window.newClaimType.Value = 1;
        Window.taxAmount.Text = "20";
        Window.taxInterval.Text = "48";
        Window.timeWindowToPayTax.Text = "12";
        await Press(tour, "Create");
        // The name and tax must come back in the active claim, which shows that the form's values
        // were taken over and not merely that the panel closed.
        await tour.Until(static () => Builder.activeClaim is { name: "Heron Hill", taxAmount: 20 });
        await visit.Painted();
        await tour.Save("canvas-land/laid-out");
        await Press(tour, "Sell");
        await Press(tour, "Save");
        await tour.Until(static () => Land.forSale);
        await visit.Painted();
        await tour.Save("canvas-land/offered");
    }

    [Station(33, Ui = "canvas")]
    static async Task A_wall_is_moved_from_the_canvas_window(Tour tour)
    {
        var visit = await GoTo(tour, "Lakeside");
        // The pieces must have arrived before any is looked up. Otherwise Single could throw for
        // want of the door wall, and the count taken later could still be growing.
        await tour.Until(static () => Land.claimObjects.Count >= 13);
        Vector3 land = Land.loc, roof = land + new Vector3(2.1f, 3.4f, -0.1f);
        // Nobody works at a piece from afar.
        await tour.Hold(Key.W, 0.6);
        Window.Show();
        await visit.Painted();
        HeldView.Hold(land + new Vector3(2, 5, -12), land + new Vector3(-3, 1, -1));
        await tour.Frames(2);
        var wall = Pieces("Door Wall").Single();
        // Noted before anything moves, because Move finds the wall by it. After the no, the wall
        // has to be back here before the second try, or that click would miss it.
        var place = wall.Object.Position;
        await Move();
        await tour.Save("canvas-land/move-question");
        await visit.Decline();
        await tour.Until(() => wall.Object.Position == place);
        await Move();
        await visit.Agree();
        await tour.Until(static () => Pieces("Roof").Count == 1);
        await tour.Seconds(6);
        await tour.Save("canvas-land/moved");

        // The house does not fall with one click.
        var standing = Land.claimObjects.Count;
        await Press(tour, "Select");
        await visit.ClickInWorld(land + new Vector3(-3, 0.15f, -2));
        await tour.Until(static () => Window.editObjectPanel.Active);
        await Press(tour, "Take apart");
        await tour.Until(static () => QelOverlay.IsAsking);
        await tour.Seconds(0.5);
        await tour.Save("canvas-land/delete-question");
        await visit.Decline();
        // The count is checked only after this, since a check straight after the no could pass
        // before anything had been removed.
        await visit.Answered();
        if (Land.claimObjects.Count != standing) throw new InvalidOperationException("Something has been taken apart after a no.");

        // Selects the wall at its first place, asks to set it down at the roof point and returns
        // with the question still open. The caller then declines or agrees.
        async Task Move()
        {
            await Press(tour, "Select");
            await visit.ClickInWorld(place + new Vector3(-1.4f, 1.2f, 0));
            await tour.Until(static () => Window.editObjectPanel.Active);
            await Press(tour, "Move");
            await visit.ClickInWorld(roof);
            await tour.Until(static () => QelOverlay.IsAsking);
            await tour.Seconds(0.5);
        }
    }

    [Station(33, Ui = "canvas")]
    static async Task Talk_loot_and_harvest_by_holding_the_key(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Prepare = static world => world.Inhabit<Realm.Workshops>() });
        await visit.Summon("Ysme", new(1.2f, 0, 2));
        await tour.Seconds(1);
        // The hold is not awaited yet, so that the prompt can be pictured while the key is still
        // down. Awaiting it afterwards lets the 0.6 seconds run out before the talk is expected.
        var held = tour.Hold(Key.T, 0.6);
        await tour.Seconds(0.12);
        await tour.Save("canvas-land/prompt-talk");
        await held;
        await tour.Until(static () => Talk.IsOpen);
        Talk.Hide();

        // Ten units away from Ysme, so that the next prompt is about the foe and not about her.
        await visit.StandAt(visit.Player.Position + new Vector3(0, 0, -10));
        var foe = await visit.Summon("Stonewarden", new(0, 0, 2));
        await tour.Seconds(1);
        await tour.Save("canvas-land/prompt-foe");
        await visit.Slay(foe);
        // The body can be looted only once this property is set, so the key is not held before.
        await tour.Until(() => foe.CheckBooleanProperty("lootable"));
        // What is pointed at goes before the vein that is nearer.
        await visit.PointInWorld(foe.Position + Vector3.Up);
        await tour.Seconds(2);
        await tour.Save("canvas-land/prompt-loot");
        await tour.Hold(Key.T, 0.6);
        await tour.Until(static () => Scenes.FindComponent<CanvasLootList>()!.IsOpen);
        Scenes.FindComponent<CanvasLootList>()!.Hide();

        // Measured from where the player stands now, after the move above. With no node in the
        // scene MinBy gives null, and the next line throws.
        var vein = Scenes.FindComponents<ResourceNode>().MinBy(vein => Vector3.Distance(vein.Object.Position, visit.Player.Position))!;
        await visit.PointInWorld(vein.Object.Position + Vector3.Up / 2);
        await tour.Seconds(2);
        await tour.Save("canvas-land/prompt-harvest");
        await tour.Hold(Key.T, 0.6);
        await tour.Seconds(1);
        await tour.Save("canvas-land/harvesting");
    }

    static async Task<Visit> GoTo(Tour tour, string plot, bool own = true)
    {
        var visit = await tour.EnterWorld();
        await visit.MoveTo(plot, own);
        return visit;
    }

    /// <summary>
    /// Hidden rows are left out, so a click cannot be aimed at a row that is not on the screen.
    /// </summary>
    static IEnumerable<CanvasBuildObject> Rows() => Window.Object.GetAllInChildren<CanvasBuildObject>().Where(static row => row.Box.IsShown);

    static IEnumerable<CanvasButton> Buttons(SceneObject within) =>
        within.GetAllInChildren<CanvasButton>().Where(static button => button.Box.IsShown);

    /// <summary>
    /// Clicks the first shown button of the builder window that has a label with exactly this
    /// caption. Hidden buttons are left out, so the same word on a closed panel does no harm. If
    /// two shown buttons share a caption, their order decides. The short wait gives the window time
    /// to follow.
    /// </summary>
    static async Task Press(Tour tour, string caption)
    {
        await tour.Click(Buttons(Window.Object).First(button => button.Object.GetAllInChildren<CanvasLabel>().Any(label => label.Text == caption)));
        await tour.Seconds(0.3);
    }
}
