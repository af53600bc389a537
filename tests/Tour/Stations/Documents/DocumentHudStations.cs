/*
 * Puts the things round the view into their various states and saves them: at rest, the map's
 * forms, a fight, chat, prompts, death, touch controls and the ring of pieces. A station enters
 * its own world and sets its scene by commands, by changing a component or by acting in the realm.
 * Fixed waits in seconds stand between an action and its capture, so a slower transition needs a
 * longer wait.
 */
using Selvane;

/// <summary>What always stands round the view with <c>--ui documents</c>.</summary>
static class DocumentHudStations
{
    /// <summary>The path of spells.</summary>
    const int Lamp = 8;

    [Station(6, Ui = "documents")]
    static async Task The_hud_at_rest_and_the_large_map(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.GoTo("Qel_MainWorld", "Market");
        await tour.Seconds(2);
        await tour.Save("at-rest");

        await tour.Press(Key.M);
        await tour.Seconds(1.5);
        // Given as fractions of the screen and not as pixels.
        await tour.Click(0.6f, 0.7f);
        await tour.Seconds(0.3);
        await tour.Save("large-map");
        await tour.Press(Key.Escape);
    }

    [Station(12, Ui = "documents")]
    static async Task The_map_in_its_other_forms(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.GoTo("Qel_MainWorld", "Market");
        var map = Scenes.FindComponent<UISelvaneMiniMap>()!;
        // The mark lies 100 away from the player, since 80 and 60 are the short sides of a right
        // triangle with 100 as the long one.
        map.SetPointMark(visit.Player.Position + new Vector3(80, 0, 60));
        map.useCompassRotation = true;
        map.m_Type = UISelvaneMiniMap.RenderType.RealTime;
        await tour.Seconds(2);
        await tour.Save("map-round-and-live");

        // The same map is switched to its other settings before M opens it, so the large view
        // comes up in the new form.
        map.useCompassRotation = false;
        map.m_Type = UISelvaneMiniMap.RenderType.Picture;
        map.m_MapType = UISelvaneMiniMap.MapType.Global;
        await tour.Press(Key.M);
        await tour.Seconds(1.5);
        await tour.Save("map-of-the-whole");
    }

    [Station(7, Ui = "documents")]
    static async Task A_fight_by_keys_with_a_shield_and_a_charge(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("level 20", "effect Veiled");
        await visit.Master(Lamp);
        var foe = await visit.Summon("Stonewarden", new(0, 0, 4));
        // The foe is made the target before the attack and the key press, so that both have
        // somebody to aim at.
        ClientAPI.SetTarget(foe.Oid);
        await visit.Attack(foe);
        await tour.Seconds(2);
        await tour.Press(Key.Alpha2);
        // Short enough to catch the casting while it is under way.
        await tour.Seconds(0.6);
        await tour.Save("casting");
    }

    [Station(8, Ui = "documents")]
    static async Task Talk_on_every_channel(Tour tour)
    {
        var visit = await tour.EnterWorld();
        // Ana has to be in the world before she can speak or be whispered to.
        await visit.Bring("Ana", new(2, 0, 3));
        // The tags are typed as part of the message, so the capture shows what chat makes of
        // markup.
        await visit.Say("Is the ford lit <b>again</b>?");
        // Spoken on the realm's side, and long enough to need more than one line.
        visit.InRealm(world => world.Companion("Ana").Speak(
            "Since last night. Somebody carried lampwort down to it, three baskets of it, and would not say who had asked for them."));
        await visit.Say("/2 Looking for two more for the halls.");
        await visit.Say("/whisper Ana Was it you?");
        await visit.Say("/help");
        await visit.Arrange("give Ember Garnet 3");
        await tour.Seconds(0.5);
        await tour.Save("chat");
        // The tab is found by its type and its label together, as the word alone could also match
        // text in the chat.
        await tour.Click(DocumentUi.Panel.Root.Descendants.First(tab => tab is UIButtonToggle { Text: "Whisper" }));
        await tour.Seconds(0.3);
        await tour.Save("chat-whispers");
    }

    [Station(9, Ui = "documents")]
    static async Task Prompts_and_the_ways_back_from_death(Tour tour)
    {
        // Maive is placed through the entry options, while the other two are summoned after the
        // visitor has come in.
        var visit = await tour.EnterWorld(new() { Prepare = realm => realm.Spawn("Maive") });
        await visit.Summon("Barro", new(1.5f, 0, 2));
        await visit.Summon("Ysme", new(-3, 0, 5));
        await tour.Seconds(1);
        await tour.Save("prompts");

        await visit.Arrange("die");
        await tour.Seconds(1.5);
        await tour.Save("dead");
    }

    [Station(10, Ui = "documents", Touch = true)]
    static async Task Played_with_fingers(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Settle();
        // The settings are changed directly, without a visit to the settings window.
        visit.Controller.ControllerSettings!.softTargetMode = true;
        visit.Controller.ControllerSettings.showCrosshair = true;
        SelvaneSettings.Instance!.GetVideoSettings().fps = true;
        await tour.Seconds(1);
        await tour.Save("stick-and-crosshair");
    }

    [Station(11, Ui = "documents")]
    static async Task A_ring_of_pieces_to_build(Tour tour)
    {
        await tour.EnterWorld();
        var ring = UISelvaneCircularMenu.Instance!;
        // Thirteen pieces, enough to fill more than one page of the ring.
        string[] glyphs = ["PostLamp", "Wall", "Door", "Table", "Bed", "Fireplace", "Stairs", "WindowOpen",
            "ChairRolling", "Fence", "Barrel", "Tent", "WallSconce"];
        // Must be set before Show. The pictures are loaded through a function when asked for, and
        // the last argument does nothing, so choosing a piece builds nothing.
        ring.Pieces = () => [.. glyphs.Select(glyph =>
            new UISelvaneCircularButtonData(glyph, "Stands where you put it.", () => Resources.Load<Picture>($"icon/{glyph}"), () => { }))];
        ring.Show();
        await Choose(0.8f, 0.5f);
        await tour.Save("ring");
        await Choose(0.42f, 0.3f);
        await tour.Save("ring-last-page");

        // Moves the pointer first and waits, so that the ring can react to the hover before the
        // click.
        async Task Choose(float x, float y)
        {
            // The fractions count from the top while pixels count from the bottom, hence 1 - y. On
            // a screen 1000 high, 0.3 becomes 700. Click takes the fractions as they are.
            await tour.Point(InputKind.PointerMove, new(Screen.Width * x, Screen.Height * (1 - y)));
            await tour.Seconds(0.3);
            await tour.Click(x, y);
            await tour.Seconds(0.7);
        }
    }
}
