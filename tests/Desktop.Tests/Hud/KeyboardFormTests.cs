/*
 * Plays in a live world with keys, clicks and pointer moves, and checks where the player, the
 * target, the cursor and the page panels end up. Play enters the world, lets it settle and hands
 * the Visit to the test's body. A body acts, lets frames, seconds or a condition pass, and then
 * asserts, since input needs frames to show its effect. The two layout tests bring their own
 * elements through Show.
 */
using Qel;
using Selvane;
using static Qel.QelDesktopMode;

namespace Tests.Hud;

public class KeyboardFormTests
{
    static void Play(Func<Visit, Task> body) => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        await body(visit);
    });

    [Fact]
    public void Keys_walk_as_the_camera_looks_and_leave_the_stored_bindings_alone() => Play(async visit =>
    {
        // With the yaw at 90, forward is +X: W has to add more than 1.5 to X and leave Z within
        // 0.3. A walk along the world's own Z would fail both halves.
        visit.Controller.CameraYaw = 90;
        await visit.Game.Frames(2);
        var start = visit.Player.Position;
        await visit.Game.Hold(Key.W, 0.6);
        await visit.Game.Seconds(0.3);
        var stood = visit.Player.Position;
        Assert.True(stood.X - start.X > 1.5f && MathF.Abs(stood.Z - start.Z) < 0.3f, $"From {start} to {stood}.");

        // No KeyUp follows for S, so only the lost focus can end this walk. With the key still
        // down, a second's walk would pass the 0.6 allowed: W made more than 1.5 in 0.6 seconds.
        Input.Feed(new(InputKind.KeyDown) { Key = Key.S });
        await visit.Game.Frames();
        Input.Feed(new(InputKind.FocusLost));
        await visit.Game.Seconds(1);
        Assert.InRange((visit.Player.Position - stood).Flat.Length, 0, 0.6f);
        Assert.Equal(Key.W, SelvaneSettings.Instance!.GetKeySettings().moveForward.key);
    });

    [Fact]
    public void A_click_on_the_ground_leads_there_and_a_drag_does_not() => Play(async visit =>
    {
        var goal = visit.Player.Position + new Vector3(1, 0, 5);
        // Pressed 17 pixels beside the goal and released on it: the pointer has travelled, so no
        // marker may appear.
        await visit.Game.Point(InputKind.PointerDown, Visit.OnScreen(goal) + new Vector2(17, 0));
        await visit.Game.Point(InputKind.PointerUp, Visit.OnScreen(goal));
        Assert.Null(Scenes.Find("QelClickPoint"));

        await visit.ClickAt(Visit.OnScreen(goal));
        Assert.NotNull(Scenes.Find("QelClickPoint"));
        await visit.Game.Until(() => Scenes.Find("QelClickPoint") is null, seconds: 5);
        Assert.InRange((visit.Player.Position - goal).Flat.Length, 0, 1);
    });

    [Fact]
    public void A_foe_in_a_region_shows_the_sword_and_is_struck_at_the_second_click() => Play(async visit =>
    {
        var foe = await visit.MeetFoe(new(2, 0, 5));
        // A trigger 6 units wide surrounds the foe, so a click enters it before it gets to the
        // foe. The target must be the foe all the same.
        SceneObject.Build("Region", region =>
        {
            region.Position = foe.Position;
            region.Add<BoxCollider>(box => (box.Size, box.IsTrigger) = (Vector3.One * 6, true));
        });
        await visit.ClickAt(Visit.OnScreen(foe));
        await visit.Game.Seconds(0.2);
        await visit.Answered();
        Assert.Equal((Cursors.Kind.Sword, foe.Oid, 0), (Cursors.Shown, ClientAPI.GetTargetOid(), visit.Struck));

        await visit.ClickAt(Visit.OnScreen(foe));
        await visit.Game.Until(() => visit.Struck == foe.Oid);
    });

    [Fact]
    public void Somebody_far_off_is_walked_to_and_then_spoken_to() => Play(async visit =>
    {
        var npc = await visit.Meet("Bodies/Man/Traveller", new(1.5f, 0, 12), 180, ("attackable", false));
        var asked = 0;
        visit.Guest.Asks += what => asked += what == "/getNpcInteractions" ? 1 : 0;
        await visit.ClickAt(Visit.OnScreen(npc));
        await visit.ClickAt(Visit.OnScreen(npc));
        await visit.Game.Until(() => asked == 1);
        // From about 12.1 units away the player has to come within 5.5, but stop no nearer than 4.
        Assert.InRange(Vector3.Distance(visit.Player.Position, npc.Position), 4, 5.5f);
    });

    [Fact]
    public void The_loot_key_takes_what_is_near_and_then_walks_to_the_rest() => Play(async visit =>
    {
        await visit.Scatter(new(0, 0, 3), ("Small Amrita", 1));
        await visit.Scatter(new(0, 0, 14), ("Small Amrita", 1));
        await visit.Landed(2);
        await visit.Game.Press(Key.F);
        await visit.Answered();
        await visit.Game.Seconds(1);
        // The first press may take only the drop at 3 units; the one at 14 must still lie there a
        // second later.
        Assert.Single(visit.Drops);
        await visit.Game.Press(Key.F);
        await visit.Game.Until(() => visit.Drops.Length == 0);
    });

    [Fact]
    public void The_friendly_key_goes_round_the_players_nearest_first() => Play(async visit =>
    {
        await visit.Game.Press(Key.T);
        Assert.Equal(visit.Player.Oid, ClientAPI.GetTargetOid());
        visit.InRealm(realm =>
        {
            // Far is set down first, so a round in order of arrival would begin with Far and fail.
            realm.SetDown(realm.Companion("Far"), visit.Guest.Place + new Realm.Place(0, 0, 9));
            realm.SetDown(realm.Companion("Near"), visit.Guest.Place + new Realm.Place(0, 0, 3));
        });
        await visit.Answered();
        await visit.Game.Until(() => visit.World.GetMobNodes().TrueForAll(mob => mob.CreatedGo));
        await visit.Game.Seconds(3);
        foreach (var name in (string[])["Near", "Far", "Near"])
        {
            await visit.Game.Press(Key.T);
            Assert.Equal(name, QelSafeClient.Target?.Name);
        }
    });

    /// <summary>
    /// A page keeps between 16:9 and 19.5:9. 2400 by 1080 is too wide, so the width becomes 1080 *
    /// 19.5 / 9 = 2340; 1600 by 1200 is too tall, so the height becomes 1600 * 9 / 16 = 900.
    /// </summary>
    [Theory]
    [InlineData(2400, 1080, 2340, 1080)]
    [InlineData(2340, 1080, 2340, 1080)]
    [InlineData(1600, 1200, 1600, 900)]
    public void A_page_is_framed_on_a_screen_of_another_shape(int width, int height, float pageWidth, float pageHeight) => Play(async visit =>
    {
        var root = Show(new Element { Style = { Position = Placement.Absolute, Inset = 0, BackgroundColour = Colour.Black } });
        Screen.Resize(width, height);
        await visit.Game.Seconds(0.2);
        var pixels = root.Box.Size * root.Panel!.PixelsPerUnit;
        Assert.InRange(Vector2.Distance(pixels, new(pageWidth, pageHeight)), 0, 2);

        root.Children[^1].Displayed = false;
        await visit.Game.Seconds(0.2);
        Assert.Null(root.Find("desk_lbox"));
    });

    [Fact]
    public void A_window_follows_its_bar_but_never_leaves_the_screen() => Play(async visit =>
    {
        var window = new Element { Name = "iv_dock", Style = { Position = Placement.Absolute, Left = 1000, Top = 400, Width = 800 } };
        window.Add(new() { Name = "iv_bar", Style = { Height = 100 } });
        var root = Show(window);
        await visit.Game.Frames(3);
        // The press lies 10 units in and 50 down from the window's corner, within the bar's height
        // of 100. Following freely to the top right of the screen, the window would stand at width
        // - 10 and -50; it has to be held at width - 120 and 0.
        await visit.Game.Point(InputKind.PointerDown, root.Panel!.ToScreen(new(1010, 450)));
        await visit.Game.Point(InputKind.PointerMove, new(Screen.Width, Screen.Height));
        await visit.Game.Point(InputKind.PointerUp, new(Screen.Width, Screen.Height));
        Assert.InRange(Vector2.Distance(new(window.PanelArea.X, window.PanelArea.Y), new(root.Box.Width - 120, 0)), 0, 1);
    });

    static Element Show(Element content)
    {
        var root = new SceneObject("Page").Add<Document>(document =>
        {
            document.Panel = WindowPanel.Shared;
            document.TakeOwnPanel("Page", 33000);
        }).Root!;
        root.Add(content);
        return root;
    }
}
