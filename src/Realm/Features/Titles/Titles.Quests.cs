/*
 * Lists the titles that are earned by a quest, and sells the start of such a quest. Objection
 * alone decides whether one may begin: the list turns its answer into a state to show, and Begin
 * refuses by it. Only without an objection does Buy take the price and start the quest. Begin then
 * sends the result and a fresh list, whether or not the quest has begun.
 */
namespace Realm;

// The quests that end in a title. Nobody in the world offers them: they are begun, and paid for, in the ledger.
public sealed partial class Titles
{
    [Request("sv.QEL_TITLE", "verb", "offer")]
    void ListQuests(Player player)
    {
        var offered = Array.FindAll(titles, static title => title.Quest is not null);
        var list = new Properties { ["num"] = offered.Length, ["dark"] = 0 };
        foreach (var (row, title) in offered.Index())
        {
            var key = $"o{row}";
            var quest = title.Quest!;
            list[key + "Ach"] = title.Id;
            list[key + "AchName"] = title.Name;
            list[key + "Owned"] = Flag(Holds(player, title));
            list[key + "Quest"] = quest.Id;
            list[key + "QuestName"] = quest.Name;
            list[key + "MinLevel"] = LevelOf(quest);
            list[key + "Cur"] = currency.Id;
            list[key + "CurName"] = currency.Name;
            list[key + "Price"] = title.Price;
            list[key + "Prereq"] = Before(title)?.Id ?? 0;
            // Tells the client which title is missing, since NeedsTitle falls to the last case
            // below and gets no words there.
            list[key + "PrereqName"] = title.After;
            (list[key + "State"], list[key + "Why"]) = Objection(player, title) switch
            {
                null => ("OPEN", ""),
                "AlreadyOwned" => ("OWNED", ""),
                "AlreadyRunning" => ("RUNNING", ""),
                "AlreadyDone" => ("DONE", ""),
                "NotYourGod" => ("LOCKED", $"It belongs to {title.God!.Name}."),
                "NeedsLevel" => ("LOCKED", $"It opens at level {LevelOf(quest)}."),
                _ => ("LOCKED", ""),
            };
            if (title.God is { } god) list[key + "Faction"] = god.Id;
        }
        player.Tell("qelTitle.offer", list);
    }

    [Request("sv.QEL_TITLE", "verb", "begin")]
    void Begin(Player player, Properties request)
    {
        // Text that is no whole number becomes 0. An id that fits no title with a quest is
        // answered with "Disabled".
        var id = int.TryParse(request.Find<string>("data"), out var number) ? number : 0;
        var title = Array.Find(titles, one => one.Id == id && one.Quest is not null);
        var reason = title is null ? "Disabled" : Objection(player, title) ?? Buy(player, title);
        player.Tell("qelTitle.result", new() { ["ok"] = Flag(reason == "Ok"), ["reason"] = reason, ["ach"] = id });
        ListQuests(player);
    }

    /// <summary>
    /// Null when nothing stands in the way. The first hindrance wins, so the order decides what the
    /// player hears: someone of level 5 before another god's quest of level 10 is told NotYourGod,
    /// not NeedsLevel. The title must have a quest, which both callers see to.
    /// </summary>
    string? Objection(Player player, Title title)
    {
        if (Holds(player, title)) return "AlreadyOwned";
        if (Quests.IsOn(player, title.Quest!.Id)) return "AlreadyRunning";
        if (Quests.HasFinished(player, title.Quest.Id)) return "AlreadyDone";
        if (Before(title) is { } before && !Holds(player, before)) return "NeedsTitle";
        if (title.God is { } god && god.Id != player.Character.God) return "NotYourGod";
        return player.Level < LevelOf(title.Quest) ? "NeedsLevel" : null;
    }

    string Buy(Player player, Title title)
    {
        // Paid before the quest begins, so that whoever cannot pay gets no quest. A price of 0
        // skips both the deal and the news of spending.
        if (title.Price > 0 && !Ledger.Deal().Take(player, currency.Name, title.Price).Close()) return "NotEnough";
        World.Get<Quests>().Begin(player, title.Quest!.Name);
        if (title.Price > 0) World.Raise(new Spent(player, currency.Name, title.Price));
        return "Ok";
    }

    static int LevelOf(Definition quest) => quest.Int("level", 1);
}
