/*
 * Takes quests out of a player's log, by handing them in or abandoning them, and pays later
 * additions to quests finished earlier. Both ways of handing in look the quest up with InHand,
 * which refuses an id that is not in the log, and meet in HandIn. That method builds a deal with
 * Exchange, takes the quest from the journal and closes the deal, and records the quest as done
 * only when the deal has closed.
 */
using System.Globalization;

namespace Realm;

// How a quest leaves the log.
public sealed partial class Quests
{
    [Command("/completeQuest")]
    void HandToGiver(Player player, Target target, string id, int choice)
    {
        var npc = Npcs.Near(player, target);
        var taken = InHand(player, FromHex(id));
        if (!Takes(npc, quests[taken.Quest])) throw new Refusal($"{npc.Name} did not ask for that.");
        HandIn(player, taken, choice);
    }

    [Request("qel.TURNIN_QUEST")]
    void HandInFromAfar(Player player, Properties request) =>
        HandIn(player, InHand(player, request.Need<Oid>("questOID").Value), request.Need<int>("reward"));

    [Command("/abandonQuest")]
    void Abandon(Player player, string id)
    {
        var taken = InHand(player, FromHex(id));
        player.State<Journal>().InHand.Remove(taken);
        // What it would have taken now counts for the others.
        CountItems(player);
        TellRemoved(player, taken);
        // TellHistory leaves out a finished quest while it is in hand again, so dropping the
        // repeat brings its old entry back.
        if (HasFinished(player, taken.Quest)) TellHistory(player);
    }

    void HandIn(Player player, Undertaking taken, int choice)
    {
        var quest = quests[taken.Quest];
        var journal = player.State<Journal>();
        if (!IsMet(taken)) throw new Refusal($"{quest.Name} is not done yet.");
        // Exchange refuses a bad choice by throwing, so it has to run while the quest is still in
        // the log.
        var exchange = Exchange(player, quest, choice);

        // Out of the log first, or handing the items over would undo its objectives.
        var place = journal.InHand.IndexOf(taken);
        journal.InHand.RemoveAt(place);
        if (!exchange.CloseOrTell(player))
        {
            // The old place matters, because Carried shares out items by the order of the log.
            journal.InHand.Insert(place, taken);
            return;
        }
        // A repeated quest keeps one entry, that of the latest time. It is marked as paid in full,
        // so PayTheRest passes it over.
        journal.Done.RemoveAll(done => done.Quest == quest.Id);
        journal.Done.Add(new(taken.Id, quest.Id, player.Level) { WasPaidInFull = true });
        World.Get<Combat>().GiveExperience(player, quest.Reward.Int("experience"));
        TellRemoved(player, taken);
        TellHistory(player);
        foreach (var (faction, points) in quest.Reward.Numbers("reputation")) World.Get<Reputation>().Change(player, faction, points);
        World.Raise(new QuestDone(player, quest.Name));
    }

    /// <summary>Whoever finished a quest before it gave all that it does now gets the rest.</summary>
    [On]
    void PayTheRest(Entered entry)
    {
        var player = entry.Player;
        var done = player.State<Journal>().Done;
        // The array is a copy: writing to the list inside the loop would otherwise break its
        // enumeration.
        foreach (var (place, old) in done.Index().Where(static quest => !quest.Item.WasPaidInFull).ToArray())
        {
            if (!givenSince.TryGetValue(old.Quest, out var rest)) continue;
            var deal = rest.Aggregate(Ledger.Deal(), (deal, good) => deal.Give(player, good.Name, good.Count));
            // The mark waits for the deal to close, so a payment that fails is tried again when
            // the player next enters.
            if (deal.OrByMail().CloseOrTell(player)) done[place] = old with { WasPaidInFull = true };
        }
    }

    Deal Exchange(Player player, Quest quest, int choice)
    {
        var choices = quest.Reward.Goods("one of");
        // The choice is an item's id. It counts only if the reward has a "one of" list, and is
        // ignored otherwise.
        var chosen = Array.FindAll(choices, item => World.Book.Find("items", item.Name)!.Id == choice);
        if (choices.Length > 0 && chosen.Length == 0) throw new Refusal("Choose one of the rewards.");

        var deal = Ledger.Deal();
        foreach (var objective in quest.Objectives.Where(objective => objective.IsItem)) deal.Take(player, objective.Subject, objective.Count);
        foreach (var (name, count) in quest.Reward.Goods("currencies").Concat(quest.Reward.Goods("items")).Concat(chosen))
            deal.Give(player, name, count);
        return deal;
    }

    /// <summary>
    /// "1F" gives 31. Text that is not hexadecimal, or too long for a long, gives 0, which InHand
    /// then looks up like any other id.
    /// </summary>
    static long FromHex(string id) => long.TryParse(id, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value) ? value : 0;
}
