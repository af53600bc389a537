/*
 * Plays through the confirmation box, the Escape key, item dragging, logging out and leaving a
 * dungeon, as a player would with keys and pointer. AtTheCoffer hands each test a world in which
 * the coffer is already open. Elements are then found by name over the whole document panel, and
 * they count only while shown. Answers to questions arrive through callbacks that write into
 * locals of the test, which are compared at the end to catch a missing or a doubled answer.
 */
using Qel;
using Sample;
using Selvane;

namespace Tests.Documents;

/// <summary>The framework's windows in a living world, tried on the coffer of the sample.</summary>
public class FrameworkWindowTests
{
    static UISelvaneConfirmationPanel Box => UISelvaneConfirmationPanel.Instance!;

    static void AtTheCoffer(Func<Visit, CofferWindow, Task> body) => Visit.ToTheWorld(async visit =>
    {
        // Received before the window opens; the drag test relies on finding it in the first slot.
        await visit.Receive("Small Amrita", 5);
        var coffer = Find<CofferWindow>();
        await visit.Game.Press(Key.F9);
        await visit.Game.Frames(3);
        Assert.True(coffer.IsVisible);
        await body(visit, coffer);
    }, new() { Ui = "documents", With = typeof(CofferWindow) });

    /// <summary>
    /// Throws when no element of that name is shown, so each use is also an assertion. Names such
    /// as "button-cancel" and "timer" occur in more than one window, hence the test for being
    /// shown.
    /// </summary>
    static Element Shown(string name) =>
        DocumentUi.Panel.Root.Descendants.First(element => element.Name == name && element.IsShown);

    static bool IsShown(string name) => DocumentUi.Panel.Root.Descendants.Any(element => element.Name == name && element.IsShown);

    [Fact]
    public void Escape_closes_one_thing_at_each_press_and_then_opens_the_menu() => AtTheCoffer(async (visit, coffer) =>
    {
        var answers = "";
        ClientAPI.SetTarget((await visit.Summon("Mire", new(0, 0, 4))).Oid);
        Box.ShowConfirmationBox("<b>Ana</b> wants to trade.", null, (_, yes) => answers += yes);
        await visit.Game.Frames(2);

        string State() => $"{IsShown("button-yes")} {coffer.IsVisible} {QelSafeClient.Target is not null} {IsShown("resume-button")}";
        // The columns are the question, the coffer, the target and the menu. Each press may change
        // just one of them: the first three go in that order, then the menu opens, and the next
        // press closes it.
        string[] expected =
            ["True True True False", "False True True False", "False False True False", "False False False False",
                "False False False True", "False False False False"];
        foreach (var state in expected)
        {
            // Compared before the press, so the first entry is the state at the start.
            Assert.Equal(state, State());
            await visit.Game.Press(Key.Escape);
            await visit.Game.Frames(2);
        }
        // The answers are strung together, so a second call of the callback would give
        // "FalseFalse".
        Assert.Equal("False", answers);
    });

    [Fact]
    public void A_question_is_answered_once_by_the_player_or_by_its_time() => AtTheCoffer(async (visit, _) =>
    {
        var answers = new List<string>();
        // The name is both the text and the object handed back to the callback, which tells whose
        // answer came. The follow-up runs inside the callback, while the box is still dealing with
        // the answer.
        void Ask(string name, float seconds = 0, Action? then = null) => Box.ShowConfirmationBox(name, name, (asked, yes) =>
        {
            answers.Add($"{asked} {yes}");
            then?.Invoke();
        }, seconds);

        // A new one takes the place of the last, and of its countdown.
        Ask("first", 1);
        Ask("second");
        // Longer than the one second of "first". Had its countdown lived on, the box would be
        // closed by now. The replaced question gets no answer at all, as the list below shows.
        await visit.Game.Seconds(1.5);
        Assert.True(IsShown("button-yes"));
        await visit.Game.Click(Shown("button-yes"));

        // A question can be the answer to another.
        Ask("third", then: () => Ask("fourth", 2));
        await visit.Game.Frames(2);
        await visit.Game.Click(Shown("button-cancel"));
        await visit.Game.Frames(2);
        // Two frames into two seconds the rest is just under 2, and the timer shows whole seconds
        // rounded down.
        Assert.Equal("(1)", ((Label)Shown("timer")).Text);
        // Nobody answers "fourth"; its time runs out, which counts as a no.
        await visit.Game.Seconds(2.2);
        Ask("withdrawn");
        // Hiding the box is no answer: "withdrawn" must not turn up in the list.
        Box.Hide();
        Assert.Equal(["second True", "third False", "fourth False"], answers);
        Assert.False(IsShown("button-yes"));

        // Services that know only the forwarder reach the same box.
        CanvasConfirmationPanel.Instance.ShowConfirmationBox("forwarded", "fifth", (asked, yes) => answers.Add($"{asked} {yes}"));
        await visit.Game.Frames(2);
        // Return says yes to the question and must not also reach the chat, which would then have
        // the focus.
        await visit.Game.Press(Key.Return);
        Assert.Equal(("fifth True", false), (answers[^1], UISelvaneChatManager.Instance!.IsFocused));
    });

    [Fact]
    public void An_item_moves_by_hand_and_is_thrown_away_only_over_the_world_and_when_confirmed() => AtTheCoffer(async (visit, coffer) =>
    {
        var game = visit.Game;
        await game.Drag(coffer.Slots[0], coffer.Slots[7]);
        await game.Until(() => coffer.Slots[7].Item?.name == "Small Amrita" && coffer.Slots[0].Item is null);
        // "room" belongs to the interface, so letting go there asks nothing.
        await game.Drag(coffer.Slots[7], Shown("room"));
        Assert.False(IsShown("button-yes"));

        var slot = coffer.Slots[7];
        // The drop goes to a bare point of the screen and not to an element, so the start has to
        // be converted from panel to screen coordinates as well.
        var from = slot.Panel!.ToScreen(slot.PanelArea.Centre);
        await game.Drag(from, new(60, Screen.Height / 2f));
        await game.Frames(2);
        // Finding this button proves that the question was asked; the no leaves the item where it
        // was.
        await game.Click(Shown("button-cancel"));
        await visit.Answered();
        Assert.Equal("Small Amrita", slot.Item?.name);
    });

    [Fact]
    public void Logging_out_can_be_called_off_and_tried_again() => AtTheCoffer(async (visit, coffer) =>
    {
        // Otherwise the first Escape would close the coffer instead of opening the menu.
        coffer.Hide();
        var requests = visit.Overhear(request => request.Contains("LOGOUT"));
        // The second round shows that calling off leaves nothing behind: the countdown starts at
        // 10 again, and each round sends one request and one cancellation.
        for (var round = 0; round < 2; round++)
        {
            await visit.Game.Press(Key.Escape);
            await visit.Game.Frames(2);
            await visit.Game.Click(Shown("logout-button"));
            await visit.Answered();
            Assert.Equal("10s", ((Label)Shown("logout-panel").Find("timer")!).Text);
            await visit.Game.Click(Shown("logout-panel").Need("button-cancel"));
            await visit.Game.Frames(2);
            Assert.False(IsShown("logout-panel"));
        }
        await visit.Answered();
        Assert.Equal(["sv.LOGOUT_REQUEST", "sv.CANCEL_LOGOUT_REQUEST", "sv.LOGOUT_REQUEST", "sv.CANCEL_LOGOUT_REQUEST"], requests);
    });

    [Fact]
    public void A_dungeon_is_left_by_its_button_and_nothing_is_lost_on_the_way() => AtTheCoffer(async (visit, _) =>
    {
        var town = Scenes.Active;
        Assert.False(IsShown("ExitButton"));
        visit.InRealm(world => world.Try(visit.Guest, "run halls vuded"));
        await visit.Game.Until(() => Scenes.Active != town && GameWindow.IsWorldReady);
        await visit.Game.Frames(3);
        // The toolbar has to survive the change of scene, while the coffer, open until then, is
        // closed by it.
        Assert.True(IsShown("toolbar-shoplist") && !Find<CofferWindow>().IsVisible);

        await visit.Game.Click(Shown("ExitButton"));
        await visit.Game.Frames(2);
        await visit.Game.Click(Shown("button-yes"));
        // Compared by name, so that a town loaded afresh counts as the same place.
        await visit.Game.Until(() => Scenes.Active.Name == town.Name && GameWindow.IsWorldReady);
        await visit.Game.Frames(3);
        Assert.True(IsShown("toolbar-shoplist") && IsShown("lag") && !IsShown("ExitButton"));
    });
}
