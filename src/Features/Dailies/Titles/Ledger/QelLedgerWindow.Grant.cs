/*
 * Fills the part of the column that tells what the selected title gives. PaintGrant empties the
 * host, sets the heading and adds the elements that the static methods hand back: PrizeOf alone
 * for a conqueror's title, BonusOf and then RewardsOf for any other. Those methods only make
 * elements and leave placing them to PaintGrant.
 */
namespace Qel;

// What the selected title gives: its bonus and its rewards, or a conqueror's prize.
public sealed partial class QelLedgerWindow
{
    void PaintGrant(Entry? entry)
    {
        var host = Need("lg_rite_grant");
        // Emptied before the null check, so that losing the selection leaves no old cards behind.
        host.Clear();
        host.Displayed = Need("lg_grant_sh").Displayed = entry is not null;
        // The conqueror arm stands before the held one, so a conqueror's title keeps the prize
        // heading after it is earned.
        Set("lg_rite_grantk", entry switch
        {
            null => "",
            { IsConqueror: true } => "THE PRIZE",
            { IsHeld: true } => "YOUR BONUS FROM THIS TITLE",
            _ => "BONUS WHEN YOU GET IT",
        });
        if (entry is null) return;
        foreach (var part in entry.IsConqueror ? PrizeOf(entry) : BonusOf(entry).Concat(RewardsOf(entry))) host.Add(part);
    }

    static IEnumerable<Element> BonusOf(Entry entry)
    {
        var sums = TitlePerks.Accumulate(entry.meta).ToArray();
        foreach (var sum in sums)
        {
            var row = Make("bonus");
            row.Need<Label>("stat").Text = sum.label;
            row.Need<Label>("value").Text = string.Join("  ", sum.Values);
            yield return row;
        }
        var when = entry.IsHeld ? "You keep this bonus even when you wear another title." : "You get this bonus the moment you earn the title.";
        // The note about having no bonus appears only when there are no rewards either; a title
        // with rewards but no bonus goes straight on to its reward cards.
        if (sums.Length > 0) yield return Note(when);
        else if (RewardsFor(entry).Count == 0) yield return Note("This title gives no stat bonus. It is worn for the name.", "gr__none");
    }

    static IEnumerable<Element> PrizeOf(Entry entry)
    {
        // PrizeFor gives null both while the service is not known and when it has no prize, so
        // Known is asked again to choose the text.
        if (PrizeFor(entry) is not { } prize)
            return [Note(ConquerorSource.Known ? "No prize is set for this name." : "Reading the prize...", "gr__none")];
        // Payment is checked before holding, so "DUE" is left for a title that is held but not yet
        // paid, the same case that sets pz--due.
        var (stamp, note) = prize.paid ? ("PAID", "Paid to your purse.")
            : entry.IsHeld ? ("DUE", "On its way to your purse - a minute or two.")
            : ("PRIZE", "Paid to your purse the moment the count is done.");
        var card = RewardCard(prize.AsReward, stamp);
        card.Classes.Set("pz--due", entry.IsHeld && !prize.paid);
        return [card, Note(note)];
    }

    static IEnumerable<Element> RewardsOf(Entry entry)
    {
        if (RewardsFor(entry) is not [_, ..] rewards) return [];
        // One note speaks for all the rewards, while each card has its own stamp. On a held title
        // with one of two rewards paid, the cards read "GIVEN" or "MAILED" and "REWARD", and the
        // note says they are on their way.
        var note = (rewards.All(static reward => reward.paid), entry.IsHeld) switch
        {
            (true, _) when rewards.Any(static reward => reward.WasMailed) => "Given. Part of it came by mail because your bag was full.",
            (true, _) => "Given to you.",
            (_, true) => "On its way - a moment after the title lands.",
            _ => "Given to you the moment you earn the title. If your bag is full, it comes by mail.",
        };
        var cards = rewards.Select(static reward => RewardCard(reward, !reward.paid ? "REWARD" : reward.WasMailed ? "MAILED" : "GIVEN"));
        return [Note("REWARD", "gr__k--head"), .. cards, Note(note)];
    }

    static Element RewardCard(Reward reward, string stamp)
    {
        var card = Make("prize");
        card.Classes.Set("pz--paid", reward.paid);
        card.Classes.Set("pz--item", reward.IsItem);
        card.Need("coin").Classes.Set("pz__coin--plain", !ShowCoin(card.Need("coin"), reward));
        card.Need<Label>("stamp").Text = stamp;

        // An item without a name is shown by its number. A count below 2 is left out: 1 shows the
        // bare name, 3 shows "3 x" before it.
        var item = reward.itemName.Length > 0 ? reward.itemName : $"Item {reward.item}";
        (card.Need<Label>("amount").Plain, card.Need<Label>("unit").Plain) = reward.IsItem
            ? (reward.count >= 2 ? $"{reward.count:N0} x {item}" : item, reward.WasMailed ? "SENT BY MAIL" : "ITEM")
            : ($"{reward.amount:N0}", reward.currencyName);
        return card;
    }

    static Label Note(string text, string look = "gr__note") => new(text) { Classes = { look } };
}
