/*
 * Tests the chat as a player meets it: what enters the log, how it is shown, whom a line reaches
 * and what the slash commands answer. Lines come in by Visit.Hear, ClientAPI.Write or a dispatched
 * event, or go out by visit.Say, and are read back from visit.ChatLines, from named elements or
 * from History. Tests that need another person prepare a companion in the realm first, and those
 * about rights raise the character with "admin 5". Waits matter, since fading, merging and mutes
 * depend on time.
 */
using Qel;
using Selvane;

namespace Tests.Talk;

public class ChatTests
{
    /// <summary>
    /// Looks the dock up anew at each read, so that after a journey or a change of character it
    /// gives the log of the dock then in place.
    /// </summary>
    static ChatLog History => QelChatDock.Instance!.History;

    [Fact]
    public void A_line_is_typed_without_any_key_acting_and_the_keys_come_back() => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        await visit.Say("hello");
        Assert.Equal(["hello"], visit.ChatLines);

        var start = visit.Player.Position;
        // Sending leaves the field focused, so W and C must neither move the player nor open the
        // emote window.
        await visit.Game.Hold(Key.W, 0.4);
        await visit.Game.Press(Key.C);
        Assert.True((visit.Player.Position - start).Flat.Length < 0.05f && !QelEmoteWindow.IsOpen);

        // Return gives up the focus but leaves the dock open; V takes the focus back, and Escape
        // then ends both without opening a window.
        await visit.Game.Press(Key.Return);
        Assert.True(QelChatDock.IsOpen && !Router.IsTyping);
        await visit.Game.Press(Key.V);
        await visit.Game.Until(() => Router.IsTyping);
        await visit.Game.Press(Key.Escape);
        Assert.False(QelChatDock.IsOpen || Router.IsTyping || GameWindow.AnyOpen);
    });

    [Fact]
    public void The_Return_that_answers_a_question_opens_no_chat() => Visit.ToTheWorld(async visit =>
    {
        // Stays null until the callback runs, so the comparison with true also fails if the
        // question was not answered at all.
        bool? answer = null;
        QelOverlay.Confirm(new QelOverlay.ConfirmSpec { message = "Sure?" }, accepted => answer = accepted);
        await visit.Game.Seconds(1);
        await visit.Game.Press(Key.Return);
        Assert.Equal((true, false), (answer, QelChatDock.IsOpen));
    });

    [Fact]
    public void Lines_are_dropped_split_merged_and_cut() => Visit.ToTheWorld(async visit =>
    {
        QelChatDock.OpenDock();
        // Leaves no trace in the expected list: text of this shape is dropped from the log.
        Visit.Hear(1, "Ben", "#QELP:list");
        Visit.Hear(6, "Ben", "[from Ben]:  psst");
        ClientAPI.Write("You have 5 talent points left.");
        // Replaces the line before it, as the two differ in their number alone and come close
        // together; the tags are stripped as well. Hence "5 talent points" is missing below.
        ClientAPI.Write("You have <b>4</b> talent points left.");
        // After five seconds merging no longer applies, so the same sentence stands a second time.
        await visit.Game.Seconds(5);
        ClientAPI.Write("You have 4 talent points left.");
        // Line breaks split the text, the blank piece is left out and the space before "two" is
        // trimmed. In the next line the control character turns into a space, giving "bell ".
        ClientAPI.Write("one\r\n\n two");
        Visit.Hear(1, "", "bell\a");
        await visit.Game.Frames(2);
        Assert.Equal(["psst", "You have 4 talent points left.", "You have 4 talent points left.", "one", "two", "bell "], visit.ChatLines);

        // Both the name and the text are far too long. The range tolerates different places to
        // cut, but not a line left whole or nearly empty.
        Visit.Hear(1, new('W', 500), new('W', 10_000));
        await visit.Game.Frames(2);
        Assert.InRange(visit.ChatLines[^1].Length, 200, 401);
    });

    [Fact]
    public void A_half_read_log_stays_where_it_is_and_other_tabs_count() => Visit.ToTheWorld(async visit =>
    {
        QelChatDock.OpenDock();
        // More lines than the log holds, so the oldest fall out, and more than 99, so the party
        // badge reaches its cap.
        for (var i = 0; i < 320; i++) Visit.Hear(4, "Kesh", $"line {i}");
        await visit.Game.Frames(2);
        // The wheel goes to what lies under the pointer, so the pointer has to be over the log
        // first.
        await visit.Game.Point(InputKind.PointerMove, visit.Chat.Panel!.ToScreen(visit.Chat.Need("ch_log").PanelArea.Centre));
        for (var i = 0; i < 3; i++) await visit.TurnWheel(1);
        Visit.Hear(1, "Ben", "new");
        SelvaneEventSystem.DispatchEvent(EVENTS.PVP_MESSAGE, "elsewhere");
        await visit.Game.Frames(2);
        Assert.Equal(["line 316", "4 LINES BACK", "99+", "1"], Texts("ch_text_13", "ch_new_p", "ch_badge_party", "ch_badge_combat"));

        await visit.Game.Click(visit.Chat.Need("ch_new_p"));
        await visit.Game.Frames();
        Assert.Equal(["new"], Texts("ch_text_13"));
        // The log is full, and one of its MaxLines places is taken by the combat message, which
        // this tab does not show.
        Assert.Equal(ChatLog.MaxLines - 1, visit.ChatLines.Length);

        string[] Texts(params string[] names) => [.. names.Select(name => visit.Chat.Find<TextElement>(name)!.Text)];
    });

    [Fact]
    public void Floating_lines_fade_and_go() => Visit.ToTheWorld(async visit =>
    {
        var preview = visit.Chat.Need("ch_prev");
        // Channel -1 is the global one; its lines go to the log without floating over the world.
        Visit.Hear(-1, "Tara", "not from the whole world");
        await visit.Game.Frames(2);
        Assert.False(preview.IsShown);
        for (var i = 0; i < 4; i++) Visit.Hear(1, "Ben", $"line {i}");
        await visit.Game.Seconds(5.2);
        Assert.Equal("line 1", preview.Need<Label>("ch_prev_t0").Text);
        // At 5.2 seconds the box is still shown but carries its fading class; 0.6 seconds later it
        // must be gone.
        Assert.True(preview.IsShown && preview.FindByClass("ch__prev-box--out") is not null);
        await visit.Game.Seconds(0.6);
        Assert.False(preview.IsShown);
    });

    [Fact]
    public void A_journey_keeps_the_log_and_a_logout_keeps_only_the_filters() => Visit.ToTheWorld(async visit =>
    {
        Visit.Hear(6, "Ben", "a secret");
        // Sets a filter beside the secret line, so one change of character can show that the lines
        // go while the filter stays.
        History.ToggleFilter("custom", "pvp");
        await visit.GoTo("Qel_Vedid");
        Assert.Contains("a secret", visit.ChatLines);
        await visit.ChangeCharacter("Bea");
        Assert.DoesNotContain("a secret", visit.ChatLines);
        Assert.True(History.Shows("custom", "pvp"));
    });

    [Fact]
    public void A_link_goes_round_the_realm_whole_or_not_at_all_and_opens_its_card() => Visit.ToTheWorld(async visit =>
    {
        var item = await visit.Receive("Small Amrita");
        // Nine links in a row press on the field's length. The text must still end in a complete
        // name, with no link cut in half.
        for (var i = 0; i < 9; i++) QelChatDock.InsertItemLink(item);
        // Whoever writes sees the name alone.
        var written = visit.Chat.Need<TextField>("ch_field").Value;
        Assert.EndsWith(" [Small Amrita] ", written);
        Assert.DoesNotContain('<', written);
        await visit.Game.Until(() => Router.IsTyping);
        // Adds no words of its own, so what is sent is the links already in the field.
        await visit.Say("");

        // Something else may have been said after it.
        Label? Line() => Enumerable.Range(0, 14).Select(row => visit.Chat.Need<Label>($"ch_text_{row}")).LastOrDefault(IsLinked);
        // Matches on the text as shown, without markup. Line() takes the last of the 14 rows that
        // matches, so a later message in the bottom row does not mislead it.
        static bool IsLinked(Label row) => row.IsShown && row.ShownText.Contains("Small Amrita", StringComparison.Ordinal);
        await visit.Game.Until(() => Line() is not null);
        await visit.Answered();
        var text = Line()!;
        // The point (60, 20) lies inside the label, near its start, and is converted from label to
        // panel to screen because clicks are given in screen coordinates.
        await visit.ClickAt(text.Panel!.ToScreen(text.ToPanel(new(60, 20))));
        await visit.Game.Until(() => QelTooltip.Visible);
    });

    [Fact]
    public void The_channel_button_leads_to_each_audience() => Visit.ToTheWorld(async visit =>
    {
        // Rights are needed for ADMIN to appear among the audiences.
        await visit.Try("admin 5");
        QelChatDock.StartWhisper("Old Man");
        await visit.Game.Until(() => Router.IsTyping);
        await visit.Say("psst");
        var button = visit.Chat.Need<Button>("ch_chan");
        List<string> captions = [];
        // The caption is noted before the click and the line is said after it. So the fifth round
        // notes ASH, clicks on to INST and says "INST" there; the sixth notes INST and does the
        // same for GLB.
        for (var i = 0; i < 7; i++)
        {
            captions.Add(button.Text);
            await visit.Game.Click(button);
            if (button.Text is "INST" or "GLB") await visit.Say(button.Text);
        }
        Assert.Equal(["WHISPER · OLD MAN", "ADMIN", "SAY", "PT", "ASH", "INST", "GLB"], captions);
        // The spoken text equals the caption, so each pair shows directly whether the button's
        // name and the channel used agree.
        var heard = History.Filtered().Where(line => line.Who == "Ann").Select(line => (line.Chan, line.Text));
        Assert.Equal([("whisper", "[to Old Man]: psst"), ("instance", "INST"), ("global", "GLB")], heard);
    }, new() { Prepare = realm => realm.Companion("Old Man") });

    [Fact]
    public void A_mute_takes_the_field_away_for_its_time() => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("admin 5");
        // Quotes hold a name with a space together, the number is minutes and the rest is the
        // reason, whose bar is shown as a slash.
        await visit.Say("/mute \"Old Man\" 30 spam|links");
        // Command words ignore case, and without a number the mute lasts 10 minutes, with "flood"
        // read as the reason.
        await visit.Say("/MUTE Ben flood");
        await visit.Say("/mutes");
        Assert.Contains("Old Man: 30 min left. spam/links", visit.ChatLines);
        Assert.Contains("Ben: 10 min left. flood", visit.ChatLines);

        // The player mutes herself, which swaps the ordinary field for the muted notice without
        // losing the focus.
        await visit.Say("/mute Ann 1");
        await visit.Game.Frames(2);
        Assert.Equal(("Muted · 1 min left", true), (visit.Chat.Need<Label>("ch_muted_t").Text, Router.IsTyping));
        var stood = visit.Player.Position;
        // These letters must be swallowed: they may neither stay in the muted field nor act as
        // keys and move the player.
        await visit.Game.Type("was it me?");
        // Return works as a switch while muted: it lets the focus go, takes it back and lets it go
        // again.
        foreach (var holds in (bool[])[false, true, false])
        {
            await visit.Game.Press(Key.Return);
            await visit.Game.Frames(3);
            Assert.Equal(holds, Router.IsTyping);
        }
        Assert.Equal((stood, ""), (visit.Player.Position, visit.Chat.Need<TextField>("ch_muted_f").Value));
        // Takes the focus once more, so that when the minute is over the ordinary field has to
        // inherit it and accept typing without another key.
        await visit.Game.Press(Key.Return);
        await visit.Game.Seconds(60);
        Assert.True(visit.Chat.Need("ch_input").IsShown);
        await visit.Game.Type("I am sorry");
        Assert.Equal("I am sorry", visit.Chat.Need<TextField>("ch_field").Value);
    }, new() { Prepare = realm => _ = (realm.Companion("Old Man"), realm.Companion("Ben")) });

    [Fact]
    public void A_speakers_card_mutes_for_a_proper_time_only_and_Escape_leaves_it() => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("admin 5");
        await visit.Try("as Ana say spam");
        QelChatDock.OpenDock();
        await ChooseOwnTime();
        // With no number entered there is no proper time, so the button stays disabled until the 7
        // is typed.
        Assert.False(visit.Chat.Need("ch_gm_go").Enabled);
        await visit.Game.Type("7");
        await visit.Game.Click(visit.Chat.Need("ch_gm_go"));
        await visit.Answered();
        await visit.Game.Until(() => visit.ChatLines.Contains("Ana is muted for 7 minutes."));

        // Puts a new speaker in the bottom row, because ChooseOwnTime opens the card of whoever
        // spoke last.
        Visit.Hear(1, "Ben", "more spam");
        await ChooseOwnTime();
        await visit.Game.Press(Key.Escape);
        await visit.Game.Frames(2);
        Assert.False(QelChatDock.IsOpen || Router.IsTyping || GameWindow.AnyOpen);

        async Task ChooseOwnTime()
        {
            await visit.Game.Seconds(0.3);
            await visit.Game.Click(visit.Chat.Need("ch_who_13"));
            await visit.Game.Click(visit.Chat.Need("ch_gm_dcust"));
            await visit.Game.Until(() => Router.IsTyping);
        }
    }, new() { Prepare = realm => realm.Companion("Ana") });

    [Fact]
    public void The_clients_own_commands_answer_in_the_log() => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("admin 5");
        (string Typed, string Answer)[] cases =
        [
            ("/loc", "Target Position: ("), ("/prop adminLev", "adminLevel: 5"), ("/showCurrency", "Currencies:"),
            ("/STUCK now", "Please use the Unstuck button"), ("/qel received x", "/qel received ‹templateId› [count]"),
            ("/p anybody?", "You are in no party."),
        ];
        // The cases cover a shortened property name, capitals with a surplus word, an argument
        // that cannot be read and so brings the usage line, and a party line without a party.
        // Answers are compared by their beginning, as the rest may vary.
        foreach (var (typed, answer) in cases)
        {
            await visit.Say(typed);
            Assert.Contains(visit.ChatLines, line => line.StartsWith(answer, StringComparison.Ordinal));
        }
        await visit.Try("admin 2");
        await visit.Say("/props");
        // Counts the whole log, so /prop and /props together may leave exactly one such heading.
        Assert.Single(visit.ChatLines, line => line.StartsWith("Properties for", StringComparison.Ordinal));
    });

    [Fact]
    public void Party_guild_and_gestures_reach_somebody_else() => Visit.ToTheWorld(async visit =>
    {
        // Filled by the callback on the next line; nothing may read it before that has run.
        Realm.Companion ana = null!;
        visit.InRealm(realm => ana = realm.Companion("Ana"));
        await visit.Try("level 40");
        await visit.Try("give Verida 5000000");
        await visit.Say("/gcreate Lotus Eaters");
        await visit.Say("/ginvite Ana");
        SelvaneGroup.Instance!.SendInviteRequestMessage(new(ana.Id));
        // The party must exist before /p is sent, just as the guild has to be founded before /g.
        await visit.Game.Until(() => SelvaneGroup.Instance.Members.Count > 0);
        await visit.Game.Seconds(1);
        foreach (var line in (string[])["/s aloud", "/p to the party", "/g to the ashram", "/wave", "/pushups", "/talking", "/sitting"])
            await visit.Say(line);
        await visit.Game.Frames(2);

        var mine = History.Filtered().Where(line => line.Who == "Ann").Select(line => line.Chan);
        // Gestures leave no line under the player's name, so seven commands give three entries.
        Assert.Equal(["say", "party", "ashram"], mine);
        Assert.Equal("to the ashram", ana.Last("guildChat")?["message"]);
        // Intersect keeps the order of its first sequence and drops repeats, so this checks that
        // Ana heard both lines, in this order, whatever else reached her.
        Assert.Equal(["aloud", "to the party"], ana.Heard.Select(heard => heard.Text).Intersect(["aloud", "to the party"]));
        // Four, one effect for each of /wave, /pushups, /talking and /sitting.
        Assert.Equal(4, ana.Heard.Count(heard => heard is { Type: Realm.MessageType.Effect } && heard.About == visit.Player.Oid));
    });

    [Fact]
    public void A_fight_is_told_from_the_players_side() => Visit.ToTheWorld(async visit =>
    {
        var foe = await visit.MeetFoe(new(0, 0, 20), ("displayName", "wolf"));
        var me = $"{new OID(visit.Player.Oid)}";
        var wolf = $"{new OID(foe.Oid)}";
        // An id that belongs to nobody present; as the healer it is told as "something".
        var gone = $"{new OID(5)}";
        (string?[] Told, string? Sentence)[] cases =
        [
            (["CombatDamage", me, wolf, "1234", "", "", "", "", "fire"], "You hit wolf for 1,234 fire damage."),
            (["CombatDodged", me, wolf, ""], "Wolf dodged your attack."),
            (["CombatImmune", wolf, me, ""], "You are immune to wolf's attack."),
            (["CombatDebuffGained", wolf, me, "Ability/Poison"], "You are afflicted with Poison."),
            (["CombatHealCritical", me, me, "50"], "You healed you for 50 (critical)."),
            (["CombatHeal", gone, me, "50", "", "", "", "mana"], "something restored 50 mana to you."),
            (["CombatExpGained", "", "", "2500"], "You gained 2,500 experience."),
            (["CombatDamage", wolf, gone, "9"], null),
        ];
        // In the rows the event name comes first, then who acts, who is acted on and the amount;
        // later places hold words such as "mana" or "fire". The last row expects null because the
        // player has no part in it. Assert.All goes through all rows before it reports.
        Assert.All(cases, row => Assert.Equal(row.Sentence, CombatSentences.FormatCombat(row.Told)));
    });
}
