/*
 * Drives the chat dock through real input in a running world: every test hands Visit.ToTheWorld a
 * script that sends touches, clicks or keys and then looks up elements of visit.Chat by name.
 * Waits in seconds or frames stand between input and assertion because the dock paints and moves
 * over time. The scripts share the dock's static entry points, and the last options argument turns
 * touch on where fingers are meant.
 */
using Qel;

namespace Tests.Talk;

public class ChatDockTests
{
    [Fact]
    public void A_drag_goes_back_through_the_log_and_opens_no_card() => Visit.ToTheWorld(async visit =>
    {
        QelChatDock.OpenDock();
        // Forty lines overfill the visible rows, so the drag has older lines to move to.
        for (var i = 0; i < 40; i++) Visit.Hear(1, "Benedikt", $"line {i}");
        await visit.Game.Seconds(0.3);
        var name = visit.Chat.Need("ch_who_11");
        var from = Visit.On(name);
        var away = Visit.On(name, up: -140);
        // The finger ends just 10 from where it started, after a detour of 140. Comparing press
        // and release alone would take this for a tap; the detour is what has to make it a drag.
        var back = Visit.On(name, up: -10);
        await visit.Touch(InputKind.PointerDown, from);
        await visit.Touch(InputKind.PointerMove, away);
        await visit.Touch(InputKind.PointerMove, back);
        await visit.Touch(InputKind.PointerUp, back);
        Assert.Equal((1, false), (QelChatDock.Instance!.History.ScrollAt, visit.Chat.Need("ch_name").IsShown));

        // The same name, tapped without a detour, does open the card, which shows that the drag
        // and not a dead element kept it shut above.
        await visit.Tap(name);
        Assert.True(visit.Chat.Need("ch_name").IsShown);
    }, new() { Touch = true });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Quick_presses_on_a_cross_close_the_chat_or_the_choice_of_a_slot_and_send_nobody_walking(bool touch) => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        await Press(QelChatDock.OpenDock, () => visit.Chat.Need("ch_close"));
        Assert.False(visit.Chat.Need("ch_close").IsShown);
        await Press(() => QelConsumablePicker.Open(visit.Hud, null, QelConsumableSlots.Kind.Hp), () => visit.Hud.Need("qel_qs_panel").Need("close"));
        Assert.False(QelConsumablePicker.IsOpen);

        // The cross comes as a function because it is looked up after open() has run and the panel
        // has had half a second to settle.
        async Task Press(Action open, Func<Element> cross)
        {
            open();
            await visit.Game.Seconds(0.5);
            // The point is taken once. The first press closes the panel, so the second and third
            // land on whatever lies under the vanished cross, where a press let through would send
            // the player walking.
            var (from, at) = (visit.Player.Position, Visit.On(cross()));
            for (var i = 0; i < 3; i++)
            {
                if (touch)
                {
                    await visit.Touch(InputKind.PointerDown, at);
                    await visit.Touch(InputKind.PointerUp, at);
                }
                else await visit.ClickAt(new(at.X, at.Y));
                await visit.Game.Seconds(0.1);
            }
            await visit.Game.Seconds(1);
            // A fifth of a unit is allowed for small shifts of position; the second before it
            // gives a wrongly started walk time to show.
            Assert.InRange(Vector3.Distance(from, visit.Player.Position), 0, 0.2f);
        }
    }, new() { Touch = touch });

    [Fact]
    public void A_flood_is_painted_now_and_then_and_to_its_last_line_while_typing_shows_at_once() => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Press(Key.Return);
        await visit.Game.Until(() => Router.IsTyping);
        // Row 13 is the lowest of the rows and holds the newest line while the log is not scrolled
        // back.
        var newest = visit.Chat.Need<Label>("ch_text_13");
        var field = visit.Chat.Need<TextField>("ch_field");
        HashSet<string> painted = [];
        for (var i = 1; i <= 30; i++)
        {
            Visit.Hear(-1, "Tara", $"lot {i}");
            await visit.Game.Type("x");
            // Checked straight after the keystroke: the field must hold i letters at once, even if
            // the log has not yet painted line i.
            Assert.Equal(i, field.Value.Length);
            painted.Add(newest.Text);
        }
        await visit.Game.Seconds(0.3);
        // Thirty lines arrived, and the set counts the different texts seen in the newest row. At
        // most 20 means lines shared a painting; at least 2 means painting went on during the
        // flood.
        Assert.InRange(painted.Count, 2, 20);
        Assert.Equal("lot 30", newest.Text);
    });

    [Fact]
    public void The_key_of_whispers_brings_the_chat_before_a_window() => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Press(Key.U);
        await visit.Game.Seconds(0.5);
        await visit.Game.Press(Key.V);
        await visit.Game.Until(static () => Router.IsTyping);
        Assert.True(visit.Chat.Need("ch_field").IsWithinReach());
    });

    [Theory]
    [InlineData("talk")]
    [InlineData("window")]
    [InlineData("death")]
    public void Whoever_writes_keeps_his_field_whatever_opens_meanwhile(string news) => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Press(Key.Return);
        await visit.Game.Until(() => Router.IsTyping);
        await visit.Game.Type("on my ");
        // Each kind of news arrives between the two halves of one sentence, so a lost focus would
        // show as a missing second half.
        if (news == "talk") await visit.Speak("Barro", "Merchant");
        else if (news == "death") await visit.Try("die");
        else Door<IMailDoor>.Window!.Open();
        await visit.Answered();
        await visit.Game.Seconds(0.5);
        await visit.Game.Type("way 1");
        Assert.Equal(("on my way 1", true), (visit.Chat.Need<TextField>("ch_field").Value, visit.Chat.Need("ch_field").IsWithinReach()));
        await visit.Game.Press(Key.Return);
        // The first Return sends the line and leaves the field focused; the second, on the emptied
        // field, ends the writing.
        await visit.Game.Press(Key.Return);
        await visit.Game.Frames(2);
        // The fallen keep their chat in sight.
        Assert.Equal(news == "death", visit.Chat.Need("ch_field").IsShown);
    });

    /// <summary>
    /// The two rows pin a margin of 150 units: a notch of 120 fits inside it and moves nothing,
    /// while one of 200 sticks out by 50, which is the step.
    /// </summary>
    [Theory]
    [InlineData(120, 0)]
    [InlineData(200, 50)]
    public void The_dock_steps_aside_for_what_its_margin_leaves_of_a_notch(float notch, float step) => Visit.ToTheWorld(async visit =>
    {
        Screen.Resize(2400, 1080);
        // The notch is given in panel units but the safe area is in pixels, hence the conversion.
        // The assertion reads panel units again.
        var pixels = notch * visit.Chat.Panel!.PixelsPerUnit;
        GameWindow.SafeAreaOverride = new(pixels, 0, Screen.Width - pixels, Screen.Height);
        await visit.Game.Seconds(0.3);
        Assert.Equal(step, visit.Chat.Need("Screen").PanelArea.X, tolerance: 1.5f);
    });
}
