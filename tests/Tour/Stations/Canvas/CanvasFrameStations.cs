/*
 * Stages fights, speech, pets, standings and settings so that each can be caught in a picture.
 * Enter brings the visitor to the same place with the same weapon at the start of every station.
 * What must look the same on each run is staged with fixed values, such as blows, health and
 * standings, while real actions are followed by waits until their effect shows. Menus and windows
 * are closed before the next is needed, so that one does not cover another.
 */
using Qel;
using Selvane;

/// <summary>The frames, pets and settings of the older canvas windows.</summary>
static class CanvasFrameStations
{
    static async Task<Visit> Enter(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Settle();
        await visit.Try("go Yard Market");
        (await visit.Receive("Reedcutter")).Activate();
        await tour.Seconds(1);
        return visit;
    }

    /// <summary>
    /// Looked up at each use, so it serves whoever is targeted at the time; the target has to be
    /// set before the portrait is clicked.
    /// </summary>
    static CanvasTargetPortrait Target => Scenes.FindComponent<CanvasTargetPortrait>()!;

    [Station(Ui = "canvas")]
    static async Task Frames_bars_and_numbers_of_a_fight_on_the_canvas(Tour tour)
    {
        var visit = await Enter(tour);
        await visit.Try("effect Iron Skin");
        await visit.Try("effect Chilled");
        var foe = await visit.Summon("Mire", new(0, 0, 2.2f));
        await visit.Attack(foe);
        // Proves that the attack has really landed before the staged numbers are added.
        await tour.Until(() => QelSafeClient.Stat(foe, "health") < QelSafeClient.Stat(foe, "health-max"));
        // Heal and critical hit are given fixed amounts, 24 and 118, just before the picture,
        // because the numbers of a real fight vary and soon fade.
        await visit.Strike("CombatHeal", visit.Player, 24, ability: 0);
        await visit.Strike("CombatDamageCritical", foe, 118, ability: 0);
        await tour.Seconds(0.4);
        await tour.Save("canvas-fight");

        var ana = await visit.Bring("Ana", new(1.5f, 0, 1));
        // The line is long and contains markup, so the picture shows how the bubble wraps text and
        // treats tags.
        visit.InRealm(world => world.Companion("Ana").Speak("Keep it away from the lamps, it eats the <b>wicks</b> and then the oil as well!"));
        ClientAPI.SetTarget(ana.Oid);
        await tour.Seconds(0.5);
        await tour.Click(Target, button: 1);
        await tour.Seconds(0.3);
        await tour.Save("canvas-target-menu");

        await tour.Click(Target.InviteGroupButton!.Get<CanvasButton>()!);
        // The invitation takes effect only when the party lists Ana, and the leader's menu is
        // opened after that.
        await tour.Until(() => visit.PartyMates.Contains("Ana"));
        await tour.Click(Scenes.FindComponent<CanvasPortrait>()!.portrait!, button: 1);
        await tour.Seconds(0.3);
        await tour.Save("canvas-party-leader");
        await tour.Press(Key.Escape);

        await visit.Slay(foe);
        var boss = await visit.Summon("Mire Mother", new(0, 0, 9));
        ClientAPI.SetTarget(boss.Oid);
        await tour.Seconds(0.5);
        await tour.Save("canvas-boss");

        var template = SelvanePrefabManager.Instance!.LoadAllBuildObject().First(known => known.buildObjectName == "Lamp Post");
        // Creates the post on the client instead of building it. Health of 40 out of 80 should
        // fill half of the bar.
        WorldBuilder.Instance!.SelectedClaimObject = new SceneObject("Lamp Post").Add<ClaimObject>(post =>
        {
            post.templateID = template.id;
            post.health = 40;
            post.maxHealth = 80;
            post.Status = "BUILD";
        });
        // Dispatched after the object is assigned, so that whatever reacts to the event finds the
        // post already selected.
        SelvaneEventSystem.DispatchEvent(EVENTS.OBJECT_TARGET_CHANGED, "");
        await visit.Painted();
        await tour.Save("canvas-building");
    }

    [Station(Ui = "canvas")]
    static async Task A_boss_loses_one_bar_after_another(Tour tour)
    {
        var visit = await Enter(tour);
        var boss = await visit.TargetBoss();
        // Each entry sets a health, waits and takes a picture. The wait of 0.12 seconds after the
        // drop from 1,900,000 to 1,500,000 is short on purpose, to catch the bar while it is still
        // draining.
        foreach (var (health, after, picture) in new[] { (1_900_000, 0.5f, "full"), (1_500_000, 0.12f, "draining"), (1_400_000, 0.3f, "next") })
        {
            await visit.Change(boss, ("health", health));
            await tour.Seconds(after);
            await tour.Save($"canvas-boss-bar-{picture}");
        }
    }

    [Station(Ui = "canvas")]
    static async Task Somebody_speaks_on_the_canvas(Tour tour)
    {
        var visit = await Enter(tour);
        await visit.Bring("Ana", new(1.5f, 0, 2));
        visit.InRealm(world => world.Companion("Ana").Speak("Mind the third stone! It has been loose since the lamp went out."));
        await tour.Seconds(0.5);
        await tour.Save("canvas-bubble");
    }

    [Station(Ui = "canvas")]
    static async Task A_plate_for_everybody_on_the_canvas(Tour tour)
    {
        var visit = await Enter(tour);
        var texts = CanvasFloatingMobPanelController.Instance!;
        // The layout is embedded in the test assembly under this exact name. If it is missing
        // there, the stream is null and the reader throws.
        using var layout = new StreamReader(typeof(CanvasFrameStations).Assembly.GetManifestResourceStream("canvas-plate.xml")!);
        texts.panelPrefab = CanvasLayouts.Parse(await layout.ReadToEndAsync(), "canvas-plate").Sample.Get<CanvasFloatingMobPanel>()!;
        // Switched off while the options change and on again afterwards, so that the panels start
        // with the new settings.
        texts.Enabled = false;
        texts.UseNewCombatTexts = false;
        texts.showPlayerName = true;
        texts.Enabled = true;
        await visit.Change(await visit.Bring("Ana", new(1.5f, 0, 2)), ("guildName", "Lotus"));
        var foe = await visit.Summon("Mire", new(-1.5f, 0, 4));
        await tour.Seconds(0.5);
        await visit.Strike("CombatDamageCritical", foe, 1180, ability: 0);
        await visit.Strike("CombatDamage", visit.Player, 24, ability: 0);
        await tour.Seconds(0.3);
        await tour.Save("canvas-plates");
    }

    [Station(Ui = "canvas")]
    static async Task A_pet_and_its_orders_on_the_canvas(Tour tour)
    {
        var visit = await Enter(tour);
        await visit.Try("summon Wolf");
        // The summoned pet can be selected only once its command bar is shown, which comes some
        // time after the command.
        await tour.Until(() => CanvasPetCommand.Instance!.Get<CanvasGroup>()!.Shown);
        await tour.Seconds(1.5);
        CanvasPetCommand.Instance!.SelectPet();
        await tour.Seconds(0.5);
        await tour.Click(Target, button: 1);
        await tour.Seconds(0.3);
        await tour.Save("canvas-pet");
        await tour.Press(Key.Escape);

        await tour.Click(CanvasPetCommand.Instance.GetInChildren<CanvasPetProfileEntry>()!);
        await tour.Until(() => CanvasPetCharacterPanel.Instance!.IsOpen);
        Inventory.Instance!.EquipItemInPetSlot(await visit.Receive("Bell Collar"), "Collar", 2);
        await tour.Seconds(1);
        await tour.Save("canvas-pet-sheet");
    }

    [Station(Ui = "canvas")]
    static async Task Skills_talents_and_standings_on_the_canvas(Tour tour)
    {
        var visit = await Enter(tour);
        // High, low and negative points are mixed, from 3200 down to -1700, so that the standings
        // differ in the picture. The names contain spaces and are therefore quoted in the command.
        foreach (var (faction, points) in new[]
        {
            ("Keepers of the Lamp", 3200), ("The Drowned Court", -1700), ("The Salt Ferrymen", 1600), ("Wardens of the Reeds", 650),
            ("House of Still Water", 120), ("The Unlit", -400),
        })
            await visit.Try($"reputation \"{faction}\" {points}");
        await tour.Press(Key.K);
        await visit.Painted();
        await tour.Save("canvas-skills");
        // The same key closes the window again, which clears the screen for those shown below.
        await tour.Press(Key.K);
        // Skills and talents share one window type, so the talents flag picks the right one. Each
        // window is hidden before the next is shown.
        foreach (var (window, picture) in new (CanvasWindowBase, string)[]
        {
            (Scenes.FindComponent<CanvasSkillsWindow_Custom>()!, "canvas-grouped-skills"),
            (Scenes.FindComponents<CanvasSkillsWindow>().First(window => window.talents), "canvas-talents"),
            (Scenes.FindComponent<CanvasFactionStances>()!, "canvas-stances"),
            (Scenes.FindComponent<CanvasSoundOptions>()!, "canvas-sound-options"),
        })
        {
            window.Show();
            await visit.Painted();
            await tour.Save(picture);
            window.Hide();
        }
    }

    [Station(Ui = "canvas")]
    static async Task The_canvas_settings(Tour tour)
    {
        var visit = await Enter(tour);
        var settings = Scenes.FindComponent<UISettings>()!;
        settings.Show();
        await visit.Painted();
        await tour.Save("canvas-settings-general");
        // The general page was on show when the window opened, so only the other three tabs are
        // clicked.
        foreach (var (tab, picture) in new[] { (settings.buttonGraphics!, "graphics"), (settings.buttonSounds!, "sounds"),
            (settings.buttonControll!, "controls") })
        {
            await tour.Click(tab);
            await visit.Painted();
            await tour.Save("canvas-settings-" + picture);
        }
        var keys = settings.GetInChildren<CanvasControls>()!;
        await tour.Click(keys.GetInChildren<CanvasKeySettingsEntry>()!.button!);
        await tour.Seconds(0.3);
        await tour.Save("canvas-settings-waiting-for-a-key");
        // K already opens the skills window, so offering it for another action brings up the
        // notice that the key is taken.
        await tour.Press(Key.K);
        await tour.Seconds(0.3);
        await tour.Save("canvas-settings-key-is-taken");
    }
}
