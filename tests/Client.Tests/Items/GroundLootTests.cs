/*
 * Scatters loot around the player in a running world and checks how it appears, is labelled, and
 * is picked up by click, key or walking. Places given to Scatter are offsets from the player, and
 * Landed waits for the given number of drops, which also serves to wait until one has been taken.
 * Report skips the server and hands an update straight to GroundLootManager, for templates the
 * test defines late or oddly.
 */
using Selvane;

namespace Tests.Items;

public sealed class GroundLootTests
{
    static readonly Vector3 ahead = new(0, 0, 4);

    /// <summary>
    /// Gives separate drops of one hide each, not one stack of that count.
    /// </summary>
    static (string, int)[] Hides(int count) => [.. Enumerable.Repeat(("River Hide", 1), count)];

    static void InTheWorld(Func<Visit, Task> body) => Visit.ToTheWorld(async visit =>
    {
        // The tests measure from the player's position, so it must have come to rest on the ground
        // before anything is scattered.
        await visit.Game.Until(() => visit.Inventory.BagsAreKnown && visit.Player.MobController is MobController3D ready && ready.IsGrounded());
        await body(visit);
    });

    /// <summary>
    /// Both conditions count: a label may take part in the layout and still be made invisible by
    /// its style.
    /// </summary>
    static bool IsSeen(GroundItemDisplay drop) => drop.uiElementItem!.m_Root is { IsShown: true, Style.Visibility: Visibility.Visible };

    /// <summary>As if the server had reported just this one.</summary>
    static void Report(int template, Vector3 place) => GroundLootManager.Instance!.HandleLootGroundUpdate(
        new() { ["num"] = 1, ["i0id"] = new OID(5), ["i0tid"] = template, ["i0s"] = 1, ["i0loc"] = place });

    /// <summary>
    /// Of the six drops four come first and two later, so the count is checked as soon as any is
    /// there.
    /// </summary>
    [Fact]
    public void A_pile_appears_four_at_a_time_and_lands_apart_under_labels_that_do_not_cover_each_other() => InTheWorld(async visit =>
    {
        await visit.Scatter(ahead, Hides(6));
        await visit.Game.Until(() => visit.Drops.Length > 0);
        Assert.Equal(4, visit.Drops.Length);
        await visit.Landed(6);
        var drops = visit.Drops;
        Assert.Equal((-1, -1), (drops[1].gridLocX - drops[0].gridLocX, drops[1].gridLocZ - drops[0].gridLocZ));
        Assert.All(drops, drop => Assert.True(IsSeen(drop)));
        // Pairing each drop with those before it compares every pair once: 15 pairs for six drops.
        foreach (var (one, other) in drops.SelectMany((one, n) => drops.Take(n).Select(other => (one, other))))
        {
            Assert.True(Vector3.Distance(one.Object.Position, other.Object.Position) > 0.49f);
            Assert.False(one.uiElementItem!.m_Root.PanelArea.Overlaps(other.uiElementItem!.m_Root.PanelArea));
        }
    });

    /// <summary>
    /// Twenty-four labels need a lot of room. They have to find it without covering each other and
    /// without rising above 190, where the target's bar is.
    /// </summary>
    [Fact]
    public void What_a_boss_leaves_is_named_below_the_bar_of_the_target() => InTheWorld(async visit =>
    {
        await visit.Scatter(ahead, Hides(24));
        await visit.Landed(24);
        // The drops come in groups, so the first labels may have run out by the time the last drop
        // lands; Alt shows them all again.
        await visit.Game.Hold(Key.LeftAlt, 0.2, Modifiers.Alt);
        var labels = visit.Drops.Select(drop => drop.uiElementItem!.m_Root.PanelArea).ToArray();
        Assert.All(visit.Drops, drop => Assert.True(IsSeen(drop)));
        Assert.True(labels.Min(label => label.Y) >= 190);
        Assert.DoesNotContain(labels.SelectMany((one, n) => labels.Take(n).Select(other => one.Overlaps(other))), covers => covers);
    });

    /// <summary>
    /// One drop lies ahead and one 14 metres back, behind the camera. Alt may bring back the first
    /// label only.
    /// </summary>
    [Fact]
    public void A_label_goes_after_five_seconds_comes_back_with_Alt_and_is_never_seen_behind_the_camera() => InTheWorld(async visit =>
    {
        await visit.Scatter(ahead, ("Lampwort", 3));
        await visit.Scatter(new(0, 0, -14), Hides(1));
        await visit.Landed(2);
        var (before, behind) = (visit.Drops[0], visit.Drops[1]);
        Assert.Equal(("3 Lampwort", true, false), (before.uiElementItem!.text!.Text, IsSeen(before), IsSeen(behind)));
        // Part of the five seconds has already gone by when the drops have landed, so the
        // remaining wait is shorter.
        await visit.Game.Seconds(4.1);
        Assert.False(IsSeen(before));
        await visit.Game.Hold(Key.LeftAlt, 0.2, Modifiers.Alt);
        Assert.Equal((true, false), (IsSeen(before), IsSeen(behind)));
    });

    /// <summary>
    /// The label click takes the Lampwort and the click on the object takes the ore, which has
    /// moved up to the front of Drops. Walking over the last two takes the Nightwarden and leaves
    /// the Honey Cake.
    /// </summary>
    [Fact]
    public void A_drop_is_picked_up_by_a_click_on_it_or_on_its_label_and_a_good_one_by_walking_over_it() => InTheWorld(async visit =>
    {
        await visit.Scatter(new(2, 0, 3), ("Lampwort", 3));
        await visit.Scatter(new(-2, 0, 3), ("Moon Iron Ore", 2));
        await visit.Scatter(new(0, 0, 6), ("Nightwarden", 1), ("Honey Cake", 1));
        await visit.Landed(4);
        await visit.Game.Click(visit.Drops[0].uiElementItem!.m_Root);
        await visit.Landed(3);
        await visit.ClickOn(visit.Drops[0]);
        await visit.Landed(2);
        var reins = await visit.TakeReins();
        var start = visit.Player.Position;
        reins.Way = Vector3.Forward;
        // Eight metres carry the player well past the drops that lie at six.
        await visit.Game.Until(() => visit.Player.Position.Z > start.Z + 8);
        await visit.Answered();
        Assert.Equal(["Lampwort", "Moon Iron Ore", "Nightwarden"], visit.Inventory.CarriedItems.Select(item => item.name));
        Assert.Equal("Honey Cake", visit.Drops.Single().Definition!.name);
    });

    /// <summary>
    /// The first press takes the drop; the other two hit the same spot when it may be gone already,
    /// and must not be read as an order to walk. Flat leaves out height, so only steps along the
    /// ground count.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Quick_presses_pick_a_drop_up_and_do_not_walk_on_to_what_lies_behind_it(bool isOnItsLabel) => InTheWorld(async visit =>
    {
        await visit.Scatter(new(1, 0, 2), Hides(1));
        await visit.Landed(1);
        var (stands, drop) = (visit.Player.Position, visit.Drops[0]);
        await visit.Game.ClickThrice(isOnItsLabel ? Visitor.PlaceOf(drop.uiElementItem!.m_Root) : Camera.Main!.WorldToScreen(drop.Object.Position));
        await visit.Game.Seconds(1);
        Assert.Single(visit.Inventory.CarriedItems);
        Assert.InRange((visit.Player.Position - stands).Flat.Length, 0, 0.2f);
    });

    /// <summary>
    /// Six clicks clear six drops, which the check before the seventh confirms. The other six fall
    /// on bare ground and must move the player.
    /// </summary>
    [Fact]
    public void Quick_clicks_pick_up_one_drop_after_the_other_and_whoever_goes_on_clicking_walks_on() => InTheWorld(async visit =>
    {
        await visit.Scatter(ahead, Hides(6));
        await visit.Landed(6);
        var (stands, spot) = (visit.Player.Position, new Vector2(640, 300));
        for (var i = 0; i < 12; i++)
        {
            if (i == 6) Assert.Empty(visit.Drops);
            // Some lie so close together that it is the same spot for the hand.
            var drops = visit.Drops.Select(static drop => Visit.OnScreen(drop.Object.Position));
            // Picks the drop nearest to the last click, as a hand would. With none left,
            // DefaultIfEmpty yields the old spot and the clicking goes on there.
            spot = drops.DefaultIfEmpty(spot).MinBy(at => Vector2.Distance(at, spot));
            await visit.ClickAt(spot);
            await visit.Game.Seconds(0.12);
        }
        Assert.True((visit.Player.Position - stands).Flat.Length > 1);
    });

    /// <summary>
    /// The foe stands half a metre behind the drop, so one spot on the screen serves both: the
    /// first click takes the drop, the second selects the foe.
    /// </summary>
    [Fact]
    public void A_foe_behind_a_drop_hears_the_click_right_after_it() => InTheWorld(async visit =>
    {
        await visit.Scatter(new(1, 0, 2), Hides(1));
        await visit.Landed(1);
        var foe = await visit.MeetFoe(new(1, 0, 2.5f));
        // The place is kept because the label goes away with its drop, and the second click needs
        // it too.
        var label = Visitor.PlaceOf(visit.Drops[0].uiElementItem!.m_Root);
        await visit.ClickAt(label);
        await visit.Game.Seconds(0.2);
        Assert.Empty(visit.Drops);
        await visit.ClickAt(label);
        Assert.Equal(foe.Oid, ClientAPI.GetTargetOid());
    });

    /// <summary>
    /// The drop lies 34 metres off, near enough to be shown. Without a fight the key must bring the
    /// player past 3 within two seconds; with auto play running, the player stays short of that and
    /// auto play stays on.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_use_key_leads_to_a_drop_far_off_but_not_out_of_a_fight(bool isFighting) => InTheWorld(async visit =>
    {
        await visit.Scatter(new(0, 0, 34), Hides(1));
        await visit.Landed(1);
        if (isFighting) Camera.Main!.Object.Get<AutoPlayHandler>()!.StartAutoPlay();
        await visit.Game.Press(Key.F);
        await visit.Game.Seconds(2);
        Assert.Equal((isFighting, isFighting), (AutoPlayHandler.AnyActive, visit.Player.Position.Z < 3));
    });

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_click_reaches_a_drop_through_the_dead_and_not_through_the_living(bool isDead) => InTheWorld(async visit =>
    {
        await visit.Scatter(new(2, 0, 3), Hides(1));
        await visit.Landed(1);
        // MeetFoe takes an offset from the player, so subtracting its position puts the lion right
        // on the drop. Dead, it lets the click through to the loot; alive, it becomes the target.
        var lion = await visit.MeetFoe(visit.Drops[0].Object.Position - visit.Player.Position, ("deadstate", isDead));
        await visit.Game.Seconds(1);
        await visit.ClickOn(visit.Drops[0]);
        await visit.Answered();
        Assert.Equal((isDead, !isDead), (visit.Inventory.CarriedItems.Any(), ClientAPI.GetTargetOid() == lion.Oid));
    });

    /// <summary>
    /// Destroying the object by hand stands for the loss of its scene. The check against the first
    /// display proves that a new one was made, and the equal position that it wasn't scattered
    /// anew.
    /// </summary>
    [Fact]
    public void A_drop_that_went_with_its_scene_lands_where_it_lay() => InTheWorld(async visit =>
    {
        await visit.Scatter(ahead, Hides(1));
        await visit.Landed(1);
        var first = visit.Drops[0];
        var place = visit.Drops[0].Object.Position;
        first.Object.Destroy();
        await visit.Game.Until(() => visit.Drops is [var next] && next != first);
        Assert.Equal(place, visit.Drops[0].Object.Position);
    });

    /// <summary>
    /// The two limits keep a drop from flickering at the edge. At 42 metres it stays hidden because
    /// it wasn't shown before, while at 44 it remains because it was.
    /// </summary>
    [Fact]
    public void Drops_show_within_forty_metres_and_linger_up_to_forty_five() => InTheWorld(async visit =>
    {
        var start = visit.Player.Position;
        await visit.Scatter(new(0, 0, -42), Hides(1));
        foreach (var (distance, shown) in new[] { (42, 0), (39, 1), (44, 1), (46, 0) })
        {
            // The drop stays 42 metres behind the start, so for a distance of 39 the player is set
            // 3 metres back towards it.
            visit.Player.SceneObject!.Position = start + new Vector3(0, 0, distance - 42);
            GroundLootManager.Instance!.RangeTick();
            Assert.Equal(shown, visit.Drops.Length);
        }
    });

    /// <summary>
    /// Nothing is known of template 4242 at first, so the drop waits, then appears without its
    /// name. After the definition is saved, the reload event makes both the label and the action
    /// text catch up.
    /// </summary>
    [Fact]
    public void A_drop_without_a_definition_shows_after_three_seconds_and_gets_its_name_later() => InTheWorld(async visit =>
    {
        Report(4242, visit.Player.Position + ahead);
        await visit.Game.Seconds(2.9);
        Assert.Empty(visit.Drops);
        await visit.Landed(1);
        SelvanePrefabManager.Instance!.SaveItem(new() { templateId = 4242, name = "Late Comer" });
        SelvaneEventSystem.DispatchEvent(EVENTS.ITEM_RELOAD, "");
        await visit.Game.Frames(2);
        Assert.Equal(("Late Comer", "Loot Late Comer"), (visit.Drops[0].uiElementItem!.text!.Text, visit.Drops[0].Get<ContextInfo>()!.actionName));
    });

    [Theory]
    [InlineData("Gear/Sword", false)]
    [InlineData("../../Gear/Sword.prefab", true)]
    public void A_model_that_is_no_drop_or_is_not_found_still_gives_one_drop(string model, bool isMissing) => InTheWorld(async visit =>
    {
        if (isMissing) visit.Game.Expect("item prefab is null model: ");
        SelvanePrefabManager.Instance!.SaveItem(new() { templateId = 4242, name = "Odd", groundPrefab = model });
        Report(4242, visit.Player.Position + ahead);
        await visit.Game.Seconds(2);
        // Searches the scenes instead of Drops, so a second display left over from the failed
        // model would be counted too.
        Assert.Single(Scenes.FindComponents<GroundItemDisplay>());
    });

    [Fact]
    public void Every_sound_that_an_item_names_is_there() => InTheWorld(visit =>
    {
        var names = SelvanePrefabManager.Instance!.GetItemAudioProfilePrefabData()
            .SelectMany(one => new[] { one.use, one.drag_begin, one.drag_end, one.delete, one.broke, one.pick_up, one.fall, one.drop }).ToArray();
        // The check below would pass on an empty list, so this one makes sure there are names to
        // look up.
        Assert.NotEmpty(names);
        Assert.All(names, name => Assert.True(SelvaneInventoryAudioManager.Instance!.AudioClipIndex(name!) >= 0, name));
        return Task.CompletedTask;
    });
}
