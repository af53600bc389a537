/*
 * Opens rankings, achievements and world events and checks that their windows follow what the
 * realm tells, also when it is told twice or makes no sense. Some messages come from commands to
 * the realm, others are handed to the client directly through Hear or a handler, which allows
 * contents a sound server would not send. Root, Reading and Click find the elements anew and wait
 * for the repaint before anything is asserted.
 */
using Qel;
using Selvane;

namespace Tests.Documents;

/// <summary>Rankings, achievements and world events in the framework's documents.</summary>
public class BoardTests
{
    static Element Root<T>() where T : UISelvaneWindowBase => Find<T>().uiDocument!.Root!;

    static void InTheWorld(Func<Visit, Task> body) => Visit.ToTheWorld(body, new() { Ui = "documents" });

    /// <summary>
    /// Takes the first label with exactly this text and throws if there is none, which fails the
    /// test at the search.
    /// </summary>
    static Label Reading(Element root, string text) => root.FindAll<Label>().First(label => label.Text == text);

    static async Task Click(Visit visit, Element element)
    {
        await visit.Game.Click(element);
        await visit.Painted();
    }

    [Fact]
    public void A_click_turns_to_another_ranking_and_what_a_server_says_is_not_believed() => InTheWorld(async visit =>
    {
        await visit.Arrange("standing 40");
        await Click(visit, DocumentUi.Panel.Root.Need("toolbar-rankings"));
        var list = Root<UISelvaneRanking>().Need<ListView>("list-grid");
        Assert.Equal("Ann", ((RankingListEntry)list.Items[0]!).name);
        // The second entry of the menu is another ranking, which has nobody in it yet, so the
        // names of the first must be gone.
        await Click(visit, Root<UISelvaneRanking>().Need("menu").FindAll<Label>().ElementAt(1));
        Assert.Empty(list.Items);

        // The message claims two billion rows but carries two names. The list must follow the
        // names, show the markup in the first as plain text and keep the second despite its
        // unusable colour.
        await visit.Hear("sv.RANKING_UPDATE", new()
        {
            ["num"] = 2_000_000_000, ["name0"] = "<b>Ana", ["color0"] = "#00FF00", ["value0"] = 7L, ["name1"] = "Belan", ["color1"] = "no colour",
        });
        await visit.Painted();
        Assert.Equal(2, list.Items.Count);
        Assert.Equal(["<b>Ana", "Belan"], list.FindAll<Label>().Where(static label => label.Name == "name").Select(static label => label.ShownText));
        // A negative count empties the list instead of failing or leaving the old rows.
        await visit.Hear("sv.RANKING_LIST", new() { ["num"] = -1 });
        Assert.Empty(list.Items);
    });

    [Fact]
    public void One_click_wears_the_name_of_an_achievement_and_the_next_takes_it_off() => InTheWorld(async visit =>
    {
        await visit.Arrange("title First Blood");
        await Click(visit, DocumentUi.Panel.Root.Need("toolbar-achievements"));
        // The same label is clicked twice: the first round sets the title, the second clears it to
        // an empty string. Property and style class are checked together, so the mark cannot
        // differ from what is worn.
        foreach (var worn in new[] { "First Blood", "" })
        {
            await Click(visit, Reading(Root<UISelvaneAchievement>(), "First Blood"));
            Assert.Equal(worn, QelSafeClient.Player!.GetProperty("title").ToString());
            Assert.Equal(worn != "", Reading(Root<UISelvaneAchievement>(), "First Blood").Classes.Contains("achievement-active-title"));
        }
    });

    [Fact]
    public void An_event_has_one_icon_however_often_it_is_told_and_takes_its_card_with_it() => InTheWorld(async visit =>
    {
        // Events are told twice in different numbers. The icons must match the current list and
        // not add up to five.
        await visit.RunEvents(3);
        await visit.RunEvents(2);
        await visit.Painted();
        await visit.Game.PointAt(Root<UISelvaneGlobalEventList>().Need("grid").Children[0]);
        await visit.Game.Seconds(0.5);
        Assert.True(UISelvaneTooltip.Instance!.IsVisible);
        Assert.Equal(SelvaneGlobalEvents.Instance!.List.Count, Root<UISelvaneGlobalEventList>().Need("grid").Children.Count);
        // No events left: the icons go, and the card opened by the pointer on one of them goes as
        // well.
        SelvaneGlobalEvents.Instance.HandleGlobalEvents(new() { ["num"] = 0 });
        await visit.Game.Frames(2);
        Assert.Empty(Root<UISelvaneGlobalEventList>().Need("grid").Children);
        Assert.False(UISelvaneTooltip.Instance.IsVisible);
    });
}
