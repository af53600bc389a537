/*
 * Plays the chat dock through a series of independent stations, saving a named picture at every
 * state worth comparing. Each station enters the world afresh, makes speech arrive or types it,
 * works the dock by clicking elements found by name, and waits briefly before the picture where
 * the screen needs time to follow. Converse supplies a fixed talk so that runs can be compared.
 * Log rows are addressed by number, so what a click hits depends on how many lines came before it.
 */
using Qel;
using Selvane;

static class ChatStations
{
    [Station]
    static async Task Lines_float_and_the_dock_opens(Tour tour)
    {
        var visit = await tour.EnterWorld();
        Converse();
        await tour.Save("closed");

        await tour.Click(visit.Chat.Need("ch_prev_box"));
        // The loop awaits nothing, so 120 lines numbered 0 to 119 reach the dock in one burst. The
        // numbers show in the picture which of them are still in view.
        for (var i = 0; i < 120; i++) SelvaneEventSystem.DispatchEvent(EVENTS.PVP_MESSAGE, $"Asura has taken flag {i}.");
        await visit.Say("Coming, wait for me at the gate.");
        await tour.Save("open");

        // Seven more lines go below the player's own message, so the newest end of the log is
        // known before the wheel moves away from it.
        Converse();
        await tour.Seconds(0.3);
        // TurnWheel is given no position, so the pointer has to rest on the log first, or the
        // turns would go to whatever lies under it.
        await tour.Point(InputKind.PointerMove, visit.Chat.Panel!.ToScreen(visit.Chat.Need("ch_log").PanelArea.Centre));
        for (var i = 0; i < 3; i++) await visit.TurnWheel(1);
        await tour.Save("three-lines-back");

        await tour.Click(visit.Chat.Need("ch_gear"));
        await tour.Click(visit.Chat.Need("ch_f_custom_party"));
        await tour.Click(visit.Chat.Need("ch_pref_time"));
        await tour.Save("filters");
    }

    [Station]
    static async Task A_speakers_card_a_whisper_and_a_mute(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Prepare = realm => realm.Companion("Ana") });
        visit.InRealm(realm => realm.Companion("Ana").Set(new() { ["level"] = 12, ["guildName"] = "<#7AB2D6>Naga" }));
        await visit.Try("as Ana say Who comes along to the court?");
        QelChatDock.OpenDock();
        await tour.Seconds(0.3);
        await tour.Click(visit.Chat.Need("ch_who_13"));
        await tour.Save("card");

        await tour.Click(visit.Chat.Need("ch_n_whisper"));
        await tour.Frames(2);
        await visit.Say("I do, in a minute.");
        await visit.Try("as Ana whisper Good, bring potions.");
        await tour.Save("whisper");

        await visit.Try("admin 5");
        Visit.Hear(-1, "Goldseller", "cheap Verida, best prices");
        await tour.Seconds(0.3);
        // Row 13 is where the newest line stands. The same name that gave Ana's card above
        // therefore gives Goldseller's here, because his line has come in since.
        await tour.Click(visit.Chat.Need("ch_who_13"));
        await tour.Click(visit.Chat.Need("ch_gm_dcust"));
        await tour.Save("card-of-a-game-master");

        await tour.Click(visit.Chat.Need("ch_field"));
        await visit.Say("/mute Ann 15 spam");
        await tour.Save("muted");
    }

    [Station]
    static async Task The_fallen_call_for_help(Tour tour)
    {
        var visit = await tour.EnterWorld();
        Converse();
        await visit.Try("die");
        // Dying takes a while to show. Instance and Root are used below without a null check, so
        // the veil has to be up first.
        await tour.Until(() => QelDeathVeil.IsUp);
        await tour.Frames(2);
        await tour.Click(QelDeathVeil.Instance!.Get<Document>()!.Root!.Need("ov_veil_chat"));
        await tour.Seconds(0.5);
        await tour.Save("over-the-veil");

        await visit.Hear("qelDeath.info", new() { ["ok"] = "1", ["points"] = "Town of Rozoz;Rozoz Commercial Area" });
        await tour.Seconds(1);
        await tour.Save("over-the-veil-of-a-town");
    }

    [Station]
    static async Task A_patron_links_an_item_and_a_skill(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Try("patron 2");
        await visit.Receive("Small Amrita");
        await visit.OpenBags();
        await visit.Choose(visit.Cell("Small Amrita"), "LINK");
        await tour.Seconds(0.5);
        await tour.Save("link-from-the-bags");
        await visit.Say("anyone?");
        QelInventoryWindow.Close();
        QelChatDock.InsertAbilityLink(Abilities.Instance!.PlayerAbilities[0]);
        // The link is put in by code, not by a click. Say must wait until the keyboard belongs to
        // the field, or its words would be lost to the game's keys.
        await tour.Until(() => Router.IsTyping);
        await visit.Say("is all that I know so far");
        await tour.Seconds(0.3);
        // The item was linked first and the skill second, so the skill stands in row 13 and the
        // item one row higher up, in 12. Saying anything more before this loop would shift both.
        foreach (var (row, picture) in new[] { (13, "link-of-a-skill"), (12, "link-of-an-item") })
        {
            var text = visit.Chat.Need($"ch_text_{row}");
            // Both links went in before the words were typed, so a point 60 across and 20 down
            // from the text's corner falls near its start, on the link.
            await visit.ClickAt(text.Panel!.ToScreen(text.ToPanel(new(60, 20))));
            await tour.Until(() => QelTooltip.Visible);
            await tour.Seconds(0.4);
            await tour.Save(picture);
            // Without this, the wait for a visible tooltip in the second round would pass at once
            // on the first round's tooltip.
            QelTooltip.Hide();
        }
    }

    [Station]
    static async Task Emotes_as_a_list_and_as_a_ring(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Settle();
        await tour.Press(Key.C);
        await tour.Seconds(0.5);
        await tour.Click(visit.Emotes.Need("em_r_0"));
        await tour.Seconds(2);
        await tour.Save("list-while-seated");

        await tour.Press(Key.X);
        await tour.Press(Key.C);
        await tour.Seconds(1.2);
        QelEmoteWindow.OpenRing(new(2200, 600));
        // The pointer is fed 200 units from the ring's centre, along y alone, to pick a direction.
        // CloseRing with commit then acts on that choice.
        QelEmoteWindow.FeedRingPointer(new(2200, 800));
        await tour.Save("ring");

        QelEmoteWindow.CloseRing(commit: true);
        await visit.Answered();
        await tour.Seconds(1);
        await tour.Save("dancing");
    }

    [Station(Touch = true)]
    static async Task Chat_leaves_the_stick_free(Tour tour)
    {
        await tour.EnterWorld();
        Converse();
        await tour.Save("closed-in-the-touch-form");
        QelChatDock.OpenDock();
        await tour.Seconds(0.5);
        await tour.Save("open-in-the-touch-form");
    }

    /// <summary>
    /// Adds seven lines: six spoken and one system line without a speaker. They cover two lines in
    /// a row from one speaker, a "[from ...]" prefix and link markup inside the text. Call it only
    /// after the world is entered.
    /// </summary>
    static void Converse()
    {
        Visit.Hear(4, "Kesh", "lamps on the left, I hold the gate");
        Visit.Hear(4, "Kesh", "and nobody wakes the warden before Mirava is back with the oil");
        Visit.Hear(5, "Mirava", "urn is at 82%, one more push tonight");
        Visit.Hear(1, "Old Apva", "Mind the third stone, traveller.");
        ClientAPI.Write("Received River Salt x2");
        Visit.Hear(6, "Rohan", "[from Rohan]: dungeon after this?");
        Visit.Hear(-1, "Tara", "selling <link=item#1200>[Nagamudra Horn]</link>, offer");
    }
}
