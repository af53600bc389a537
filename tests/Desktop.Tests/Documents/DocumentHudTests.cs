/*
 * Drives the document interface as a player would, with pointer, keys and touch, and checks the
 * action bar, chat, map, stat bars, building ring, loot, death panel, cast bar and stick. Most
 * tests go through InTheDocuments, which enters the world and lets the interface settle before the
 * body runs. The body then acts, waits for the realm's answer or some frames, and reads elements
 * by name through Shown and IsShown. Two theories need no world and call the compass and the
 * ring's paging directly, and the chat's place is checked across a restart.
 */
using Qel;
using Sample;
using Selvane;

namespace Tests.Documents;

/// <summary>What always stands round the view with <c>--ui documents</c>, against the realm and by pointer and keys.</summary>
public class DocumentHudTests
{
    /// <summary>
    /// Looked up afresh at each use, which fails while there is no bar in the scene; InTheDocuments
    /// therefore waits for one first.
    /// </summary>
    static IReadOnlyList<UISelvaneActionBarSlot> Slots => Scenes.FindComponent<UISelvaneActionBar>()!.Slots;
    static UISelvaneMiniMap Map => Scenes.FindComponent<UISelvaneMiniMap>()!;
    static UISelvaneChatManager Chat => UISelvaneChatManager.Instance!;

    /// <summary>
    /// One word for each slot, with a dash for an empty one. Blanks are taken out of the names, so
    /// that splitting at blanks gives the slot's number as index: Small Amrita counts as the single
    /// word SmallAmrita.
    /// </summary>
    static string Bar => string.Join(' ', Slots.Select(slot => slot.action?.actionObject?.name.Replace(" ", "", StringComparison.Ordinal) ?? "-"));

    /// <summary>
    /// Passes over hidden elements of the same name and throws when none is shown, so a test that
    /// is not sure has to wait with IsShown first.
    /// </summary>
    static Element Shown(string name) => DocumentUi.Panel.Root.Descendants.First(element => element.Name == name && element.IsShown);
    static bool IsShown(string name) => DocumentUi.Panel.Root.Descendants.Any(element => element.Name == name && element.IsShown);

    static void InTheDocuments(Func<Visit, Task> body, bool touch = false) => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Until(() => Scenes.FindComponent<UISelvaneActionBar>() is not null);
        await visit.Answered();
        await visit.Settle();
        await body(visit);
    }, new() { Ui = "documents", With = typeof(CofferWindow), Touch = touch });

    /// <summary>
    /// The act is handed over unstarted, and the bar is read after the realm has answered and two
    /// more frames have passed. Read sooner, it could still show the state before the act.
    /// </summary>
    static async Task<string> BarAfter(Visit visit, Func<Task> act)
    {
        await act();
        await visit.Answered();
        await visit.Game.Frames(2);
        return Bar;
    }

    [Fact]
    public void The_bar_is_filled_moved_and_emptied_by_hand() => InTheDocuments(async visit =>
    {
        var game = visit.Game;
        await visit.Receive("Small Amrita", 5);
        var coffer = Find<CofferWindow>();
        await game.Press(Key.F9);
        await game.Frames(3);
        var before = Bar;
        Assert.Equal(visit.Bar.Count, Slots.Count);
        Assert.EndsWith(" - - - -", before, StringComparison.Ordinal);
        // Goes through the twenty keys in their order and not through the slots, as DesktopAction
        // says which slot a key belongs to.
        Assert.Equal(QelDesktopMode.SkillKeys,
            Enumerable.Range(0, 20).Select(static key => Slots[QelHudW7SkillsModule.DesktopAction(key)].activateKey));

        var filled = await BarAfter(visit, () => game.Drag(coffer.Slots[0], Slots[8]));
        Assert.Equal(("SmallAmrita", "5"), (filled.Split(' ')[8], Slots[8].UIActivatable!.CountText.Text));
        // The bar refers to the item and does not take it: it stays in the coffer now and also
        // after the slot is emptied below.
        Assert.Equal("Small Amrita", coffer.Slots[0].Item?.name);

        // On another slot they change places; on its own, and over a window, it stays.
        var first = filled.Split(' ')[0];
        var moved = await BarAfter(visit, () => game.Drag(Slots[8], Slots[0]));
        Assert.Equal(("SmallAmrita", first), (moved.Split(' ')[0], moved.Split(' ')[8]));
        Assert.Equal(moved, await BarAfter(visit, () => game.Drag(Slots[0], Slots[0])));
        Assert.Equal(moved, await BarAfter(visit, () => game.Drag(Slots[0], Shown("room"))));

        // Dropped near the left edge at half height, where it does not land on a window, the
        // slot's content is thrown away.
        var from = Slots[0].Panel!.ToScreen(Slots[0].PanelArea.Centre);
        var thrown = await BarAfter(visit, () => game.Drag(from, new(60, Screen.Height / 2f)));
        Assert.Equal("-", thrown.Split(' ')[0]);
        Assert.Equal("Small Amrita", coffer.Slots[0].Item?.name);
    });

    [Fact]
    public void Keys_use_the_bar_and_sprint_but_not_while_the_player_writes() => InTheDocuments(async visit =>
    {
        var game = visit.Game;
        // The list keeps filling as requests go by, so it is cleared between the steps and counted
        // again.
        var asked = visit.Overhear(request => request.Contains("SPRINT") || request == "/ability");
        ClientAPI.SetTarget((await visit.Summon("Practice dummy", new(0, 0, 2))).Oid);
        await game.Press(Key.Return);
        await game.Until(() => Router.IsTyping);
        await game.Type("123");
        await game.Press(Key.LeftShift);
        Assert.Equal("123", Chat.uiChatTextField!.Value);
        await game.Press(Key.Return);
        await visit.Answered();
        // Neither the digits nor the shift key may have asked the realm for anything while they
        // went into the text field.
        Assert.Empty(asked);

        await game.Press(Key.Alpha1);
        await visit.Answered();
        // The first key may lead to a counted blow or to an overheard request; either will do.
        Assert.NotEqual(0, visit.Struck + asked.Count);
        asked.Clear();

        // It ends with the key, also when that is let go in the middle of a word.
        var speed = QelSafeClient.Stat(visit.Player, "movement_speed");
        // Fed as a bare key down, so that the key stays held until the key up further below.
        Input.Feed(new(InputKind.KeyDown) { Key = Key.LeftShift });
        await game.Seconds(1);
        await visit.Answered();
        Assert.True(QelSafeClient.Stat(visit.Player, "movement_speed") > speed);
        Assert.True(QelSafeClient.Stat(visit.Player, "stamina") < 100);
        await game.Press(Key.Return);
        await game.Until(() => Router.IsTyping);
        Input.Feed(new(InputKind.KeyUp) { Key = Key.LeftShift });
        await game.Frames(2);
        await visit.Answered();
        // One request for the start and one for the end; more would mean that sprinting was asked
        // for again while the key was held or the chat was opened.
        Assert.Equal((speed, 2), (QelSafeClient.Stat(visit.Player, "movement_speed"), asked.Count));
    });

    [Fact]
    public void Lines_go_where_the_tabs_and_commands_say_and_show_as_they_were_written() => InTheDocuments(async visit =>
    {
        var ana = await visit.Bring("Ana", new(2, 0, 2));
        // The newest line of a tab; it throws when the tab is empty.
        string Last(ChatWindowViewEnum tab) => Chat.GetChatLog(tab)[^1];

        await visit.Say("Is it <b>lit</b>?");
        Assert.Matches(@"^\(\d\d:\d\d\) \[Ann\]: Is it", Last(ChatWindowViewEnum.Chat));
        Assert.DoesNotContain("<b>", Last(ChatWindowViewEnum.Chat), StringComparison.Ordinal);
        await visit.Say("/w Ana Hello");
        await visit.Say("Still there?");
        // This line had no command of its own. It lands among the whispers because the whisper
        // before it has stayed the chosen channel.
        Assert.Contains("Still there?", Last(ChatWindowViewEnum.Whisper), StringComparison.Ordinal);
        Assert.False(Router.IsTyping);
        // Nothing is written on the last tab, and the first would say the line aloud.
        await visit.Game.Click(Shown("Item 6"));
        Chat.StartWhisper("Two Words");
        // The quotation marks keep a name with a blank together as one argument.
        Assert.Equal("/whisper \"Two Words\"", Chat.ChatChannelCommand);
        await visit.Game.Until(() => Router.IsTyping);
        await visit.Game.Press(Key.Escape);

        // Tags left open, a link to an unknown item, ten thousand letters and closing tags without
        // a beginning. Nothing is asserted of these lines themselves, but the frames drawn after
        // them have to go through.
        foreach (var line in new[] { "<size=90", "<link=item#999999999>Nothing</link>", new string('x', 10_000), "</color></link><size=1><size=2>" })
            Visit.Hear(-1, "<i>Eve</i>", line, ana.Oid);
        for (var i = 0; i < 120; i++) Visit.Hear(1, "Ana", $"line {i}");
        await visit.Game.Frames(3);
        // Of more than 120 lines the log keeps 99, so the oldest have dropped out.
        Assert.Equal(99, Chat.GetChatLog(ChatWindowViewEnum.Chat).Count);
        SelvaneEventSystem.DispatchEvent(EVENTS.COMBAT_EVENT, "CombatNobodyKnows", "1", "2", "3");
        Assert.Empty(Chat.GetChatLog(ChatWindowViewEnum.CombatLog));
    });

    /// <summary>
    /// The two halves share the variable left: Drag stores place and size before the restart, and
    /// Look compares them afterwards.
    /// </summary>
    [Fact]
    public void The_chat_is_where_and_as_large_as_it_was_left()
    {
        (Vector2 Place, Vector2 Size) left = default;
        // Climbs from the text field to the window round it, as the name Window alone would not
        // tell which one is meant. The pattern matches whatever First returns and just gives it a
        // name.
        static (Vector2, Vector2) Now() => Shown("chat-TextField").SelfAndAncestors.First(element => element.Name == "Window") is var window
            ? (new(window.Resolved.Left, window.Resolved.Top), window.Box.Size) : default;
        Visit.AcrossARestart(Drag, Look, ui: "documents");

        async Task Drag(Visit visit)
        {
            await visit.Game.Until(() => IsShown("resize"));
            await visit.Game.Frames(5);
            var (grip, tab) = (Shown("resize"), Shown("group-panel"));
            await visit.Game.Drag(At(grip), At(grip) + new Vector2(90, 60));
            // At works out the centre when it is called, so the tab is gripped where it lies after
            // the resizing.
            await visit.Game.Drag(At(tab), At(tab) + new Vector2(120, 40));
            await visit.Game.Frames(3);
            left = Now();
            // Makes sure that both drags had an effect; otherwise an untouched window would pass
            // the comparison after the restart.
            Assert.True(left.Size.X > 900 && left.Place.X > 100);
        }

        async Task Look(Visit visit)
        {
            await visit.Game.Until(() => IsShown("resize"));
            await visit.Game.Frames(5);
            Assert.Equal(left, Now());
        }

        static Vector2 At(Element element) => element.Panel!.ToScreen(element.PanelArea.Centre);
    }

    [Fact]
    public void The_map_opens_wide_is_dragged_and_is_then_as_it_was() => InTheDocuments(async visit =>
    {
        var game = visit.Game;
        // Noted before the click on Minus, which adds 3. Closing the large map must bring back
        // this height plus 3, neither the untouched one nor the greatest.
        var usual = Map.DefaultHeight;
        await game.Click(Shown("Minus"));
        // Turned a quarter, so that a yaw of 0 on the large map shows that it does not follow the
        // player.
        visit.Player.SceneObject!.Angles = new(0, 90, 0);
        await game.Press(Key.M);
        await game.Seconds(2);
        Assert.Equal((true, Map.MaxZoom, 0), (Map.isFullScreen, Map.DefaultHeight, Map.View.Yaw));
        // North is up, whichever way the player looks.
        Assert.Equal(0, Shown("Compass").Need("N").Style.Translate!.Value.Of(default).X);

        var picture = Shown("MiniMap-Image");
        var middle = picture.Panel!.ToScreen(picture.PanelArea.Centre);
        await game.Point(InputKind.PointerDown, middle, button: 1);
        await game.Point(InputKind.PointerMove, middle + new Vector2(50, 0));
        await game.Point(InputKind.PointerUp, middle + new Vector2(50, 0), button: 1);
        // Dragging the picture to the right moves the view to the left, hence the negative offset.
        Assert.True(Map.DragOffset.X < -10);

        await game.Press(Key.Escape);
        await game.Seconds(2);
        Assert.Equal((false, usual + 3, default), (Map.isFullScreen, Map.DefaultHeight, Map.DragOffset));

        var ana = await visit.Bring("Ana", new(500, 0, 0));
        await game.Seconds(0.5);
        var mark = ana.SceneObject!.Get<UISelvaneMiniMapItem>()!.Mark!;
        // Ana is 500 metres off, beyond the map's edge. Her mark is kept at half its size instead
        // of vanishing.
        Assert.True(Map.Marks.Holds(mark));
        Assert.Equal(0.5f, mark.Style.Scale!.Value.X);
        Map.useCompassRotation = true;
        await game.Frames(3);
        // The mark's place counts from the map's corner, so the radius is taken off both axes to
        // measure from the middle. The distance must equal the radius within 1, which puts the
        // mark on the rim also while the map turns.
        Assert.Equal(Map.View.Radius, (mark.Style.Translate!.Value.Of(default) - Vector2.One * Map.View.Radius).Length, 1f);
    });

    [Fact]
    public void A_click_on_the_large_map_marks_the_place_and_one_on_the_mark_forgets_it() => InTheDocuments(async visit =>
    {
        var game = visit.Game;
        await game.Press(Key.M);
        await game.Seconds(2);
        var picture = Shown("MiniMap-Image");
        var place = picture.Panel!.ToScreen(picture.PanelArea.Centre) + new Vector2(90, 60);
        // The second tap lands 80 further right and must move the mark, not add one. Counted from
        // the middle, the taps are at 90 and 170 and the loop leaves 250, so 80 is taken off again
        // to hit the mark.
        for (var move = 0; move < 2; move++, place.X += 80) await Tap(place);
        place.X -= 80;
        var pointer = Assert.Single(Pointers());
        Assert.True(pointer.Position.X > visit.Player.Position.X + 10 && pointer.Position.Z > visit.Player.Position.Z + 3, $"{pointer.Position}");
        // The second half of a double click leaves the mark there.
        await Tap(place);
        Assert.Single(Pointers());
        // Parts the next tap from the last one, so that it counts as a click of its own and
        // removes the mark.
        await game.Seconds(0.5);
        await Tap(place);
        Assert.Empty(Pointers());

        async Task Tap(Vector2 at)
        {
            await game.Point(InputKind.PointerDown, at);
            await game.Point(InputKind.PointerUp, at);
            await game.Frames(2);
        }

        static List<SceneObject> Pointers() =>
            [.. Scenes.FindComponents<UISelvaneMiniMapItem>().Where(item => item.Name == "Map pointer").Select(item => item.Object)];
    });

    [Fact]
    public void A_bar_by_itself_follows_one_stat_of_the_player_or_the_target() => InTheDocuments(async visit =>
    {
        // Puts up a stat bar in an object of its own and returns the label of its document, whose
        // text the test reads.
        Label Add(bool forTarget)
        {
            var owner = Scenes.Active.Add("Bar", owner =>
            {
                DocumentUi.Show(owner, "framework/stat-bar", DocumentUi.Hud);
                owner.Add<UISelvaneStatBar>(bar =>
                {
                    bar.prop = "health";
                    bar.propMax = "health-max";
                    bar.forTarget = forTarget;
                });
            });
            return owner.Get<Document>()!.Root!.Need<Label>("label");
        }

        var own = Add(forTarget: false);
        var other = Add(forTarget: true);
        // There is no target yet, and the bar for the target reads 100 / 100 all the same.
        Assert.Equal(("100 / 100", "100 / 100"), (own.Text, other.Text));
        ClientAPI.SetTarget((await visit.Summon("Practice dummy", new(0, 0, 2))).Oid);
        visit.Player.SetProperty("health", 40);
        await visit.Game.Seconds(0.3);
        Assert.Equal(("40 / 100", "1000 / 1000"), (own.Text, other.Text));
        ClientAPI.ClearTarget();
        await visit.Game.Seconds(0.3);
        // Without a target it goes back to 100 / 100 and does not show the player's 40.
        Assert.Equal("100 / 100", other.Text);
    });

    /// <summary>
    /// A degree takes two units, and a full turn of 720 is added where a wind would lie at -360 or
    /// beyond. At heading 270 north would be at -540 and so stands at 180; at 359 it is one degree
    /// to the right, at 2.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 180, 360, 540)]
    [InlineData(90, -180, 0, 180, 360)]
    [InlineData(270, 180, 360, -180, 0)]
    [InlineData(359, 2, 182, -358, -178)]
    public void The_wind_that_the_player_faces_stands_in_the_middle(int heading, int north, int east, int south, int west) =>
        Assert.Equal([north, east, south, west], UISelvaneMiniMapCompass.PlacesAt(heading));

    /// <summary>
    /// No pieces at all, a few, and enough to try the way from page to page.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(10)]
    [InlineData(23)]
    public void The_pages_of_the_ring_hold_every_piece_once(int count)
    {
        UISelvaneCircularButtonData[] pieces =
            [.. Enumerable.Range(0, count).Select(place => new UISelvaneCircularButtonData($"{place}", "", () => null, () => { }))];
        var found = new List<string>();
        var page = 0;
        var next = true;
        while (next)
        {
            next = false;
            // Acting on the entry Next calls the function given here, which sets the page for the
            // next round. The loop ends at the first page without such an entry.
            var entries = UISelvaneCircularMenu.PageOf(pieces, page, to => page = to, () => { });
            // Entries that merely serve for turning pages are not among the pieces and are left
            // out of the count.
            found.AddRange(entries.Where(pieces.Contains).Select(entry => entry.Text));
            if (entries.Find(entry => entry.Text == "Next") is not { } more) continue;
            more.Act();
            next = true;
        }
        // Compares the order too, so a piece that is missing, doubled or misplaced fails.
        Assert.Equal(pieces.Select(piece => piece.Text), found);
    }

    [Fact]
    public void On_ones_own_land_double_clicks_choose_a_piece_from_the_ring_and_build_it_once_and_it_is_struck_and_mended() => InTheDocuments(async visit =>
    {
        var game = visit.Game;
        await visit.MoveTo("Lakeside");
        await game.Until(() => Visit.Pieces("Lamp Post").Count == 1);
        // The window for land says when building begins.
        var land = Scenes.FindComponent<UISelvaneWorldBuilder>()!;
        land.Show();
        // The key stays down during both choices and is let go afterwards.
        Input.Feed(new(InputKind.KeyDown) { Key = Key.O });
        await Choose("Build");
        await Choose("Lamp Post");
        Input.Feed(new(InputKind.KeyUp) { Key = Key.O });
        await game.Until(() => WorldBuilderInterface.Instance!.currentReticle is not null);
        Assert.False(UISelvaneCircularMenu.Instance!.IsOpen);
        // Kept to show that the double click on the ground neither makes the player walk nor
        // selects the new piece.
        var stood = visit.Player.Position;
        await visit.PointInWorld(stood + new Vector3(1, 0, 3));
        await DoubleClick();
        await game.Until(() => Visit.Pieces("Lamp Post").Count == 2);
        await game.Seconds(0.5);
        Assert.Equal((stood, null), (visit.Player.Position, Visit.Builder.SelectedObject));
        land.Hide();

        var post = Visit.Pieces("Lamp Post").MinBy(piece => Vector3.Distance(piece.Object.Position, visit.Player.Position))!;
        Visit.Builder.SelectedClaimObject = post;
        await visit.Try("claim hurt");
        await game.Until(() => post.IsDamaged && IsShown("Target"));
        Assert.Equal("Lamp Post", Shown("Target").Need<Label>("Title").Text);
        // Listening starts after the damage is done, so that the single request expected below
        // comes from the mending.
        var asked = visit.Overhear(request => request.Contains("EDIT_CLAIM_OBJECT"));
        await game.Click(Shown("Target").Need("Icon"), button: 1);
        await game.Frames(3);
        await game.Click(Shown("RepairBuilding"));
        await visit.Answered();
        Assert.Single(asked);

        // Goes round the ring until what lies under the pointer is what is wanted.
        async Task Choose(string wanted)
        {
            var middle = new Vector2(Screen.Width, Screen.Height) / 2;
            for (var turn = 0f; turn < 360; turn += 10)
            {
                // Turn 0 points straight up and the pointer goes round clockwise, 100 from the
                // middle, in at most 36 steps of ten degrees.
                var (sin, cos) = MathF.SinCos(turn * Maths.Radians);
                await game.Point(InputKind.PointerMove, middle + new Vector2(sin, cos) * 100);
                await game.Frames(1);
                if (((Label)Shown("Circular-Selection-Name")).Text != wanted) continue;
                await DoubleClick();
                // Who looks for the next one takes his time.
                await game.Seconds(0.5);
                return;
            }
            Assert.Fail($"The ring has no {wanted}.");
        }

        // Clicks wherever the pointer was last put, so the caller has to move it there first.
        async Task DoubleClick()
        {
            for (var click = 0; click < 2; click++)
            {
                await game.Point(InputKind.PointerDown, Input.Pointer);
                await game.Point(InputKind.PointerUp, Input.Pointer);
                await game.Seconds(0.08);
            }
        }
    });

    [Fact]
    public void Holding_the_key_speaks_once_to_whoever_is_near() => InTheDocuments(async visit =>
    {
        var asked = visit.Overhear(request => request.Contains("getNpcInteractions"));
        await visit.Summon("Maive", new(0, 0, 2));
        await visit.Game.Until(() => IsShown("InteractText"));
        Assert.Equal(("Talk", "T"), (((Label)Shown("InteractText")).Text, ((Label)Shown("InteractButton")).Text));
        // Far longer than a single press, to show that holding on does not ask again.
        await visit.Game.Hold(Key.T, 4);
        await visit.Answered();
        Assert.Single(asked);
        Assert.True(Door<IDialogueDoor>.Window!.IsOpen);
    });

    [Fact]
    public void Holding_the_key_at_a_corpse_shows_what_it_holds() => InTheDocuments(async visit =>
    {
        var mire = await visit.Summon("Mire", new(0, 0, 2));
        // Done in the realm itself, so that no fight has to be played to get a corpse.
        visit.InRealm(world => world.Get<Realm.Combat>().Hurt(visit.Guest, visit.Guest.Instance.Find(mire.Oid)!, 500));
        var loot = Find<UISelvaneLootList>();
        // What has fallen out of its hands may lie nearer, and is picked up first.
        for (var hold = 0; !loot.IsVisible && hold < 6; hold++)
        {
            await visit.Game.Until(() => IsShown("InteractText"));
            await visit.Game.Hold(Key.T, 0.5);
            await visit.Answered();
            await visit.Game.Seconds(2.2);
        }
        Assert.True(loot.IsVisible);
        var before = Owned();
        await visit.Game.Click(Shown("loot-button"));
        await visit.Answered();
        Assert.True(Owned() > before && !loot.IsVisible);

        // Counts items and money together, since either may be what the corpse gives.
        long Owned() => visit.Inventory.CarriedItems.Sum(static item => item.count)
            + visit.Inventory.currencies.Values.Sum(static money => money.current);
    });

    [Fact]
    public void The_dead_rise_at_once_or_walk_back_as_spirits() => InTheDocuments(async visit =>
    {
        await visit.Try("die");
        await visit.Game.Click(Shown("button-release"));
        await visit.Game.Until(() => !IsShown("death-panel"));
        Assert.False(visit.Player.CheckBooleanProperty("deadstate"));

        // Six metres from the gate, so that the spirit does not rise at the very place where it is
        // let go.
        visit.InRealm(world => world.SetDown(visit.Guest, visit.Guest.Instance.Gate + new Realm.Place(0, 0, -6)));
        await visit.Answered();
        await visit.Try("die");
        await visit.Game.Click(Shown("button-spirit"));
        await visit.Game.Until(() => !IsShown("death-panel"));
        // The panel closes for a spirit too, but the player stays dead until the gate is reached.
        Assert.True(visit.Player.CheckBooleanProperty("deadstate"));
        visit.InRealm(world => world.Raise(new Realm.Moved(visit.Guest, visit.Guest.Place)));
        Assert.True(visit.Player.CheckBooleanProperty("deadstate"));
        visit.InRealm(world =>
        {
            world.SetDown(visit.Guest, visit.Guest.Instance.Gate);
            world.Raise(new Realm.Moved(visit.Guest, visit.Guest.Place));
        });
        // Once set down at the gate, the same kind of move that changed nothing six metres away
        // brings the player back to life.
        await visit.Game.Until(() => !visit.Player.CheckBooleanProperty("deadstate"));
    });

    [Fact]
    public void A_cast_shows_until_it_ends_or_is_broken_off_and_only_the_players_own() => InTheDocuments(async visit =>
    {
        var id = visit.Bar.Select(action => action.actionObject).OfType<SelvaneAbility>().First().id;
        await Cast("2.5", $"{new OID(visit.Player.Oid)}", $"{id}");
        Assert.True(IsShown("icon-frame"));
        Assert.NotEqual("", ((Label)Shown("spell-name")).Text);
        // What names no ability keeps nothing of the last.
        await Cast("2", $"{visit.Player.Oid}");
        Assert.Equal((false, ""), (IsShown("icon-frame"), ((Label)Shown("spell-name")).Text));
        SelvaneEventSystem.DispatchEvent(EVENTS.CASTING_CANCELLED, "0", "12345");
        await visit.Game.Frames(2);
        // The cancelled cast belongs to another id, so the player's bar has to stay; the next
        // event names the player and closes it.
        Assert.True(IsShown("castbar"));
        SelvaneEventSystem.DispatchEvent(EVENTS.CASTING_CANCELLED, "0", $"{visit.Player.Oid}");
        await visit.Game.Frames(2);
        Assert.False(IsShown("castbar"));
        // Nobody breaks this one off: after 1.2 seconds a cast of one second must have ended by
        // itself.
        await Cast("1");
        await visit.Game.Seconds(1.2);
        Assert.False(IsShown("castbar"));

        // Passes the arguments on as they are, so a call may leave out the ability or even the
        // caster.
        Task Cast(params string[] arguments)
        {
            SelvaneEventSystem.DispatchEvent(EVENTS.CASTING_STARTED, arguments);
            return visit.Game.Frames(2);
        }
    });

    [Fact]
    public void A_finger_walks_by_the_stick_until_it_is_lifted() => InTheDocuments(async visit =>
    {
        var handle = Shown("JoystickHandle");
        var from = visit.Player.Position;
        var at = handle.Panel!.ToScreen(handle.PanelArea.Centre);
        await visit.Touch(InputKind.PointerDown, (1, at.X, at.Y));
        // The finger goes 300 straight up, and the axis must read exactly 1 as long as it stays
        // down.
        await visit.Touch(InputKind.PointerMove, (1, at.X, at.Y + 300));
        Assert.Equal(1, VirtualAxis.Read("Vertical"));
        await visit.Game.Seconds(0.5);
        Assert.True(Vector3.Distance(from, visit.Player.Position) > 0.5f);
        await visit.Touch(InputKind.PointerUp, (1, at.X, at.Y + 300));
        // Lifting must bring the axis back to 0, although the finger leaves far from where it
        // began.
        Assert.Equal(0, VirtualAxis.Read("Vertical"));
    }, touch: true);
}
