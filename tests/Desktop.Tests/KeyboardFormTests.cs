/*
 * Plays the desktop controls from end to end: walking by key and click, targeting, looting,
 * trading, window keys, page framing, dragging and screenshots. Play enters the world, settles it
 * and runs the body, which feeds input, waits, and reads the state of the controller, the target
 * or the elements. Requests to the realm are counted by listeners, which have to be attached
 * before the click that causes them. The layout tests put their own elements on a page through
 * Show, while the screenshot test starts a small game of its own and needs no world.
 */
using Qel;
using Selvane;
using static Qel.QelDesktopMode;

namespace Tests.Hud;

public class KeyboardFormTests
{
    /// <summary>
    /// Settle comes before the body, because bodies take the player's position at their start as
    /// the point to measure from.
    /// </summary>
    static void Play(Func<Visit, Task> body) => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        await body(visit);
    });

    [Fact]
    public void Keys_walk_as_the_camera_looks_and_leave_the_stored_bindings_alone() => Play(async visit =>
    {
        // A yaw of 90 turns forward to +X, so that walking by the camera and walking by the
        // world's axes give different results: X has to grow by more than 1.5 while Z stays within
        // 0.3.
        visit.Controller.CameraYaw = 90;
        await visit.Game.Frames(2);
        var start = visit.Player.Position;
        await visit.Game.Hold(Key.W, 0.6);
        await visit.Game.Seconds(0.3);
        var stood = visit.Player.Position;
        Assert.True(stood.X - start.X > 1.5f && MathF.Abs(stood.Z - start.Z) < 0.3f, $"From {start} to {stood}.");

        // The key goes down and is not released, so the loss of focus alone has to stop the
        // player. The 0.6 allowed covers the frames walked before that.
        Input.Feed(new(InputKind.KeyDown) { Key = Key.S });
        await visit.Game.Frames();
        Input.Feed(new(InputKind.FocusLost));
        await visit.Game.Seconds(1);
        Assert.InRange((visit.Player.Position - stood).Flat.Length, 0, 0.6f);
        // Walking by key must not have rewritten the player's saved choice for forward.
        Assert.Equal(Key.W, SelvaneSettings.Instance!.GetKeySettings().moveForward.key);
    });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_runs_on_by_itself_turns_back_by_key(bool byNumLock) => Play(async visit =>
    {
        if (byNumLock) await visit.Game.Press(SelvaneSettings.Instance!.GetKeySettings().autoRun.key);
        else visit.Controller.AutoRunON();
        await visit.Game.Seconds(0.5);
        Assert.True(visit.Controller.IsMoving);
        var turned = visit.Player.Position;
        // Taken before S is held, as the heading to compare with. A dot product below -1 means
        // more than one unit gone backwards along it, whatever the drift to the side.
        var ahead = Camera.Main!.Object.Forward.Flat.Normalised;
        await visit.Game.Hold(Key.S, 0.8);
        Assert.True(Vector3.Dot(visit.Player.Position - turned, ahead) < -1, $"From {turned} to {visit.Player.Position}.");
        await visit.Game.Seconds(0.3);
        // Letting go of S must leave the player standing: the key ends the running on, and does
        // not just interrupt it.
        Assert.False(visit.Controller.IsMoving || visit.Controller.autoRun);
    });

    [Fact]
    public void A_click_on_the_ground_leads_there_and_a_drag_does_not() => Play(async visit =>
    {
        var goal = visit.Player.Position + new Vector3(1, 0, 5);
        // The 17 pixels between press and release make this a drag. The same goal is then clicked
        // properly, which shows that the spot itself can be walked to.
        await visit.Game.Point(InputKind.PointerDown, Visit.OnScreen(goal) + new Vector2(17, 0));
        await visit.Game.Point(InputKind.PointerUp, Visit.OnScreen(goal));
        Assert.Null(Scenes.Find("QelClickPoint"));

        await visit.ClickAt(Visit.OnScreen(goal));
        Assert.NotNull(Scenes.Find("QelClickPoint"));
        await visit.Game.Until(() => Scenes.Find("QelClickPoint") is null, seconds: 5);
        Assert.InRange((visit.Player.Position - goal).Flat.Length, 0, 1);
    });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nobody_walks_on_to_a_click_once_thrown_or_fallen(bool falls) => Play(async visit =>
    {
        await visit.ClickAt(Visit.OnScreen(visit.Player.Position + new Vector3(1, 0, 7)));
        await visit.Game.Seconds(0.3);
        // Proves that a walk is under way; without it the last assertion would also pass if the
        // click had done nothing. The goal is 7 units off, so that the walk is not over after 0.3
        // seconds.
        Assert.True(visit.Controller.AutoPathActive);
        if (falls) await visit.Try("die");
        else visit.Player.SceneObject!.Send("KnockbackMove", new Vector4(1, 0, 0, 5));
        await visit.Game.Seconds(0.3);
        Assert.False(visit.Controller.AutoPathActive);
    });

    /// <summary>
    /// The wall stands 5 units ahead, on the line from the player to the click. A click at 9 units
    /// is 4 beyond its centre and sets the Follower travelling; one at 25 is 20 beyond and must
    /// not.
    /// </summary>
    [Theory]
    [InlineData(9, true)]
    [InlineData(25, false)]
    public void A_click_behind_a_wall_goes_to_the_pathfinder_unless_it_falls_far_behind(float away, bool travels) => Play(async visit =>
    {
        await visit.SetOut();
        await visit.Settle();
        var ahead = Camera.Main!.Object.Forward.Flat.Normalised;
        SceneObject.Build("Wall", wall =>
        {
            wall.Position = visit.Player.Position + ahead * 5 + Vector3.Up;
            wall.Add<BoxCollider>(box => box.Size = new(2, 4, 2));
        });
        await visit.ClickAt(Visit.OnScreen(visit.Player.Position + ahead * away));
        Assert.Equal(travels, Qel.Journeys.Follower!.IsTravelling);
    });

    [Fact]
    public void Every_window_with_a_key_opens_and_closes_by_it() => Play(async visit =>
    {
        (Key Key, Func<bool>? IsOpen)[] windows =
        [
            (Key.I, Of<IInventoryDoor>()), (Key.O, Of<IMainMenuDoor>()), (Key.K, Of<IDisciplineDoor>()), (Key.L, Of<IChakraDoor>()),
            (Key.U, Of<IChronicleDoor>()), (Key.J, Of<IFellowDoor>()), (Key.G, Of<IGuildDoor>()), (Key.N, Of<IAtlasDoor>()),
            (Key.C, () => QelEmoteWindow.IsOpen),
        ];
        // Of gives null for a door that has no window, and such keys are left out here. The emote
        // window is asked directly and so is tested in any case.
        foreach (var (key, isOpen) in windows.Where(window => window.IsOpen is not null))
        {
            // Each window is opened twice, to be closed once by its own key and once by Escape.
            foreach (var closing in (Key[])[key, Key.Escape])
            {
                await visit.Game.Press(key);
                await visit.Game.Seconds(0.5);
                // Open lists the keys of all windows in the table that are open, so this also
                // fails if a second one opened along with the right one.
                Assert.Equal([key], Open());
                await visit.Game.Press(closing);
                await visit.Game.Seconds(0.5);
                Assert.Empty(Open());
            }
        }

        Key[] Open() => [.. windows.Where(window => window.IsOpen?.Invoke() is true).Select(window => window.Key)];
        static Func<bool>? Of<T>() where T : class, IDoor => Door<T>.Window is { } window ? () => window.IsOpen : null;
    });

    [Fact]
    public void The_mouse_flicks_the_row_to_its_other_set() => Play(async visit =>
    {
        await visit.TakeUp(path: 1);
        await visit.Game.Drag(visit.Hud.Need("slot_0"), visit.Hud.Need("slot_2"));
        await visit.Game.Seconds(0.3);
        // Before the check the row is dragged from its first slot to its third; the first slot
        // then has to stand for action 4. The drag must not reach the ground either, hence no
        // marker.
        Assert.Equal(4, QelHudW7SkillsModule.DesktopAction(0));
        Assert.Null(Scenes.Find("QelClickPoint"));
    });

    [Fact]
    public void A_trade_is_offered_with_a_key_and_two_clicks() => Play(async visit =>
    {
        await visit.Bring("Ana", new(0, 0, 2));
        var asked = 0;
        visit.Guest.Asks += what => asked += what == "/trade" ? 1 : 0;
        // The key has to come first: it makes Ana the target, and the two clicks then work on the
        // target's own controls. One request in all may go out.
        await visit.Game.Press(Key.T);
        await visit.Game.Seconds(0.5);
        await visit.Game.Click(visit.Hud.Need("hud_tgt_clip"));
        await visit.Game.Seconds(1);
        await visit.Game.Click(visit.Hud.Need("tgt_act_trade"));
        await visit.Answered();
        Assert.Equal(1, asked);
    });

    [Fact]
    public void A_foe_in_a_region_shows_the_sword_and_is_struck_at_the_second_click() => Play(async visit =>
    {
        var foe = await visit.MeetFoe(new(2, 0, 5));
        // The region is a trigger of 6 units a side centred on the foe, so the pointer meets it
        // first. Neither the cursor nor the target may be taken in by it.
        SceneObject.Build("Region", region =>
        {
            region.Position = foe.Position;
            region.Add<BoxCollider>(box => (box.Size, box.IsTrigger) = (Vector3.One * 6, true));
        });
        await visit.ClickAt(Visit.OnScreen(foe));
        await visit.Game.Seconds(0.2);
        await visit.Answered();
        // The first click only chooses the target. Struck is still 0 after the realm has answered,
        // and the second click changes it to the foe's Oid.
        Assert.Equal((Cursors.Kind.Sword, foe.Oid, 0), (Cursors.Shown, ClientAPI.GetTargetOid(), visit.Struck));

        await visit.ClickAt(Visit.OnScreen(foe));
        await visit.Game.Until(() => visit.Struck == foe.Oid);
    });

    [Fact]
    public void A_corpse_with_loot_shows_the_hand_and_is_searched_at_the_second_click() => Play(async visit =>
    {
        var foe = await visit.MeetFoe(new(2, 0, 9), ("deadstate", true), ("lootable", true));
        // Gathers only the requests for a loot list, so that other talk with the realm cannot end
        // the wait below.
        var searches = visit.Overhear(static what => what == "/getLootList");
        await visit.ClickAt(Visit.OnScreen(foe));
        await visit.Game.Seconds(0.2);
        Assert.Equal((Cursors.Kind.Hand, foe.Oid), (Cursors.Shown, ClientAPI.GetTargetOid()));
        await visit.ClickAt(Visit.OnScreen(foe));
        await visit.Game.Until(() => !searches.IsEmpty);
        // The corpse lay about 9.2 units off, so the player has walked to it. Struck at 0 shows
        // that the second click searched and did not attack.
        Assert.InRange(Vector3.Distance(visit.Player.Position, foe.Position), 2, 4);
        Assert.Equal(0, visit.Struck);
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
        // The traveller stood about 12.1 units away. The player has to stop between 4 and 5.5,
        // near enough to talk but not on top of him.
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
        // One drop left after a full second: the first press took the drop at 3 units and did not
        // set out for the one at 14. That takes the second press.
        Assert.Single(visit.Drops);
        await visit.Game.Press(Key.F);
        await visit.Game.Until(() => visit.Drops.Length == 0);
    });

    [Fact]
    public void The_friendly_key_goes_round_the_players_nearest_first() => Play(async visit =>
    {
        // With no other player about, the key falls back on the player's own character.
        await visit.Game.Press(Key.T);
        Assert.Equal(visit.Player.Oid, ClientAPI.GetTargetOid());
        visit.InRealm(realm =>
        {
            // Far comes before Near here, so that only sorting by distance gives the order
            // expected below.
            realm.SetDown(realm.Companion("Far"), visit.Guest.Place + new Realm.Place(0, 0, 9));
            realm.SetDown(realm.Companion("Near"), visit.Guest.Place + new Realm.Place(0, 0, 3));
        });
        await visit.Answered();
        // Both companions need their objects in the scene before the key can be expected to find
        // them.
        await visit.Game.Until(() => visit.World.GetMobNodes().TrueForAll(mob => mob.CreatedGo));
        await visit.Game.Seconds(3);
        // The third press returns to Near: the round starts again after the last player, and the
        // player's own character is no part of it.
        foreach (var name in (string[])["Near", "Far", "Near"])
        {
            await visit.Game.Press(Key.T);
            Assert.Equal(name, QelSafeClient.Target?.Name);
        }
    });

    /// <summary>
    /// The first screen is wider than 19.5:9 and loses width, 2400 to 2340. The last is taller than
    /// 16:9 and loses height, 1200 to 900. The middle one is exactly 19.5:9 and stays whole.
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
        // The box is measured in panel units, so it is turned into pixels before it is compared
        // with the screen.
        var pixels = root.Box.Size * root.Panel!.PixelsPerUnit;
        Assert.InRange(Vector2.Distance(pixels, new(pageWidth, pageHeight)), 0, 2);

        // Once the page is hidden, desk_lbox has to be gone from the tree.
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
        // Grabbed 10 units from its left edge, the window would follow to width - 10. It has to
        // stop at width - 120, with its top at 0, so that part of the bar can still be grabbed.
        await visit.Game.Point(InputKind.PointerDown, root.Panel!.ToScreen(new(1010, 450)));
        await visit.Game.Point(InputKind.PointerMove, new(Screen.Width, Screen.Height));
        await visit.Game.Point(InputKind.PointerUp, new(Screen.Width, Screen.Height));
        Assert.InRange(Vector2.Distance(new(window.PanelArea.X, window.PanelArea.Y), new(root.Box.Width - 120, 0)), 0, 1);
    });

    [Fact]
    public void The_satchel_is_dragged_by_its_bar() => Play(async visit =>
    {
        await visit.OpenBags();
        var (bar, window) = (visit.Bags.Need("iv_title"), visit.Bags.Need("iv_dock"));
        var before = window.PanelArea.Centre;
        // The way is laid out in panel units and turned into screen points, so the window's centre
        // has to move by the same (-200, 100) whatever the scale.
        var (from, to) = (bar.Panel!.ToScreen(bar.PanelArea.Centre), bar.Panel.ToScreen(bar.PanelArea.Centre + new Vector2(-200, 100)));
        await visit.Game.Point(InputKind.PointerDown, from);
        await visit.Game.Point(InputKind.PointerMove, to);
        await visit.Game.Point(InputKind.PointerUp, to);
        await visit.Game.Seconds(0.5);
        Assert.InRange(Vector2.Distance(window.PanelArea.Centre - before, new(-200, 100)), 0, 3);
    });

    [Fact]
    public void A_click_leaves_a_numbered_screenshot_when_a_folder_is_named()
    {
        var folder = Directory.CreateTempSubdirectory("qel-shots-");
        try
        {
            // The options come from the command line switch, as in a real start. Only the scene
            // and the screen are replaced, for a small game that opens no visible window.
            var options = Desktop.Options([ShotSwitch, folder.FullName]);
            Game.Play(async game =>
            {
                await game.Frames(2);
                await game.Point(InputKind.PointerDown, new(5, 5));
                await game.Point(InputKind.PointerUp, new(5, 5));
                await game.Frames();
            }, options with { FirstScene = "Login", Screen = ScreenKind.OffScreen, Width = 320, Height = 180 });
            // Press and release together leave one picture, and the numbers begin at 001.
            Assert.Equal("shot_001.png", Assert.Single(folder.GetFiles()).Name);
        }
        finally
        {
            // Runs after a failed assertion as well, so no folder is left behind.
            folder.Delete(recursive: true);
        }
    }

    /// <summary>
    /// Gives the content a document with a panel of its own, and returns the document's root,
    /// through which the tests reach both the panel and what is added to the page later.
    /// </summary>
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
