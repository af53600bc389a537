/*
 * Clicks on screen points over bodies, drops, people, stations and bare ground, and checks that
 * the player walks there and that the right request, window or pick-up follows. A test sets its
 * scene, waits until server and player have settled, starts to listen with Overhear, aims the
 * camera where needed and only then clicks. Where several distances or things are tried in one
 * visit, the failures are gathered in a list, so that one miss does not hide the others. The two
 * tests of area abilities show the reverse: a click spent on a cast neither picks up a drop nor
 * sets the player walking.
 */
using Diya.Art;
using Qel;
using Selvane;

namespace Tests.Paths;

/// <summary>Clicks on what is too far off to be reached at once: the player goes there and does what he was asked for.</summary>
[Long]
public class FarClickTests
{
    const int RainOfSparks = 220562;

    /// <summary>
    /// Touch is tried with the default ui alone, where ui is null; every combination comes once
    /// with the weapon in hand left as it is and once with the bow.
    /// </summary>
    public static TheoryData<string?, bool, string?> Ways => new()
    {
        { null, false, null }, { null, false, "Heron's Bow" }, { null, true, null }, { null, true, "Heron's Bow" },
        { "canvas", false, null }, { "canvas", false, "Heron's Bow" }, { "documents", false, null }, { "documents", false, "Heron's Bow" },
    };

    [Theory]
    [MemberData(nameof(Ways))]
    public void A_body_is_searched_from_afar(string? ui, bool touch, string? weapon) => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("level 40");
        if (weapon is not null) await visit.Wield(weapon);
        await visit.Settle();
        // Either request counts as a search, so the test holds whether the loot is listed first or
        // taken at once.
        var searches = visit.Overhear(static what => what is "/getLootList" or "/lootAll");
        List<string> left = [];
        // Who is gone lies there for a moment longer, and would hide whoever lies behind.
        foreach (var metres in (float[])[21, 13, 5])
        {
            searches.Clear();
            // Nobody is slain here: the foe is made with the properties of a dead body that can be
            // looted.
            var body = await visit.MeetFoe(new(1, 0, metres), ("deadstate", true), ("lootable", true), ("health", 0));
            // The default ui with a mouse gets two clicks; touch, canvas and documents get one.
            await Click(visit, body, twice: ui is null && !touch);
            // Waits up to 80 × 0.1 = 8 seconds and stops at the first search. Running out of time
            // does not throw, so the nearer distances are still tried.
            for (var tenths = 0; tenths < 80 && searches.IsEmpty; tenths++) await visit.Game.Seconds(0.1);
            // Two searches are as wrong as none. The distance tells whether the player never set
            // out or arrived without searching.
            if (searches.Count != 1) left.Add($"{metres} m: {searches.Count} searches from {Vector3.Distance(visit.Player.Position, body.Position):0.0} m");
            await visit.Dismiss(body);
            // The walk has moved the player, so he is put back on the same spot before the next
            // distance is tried.
            visit.InRealm(world => world.SetDown(visit.Guest, default));
            await visit.Answered();
            await visit.Game.Seconds(0.5);
        }
        Assert.Empty(left);
    }, new() { Ui = ui, Touch = touch });

    /// <summary>A drop comes alone. The body brings all the others, and what it still holds.</summary>
    [Theory]
    [InlineData(null, false, 17)]
    [InlineData(null, false, 6)]
    [InlineData(null, true, 17)]
    [InlineData("canvas", false, 17)]
    [InlineData("documents", false, 17)]
    public void A_click_brings_one_drop_and_a_click_on_the_body_all_its_loot(string? ui, bool touch, float metres) => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        var searches = visit.Overhear(static what => what is "/getLootList" or "/lootAll");
        var mire = await visit.Summon("Mire", new(1, 0, metres));
        await visit.Slay(mire);
        // These lie at x = -2 while the Mire was summoned at x = 1, which lets the test pick out a
        // drop by its place below.
        await visit.Scatter(new(-2, 0, metres), ("River Hide", 2), ("Small Amrita", 1));
        // The clicks are aimed at positions, so the drops have to lie still before one is chosen.
        await visit.Game.Until(() => visit.Drops.Length > 2 && visit.Drops.All(static drop => drop.HasLanded));
        await visit.Game.Seconds(0.5);
        var count = visit.Drops.Length;
        // The drop with the smallest x is the one farthest to the side of the scattered things,
        // away from the body.
        await visit.ClickAt(Visit.OnScreen(visit.Drops.MinBy(static drop => drop.Object.Position.X)!.Object.Position));
        await visit.Game.Until(() => visit.Drops.Length < count, seconds: 8);
        // The wait above ends as soon as one drop is gone. These two seconds give a second one
        // time to vanish as well, which the next line would then notice.
        await visit.Game.Seconds(2);
        Assert.Equal(count - 1, visit.Drops.Length);
        Assert.Empty(searches);

        // Until then a drop's name hangs before the body, and a click on that means the drop.
        await visit.Game.Until(() => visit.Drops.All(static drop => drop.uiElementItem is not { IsShown: true } && drop.uiElement?.text is not { Enabled: true }));
        await visit.ClickAt(Visit.OnScreen(mire));
        // One drop has to remain on the ground and one search has to be sent. The second that
        // follows would bring a repeated search to light.
        await visit.Game.Until(() => visit.Drops.Length == 1 && searches.Count == 1, seconds: 8);
        await visit.Game.Seconds(1);
        Assert.Single(searches);
    }, new() { Ui = ui, Touch = touch });

    [Theory]
    [InlineData(null, false)]
    [InlineData(null, true)]
    [InlineData("canvas", false)]
    [InlineData("documents", false)]
    public void Somebody_who_only_talks_a_chest_and_a_parcel_answer_from_afar(string? ui, bool touch) => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        (string Property, object Value, string Request)[] things =
            [("dialogue_available", 1, "/getNpcInteractions"), ("Usable", true, "sv.OBJECT_ACTIVATED"), ("itemavailable", true, "/openMob")];
        List<string> left = [];
        foreach (var (property, value, request) in things)
        {
            // A new listener for each thing hears its own request alone, so what the earlier ones
            // asked for is not counted.
            var asked = visit.Overhear(what => what == request);
            var thing = await visit.Meet("Bodies/Man/Traveller", new(1, 0, 13), 180, ("attackable", false), (property, value));
            await Click(visit, thing, twice: ui is null && !touch);
            // Up to five seconds; a thing that stays silent is noted below, and the next one still
            // gets its turn.
            for (var tenths = 0; tenths < 50 && asked.IsEmpty; tenths++) await visit.Game.Seconds(0.1);
            if (asked.Count != 1) left.Add($"{property}: {asked.Count} from {Vector3.Distance(visit.Player.Position, thing.Position):0.0} m");
            await visit.Dismiss(thing);
            visit.InRealm(world => world.SetDown(visit.Guest, default));
            await visit.Answered();
            await visit.Game.Seconds(2.5);
        }
        Assert.Empty(left);
    }, new() { Ui = ui, Touch = touch });

    [Theory]
    [InlineData(null, false, 12)]
    [InlineData(null, false, 3)]
    [InlineData(null, true, 12)]
    [InlineData(null, true, 5)]
    [InlineData("canvas", false, 3)]
    [InlineData("documents", false, 12)]
    public void A_lion_that_has_been_searched_is_skinned_by_a_click(string? ui, bool touch, float metres) => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        var lion = await visit.Summon("Temple lion", new(1, 0, 2));
        await visit.Slay(lion);
        await visit.Game.Until(() => visit.Drops.Length > 0 && visit.Drops.All(static drop => drop.HasLanded));
        // Everything the lion dropped is gathered first, with half a second for each round to be
        // answered, so that no drop can catch the click meant for the body.
        while (visit.Drops.Length > 0)
        {
            GroundLootManager.Instance!.LootAround(visit.Player.Position);
            await visit.Game.Seconds(0.5);
        }
        // Marks the body as searched on the server's side, which leaves skinning as the thing to
        // be done with it.
        visit.InRealm(_ => visit.Guest.Instance.Find(lion.Oid)!.Set("lootable", false));
        // The lion was summoned at z = 2, so for 12 metres the player is set down at z = -10.
        visit.InRealm(world => world.SetDown(visit.Guest, new(0, 0, 2 - metres)));
        await visit.Answered();
        await visit.Settle();
        await Click(visit, lion, twice: ui is null && !touch);
        await visit.Game.Until(static () => Crafting.Instance!.ResourceLoot.Count > 0, seconds: 12);
    }, new() { Ui = ui, Touch = touch });

    /// <summary>In the village as it is, with its stalls and lamps.</summary>
    [Theory]
    [InlineData("Barro")]
    [InlineData("Sisel")]
    [InlineData("Padu")]
    public void A_merchant_behind_a_stall_answers(string name) => Visit.ToTheWorld(async visit =>
    {
        await visit.GoTo("Qel_MainWorld", "Market");
        // The node can be known before its object has been made, and a click needs something to
        // hit.
        await visit.Game.Until(() => visit.World.GetMobNodes().Exists(node => node.Name == name && node.CreatedGo));
        var merchant = visit.World.GetMobNodes().Find(node => node.Name == name)!;
        var ahead = merchant.Orientation * Vector3.Forward;
        // Eight metres behind the merchant's back, while the camera below looks at his face from
        // five metres in front. The click is thus made from one side and the walk from the other.
        var place = merchant.Position - ahead * 8;
        visit.InRealm(world => world.SetDown(visit.Guest, new(place.X, place.Y, place.Z)));
        await visit.Answered();
        await visit.Settle();
        var talks = visit.Overhear(static what => what == "/getNpcInteractions");
        Visit.LookAt(merchant.Position + ahead * 5 + Vector3.Up * 3, merchant.Position + Vector3.Up);
        await Click(visit, merchant, twice: true);
        // Let go only after both clicks, because the points on the screen are right only while the
        // camera stays where LookAt put it.
        visit.Controller.CameraGrabbed = false;
        await visit.Game.Until(() => !talks.IsEmpty, seconds: 8);
    }, new() { Inhabited = true });

    /// <summary>Whoever stands in the village stands there for the yard's sake, too.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_click_past_a_lamp_or_a_stall_leads_right_there(bool inTheVillage) => Visit.ToTheWorld(async visit =>
    {
        if (inTheVillage) await visit.GoTo("Qel_MainWorld", "Market");
        (Vector3 From, Vector3 To)[] ways = inTheVillage
            ? [(new(-23, 0, -4), new(-23, 0, -10.5f)), (new(-14, 0, -4), new(-14, 0, -10.5f))]
            : [(new(2.1f, 0, 30.5f), new(2.1f, 0, 35.5f)), (new(-2.6f, 0, 28), new(-2.6f, 0, 34.6f))];
        foreach (var (from, to) in ways)
        {
            visit.InRealm(world => world.SetDown(visit.Guest, new(from.X, from.Y, from.Z)));
            await visit.Answered();
            await visit.Settle();
            // Looks down from six metres above the goal. The 0.1 along z keeps the view from being
            // exactly vertical, where a camera has no clear upward direction.
            Visit.LookAt(to + new Vector3(0, 6, 0.1f), to);
            await visit.ClickAt(Visit.OnScreen(to));
            visit.Controller.CameraGrabbed = false;
            // The marker has to be there right after the click. Its disappearance then stands for
            // the end of the walk, so without this check a click that did nothing would pass the
            // wait.
            Assert.NotNull(Scenes.Find("QelClickPoint"));
            await visit.Game.Until(static () => Scenes.Find("QelClickPoint") is null, seconds: 6);
            Assert.InRange((visit.Player.Position - to).Flat.Length, 0, 0.8f);
        }
    });

    /// <summary>On the meadow as it is, where unseen posts keep people out of what grows and lies there.</summary>
    [Theory]
    [InlineData("a boulder", 171.3f, -85.6f, -4, 15)]
    [InlineData("a tree", 140.7f, -127.6f, -4, 15)]
    [InlineData("a boulder far off", 203.31f, -22.25f, -32, 4)]
    public void A_click_on_the_ground_behind_something_leads_around_it_and_there(string what, float x, float z, float from, float to) => Visit.ToTheWorld(async visit =>
    {
        await visit.GoTo("Qel_MainWorld", "Meadow");
        // Both from and to are counted along z from the thing itself: with -4 and 15 the player
        // starts four metres before the boulder and has to reach a point fifteen metres behind it.
        await visit.StandAt(OnGround(from));
        var goal = OnGround(to);
        Visit.LookAt(OnGround(from - 4) + Vector3.Up * 3.5f, goal);
        var ray = Camera.Main!.ScreenRay(Visit.OnScreen(goal));
        // Makes sure that the trunk or boulder really is the first solid thing between camera and
        // goal; otherwise the walk would prove nothing about going around it.
        Assert.True(Physics.Ray(ray, out var first, triggers: false) && Landscape.IsTrunk(first.Object), $"{what} is in the way");
        await visit.ClickAt(Visit.OnScreen(goal));
        visit.Controller.CameraGrabbed = false;
        Assert.NotNull(Scenes.Find("QelClickPoint"));
        await visit.Game.Until(() => (visit.Player.Position - goal).Flat.Length < 0.8f, seconds: 10);

        // Takes the height from the terrain at that very spot, so that start, camera and goal
        // follow the slope.
        Vector3 OnGround(float behind) => new(x, Scenes.FindComponent<Landscape>()!.Terrain.HeightAt(x, z + behind), z + behind);
    });

    /// <summary>In the village, where they stand between other things.</summary>
    [Theory]
    [InlineData(null, false)]
    [InlineData(null, true)]
    [InlineData("canvas", false)]
    [InlineData("documents", false)]
    public void What_is_used_and_not_talked_to_is_used_from_afar(string? ui, bool touch) => Visit.ToTheWorld(async visit =>
    {
        var asked = visit.Overhear(static what => what == "sv.INTERACT_WITH_OBJECT");
        // Each entry names a place to go to, where to stand as seen from the thing, how to find it
        // and how to tell that it was used. Finding is a function because the things can be looked
        // up only once their place is loaded.
        var letters = visit.Overhear(static what => what == "inventory.GET_MAIL");
        (string At, Vector3 From, Func<Component?> Find, Func<bool> IsUsed)[] things =
        [
            ("Market", new(0, 0, -9), static () => Scenes.FindComponent<Mailbox>(), () => !letters.IsEmpty),
            // The older windows have none for the urn.
            ("Altar", new(0, 0, -9), () => Scenes.FindComponents<QelAltarStation>()
                    .First(altar => altar.kind == (ui is null ? QelAltarStation.Kind.Urn : QelAltarStation.Kind.Forge)),
                () => ui is null ? Door<IUrnDoor>.Window!.IsOpen : Door<IForgeDoor>.Window!.IsOpen),
            ("Shore", new(0, 0, -14), static () => Scenes.FindComponents<InteractiveObject>().FirstOrDefault(static thing => thing.id == 9001), () => !asked.IsEmpty),
            ("Smithy", new(-3, 0, -9), static () => Scenes.FindComponents<CraftingStation>().FirstOrDefault(), static () => Crafting.Instance!.Station is not null),
        ];
        List<string> left = [];
        foreach (var (at, from, find, isUsed) in things)
        {
            await visit.GoTo("Qel_MainWorld", at);
            // Find gives null until the thing exists; the name of the place goes along to tell
            // which one was waited for.
            await visit.Game.Until(() => find() is not null, what: at);
            var place = find()!.Object.Position;
            visit.InRealm(world => world.SetDown(visit.Guest, new(place.X + from.X, place.Y, place.Z + from.Z)));
            await visit.Answered();
            await visit.Settle();
            var middle = find()!.Object.Position + Vector3.Up * 0.7f;
            for (var clicks = 0; clicks < (ui is null && !touch ? 2 : 1); clicks++)
            {
                // Aimed anew before each click, since the first one may already have set the
                // player and his view in motion. The camera looks from the player's side, five
                // metres off and four above.
                Visit.LookAt(middle + from.Normalised * 5 + Vector3.Up * 4, middle);
                await visit.ClickAt(Visit.OnScreen(middle));
            }
            visit.Controller.CameraGrabbed = false;
            for (var tenths = 0; tenths < 60 && !isUsed(); tenths++) await visit.Game.Seconds(0.1);
            if (!isUsed()) left.Add($"{at} from {Vector3.Distance(visit.Player.Position, place):0.0} m");
            // Copied to an array first, because closing a window may change the list that is being
            // walked through. What stayed open could also hide the next thing or pass for its
            // success.
            foreach (var window in GameWindow.All.Where(static window => window.IsOpen).ToArray()) window.Close();
            Door<IForgeDoor>.Window!.Close();
            Door<IInventoryDoor>.Window!.Close();
        }
        Assert.Empty(left);
    }, new() { Ui = ui, Touch = touch, Inhabited = true });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_press_on_the_urn_past_the_corner_of_the_altar_opens_the_urn(bool touch) => Visit.ToTheWorld(async visit =>
    {
        await visit.GoTo("Qel_MainWorld", "Altar");
        await visit.Settle();
        var altar = Scenes.FindComponents<QelAltarStation>().First(static station => station.kind == QelAltarStation.Kind.Forge).Object.Position;
        // The player stands close by, so this is about what the click hits and not about a long
        // walk.
        await visit.StandAt(altar + new Vector3(2, 0, -2.5f));
        var leftHalf = altar + new Vector3(2.3f, 0.9f, -1);
        // The camera looks across the altar from its other side. Where the line of sight passes
        // the forge's x, it is about 1.3 metres beside it in z and 1.3 metres above its position.
        Visit.LookAt(altar + new Vector3(-1.9f, 1.6f, -1.55f), leftHalf);
        await visit.ClickAt(Visit.OnScreen(leftHalf));
        await visit.Game.Until(static () => Door<IUrnDoor>.Window!.IsOpen, seconds: 3);
    }, new() { Touch = touch });

    [Theory]
    [InlineData(null, false)]
    [InlineData(null, true)]
    [InlineData("canvas", false)]
    [InlineData("documents", false)]
    public void The_click_that_casts_an_area_leaves_the_drop_that_lies_there(string? ui, bool touch) => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        await visit.Scatter(new(2, 0, 6), ("River Hide", 1));
        // The drop must lie still before the cast begins, as the click is aimed at it.
        await visit.Landed(1);
        Abilities.Instance!.StartAoeAbility(RainOfSparks, 0, 30, []);
        await visit.Game.Seconds(0.2);
        await visit.ClickOn(visit.Drops[0]);
        // Time enough for a wrongly started pick-up to show before the drop is counted.
        await visit.Game.Seconds(1);
        Assert.False(Abilities.Instance!.isAbilityAoe);
        Assert.Single(visit.Drops);
    }, new() { Ui = ui, Touch = touch });

    [Theory]
    [InlineData(null, false)]
    [InlineData(null, true)]
    [InlineData("canvas", false)]
    public void The_click_that_casts_an_area_leads_nowhere_and_neither_does_a_second_one(string? ui, bool touch) => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        Abilities.Instance!.StartAoeAbility(RainOfSparks, 0, 30, []);
        await visit.Game.Until(static () => Abilities.Instance!.AoeInProgress);
        await visit.Game.Seconds(0.2);
        // Both are taken before anything is pressed: the place to measure from, and one point on
        // the screen that serves both clicks.
        var (from, aim) = (visit.Player.Position, Visit.OnScreen(visit.Player.Position + new Vector3(2, 0, 6)));
        await visit.Game.Point(InputKind.PointerMove, aim);
        // Press and release come a tenth of a second apart, so the ability has frames in between
        // in which to react to the press alone. The full click after them finds the cast already
        // spent and must not lead there either.
        await visit.Game.Point(InputKind.PointerDown, aim);
        await visit.Game.Seconds(0.1);
        await visit.Game.Point(InputKind.PointerUp, aim);
        await visit.Game.Seconds(0.1);
        await visit.ClickAt(aim);
        await visit.Game.Seconds(1);
        Assert.False(Abilities.Instance!.isAbilityAoe);
        Assert.InRange((visit.Player.Position - from).Flat.Length, 0, 0.2f);
    }, new() { Ui = ui, Touch = touch });

    /// <summary>
    /// Works out the point on the screen again for the second click, because the first may have
    /// moved the player, the camera or the target.
    /// </summary>
    static async Task Click(Visit visit, SelvaneObjectNode who, bool twice)
    {
        await visit.ClickAt(Visit.OnScreen(who));
        if (twice) await visit.ClickAt(Visit.OnScreen(who));
    }
}
