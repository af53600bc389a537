/*
 * Clicks through list windows in a running client and checks that whatever is acted on is the row
 * that was picked. InTheWorld enters a realm that has a companion named Ana and hands the visit to
 * the test's body. The body calls Open, then Click, and both settle through AtRest, so the asserts
 * read a window that has had time to redraw. Texts, Selected and Status read the labels back, and
 * the tests hold them against the client's own state in its singletons.
 */
using Qel;
using Selvane;

namespace Tests.Windows;

public class ListBinderTests
{
    /// <summary>
    /// Open reads Instance without a null check, so the body must wait until the window system is
    /// displayed.
    /// </summary>
    static void InTheWorld(Func<Visit, Task> body) => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Until(() => QelWindowSystem.IsDisplayed);
        await body(visit);
    }, new() { Prepare = realm => realm.Companion("Ana") });

    static async Task<QelWindowView> Open(Visit visit, string id)
    {
        var view = QelWindowSystem.Instance!.Open(id)!;
        await AtRest(visit);
        return view;
    }

    /// <summary>
    /// Names are looked up one at a time, after the previous click has settled, because a click may
    /// redraw the rows or bring up the button that the next name refers to.
    /// </summary>
    static async Task Click(Visit visit, QelWindowView view, params string[] names)
    {
        foreach (var name in names)
        {
            await visit.Game.Click(view.Q(name)!);
            await AtRest(visit);
        }
    }

    /// <summary>
    /// The order matters: frames counted before the server has answered could run out before there
    /// is anything new to draw.
    /// </summary>
    static async Task AtRest(Visit visit)
    {
        await visit.Answered();
        await visit.Game.Frames(3);
    }

    /// <summary>
    /// A missing holder gives an empty array instead of throwing, which is what lets Selected
    /// report that no row is selected.
    /// </summary>
    static string[] Texts(Element? holder, string cls = "qel-row__title") => [.. holder?.FindAll<Label>(cls).Select(label => label.Text) ?? []];

    /// <summary>
    /// Null means no selected row; two titles inside the selected one would throw.
    /// </summary>
    static string? Selected(QelWindowView view) => Texts(view.Root.FindByClass("qel-row--selected")).SingleOrDefault();

    static string Status(QelWindowView view) => view.Q<Label>("WindowStatus")!.Text;

    [Fact]
    public void The_selection_stays_with_its_friend_and_does_not_pass_to_the_next() => InTheWorld(async visit =>
    {
        await visit.Befriend("Ana", "Belan", "Chiro");
        var view = await Open(visit, QelWindowCatalog.Fellowship);
        Assert.Equal(("Ana", "3 companions · 3 abroad"), (Selected(view), Status(view)));
        Assert.Empty(Texts(view.Root, "qel-row__right"));
        Assert.Empty(Visit.FlawsOf(view));

        // Rows count from zero, so f1 is Belan, the second of three.
        await Click(visit, view, "row:f1");
        // None of these keys may move the selection: f3 lies past the last row f2, f-1 before the
        // first, f and fx carry no number, and p0 has another prefix. The friends are then
        // requested again, so Belan must also outlast a refreshed list.
        foreach (var key in (string[])["f3", "f-1", "f", "fx", "p0"]) view.SelectRow(key, null);
        SelvaneSocial.Instance!.SendGetFriends();
        await AtRest(visit);
        Assert.Equal("Belan", Selected(view));

        // Two clicks cost one friend. Chiro moves up into Belan's place at f1, and must be neither
        // removed nor selected by that.
        await Click(visit, view, "act:unfriend", "act:unfriend");
        Assert.Equal(["Ana", "Chiro"], Texts(view.Root));
        Assert.Null(Selected(view));

        // The same key f1 now means Chiro, so the invitation has to go by the current list.
        await Click(visit, view, "row:f1", "act:party");
        await visit.Game.Until(() => SelvaneGroup.Instance!.Members.Any(member => member.name == "Chiro"));
    });

    [Fact]
    public void The_hall_shows_the_member_that_was_clicked_and_nobody_once_the_guild_is_left() => InTheWorld(async visit =>
    {
        await visit.Try("as Ana recruit");
        await visit.Agree();
        var view = await Open(visit, QelWindowCatalog.AshramHall);
        Assert.Equal(("Ana", "2 bound"), (Selected(view), Status(view)));
        Assert.Empty(Visit.FlawsOf(view));

        // The guild data is requested again after the click, so a refresh that fell back to the
        // first row, Ana, would fail here.
        await Click(visit, view, "row:p1");
        SelvaneGuild.Instance!.RequestGuildData();
        await AtRest(visit);
        var card = Texts(view.Q("MemberStanding"), "qel-kv__v");
        Assert.Equal((visit.Player.Name, "Lv 1", "—"), (card[0], card[2], card[4]));

        await visit.Try("guild leave");
        await AtRest(visit);
        Assert.Equal("Unbound", Status(view));
        Assert.Empty(Texts(view.Q("MemberStanding"), "qel-kv__v"));
    });

    [Fact]
    public void The_chronicle_abandons_the_quest_that_it_shows_whatever_the_log_has_selected() => InTheWorld(async visit =>
    {
        await visit.Try("quest Warden of the Shore");
        await visit.Track("Lionheart", "A Light for the Ford");
        var view = await Open(visit, QelWindowCatalog.Chronicle);
        Assert.Equal("Tracking: Lionheart", Status(view));
        Assert.EndsWith("0/8", Assert.Single(Texts(view.Q("QuestObjectives"))));

        // After both rounds Lionheart alone is gone, the quest that the window was tracking; the
        // second round must not take another one with it.
        await Click(visit, view, "open:abandon", "act:abandon", "open:abandon", "act:abandon");
        Assert.Equal(["Warden of the Shore", "A Light for the Ford"], Quests.Instance!.questLogEntries.Select(quest => quest.Title));

        // Row q0 comes first in the window but is entry 1 in the log, behind Warden of the Shore.
        // A row number used directly as log index would select the wrong quest.
        await Click(visit, view, "row:q0");
        Assert.Equal((1, "A Light for the Ford"), (Quests.Instance.questLogSelectedIndex, Selected(view)));
    });

    [Fact]
    public void An_arena_and_a_reply_are_picked_by_their_rows() => InTheWorld(async visit =>
    {
        var sands = await Open(visit, QelWindowCatalog.Arena);
        await Click(visit, sands, "row:am1");
        Assert.Equal(Texts(sands.Root)[1], Arena.Instance!.GetSelectedArenaEntry()!.ArenaName);
        await Click(visit, sands, "close:window");

        await visit.Address("Tollan");
        await visit.Game.Press(Key.Alpha1);
        await visit.DialogueAtRest();
        await visit.Game.Press(Key.Escape);
        await visit.DialogueAtRest();
        var talk = await Open(visit, QelWindowCatalog.Dialogue);
        var page = NpcInteraction.Instance!.Dialogue!;
        // Choosing with no reply selected does nothing, and clicking r0 merely selects it, so the
        // dialogue is still the same object. The later choose is what turns the page, and the new
        // page starts without a selection.
        await Click(visit, talk, "act:choose", "row:r0");
        Assert.Same(page, NpcInteraction.Instance.Dialogue);

        talk.RaiseAction("choose");
        await visit.Game.Until(() => NpcInteraction.Instance.Dialogue != page);
        await AtRest(visit);
        Assert.Null(Selected(talk));
    });

    [Fact]
    public void The_scroll_says_what_its_field_holds() => InTheWorld(async visit =>
    {
        var scroll = QelWindowSystem.Instance!.Get<QelScrollBinder>()!;
        var field = new TextField { Name = "ChatInput" };
        var container = new Element();
        Assert.Null(scroll.View);
        container.Add(field);
        scroll.Attach(new(scroll.WindowId, container));

        // The chat line must end in "Well met", so the trailing blank may not be sent; sending
        // also empties the field.
        field.Value = " Well met ";
        scroll.View!.RaiseAction("send");
        await visit.Game.Until(() => visit.ChatLines.Any(line => line.EndsWith("Well met", StringComparison.Ordinal)));
        Assert.Equal("", field.Value);
    });
}
