/*
 * Covers claims of land and the pieces built on them, from the raw messages of the realm to clicks
 * in the scene. Some tests send claim_data or claim_object_bulk by hand and read what Builder made
 * of it. Others move to a furnished claim, wait until its pieces have been made, and then place,
 * move or click them with camera and pointer. The plan in the player's hand lives in
 * WorldBuilderInterface as currentReticle, and several tests check that it is there, or gone, at
 * the right time. The waits matter, because pieces arrive some time after their claim.
 */
using Qel;
using Selvane;
using static Tests.Visit;

namespace Tests.Building;

/// <summary>Land, and what the player builds on it.</summary>
public class BuildingTests
{
    const string Home = "Lakeside";
    const int RainOfSparks = 220562;

    static WorldBuilderInterface Hand => WorldBuilderInterface.Instance!;

    /// <summary>
    /// Builds a complete claim_data message, which the pairs in own then replace or extend. Cost
    /// and currency aren't among the defaults, so a call that leaves them out tests that the client
    /// keeps the old ones.
    /// </summary>
    static Realm.Properties Plot(int id, params (string Key, object? Value)[] own)
    {
        Realm.Properties facts = new()
        {
            ["claimID"] = id, ["claimName"] = "Hill", ["ownerName"] = "Ann", ["claimSizeX"] = 31, ["claimSizeZ"] = 20,
            ["claimLoc"] = new Realm.Place(100, 0, 50),
            ["stance"] = 0, ["claimType"] = 1, ["forSale"] = false, ["purchaseItemReq"] = -1, ["myClaim"] = true, ["permissionLevel"] = 6,
            ["permissionCount"] = 0, ["taxTime"] = 0L, ["taxAmount"] = 5L, ["taxInterval"] = 24L, ["taxPeriodPay"] = 6L, ["taxCurrency"] = 1,
            ["limitnum"] = 0, ["climitnum"] = 0,
        };
        foreach (var (key, value) in own) facts[key] = value;
        return facts;
    }

    [Fact]
    public void A_claim_keeps_its_last_price_and_tax_and_takes_every_size() => ToTheYard(async visit =>
    {
        await visit.BeTold("claim_data", Plot(7, ("forSale", true), ("cost", 90L), ("currency", 4), ("taxTime", 60_000L)));
        var claim = Builder.GetClaim(7)!;
        var taxTime = claim.taxTime;
        // The message gives the time left in milliseconds, so 60,000 becomes a moment up to 60
        // seconds ahead on the client's clock.
        Assert.InRange(taxTime - Clock.Time, 55, 60);
        // No height was sent. The 93 is three times the 31 of the X side.
        Assert.Equal((31, 93, 20), (claim.sizeX, claim.sizeY, claim.sizeZ));
        // The box keeps the half metre that the ground loses.
        Assert.Equal((false, true),
            (WorldBuilder.InsideClaimArea(claim, new(84.9f, 999, 50)), WorldBuilder.InsideClaimArea(claim, new(85, -999, 50))));
        // Half of 31 is 15.5. The ground rounds it to 15 and begins at 85, at any height, while
        // the box for whole objects begins at 84.5, so this one just fits.
        Assert.True(claim.IsObjectFullyInsideClaim(Bounds.FromCorners(new(84.5f, 0, 45), new(90, 1, 60))));

        await visit.BeTold("claim_data",
            Plot(7, ("ulocX", 2f), ("ulocY", 0f), ("ulocZ", 0f), ("usizeX", 40.9f), ("usizeY", 30f), ("usizeZ", float.MaxValue)));
        // The second message has no price and a tax time of 0, yet price, currency and tax time
        // stay as they were. The sale flag was sent and does change.
        Assert.Equal((90, 4, taxTime, false), (claim.cost, claim.currency, claim.taxTime, claim.forSale));
        // Fractions are cut off, so 40.9 becomes 40. The float.MaxValue for Z must not stop the
        // rest from being read.
        Assert.Equal((40, 30, 2), (claim.sizeX, claim.sizeY, claim.diffloc.X));
    });

    [Fact]
    public void News_of_a_piece_that_still_waits_to_be_made_is_not_lost() => ToTheYard(async visit =>
    {
        // Twenty-two fields parted by semicolons, as the reader demands. The fourth is the place
        // relative to the claim, so each piece starts at its own id along X.
        static string Line(int id) => $"{id};33001;Buildings/Foundation;{id},0,0;0,0,0,1;;9;9;True;;-1;0;False;False;;False;;0;0;1;False;0";
        await visit.BeTold("claim_data", Plot(7));
        visit.Game.Expect("The reply \"claim_object_bulk\" is broken. A piece has 2 fields in place of 22.");
        // The four lines and the news about pieces 2 and 3 are sent in one go, so the news arrives
        // while those pieces are still waiting to be made.
        visit.InRealm(world =>
        {
            var guest = visit.Guest;
            guest.Tell("claim_object_bulk", new()
            {
                ["claimID"] = 7, ["numObjects"] = 4, ["object_0"] = Line(1), ["object_1"] = Line(2), ["object_2"] = Line(3),
                ["object_3"] = "4;5",
            });
            guest.Tell("remove_claim_object", new() { ["id"] = 2, ["claimID"] = 7, ["dependent"] = false });
            guest.Tell("move_claim_object", new() { ["id"] = 3, ["claimID"] = 7, ["loc"] = new Realm.Place(0, 5, 0), ["orient"] = Realm.Turn.None });
        });
        var pieces = Builder.GetClaim(7)!.claimObjects;
        await visit.Game.Until(() => pieces.ContainsKey(3));
        // Ten frames more give a wrongly kept piece 2 the time to appear.
        await visit.Game.Frames(10);
        Assert.Equal([1, 3], pieces.Keys);
        // The new place is relative as well: 0, 5, 0 on a claim at 100, 0, 50. Had the move been
        // lost, the piece would stand at 103, 0, 50.
        Assert.Equal(new(100, 5, 50), pieces[3].Object.Position);
    });

    [Fact]
    public void Work_that_is_broken_off_leaves_no_plan_behind_and_loses_no_piece() => ToTheYard(async visit =>
    {
        await visit.MoveTo(Home);
        await visit.Game.Until(() => Pieces("Wall").Count > 0);
        var view = ClientAPI.GetInputController()!;
        var wall = Pieces("Wall")[0];
        var place = wall.Object.Position;

        await visit.TakeInHand("Foundation");
        var plan = Hand.currentReticle!;
        // While a plan is in hand the wheel turns the plan, so the camera must not use it. The
        // lock has to go together with the plan.
        Assert.True(view.MouseWheelDisabled);
        // As when a window closes.
        Builder.buildingState = WorldBuildingState.Standard;
        await visit.Game.Frames(3);
        Assert.Equal((true, false, null), (plan.Destroyed, view.MouseWheelDisabled, Hand.currentReticle));

        // A move takes the real wall in hand and not a plan. Breaking it off must therefore put
        // the wall back, where a plan is simply destroyed.
        Hand.StartMove(wall);
        // Lifts the wall well away from its place, so that the later check can tell a return from
        // a wall that never moved.
        wall.Object.Position = place + Vector3.Up * 9;
        await visit.GoTo("Qel_MainWorld");
        await visit.Game.Until(() => Builder.activeClaim is null);
        await visit.Game.Frames(3);
        Assert.Equal((false, place, null), (wall.Destroyed, wall.Object.Position, Hand.currentReticle));
        // A wall whose collider stayed off would look right but could be neither clicked nor
        // bumped into.
        Assert.True(wall.Get<Collider>()!.Enabled);
    });

    [Fact]
    public void Plans_are_used_up_where_the_click_falls_and_the_wheel_turns_or_lifts() => ToTheYard(async visit =>
    {
        await visit.MoveTo(Home);
        LookAt(from: Land.loc + new Vector3(-6, 4, -13), Land.loc + new Vector3(-6, 0, -5));
        // Counted before the plan is taken up, so the later check sees exactly what the placing
        // cost.
        var plans = Inventory.Instance!.GetCountOfItem(1303);
        Builder.StartPlaceClaimObject(Inventory.Instance.GetInventoryItem(1303)!);
        await visit.Game.Until(() => Hand.currentReticle is not null);
        var place = Land.loc + new Vector3(-7, 0, -3);
        await visit.PointInWorld(place);

        var yaw = Hand.currentReticle!.Angles.Y;
        Input.Feed(new(InputKind.Wheel) { Position = Input.Pointer, Wheel = new(0, 1) });
        await visit.Game.Frames(2);
        // Brings the difference into the range from -180 to 180 before comparing. A turn from 350
        // to 80 gives -270, which comes out as 90. Either direction passes.
        Assert.Equal(90, MathF.Abs(Maths.Repeat(Hand.currentReticle.Angles.Y - yaw + 180, 360) - 180), 0.01f);
        // Holding Shift switches the wheel from turning to lifting.
        await visit.Game.Hold(Key.LeftShift, 0.3, Modifiers.Shift);
        Assert.Equal(MouseWheelBuildMode.MoveVertical, Hand.mouseWheelBuildMode);

        var posts = Pieces("Lamp Post").Count;
        // A finger that looks around builds nothing.
        var finger = OnScreen(place);
        // The finger comes down, slides 30 pixels aside and lifts there. That is a drag to look
        // around, so the plan must remain in hand.
        foreach (var (what, aside) in new[] { (InputKind.PointerDown, 0), (InputKind.PointerMove, 30), (InputKind.PointerUp, 30) })
            await visit.Touch(what, (1, finger.X + aside, finger.Y));
        Assert.NotNull(Hand.currentReticle);
        await visit.ClickInWorld(place);
        await visit.Game.Until(() => Pieces("Lamp Post").Count > posts);
        // The post may show before the count of plans has been settled, so the replies are awaited
        // first.
        await visit.Answered();
        Assert.Equal(plans - 1, Inventory.Instance.GetCountOfItem(1303));
        // The newest piece is found by the highest id, since other posts may already stand on the
        // land.
        Assert.InRange(Vector3.Distance(Pieces("Lamp Post").MaxBy(static post => post.id)!.Object.Position, place), 0, 0.4f);
    });

    [Theory]
    [InlineData(null, false)]
    [InlineData(null, true)]
    [InlineData("canvas", false)]
    [InlineData("documents", false)]
    public void At_home_a_click_on_the_floor_leads_there_and_one_on_the_door_only_opens_it(string? ui, bool touch) => Visit.ToTheWorld(async visit =>
    {
        await visit.MoveTo(Home);
        // The claim is known before its pieces have been made, so the test waits for the floor and
        // the door it is going to click.
        await visit.Game.Until(() => Pieces("Door Wall").Count > 0 && Pieces("Foundation").Count > 1);
        var home = Land.loc;
        await visit.StandAt(home + new Vector3(-3, 0.3f, -1));
        await visit.Settle();
        var goal = home + new Vector3(-1, 0.3f, 1);
        LookAt(goal + new Vector3(1, 2, -1), goal);
        await visit.ClickAt(OnScreen(goal));
        await visit.Game.Seconds(2);
        // Height is left out of the distance, because the goal was given slightly above the floor.
        Assert.InRange((visit.Player.Position - goal).Flat.Length, 0, 0.8f);
        // The piece is the target besides: only so can it be repaired.
        Assert.Equal("Foundation", Builder.SelectedClaimObject?.TemplateName);

        var door = Pieces("Door Wall")[0];
        // The click has to hit the moving leaf, which is a child of the piece, while the state is
        // kept on the piece itself.
        var (state, leaf) = (door.currentState, door.GetInChildren<ClaimInteractiveObjectChild>()!.Object);
        await visit.StandAt(home + new Vector3(-1, 0, -5));
        await visit.Settle();
        // Taken after the player has settled, so any distance measured later comes from the click.
        var from = visit.Player.Position;
        var middle = leaf.GetInChildren<BoxCollider>()!.Bounds.Centre;
        LookAt(middle + new Vector3(3, 1, -2), middle);
        await visit.ClickAt(OnScreen(middle));
        await visit.Game.Until(() => door.currentState != state, seconds: 3);
        await visit.Game.Seconds(1);
        Assert.InRange((visit.Player.Position - from).Flat.Length, 0, 0.2f);

        // Unless the click places an area.
        Abilities.Instance!.StartAoeAbility(RainOfSparks, 0, 30, []);
        await visit.Game.Seconds(0.2);
        // State and middle are both read again, because the door has just opened and its leaf now
        // stands elsewhere.
        state = door.currentState;
        middle = leaf.GetInChildren<BoxCollider>()!.Bounds.Centre;
        LookAt(middle + new Vector3(3, 1, -2), middle);
        await visit.ClickAt(OnScreen(middle));
        await visit.Game.Seconds(1);
        // The click has ended the aiming, and the door beneath it hasn't moved.
        Assert.Equal((false, state), (Abilities.Instance.isAbilityAoe, door.currentState));
    }, new() { Ui = ui, Touch = touch });

    [Theory]
    [InlineData(null, false)]
    [InlineData(null, true)]
    [InlineData("canvas", false)]
    [InlineData("documents", false)]
    public void What_hangs_on_the_pointer_keeps_its_clicks_from_floors_and_doors(string? ui, bool touch) => Visit.ToTheWorld(async visit =>
    {
        await visit.MoveTo(Home);
        await visit.Game.Until(() => Pieces("Door Wall").Count > 0 && Pieces("Foundation").Count > 1);
        var door = Pieces("Door Wall")[0];
        var state = door.currentState;
        var leaf = door.GetInChildren<ClaimInteractiveObjectChild>()!.Object;
        await visit.StandAt(Land.loc + new Vector3(-1, 0, -5));
        // The lamp hangs on the pointer during the next two clicks, so the door must not open and
        // the floor must not become the target.
        await visit.TakeInHand("Wall Lamp");
        await Click(leaf.GetInChildren<BoxCollider>()!.Bounds.Centre);
        await Click(Land.loc + new Vector3(-1, 0.3f, 1));
        Assert.Equal((state, null), (door.currentState, Builder.SelectedClaimObject));

        // With empty hands both hear it.
        Hand.ClearCurrentReticle();
        // The same click as before now selects the floor. That proves the lamp held it back, and
        // not a poor aim.
        await Click(Land.loc + new Vector3(-1, 0.3f, 1));
        Assert.Equal("Foundation", Builder.SelectedClaimObject?.TemplateName);

        async Task Click(Vector3 at)
        {
            LookAt(at + new Vector3(3, 1, -2), at);
            // Two frames let the camera take its new place before the point is turned into screen
            // coordinates. The second after the click gives an unwanted effect time to show.
            await visit.Game.Frames(2);
            await visit.ClickAt(OnScreen(at));
            await visit.Game.Seconds(1);
        }
    }, new() { Ui = ui, Touch = touch });

    [Theory]
    [InlineData(1, "You may not do that on this land.")]
    [InlineData(2, "That object cannot be placed there")]
    public void Who_may_not_build_on_a_friend_s_land_is_told_so(int right, string answer) => ToTheYard(async visit =>
    {
        // Listening starts before anything is tried, so the check at the end sees all messages and
        // demands exactly one.
        visit.Listen(EVENTS.ERROR_MESSAGE);
        await visit.MoveTo("Ana's Garden", own: false);
        await visit.Try($"claim right {right}");
        // The client decides by the right it knows, so the click has to wait until the new one has
        // arrived.
        await visit.Game.Until(() => Land.permissionlevel == right);
        await visit.TakeInHand("Foundation");
        // Where one stands already.
        LookAt(Land.loc + new Vector3(0, 6, -9), Land.loc);
        await visit.ClickInWorld(Land.loc);
        await visit.Game.Frames(2);
        Assert.Equal([answer], visit.Told(EVENTS.ERROR_MESSAGE).Select(static what => what[0]));
    });

    [Fact]
    public void A_house_stays_behind_on_a_journey_and_stands_once_on_the_return() => ToTheYard(async visit =>
    {
        await visit.MoveTo(Home);
        await visit.Game.Until(() => Land.claimObjects.Count == 13);
        await visit.GoTo("Qel_VudedDungeon");
        // Inactive objects are searched too, so a house that was merely hidden on leaving would be
        // caught.
        Assert.Equal((0, 0), (Builder.Claims.Count, Scenes.FindComponents<ClaimObject>(inactive: true).Count));
        await visit.GoTo("Qel_MainWorld", "Meadow");
        await visit.Game.Until(() => Builder.Claims.Find(claim => claim.name == Home) is { claimObjects.Count: 13 });
        await visit.Game.Seconds(2);
        // Sixteen in all: the 13 of the house and 3 others. A house built twice would make 29, and
        // the two seconds before give it time to appear.
        Assert.Equal(13 + 3, Scenes.FindComponents<ClaimObject>(inactive: true).Count);
    });

    [Fact]
    public void The_next_character_has_no_rights_of_the_last_one() => ToTheYard(async visit =>
    {
        await visit.MoveTo(Home);
        Assert.Equal((true, 1), (Land.playerOwned, Builder.PlayerClaims.Count));
        // The callback checks during the change that the claims are already gone, before the next
        // character can receive any of her own.
        await visit.ChangeCharacter("Bea", _ => Assert.Empty(Builder.Claims));
        Assert.Equal((null, 0), (Builder.activeClaim, Builder.PlayerClaims.Count));
        await visit.GoTo("Qel_MainWorld", "Meadow");
        // Waits for three claims, since the check for ownership would pass on an empty list.
        await visit.Game.Until(() => Builder.Claims.Count == 3);
        Assert.DoesNotContain(Builder.Claims, static claim => claim.playerOwned);
    });

    [Fact]
    public void Tax_is_asked_for_once_and_paid_only_after_a_yes() => ToTheYard(async visit =>
    {
        await visit.MoveTo(Home);
        var purse = Inventory.Instance!.currencies[1].current;
        var paidUntil = Land.taxTime;
        // Unconfirmed, the call just leads to a question. The refusal must leave the purse alone
        // and still allow the question to be asked again.
        Builder.SendPayTaxForClaim(Land.id, confirmed: false);
        await visit.Game.Until(() => QelOverlay.IsAsking);
        await visit.Decline();
        Assert.Equal((false, purse), (QelOverlay.IsAsking, Inventory.Instance.currencies[1].current));
        Builder.SendPayTaxForClaim(Land.id, confirmed: false);
        await visit.Game.Until(() => QelOverlay.IsAsking);
        await visit.Agree();
        Assert.Equal(purse - 50, Inventory.Instance.currencies[1].current);
        // Tax time counts in seconds. One payment adds 168 hours, a week, with an hour of
        // tolerance on either side.
        Assert.InRange(Land.taxTime - paidUntil, 167 * 3600, 169 * 3600);
    });

    /// <summary>
    /// Days appear above 24 hours: 24 is still told in hours, 25 is split into 1 day and 1 hour,
    /// and at 48 the empty rest of hours is left out.
    /// </summary>
    [Theory]
    [InlineData(24, "Do you want to pay land tax of 5 Verida for 24 hour ?")]
    [InlineData(25, "Do you want to pay land tax of 5 Verida for 1 day 1 hour ?")]
    [InlineData(48, "Do you want to pay land tax of 5 Verida for 2 days ?")]
    public void A_tax_is_told_in_days_and_hours(long hours, string question) => Assert.Equal(question, LandTax.Question("5 Verida", hours));

    /// <summary>Or clients would show a place as free that the server refuses.</summary>
    [Fact]
    public void Both_sides_know_alike_how_much_room_a_piece_takes() => ToTheYard(async visit =>
    {
        await visit.Answered();
        foreach (var building in SelvanePrefabManager.Instance!.LoadAllBuildObject())
        {
            // The realm's side of the comparison: the two corners stored under "fills" in its
            // book, read inside World.Do.
            var corners = GameServers.OwnRealm!.World.Do(world => world.Book.Find("buildings", building.id)!.Places("fills"));
            // The client's side is the blocking volume of the piece's template. A template without
            // one makes the test fail here.
            var box = Resources.Load<Template>(building.gameObject)!.Sample.Get<ClaimObject>()!.blockingVolume!.Value;
            // Both are compared as text with the name in front, so a failure tells which building
            // differs.
            Assert.Equal($"{building.buildObjectName} {new Vector3(corners[0].X, corners[0].Y, corners[0].Z)} to {new Vector3(corners[1].X, corners[1].Y, corners[1].Z)}",
                $"{building.buildObjectName} {box}");
        }
    });
}
