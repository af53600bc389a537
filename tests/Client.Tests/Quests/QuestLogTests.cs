/*
 * Tests the service that keeps the log of quests given by the realm. Most tests feed messages
 * straight to the client's registered handlers, which makes their order and content exact; the
 * last one plays with the realm itself. The entries, the followed quests and the announcements are
 * then compared with what the sequence should leave.
 */
using Selvane;

namespace Tests.People;

public class QuestLogTests
{
    const int Lionheart = 18102;

    static Quests Service => Quests.Instance!;
    static string[] Titles => [.. Service.questLogEntries.Select(quest => quest.Title)];

    /// <summary>
    /// Writes the quest's id into the given dictionary and calls the handlers at once, so an
    /// exception from one reaches the test.
    /// </summary>
    static void Hear(string subtype, long quest, Dictionary<string, EncodedValue> values)
    {
        values["ext_msg_subject_oid"] = quest;
        foreach (var handler in NetworkAPI.ExtensionHandlers[subtype]) handler(values);
    }

    static Dictionary<string, EncodedValue> Logged(string line) =>
        new() { ["qId"] = Lionheart, ["complete"] = false, ["numObjectives0"] = 1, ["objective0_0"] = line };

    /// <summary>
    /// A new service has no definitions yet and must hold messages back. Quest 8 lacks its
    /// objectives and fails alone, 9 is added and removed again, and 7 ends at 1/8 because its
    /// state is applied after its entry. Any other order would leave a different log.
    /// </summary>
    [Fact]
    public void Messages_wait_for_the_definitions_in_their_order_and_a_broken_one_costs_only_itself() => Visit.ToTheWorld(async visit =>
    {
        Service.DestroyNow();
        var fresh = new SceneObject("Quests").Add<Quests>();
        await visit.Game.Frames();
        Hear("sv.QUEST_LOG_INFO", 7, Logged("Lions: 0/8"));
        Hear("sv.QUEST_LOG_INFO", 8, new() { ["qId"] = Lionheart, ["complete"] = true });
        Hear("sv.QUEST_LOG_INFO", 9, Logged("Lions: 0/8"));
        Hear("sv.QUEST_STATE_INFO", 7, Logged("Lions: 1/8"));
        Hear("sv.REMOVE_QUEST_RESP", 9, []);
        Assert.Empty(fresh.questLogEntries);

        visit.Game.Expect("A quest message that had waited");
        fresh.HandleQuestPrefabData(new() { ["num"] = 0, ["all"] = true });
        Assert.Equal(["Lions: 1/8"], Assert.Single(fresh.questLogEntries).gradeInfo[0].objectives!);

        // Once the definitions are there, a broken message throws directly, and the entry it was
        // meant for must stay as it was.
        Assert.Throws<InvalidDataException>(() => Hear("sv.QUEST_LOG_INFO", 7, new() { ["qId"] = 1, ["complete"] = true }));
        Assert.Equal(("Lionheart", false), (Titles[0], fresh.questLogEntries[0].Complete));
    });

    /// <summary>
    /// Quest 8 was never accepted here and 7 is logged twice, as after a resend. Only the first
    /// message about 7 may be announced.
    /// </summary>
    [Fact]
    public void Only_a_quest_that_was_just_taken_is_announced() => Visit.ToTheWorld(async visit =>
    {
        visit.Listen(EVENTS.ANNOUNCEMENT);
        Hear("sv.QUEST_OFFER", 0, new() { ["numQuests"] = 1, ["npcID"] = new OID(5), ["qId0"] = Lionheart, ["questID0"] = new OID(7) });
        Service.AcceptQuest(0);
        foreach (var quest in (long[])[8, 7, 7]) Hear("sv.QUEST_LOG_INFO", quest, Logged("Lions: 0/8"));
        await visit.Game.Frames(2);
        Assert.Equal([["Quest accepted  ·  Lionheart"]], visit.Told(EVENTS.ANNOUNCEMENT));
    });

    /// <summary>
    /// The saved list names 8 and 9 before either is logged, so the arrival of 7 must not clear
    /// them as unknown. Removing 8 moves 9 from index 2 to 1, and the selection has to stay with
    /// the quest, not the index.
    /// </summary>
    [Fact]
    public void What_is_followed_survives_a_log_that_comes_one_by_one() => Visit.ToTheWorld(visit =>
    {
        var followed = SelvaneSettings.Instance!.GetQuestListSelected()[visit.Player.Oid] = [8, 9];
        foreach (var quest in (long[])[7, 8, 9]) Hear("sv.QUEST_LOG_INFO", quest, Logged("Lions: 0/8"));
        Service.QuestLogEntrySelected(2);
        Hear("sv.REMOVE_QUEST_RESP", 8, []);
        Assert.Equal([9], followed);
        Assert.Equal(9, Service.GetSelectedQuestLogEntry()!.QuestId!.ToLong());
        return Task.CompletedTask;
    });

    [Fact]
    public void Only_a_quest_that_was_handed_in_is_announced_and_the_next_character_has_none() => Visit.ToTheWorld(async visit =>
    {
        visit.Listen(EVENTS.ANNOUNCEMENT);
        await visit.Arrange("quest Lionheart", "quest Warden of the Shore", "quest A Light for the Ford", "quest done");
        await visit.DialogueAtRest();
        Assert.Contains("Mire killed: 5/5 (Complete)", visit.Told(EVENTS.ANNOUNCEMENT).Select(told => told[0]));

        // The abandoned quest is the selected first one, and it leaves the log only with the
        // realm's answer, so [1..] still skips it. Of the others the Warden can be handed in from
        // here, while the Ford refuses because its reward must be chosen, and so it remains.
        Service.AbandonQuest();
        Assert.Equal([true, false], Service.questLogEntries[1..].Select(Service.TurnInFromJournal).ToArray());
        await visit.DialogueAtRest();
        Assert.Equal(["A Light for the Ford"], Titles);
        Assert.StartsWith("Quest Complete: Warden", Assert.Single(visit.ChatLines, line => line.StartsWith("Quest Complete")));

        await visit.ChangeCharacter("Second");
        Assert.Empty(Service.questLogEntries.Concat(Service.questHistoryLogEntries));
    });
}
