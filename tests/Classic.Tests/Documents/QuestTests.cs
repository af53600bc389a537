/*
 * Takes quests from the offer to the reward and follows them in the log and in the short list on
 * the screen. Three documents are read side by side: the talk, the log and the list of followed
 * quests. The properties at the top look them up afresh, so a check reads what is shown at that
 * moment. Input goes through pointer and keys, while commands to the realm bring a quest or level
 * about quickly. Several tests disturb a window halfway, by a second press, another selection or a
 * change of language, and expect it to keep its place.
 */
using Qel;
using Selvane;

namespace Tests.Documents;

/// <summary>Talks and quests in the framework's documents.</summary>
public class QuestTests
{
    const string Ford = "A Light for the Ford";

    /// <summary>
    /// The order counts: quests are accepted in it, and the checks below pick them by index.
    /// </summary>
    static readonly string[] five = [Ford, "Oil for the Night Watch", "The Steward's Count", "Warden of the Shore", "Lionheart"];

    static void InTheWorld(Func<Visit, Task> body) => Visit.ToTheWorld(body, new() { Ui = "documents" });

    static Element Talk => Visit.DocumentTalk.uiDocument!.Root!;
    static Element Log => Find<UISelvaneQuestList>().uiDocument!.Root!;
    static Element Followed => Scenes.FindComponent<UISelvaneQuestLogPreviewList>()!.uiDocument!.Root!;

    /// <summary>
    /// Names the pages of the talk that are visible, without the bar of buttons. Used with
    /// Assert.Single, it also proves that no two pages lie over each other.
    /// </summary>
    static string[] Pages =>
        [.. Talk.Descendants.Where(static part => part.Name.EndsWith("-panel") && part.Name != "button-panel" && part.IsShown)
            .Select(static part => part.Name)];
    static string[] Titles =>
        [.. Followed.FindAll<Label>().Where(static label => label is { Name: "quest-preview-title-text", IsShown: true })
            .Select(static label => label.Text)];
    /// <summary>
    /// Throws if no visible label has exactly this text, so finding the label is a check in itself.
    /// </summary>
    static Label Reading(Element root, string text) => root.FindAll<Label>().First(label => label.IsShown && label.Text == text);

    /// <summary>The card of what the pointer was on fades before the press.</summary>
    static async Task Click(Visit visit, Element element)
    {
        await visit.Game.PointAt(element);
        await visit.Game.Frames(8);
        await visit.Game.Click(element);
        await visit.Painted();
    }

    [Fact]
    public void A_quest_is_accepted_handed_in_for_the_chosen_reward_and_then_stands_among_those_done() => InTheWorld(async visit =>
    {
        var errors = new List<string?>();
        using var wiring = new Wiring();
        // Wired before the first step, so that the single error expected later counts for the
        // whole course up to that point.
        wiring.Event(EVENTS.ERROR_MESSAGE, update => errors.Add(update.eventArgs?[0]));

        await visit.DealInDocuments("Maive", Ford);
        Assert.Equal("quest-offer-panel", Assert.Single(Pages));
        await visit.PressBelowTheTalk("Accept");
        Assert.False(Visit.DocumentTalk.IsVisible);

        await visit.SpeakInDocuments();
        await visit.AnswerInDocuments(Ford);
        // While the quest is unfinished its page can be opened, but the button to go on is
        // disabled.
        Assert.False(Talk.Need("button-1").EnabledInTree);
        await visit.PressBelowTheTalk("Cancel");

        await visit.Try("quest done");
        await visit.SpeakInDocuments();
        // The second half of a double click is not for the buttons of the page that has come.
        visit.Game.Presses = async (_, click) =>
        {
            await click();
            await visit.Game.Seconds(0.2);
            await click();
        };
        await visit.AnswerInDocuments(Ford);
        await visit.PressBelowTheTalk("Continue");
        // Single presses again from here: a doubled one on Complete could report the missing
        // choice twice, and exactly one error is expected.
        visit.Game.Presses = null;
        await visit.PressBelowTheTalk("Complete");
        Assert.Equal(("quest-conclude-panel", "You must select an item reward before completing this Quest."),
            (Assert.Single(Pages), Assert.Single(errors)));

        var choices = Talk.Need("quest-conclude-panel").Need("quest-offer-choose-reward-list").Children;
        await Click(visit, choices[0]);
        await Click(visit, choices[1]);
        SelvaneEventSystem.DispatchEvent(EVENTS.UPDATE_LANGUAGE, "");
        await visit.Painted();
        // The later choice replaces the earlier one, and the change of language in between must
        // not clear it.
        Assert.Equal([false, true], choices.Select(static choice => choice.Need("quest-reward-slot").Classes.Contains("quest-reward-slot-selected")));
        await visit.PressBelowTheTalk("Complete");
        Assert.False(Visit.DocumentTalk.IsVisible);
        Assert.Contains(visit.Inventory.CarriedItems, static item => item.name == "Knotted Belt");
        Assert.Equal("1 Keepers of the Lamp 50", QelSafeClient.Player!.GetProperty("Reputation_1").ToString());

        await visit.Game.Press(Key.L);
        // The second entry of the menu leads to the quests that are done, where neither the tick
        // for following nor the button for giving up is offered.
        await Click(visit, Log.Need<UIButtonToggleGroup>("menu").listofItems[1]);
        await Click(visit, Reading(Log, Ford));
        Assert.True(Reading(Log, "250 EXP").IsShown && !Log.Need("toggle").IsShown);
        Assert.Equal(Visibility.Hidden, Log.Need("abandon-button").Style.Visibility);
    });

    [Fact]
    public void Four_quests_are_followed_the_fifth_springs_back_and_one_that_is_given_up_leaves_the_screen() => InTheWorld(async visit =>
    {
        Assert.False(Followed.IsShown);
        await visit.Try("level 20");
        foreach (var quest in five) await visit.Try($"quest {quest}");
        await visit.Game.Press(Key.L);
        await visit.Painted();
        foreach (var tick in Log.FindAll<Toggle>()) await Click(visit, tick);
        // Four is the limit: the fifth tick was clicked like the others but reads false again, and
        // its title is missing from the list.
        Assert.Equal([true, true, true, true, false], Log.FindAll<Toggle>().Select(static tick => tick.Value));
        Assert.Equal(five[..4], Titles);
        await visit.Receive("Lampwort", 2);
        await visit.Painted();
        Assert.Equal("Lampwort gathered : 2/6", Reading(Followed, "Lampwort gathered : 2/6").Text);

        // The question keeps to its quest, whatever is selected meanwhile.
        await Click(visit, Reading(Log, five[2]));
        await Click(visit, Log.Need("abandon-button"));
        // Selects the first quest while the question about the third is still open. Yes must
        // remove the third; an answer that went by the selection would remove the first.
        Quests.Instance!.QuestLogEntrySelected(0);
        await Click(visit, DocumentUi.Panel.Root.Descendants.First(static element => element is { Name: "button-yes", IsShown: true }));
        Assert.Equal([five[0], five[1], five[3]], Titles);
        Assert.False(Log.Need("quest-preview").IsShown);

        // The open log hears of it when a quest is followed, or no longer, elsewhere.
        Quests.Track(Quests.Instance.questLogEntries[0], follow: false);
        await visit.Painted();
        Assert.False(Log.FindAll<Toggle>().First().Value);
    });

    [Fact]
    public void A_change_of_language_leaves_the_page_and_a_merchant_takes_the_place_of_the_talk() => InTheWorld(async visit =>
    {
        await visit.MeetInDocuments("Ysme");
        // Counted before the change of language, so that replies doubled or lost by the redrawing
        // would show.
        var replies = Talk.Need<ListView>("dialogue-option-list").Items.Count;
        SelvaneEventSystem.DispatchEvent(EVENTS.UPDATE_LANGUAGE, "");
        await visit.Painted();
        Assert.Equal(("dialogue-panel", replies, "Ysme"),
            (Assert.Single(Pages), Talk.Need<ListView>("dialogue-option-list").Items.Count, Talk.Need<Label>("Window-title").Text));
        await visit.AnswerInDocuments("Show me your wares");
        await visit.Game.Until(() => !Visit.DocumentTalk.IsVisible);
    });

    [Fact]
    public void The_key_speaks_wherever_the_pointer_rests_and_a_click_leads_into_earshot() => InTheWorld(async visit =>
    {
        var npc = await visit.Summon("Barro", new(0, 0, 2));
        // The pointer rests on a button of the interface, not on Barro, and the key must still
        // begin the talk.
        await visit.Game.PointAt(Stand.Shown("help-Button"), InputKind.PointerMove);
        await visit.Game.Seconds(2);
        await visit.Game.Hold(Key.T, 2);
        await visit.Game.Until(static () => Visit.DocumentTalk.IsVisible);
        Visit.DocumentTalk.Hide();

        // With a bow, which reaches much further than words.
        var bowshot = 0;
        // The lambda brings the id out through the captured variable, since it is needed on the
        // client's side afterwards.
        visit.InRealm(world => bowshot = world.Book.Find("abilities", "Bowshot")!.Id);
        await visit.SetOwn(("combat.autoability", bowshot));
        var away = visit.Player.Position + new Vector3(0, 0, 9);
        visit.InRealm(world => world.SetDown(visit.Guest, new(away.X, away.Y, away.Z)));
        // The move happens in the realm first; the client has to hear of it before the view is set
        // and the click aimed by its positions.
        await visit.Game.Until(() => Vector3.Distance(visit.Player.Position, npc.Position) > 6);
        await visit.Game.Seconds(1);
        Visit.LookAt(visit.Player.Position + new Vector3(4, 6, 4), npc.Position);
        await visit.ClickInWorld(npc.Position + Vector3.Up);
        // No key is pressed after the one click, so the player has to walk up and speak by
        // himself, even though the bow already reaches.
        await visit.Game.Until(static () => Visit.DocumentTalk.IsVisible);
    });
}
