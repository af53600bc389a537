/*
 * Puts quest news into words and raises it as announcements or chat lines, without changing any
 * quest state. Progress arrives straight from the "quest_event" message; AnnounceTaken is called
 * when an accepted quest is logged, and QelAnnounceQuestComplete when a complete one is removed
 * without having been given up.
 */
using Qel;
using static System.FormattableString;

namespace Selvane;

// What the player is told of a quest's progress and of its end.
public sealed partial class Quests
{
    static void _HandleQuestEvent(ReplyReader reply)
    {
        var kind = reply.Need<string>("event");
        var reached = reply.Need<int>("val2");
        var needed = reply.Need<int>("val3");
        var text = reply.Need<string>("data");
        if (kind == "QuestProgress") Raise(EVENTS.ANNOUNCEMENT, Reword(Reword(text, "killed"), "collected"));

        string Reword(string line, string deed)
        {
            // For "Grey Wolf killed: 3/5" the name is what stands before " killed:". The rest is
            // dropped and rebuilt from val2 and val3. A line without the deed comes back
            // unchanged, so both passes can run over any text.
            var at = line.IndexOf($" {deed}:", StringComparison.Ordinal);
            if (at < 0) return line;
            var what = Translations.Find($"Quests/{line[..at]}") ?? line[..at];
            var done = reached == needed ? $" {NpcInteractionEntry.CompleteTag}" : "";
            return Invariant($"{what} {Translations.Say(deed)}: {reached}/{needed}{done}");
        }
    }

    static void AnnounceTaken(QuestLogEntry quest) =>
        Raise(EVENTS.ANNOUNCEMENT, $"{Translations.Say("Quest accepted")}  ·  {QuestTerms.Say(quest.Title)}");

    static void QelAnnounceQuestComplete(QuestLogEntry quest)
    {
        var title = quest.Title.Length > 0 ? quest.Title : "Quest";
        var rewards = QelFormatRewards(quest);
        Raise(EVENTS.CHAT_MSG_SYSTEM, rewards.Length > 0 ? $"Quest Complete: {title}  —  Rewards: {rewards}" : $"Quest Complete: {title}");
    }

    static string QelFormatRewards(QuestLogEntry quest)
    {
        // Only the first grade's rewards are named; without grades the text is empty and the
        // caller leaves the rewards out.
        if (quest.gradeInfo is not [var grade, ..]) return "";
        var items = from reward in grade.rewardItems
                    let name = reward.item is { name.Length: > 0 } ? reward.item.ShownName : reward.name
                    let count = reward.item is { count: >= 1 } ? reward.item.count : reward.count
                    where name.Length > 0
                    select count >= 2 ? $"{QelNum.N(count)}x {name}" : name;
        return string.Join(", ", grade.expReward > 0 ? items.Append($"{QelNum.N(grade.expReward)} EXP") : items);
    }
}
