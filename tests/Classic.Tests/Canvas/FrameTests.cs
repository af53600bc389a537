/*
 * Tests the canvas frames around the player: target portrait, boss health bars, effect icons,
 * shield display, and pet bar with its sheet. The two theories at the top call static functions
 * and need no world; the rest run inside OnTheCanvas, whose visit drives server, client and input.
 * Such a test changes something through the visit or ClientAPI, lets frames or seconds pass, or
 * polls with Until, and then reads the widgets. The waits matter, because the widgets follow a
 * change only after the client has had time to run.
 */
using Qel;
using Selvane;
using static Tests.Canvases.Stand;

namespace Tests.Canvases;

public class FrameTests
{
    /// <summary>
    /// The null-forgiving mark means that a missing component shows up as a null reference at its
    /// first use, not here.
    /// </summary>
    static T One<T>() where T : Component => Scenes.FindComponent<T>()!;

    /// <summary>
    /// Read anew at each use, so the same expression tells what the menu offers before and after a
    /// click. Only active buttons directly under an object named "menu" count, which makes an empty
    /// array mean a closed menu.
    /// </summary>
    static string[] Offers => [.. Named("Quillmere Enemy Portrait").Object.GetAllInChildren<CanvasButton>()
        .Where(button => button.IsActive && button.Object.Parent!.Name == "menu").Select(button => button.Name)];

    /// <summary>
    /// A larger unit takes over only above its boundary: 86,400 seconds are still "24h", one second
    /// more is "1d". Fractions are cut, so 0.5 gives "0s", while zero gives an empty text, and so
    /// does 700,000, which is a little over eight days.
    /// </summary>
    [Theory]
    [InlineData(700_000, "")]
    [InlineData(86_401, "1d")]
    [InlineData(86_400, "24h")]
    [InlineData(3_600, "60m")]
    [InlineData(60, "60s")]
    [InlineData(0.5, "0s")]
    [InlineData(0, "")]
    public void The_time_of_an_effect_is_told_in_its_largest_unit(double left, string told) => Assert.Equal(told, CanvasEffect.TimeLeft(left));

    /// <summary>
    /// The text is a number, a name that may hold spaces, and the standing as last word. A limit
    /// belongs to the upper stance: -1500 is Disliked, -1501 is Hated. The lowest stance has an
    /// empty neighbour below and the highest an empty one above; a text without a name or without a
    /// readable standing gives null.
    /// </summary>
    [Theory]
    [InlineData("1 Keepers of the Lamp 650", "Keepers of the Lamp", "Friendly", "Neutral", "Honoured")]
    [InlineData("2 Court -1501", "Court", "Hated", "", "Disliked")]
    [InlineData("2 Court -1500", "Court", "Disliked", "Hated", "Neutral")]
    [InlineData("2 Court 99999", "Court", "Exalted", "Honoured", "")]
    [InlineData("650", null, null, null, null)]
    [InlineData("1 Keepers many", null, null, null, null)]
    public void A_standing_is_read_with_its_neighbours(string text, string? faction, string? stance, string? below, string? above)
    {
        var read = FactionStance.Read(text);
        // A null result turns into four nulls through the conditional access, so one comparison
        // serves readable and unreadable texts alike.
        Assert.Equal((faction, stance, below, above), (read?.Faction, read?.Stance, read?.Below, read?.Above));
    }

    [Fact]
    public void The_frame_bar_and_menu_are_those_of_the_present_target_alone() => OnTheCanvas(async visit =>
    {
        var frame = One<CanvasTargetPortrait>();
        var foe = await visit.MeetFoe(new(1, 0, 3));
        // Health and the two marks are set before the foe becomes the target, so the frame has to
        // read them on being given the target, not only on a later change.
        await visit.Change(foe, ("health", 30), ("health-max", 60), ("pvpMark", 1), ("mobType", 2));
        ClientAPI.SetTarget(foe.Oid);
        await visit.Game.Frames(3);
        Assert.Contains("30/60", TextsOn(frame));
        Assert.True(frame.mobTypeImage!.Object.Active);
        await visit.Game.Click(frame, button: 1);
        Assert.Empty(Offers);

        var ana = await visit.Bring("Ana", new(2, 0, 2));
        // The tag belongs to the name here. The frame must show it as plain characters and not
        // take it as formatting.
        await visit.Change(ana, ("displayName", "<b>Ana"));
        ClientAPI.SetTarget(ana.Oid);
        await visit.Game.Frames(3);
        Assert.False(frame.mobTypeImage.Object.Active);
        Assert.Equal("<b>Ana", frame.RichName!.ShownText);
        // Raised by hand while Ana is still the target, so the frame must cope with the event when
        // nothing has really changed. No full health figure may stand on it afterwards.
        SelvaneEventSystem.DispatchEvent(EVENTS.OBJECT_TARGET_CHANGED, "");
        await visit.Game.Frames(2);
        Assert.DoesNotContain("100/100", TextsOn(frame));
        await visit.Game.Click(frame, button: 1);
        Assert.Contains("trade", Offers);
        // Escape closes one thing at a time: the menu goes, the target stays, as the two
        // assertions below check.
        await visit.Game.Press(Key.Escape);
        Assert.Empty(Offers);
        Assert.NotNull(QelSafeClient.Target);

        ClientAPI.ClearTarget();
        await visit.Game.Frames(2);
        Assert.False(frame.Get<CanvasGroup>()!.Shown);
    });

    [Fact]
    public void The_health_of_a_boss_lies_in_bars_and_oneself_has_no_frame() => OnTheCanvas(async visit =>
    {
        var bars = One<QelBossHealthBars>();
        int Pips() => bars.pips.Count(pip => pip.IsActive);
        var boss = await visit.TargetBoss();
        await visit.Change(boss, ("health", 1_102_400));
        await visit.Game.Seconds(0.5f);
        // The label, the pips and the colour must agree on the same count of bars, while the fill
        // tells only the share of the bar now being emptied.
        Assert.Equal(("x3", 3, bars.segmentColors[1]), (bars.countLabel!.Text, Pips(), bars.fill!.Colour));
        Assert.Equal(0.32f, bars.fill.FillAmount, tolerance: 0.01f);

        // Both values go in one change, since the fill depends on their ratio. With this smaller
        // maximum there is a single bar: no label, no pips, and a fill of 100,000 / 400,000 =
        // 0.25.
        await visit.Change(boss, ("health-max", 400_000), ("health", 100_000));
        await visit.Game.Frames(2);
        Assert.Equal(("", 0, 0.25f), (bars.countLabel.Text, Pips(), bars.fill.FillAmount));

        // Taking oneself as target hides the box, and the boss as target must bring it back, so
        // hiding may not switch off what listens for the next target.
        ClientAPI.SetTarget(QelSafeClient.PlayerOid);
        await visit.Game.Frames(2);
        Assert.False(bars.Object.Box!.IsShown);
        ClientAPI.SetTarget(boss.Oid);
        await visit.Game.Frames(2);
        Assert.True(bars.Object.Box.IsShown);
    });

    [Fact]
    public void Three_quick_clicks_on_what_lasts_on_the_player_end_no_more_than_that() => OnTheCanvas(async visit =>
    {
        // A function and not a stored array, because the count has to be taken again after icons
        // have come and gone.
        CanvasEffect[] Lasting() => [.. One<CanvasEffectsPanel>().effectButtons.Where(static icon => icon.IsActive)];
        foreach (var effect in new[] { "Iron Skin", "Mending Light", "Clear Water" }) await visit.Try($"effect {effect}");
        await visit.Game.Until(() => Lasting().Length >= 3);
        var before = Lasting().Length;
        // The same icon is clicked three times. Once its effect has ended, the icon may stand for
        // the next one, and the later clicks would then end that too; the count may fall by one
        // only.
        var first = Lasting()[0];
        for (var click = 0; click < 3; click++)
        {
            await visit.Game.Click(first, button: 1);
            await visit.Game.Seconds(0.12);
        }
        // Gives a removal that is still under way time to arrive, so that a second lost effect
        // would be seen in the count.
        await visit.Game.Seconds(0.5);
        Assert.Equal(before - 1, Lasting().Length);
    });

    /// <summary>
    /// The columns are sMax, sCur, cMax and cCur. With a positive sMax the text comes from the
    /// first pair, 50 of 200; with -1 it comes from the second pair, 3 of 5. Nothing left in the
    /// first pair hides the shield, and the text is then not checked.
    /// </summary>
    [Theory]
    [InlineData(200, 50, 0, 0, true, "50 / 200")]
    [InlineData(200, 0, 0, 0, false, null)]
    [InlineData(-1, 0, 5, 3, true, "3 / 5")]
    public void A_shield_shows_what_it_still_takes(int sMax, int sCur, int cMax, int cCur, bool isShown, string? text) => OnTheCanvas(async visit =>
    {
        var shield = One<CanvasShieldDisplay>();
        Task Tell(string name, int most, int left, int hits, int hitsLeft) => visit.Hear("shieldUpdate",
            new() { ["name"] = name, ["sMax"] = most, ["sCur"] = left, ["cMax"] = hits, ["cCur"] = hitsLeft });
        // A message under another name must leave the display hidden although its numbers are all
        // above zero.
        await Tell("shield2", 9, 9, 9, 9);
        Assert.Equal(0, shield.canvasGroup!.Opacity);
        await Tell("shield1", sMax, sCur, cMax, cCur);
        await visit.Game.Frames(1);
        Assert.Equal(isShown, shield.canvasGroup.Opacity > 0);
        if (text is not null) Assert.Equal([text], TextsOn(shield));
    });

    [Fact]
    public void A_pet_is_summoned_commanded_dressed_and_sent_away() => OnTheCanvas(async visit =>
    {
        var bar = One<CanvasPetCommand>();
        var sheet = CanvasPetCharacterPanel.Instance!;
        await visit.Try("summon Wolf");
        // Waits for the bar as well as the profile, as they need not turn up in the same frame.
        await visit.Game.Until(() => bar.Get<CanvasGroup>()!.Shown && bar.IsPetProfileActive(2));
        await visit.Game.Until(() => TextsOn(bar).Contains("5 (1/1)"));

        const int CallsAnother = 220571;
        // Listening has to begin before the ability is started, or the refusal would go
        // unrecorded. Assert.Single also fails if it is told twice.
        visit.Listen(EVENTS.ERROR_MESSAGE);
        Abilities.Instance!.StartAbility(CallsAnother);
        await visit.Game.Frames(2);
        Assert.Equal("Pet is already summoned", Assert.Single(visit.Told(EVENTS.ERROR_MESSAGE))[0]);

        await visit.Game.Click(bar.GetInChildren<CanvasPetProfileEntry>()!);
        await visit.Game.Until(() => sheet.IsOpen);
        // A beast that is loosed meanwhile is one more.
        await visit.Try("loose");
        await visit.Game.Frames(2);
        // The open sheet and the chosen profile must survive the arrival of the second beast.
        Assert.True(sheet.IsOpen && bar.IsPetProfileActive(2));
        var collar = await visit.Receive("Bell Collar");
        Inventory.Instance!.EquipItemInPetSlot(collar, "Collar", 2);
        // Putting the collar on takes effect only after a while, and the Find below relies on a
        // filled slot.
        await visit.Game.Until(() => sheet.slots.Exists(slot => slot.CanvasActivatable is not null));
        sheet.slots.Find(slot => slot.CanvasActivatable is not null)!.Activate();
        await visit.Game.Until(() => sheet.slots.TrueForAll(slot => slot.CanvasActivatable is null));
        // Compared by id, because the carried entry need not be the same object as the one that
        // was put on.
        Assert.Contains(Inventory.Instance.CarriedItems, item => item.itemId == collar.itemId);

        // What was dragged off the pet is its no more, wherever it goes then.
        Inventory.Instance.EquipItemInPetSlot(collar, "Collar", 2);
        await visit.Game.Until(() => sheet.slots.Exists(slot => slot.CanvasActivatable is not null));
        // Moving the collar to a bag and then deleting it are two steps on purpose: a slot that
        // still kept the old reference would show it after either.
        Inventory.Instance.PlaceItemInBag(0, 5, collar, 1);
        await visit.Painted();
        Inventory.Instance.DeleteItemStack(collar);
        await visit.Painted();
        Assert.All(sheet.slots, static slot => Assert.Null(slot.CanvasActivatable));

        bar.DespawnCommand();
        // Sending the pet away must close the sheet too, without anyone closing it by hand.
        await visit.Game.Until(() => !bar.Get<CanvasGroup>()!.Shown && !sheet.IsOpen);
    });
}
