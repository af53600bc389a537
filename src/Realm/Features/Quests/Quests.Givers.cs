/*
 * Shows players which quests a creature gives or ends, and carries an offer through to the start
 * of the quest. Propose stores the offer and sends it, and HearAnswer matches the reply against
 * it, takes the fee and calls Begin. A player has one open offer at a time, held in offers until
 * it is answered, replaced or the player leaves. ShowMarks works out the marks over the creatures'
 * heads afresh whenever an event here may have changed them.
 */
namespace Realm;

// Taking a quest from somebody.
public sealed partial class Quests
{
    const string Role = "quests";

    /// <summary>
    /// Id is drawn anew for each offer and is not the quest's number. Giver is a Thing because the
    /// player may stand in for the creature.
    /// </summary>
    sealed record Offer(long Id, Quest Quest, Thing Giver);

    /// <summary>The one that each player was last shown.</summary>
    readonly Dictionary<Player, Offer> offers = [];

    IEnumerable<Quest> OpenAt(Player player, Creature npc) => 
        quests.Values.Where(quest => (quest.Giver == npc.Name || npc.Posting?.Gives.Contains(quest.Id) is true) && IsOpen(player, quest));

    IEnumerable<Undertaking> DueAt(Player player, Creature npc) => InHand(player).Where(taken => Takes(npc, quests[taken.Quest]));

    /// <summary>
    /// A creature ends a quest as its named giver or through its posting. Without a posting only
    /// the name counts.
    /// </summary>
    static bool Takes(Creature npc, Quest quest) => quest.Giver == npc.Name || npc.Posting?.Ends.Contains(quest.Id) is true;

    [Replies(Role)]
    IEnumerable<NpcReply> OfferQuests(Player player, Creature npc)
    {
        // Quests in hand come before new ones. The actions in the replies run only when called, so
        // Propose checks again whether the quest is open.
        foreach (var taken in DueAt(player, npc))
        {
            yield return new("progress_quest", quests[taken.Quest].Name, () => TellProgress(player, npc, taken))
            {
                Id = taken.Quest, IsComplete = IsMet(taken),
            };
        }
        foreach (var quest in OpenAt(player, npc))
        {
            var title = quest.IsRepeatable ? $"{quest.Name} (Repeatable)" : quest.Name;
            yield return new("Quest", title, () => Propose(player, quest, npc)) { Id = quest.Id };
        }
    }

    /// <summary>From the journal. The player stands in for the giver, since the talk would end with somebody far away.</summary>
    [Request("sv.QUEST_OFFER_REQUEST")]
    void ProposeFromAfar(Player player, Properties request)
    {
        // One that nobody offers has its price and its conditions where it is begun.
        if (quests.GetValueOrDefault(request.Need<int>("questID")) is not { Giver: not "" } quest) throw new Refusal("There is no such quest.");
        Propose(player, quest, player);
    }

    void Propose(Player player, Quest quest, Thing giver)
    {
        NeedOpen(player, quest);
        // Replaces an offer still open. A late answer to the old one carries another id and is
        // ignored.
        var offer = offers[player] = new(World.NextId(), quest, giver);
        player.Tell("sv.QUEST_OFFER", new()
        {
            ["numQuests"] = 1, ["npcID"] = new Oid(giver.Id), ["qId0"] = quest.Id, ["questID0"] = new Oid(offer.Id),
        });
    }

    [On]
    void HearAnswer(QuestAnswer answer)
    {
        var player = answer.Player;
        // Both the offer and its giver must match. A wrong answer leaves the open offer in place.
        if (!offers.TryGetValue(player, out var offer) || (offer.Id, offer.Giver.Id) != (answer.Quest, answer.Giver)) return;
        // Removed before anything can fail, so an offer is answered once. Whoever then can't pay
        // has to ask for it again.
        offers.Remove(player);
        if (!answer.Accepts) return;
        // Its event may have ended while the offer lay open.
        NeedOpen(player, offer.Quest);
        if (Pays(player, offer.Quest)) Begin(player, offer.Quest, offer.Id);
    }

    void NeedOpen(Player player, Quest quest)
    {
        if (!IsOpen(player, quest)) throw new Refusal($"{quest.Name} is not open to you.");
    }

    bool Pays(Player player, Quest quest)
    {
        var deal = Ledger.Deal();
        // All parts of the fee go into a single deal, and its closing decides whether the quest
        // begins.
        foreach (var (name, count) in quest.Fee) deal.Take(player, name, count);
        return deal.CloseOrTell(player);
    }

    /// <summary>
    /// Otherwise the dictionary would hold on to players who are gone.
    /// </summary>
    [On]
    void ForgetOffer(Left left) => offers.Remove(left.Player);

    [On]
    void MarkAtEntry(Entered entry) => ShowMarks(entry.Player);

    [On]
    void MarkWhatOpens(Levelled deed) => ShowMarks(deed.Player);

    [On]
    void MarkForTheFestival(EventsTurned _)
    {
        foreach (var player in World.Players) ShowMarks(player);
    }

    [On]
    void MarkNewcomer(Spawned spawned)
    {
        // Creatures without the role have no marks. For the others, only players in the same
        // instance are shown them.
        if (!spawned.Creature.Roles.Contains(Role)) return;
        foreach (var player in World.Players.Where(player => player.Instance == spawned.Creature.Instance)) ShowMarks(player);
    }

    void ShowMarks(Player player)
    {
        if (!player.IsPresent) return;
        foreach (var npc in player.Instance.Things.OfType<Creature>().Where(npc => npc.Roles.Contains(Role)))
        {
            // False is sent as well, which clears a mark that no longer holds. Several can be true
            // at once, as when one quest in hand is met and another is not.
            npc.ShowTo(player, new()
            {
                ["questavailable"] = OpenAt(player, npc).Any(),
                ["questinprogress"] = DueAt(player, npc).Any(taken => !IsMet(taken)),
                ["questconcludable"] = DueAt(player, npc).Any(IsMet),
            });
        }
    }
}
