/*
 * Plays the canvas action bar: dragging items and abilities onto it, using them by key, charging,
 * sprinting, the cast bar and the turning of pages. Most tests run on the full canvas with a realm
 * behind it, and compare what the bar shows with what the realm keeps in visit.Bar; the one about
 * pages builds a small bar of its own on a bare canvas. Keys are either pressed whole through the
 * game, or fed as separate down and up events where the time between them matters. After an action
 * the tests wait for the answer or the painting before they look.
 */
using Qel;
using Selvane;
using static Tests.Canvases.Stand;

namespace Tests.Canvases;

public class ActionBarTests
{
    const int Archer = 3;

    static CanvasActionBar Bar => Scenes.FindComponent<CanvasActionBar>()!;

    static void Feed(InputKind kind, Key key) => Input.Feed(new(kind) { Key = key });

    /// <summary>
    /// Gives -1 when no slot holds that name, so the caller must have it on the bar before a key is
    /// reckoned from the place.
    /// </summary>
    static int PlaceOf(Visit visit, string name) => visit.Bar.FindIndex(action => action.actionObject?.name == name);

    [Fact]
    public void A_potion_is_dragged_onto_the_bar_and_drunk_by_its_key_but_no_sword_lands_there() => OnTheCanvas(async visit =>
    {
        await visit.Arrange("give Small Amrita 5", "give Moth Dagger");
        await visit.Game.Press(Key.I);
        await visit.Painted();
        var bags = Scenes.FindComponent<CanvasInventory>()!;
        // The dagger lies in the second bag slot and must leave bar slot 8 empty. The potions from
        // the first go to slot 9, which shows how many are left. Neither drag may take anything
        // out of the bags.
        await visit.Game.Drag(bags.Slots[1], Bar.slots[8]);
        await visit.Game.Drag(bags.Slots[0], Bar.slots[9]);
        await visit.Painted();
        Assert.Null(visit.Bar.ElementAtOrDefault(8)?.actionObject);
        Assert.Equal(["5"], TextsOn(Bar.slots[9].CanvasActivatable!));
        Assert.Equal(["Small Amrita", "Moth Dagger"], visit.Inventory.CarriedItems.Select(item => item.name));

        // Whoever turns by that key drinks nothing by it.
        foreach (var (turning, left) in new[] { (Key.Alpha6, "5"), (Key.None, "4") })
        {
            // While Alpha6 also turns the player, pressing it leaves all 5 potions. Once that
            // second use is taken away, the same key drinks one and 4 are left.
            SelvaneSettings.Instance!.GetKeySettings().turnRight.altKey = turning;
            await visit.Game.Press(Key.Alpha6);
            await visit.Painted();
            Assert.Contains(left, TextsOn(Bar.slots[9].CanvasActivatable!));
        }
    });

    [Fact]
    public void Each_slot_that_the_server_keeps_lies_on_a_page_which_a_swipe_shows() => OnTheCanvas(async visit =>
    {
        await visit.Arrange("give Small Amrita 5");
        await visit.Game.Press(Key.I);
        await visit.Painted();
        Assert.Equal(visit.Bar.Count, Bar.slots.Count);
        // This drag runs across the bar from slot 11 to slot 2, so it is the swipe. The page needs
        // the second after it to come to rest, or the next drag would miss slot 16.
        await visit.Game.Drag(Bar.slots[11], Bar.slots[2]);
        await visit.Game.Seconds(1);
        await visit.Game.Drag(Scenes.FindComponent<CanvasInventory>()!.Slots[0], Bar.slots[16]);
        await visit.Painted();
        await visit.Game.Press(Key.F3);
        await visit.Painted();
        Assert.Contains("4", TextsOn(Bar.slots[16].CanvasActivatable!));
    });

    [Fact]
    public void Each_key_uses_the_same_slot_as_in_the_usual_hud() => OnTheCanvas(visit =>
    {
        // DesktopAction turns the place of a key in the usual hud into the index of a slot. The
        // keys read from those slots must come out in the same order as SkillKeys.
        Assert.Equal(QelDesktopMode.SkillKeys,
            Enumerable.Range(0, 20).Select(static key => Bar.slots[QelHudW7SkillsModule.DesktopAction(key)].activateKey));
        return Task.CompletedTask;
    });

    [Fact]
    public void A_charge_grows_while_its_own_key_is_held() => OnTheCanvas(async visit =>
    {
        await visit.Master(Archer);
        await visit.Painted();
        var foe = await visit.Summon("Practice dummy", new(0, 0, 6));
        ClientAPI.SetTarget(foe.Oid);
        // Any active ability without a charge will do. Its key must differ from that of the
        // charged one, since both are held at the same time.
        var other = visit.Bar.FindIndex(action => action.actionObject is SelvaneAbility { passive: false, IsCharged: false });
        // The digit keys follow one another, so place 0 is Alpha1 and place 2 is Alpha3.
        var draw = Key.Alpha1 + PlaceOf(visit, "Long Draw");
        var otherKey = Key.Alpha1 + other;
        var asked = visit.Overhear(what => what == "/ability");
        Feed(InputKind.KeyDown, draw);
        await visit.Answered();
        // Pressing the key has already sent one request, and the charge is running.
        Assert.Equal((1, true), (asked.Count, Abilities.Instance!.abilityPowerUp > 0));
        Feed(InputKind.KeyDown, otherKey);
        await visit.Answered();
        // Counted only now, since the press of the other key may or may not have sent something.
        // From here on, letting go of that key must send nothing and leave the charge alone.
        var before = asked.Count;
        Feed(InputKind.KeyUp, otherKey);
        await visit.Answered();
        Assert.Equal((before, true), (asked.Count, Abilities.Instance.abilityPowerUp > 0));
        Feed(InputKind.KeyUp, draw);
        await visit.Painted();
        // Letting go of the charge's own key sends exactly one more request, and -1 means that no
        // charge is running.
        Assert.Equal((before + 1, -1), (asked.Count, Abilities.Instance.abilityPowerUp));
    });

    [Fact]
    public void A_sprint_ends_also_for_somebody_who_has_begun_to_type() => OnTheCanvas(async visit =>
    {
        var key = SelvaneSettings.Instance!.GetKeySettings().sprint.key;
        var usual = visit.Stat("movement_speed");
        Feed(InputKind.KeyDown, key);
        await visit.Painted();
        Assert.Equal(usual * 3 / 2, visit.Stat("movement_speed"));
        // Return moves the focus to the text field while the sprint key is still down. Its release
        // then comes during typing and must still bring the speed back to the usual one.
        await visit.Game.Press(Key.Return);
        await visit.Game.Frames(3);
        Assert.True(ClientAPI.UIHasFocus());
        Feed(InputKind.KeyUp, key);
        await visit.Painted();
        Assert.Equal(usual, visit.Stat("movement_speed"));
    });

    [Fact]
    public void Abilities_are_taken_from_their_list_once_they_are_learnt() => OnTheCanvas(async visit =>
    {
        await visit.Master(Archer);
        await visit.Painted();
        var known = Abilities.Instance!.PlayerAbilities.Find(ability => !ability.passive)!;
        var list = Put("""<ScrollView at="0 200" size="500 300"><CanvasAbilitiesList grid="content" cellPrefab="canvas/slots/ability-row"/></ScrollView>""")
            .Get<CanvasAbilitiesList>()!;
        // Only the first of the three is known to the player, so only its row gets something that
        // can be dragged.
        list.UpdateAbilities(new() { abilities = [known.id, 8004, 1], abilityLevelReqs = [1, 2, 3] });
        await visit.Game.Frames(2);
        var rows = list.Object.GetAllInChildren<CanvasAbility>();
        Assert.Equal([true, false, false], rows.Select(row => row.abilitySlot.CanvasActivatable is not null));

        await visit.Game.Drag(rows[0].abilitySlot, Bar.slots[9]);
        await visit.Painted();
        // The ability must be on the bar and also still lie in its row: dragging out of the list
        // copies, it does not move.
        Assert.Equal((known.name, rows[0].abilitySlot.Object),
            (visit.Bar[9].actionObject?.name, rows[0].abilitySlot.CanvasActivatable!.Object.Parent));
        // A row that is not learnt can still be read: one click shows its tooltip, and the next
        // hides it.
        await visit.Game.Click(rows[1]);
        Assert.True(CanvasTooltip.Instance!.IsVisible);
        await visit.Game.Click(rows[1]);
        Assert.False(CanvasTooltip.Instance.IsVisible);
    });

    [Fact]
    public void The_cast_bar_shows_the_players_own_long_casts() => OnTheCanvas(async visit =>
    {
        var bar = CanvasCastingBar.Instance!;
        var me = OID.fromLong(visit.Player.Oid)!.ToString();
        // Without an ability the event carries two arguments instead of three, and the bar has to
        // bear both forms.
        void Cast(string seconds, string who, string? ability = null) =>
            SelvaneEventSystem.DispatchEvent(EVENTS.CASTING_STARTED, ability is null ? [seconds, who] : [seconds, who, ability]);
        bool IsShown() => bar.Get<CanvasGroup>()!.Shown;

        // A long cast of somebody else and a short one of the player: neither may show the bar.
        // The limit lies somewhere above 1.4 seconds and not above 2.
        Cast("9", "00000000000000ff");
        Cast("1.4", me);
        await visit.Game.Frames();
        Assert.False(IsShown());
        Cast("2.5", me, "8004");
        await visit.Game.Seconds(0.2);
        // 2.5 seconds less the 0.2 that have passed leave 2.3.
        Assert.Equal((true, "Fire Bolt", "2.3s"), (IsShown(), bar.RichCastName!.Text, bar.RichCastTime!.Text));
        // A cast without an ability must clear the name and the icon of the one before, and count
        // from its own 2 seconds.
        Cast("2", me);
        await visit.Game.Frames();
        Assert.Equal((true, "", false), (IsShown(), bar.RichCastName.Text, bar.iconGameObject!.Active));
        await visit.Game.Seconds(2);
        Assert.False(IsShown());
    });

    [Fact]
    public void Pages_of_slots_are_turned_by_a_long_swipe_or_a_quick_flick() => OnABareCanvas(async game =>
    {
        var bar = Put("""
            <Picture size="300 80" takes-pointer="true">
              <PaginatedSkillBar viewport="." content="strip" pages="strip/*"/>
              <Box name="strip" anchor="left" size="300 80">
                <Box anchor="left" size="300 80"/>
                <Box anchor="left" size="300 80"/>
                <Box anchor="left" size="300 80"/>
              </Box>
            </Picture>
            """).Get<PaginatedSkillBar>()!;
        // Moves the pointer by one step at a time and waits until the strip is at rest. A page is
        // 300 wide, so page 2 must lie at -600.
        async Task<int> Swipe(int frames, float step)
        {
            var at = Visitor.PlaceOf(bar);
            await game.Point(InputKind.PointerDown, at);
            for (var i = 0; i < frames; i++) await game.Point(InputKind.PointerMove, at += new Vector2(step, 0));
            await game.Point(InputKind.PointerUp, at);
            await game.Seconds(1);
            Assert.Equal(-300f * bar.CurrentPage, bar.content!.AnchoredPosition.X);
            return bar.CurrentPage;
        }

        // Each row starts from the page where the last one ended. Four steps of 10 are too short;
        // ten make 100 and turn to page 1; a single step of 40 is quick enough to turn to page 2.
        // There is no page after that, so the fourth stays, and the last goes back to 1.
        foreach (var (frames, step, page) in ((int, float, int)[])[(4, -10, 0), (10, -10, 1), (1, -40, 2), (10, -10, 2), (10, 10, 1)])
            Assert.Equal((frames, step, page), (frames, step, await Swipe(frames, step)));
        // From page 1 the first call leads to page 2, and the second goes round to page 0.
        bar.NextPage();
        bar.NextPage();
        Assert.Equal(0, bar.CurrentPage);
    });
}
