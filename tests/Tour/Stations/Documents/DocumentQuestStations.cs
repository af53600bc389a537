/*
 * Walks the player through talks, a quest from offer to reward, the quest log and the skill
 * windows, and saves a picture at each stage. Each station enters the world, sets up its state by
 * commands, and then works the windows by keys, clicks and answers. The order within a station
 * matters: a talk has to be open before it can be answered, and a quest has to be accepted before
 * it can be marked done. The quest's title serves both as the answer to choose and as the label to
 * look for.
 */
using Selvane;

/// <summary>Talks, quests and skills in the framework's documents.</summary>
static class DocumentQuestStations
{
    const string Ford = "A Light for the Ford";

    /// <summary>
    /// Gives the root of a window's document for name lookups. It is fetched anew at each call, and
    /// the window must already have its document.
    /// </summary>
    static Element Root<T>() where T : UISelvaneWindowBase => Find<T>().uiDocument!.Root!;

    [Station(40, Ui = "documents")]
    static async Task A_talk_in_the_documents(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Try("give Verida 100");
        await visit.MeetInDocuments("Tollan");
        await tour.Save("document-talk");
        // The first option's title is read from the running interaction, so the step does not
        // depend on the wording of Tollan's talk.
        await visit.AnswerInDocuments(NpcInteraction.Instance!.InteractionOptions[0].interactionTitle);
        await tour.Save("document-talk-page");
    }

    [Station(41, Ui = "documents")]
    static async Task A_quest_in_the_documents(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.MeetInDocuments("Maive");
        await visit.AnswerInDocuments(Ford);
        await tour.Save("document-quest-offer");
        await visit.PressBelowTheTalk("Accept");
        // After Accept the talk is begun again, and the same title now leads to the quest in
        // progress instead of the offer.
        await visit.SpeakInDocuments();
        await visit.AnswerInDocuments(Ford);
        await tour.Save("document-quest-in-progress");
        await visit.PressBelowTheTalk("Cancel");

        // The command completes the quest's goals without playing them. The talk must be started
        // again afterwards to reach the conclusion.
        await visit.Try("quest done");
        await visit.SpeakInDocuments();
        await visit.AnswerInDocuments(Ford);
        await visit.PressBelowTheTalk("Continue");
        // Picks the second reward, counting from zero, before Complete is pressed. The list is
        // sought inside the conclude panel, so one of the same name elsewhere is not hit.
        await tour.Click(Root<UISelvaneDialoguePanel>().Need("quest-conclude-panel").Need("quest-offer-choose-reward-list").Children[1]);
        await visit.Painted();
        await tour.Save("document-quest-conclude");
        await visit.PressBelowTheTalk("Complete");

        await tour.Press(Key.L);
        // Index 1 is the menu's second button, which has to be chosen before the finished quest's
        // title can be found in the list.
        await tour.Click(Root<UISelvaneQuestList>().Need<UIButtonToggleGroup>("menu").listofItems[1]);
        await tour.Click(Root<UISelvaneQuestList>().Need("list").FindAll<Label>().First(static label => label.Text == Ford));
        await visit.Painted();
        await tour.Save("document-quest-done");
        await tour.Press(Key.L);
        await tour.Click(DocumentUi.Panel.Root.Need("toolbar-factions"));
        await visit.Painted();
        await tour.Save("document-quest-standing");
    }

    [Station(42, Ui = "documents")]
    static async Task The_documents_quest_log(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Try("level 20");
        // The level is raised first, then the quests are given by title. Ford must stay among
        // them, since its label is clicked below.
        foreach (var quest in new[] { Ford, "Oil for the Night Watch", "The Steward's Count", "Warden of the Shore", "Lionheart" })
            await visit.Try($"quest {quest}");
        await visit.Receive("Lampwort", 3);
        await tour.Press(Key.L);
        await visit.Painted();
        await tour.Save("document-quests");
        var list = Root<UISelvaneQuestList>().Need<ListView>("list");
        // Clicks the toggles in the list, whose effect is pictured at the end, once the log is
        // closed.
        foreach (var toggle in list.FindAll<Toggle>()) await tour.Click(toggle);
        await tour.Click(list.FindAll<Label>().First(label => label.Text == Ford));
        await visit.Painted();
        await tour.Save("document-quest-details");
        await tour.Press(Key.L);
        await tour.Seconds(0.5);
        await tour.Save("document-quests-followed");
    }

    [Station(43, Ui = "documents")]
    static async Task The_documents_skills(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("level 12");
        await tour.Press(Key.K);
        await visit.Painted();
        await tour.Save("document-skills");
        var menu = Root<UISelvaneSkillsWindow>().Need<UIButtonToggleGroup>("menu");
        // Tab 0 is the one already pictured above, so the loop visits only 1 and 2.
        foreach (var (tab, picture) in new[] { (1, "document-crafts"), (2, "document-gathering") })
        {
            await tour.Click(menu.listofItems[tab]);
            await visit.Painted();
            await tour.Save(picture);
        }
        await tour.Press(Key.K);
        // The button's name also makes the picture's name: "toolbar-talent" is saved as
        // "document-toolbar-talent". Escape closes one window before the next button is clicked.
        foreach (var button in new[] { "toolbar-talent", "toolbar-skillsv2" })
        {
            await tour.Click(DocumentUi.Panel.Root.Need(button));
            await visit.Painted();
            await tour.Save($"document-{button}");
            await tour.Press(Key.Escape);
        }
    }
}
