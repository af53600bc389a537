/*
 * Builds the elements that show what a title gives, for the column, and lends ShowCoin to the
 * plates. Of sends a conqueror to PrizeOf and any other title to BonusOf followed by RewardsOf.
 * Nothing is kept here: each call reads the present state of the entry and makes new elements, so
 * the caller clears its host first.
 */
using Selvane;
using static Qel.LedgerTitles;
using static Qel.QelLedgerWindow;

namespace Qel;

/// <summary>The gifts of a title: its bonus and its rewards, or a conqueror's prize.</summary>
static class TitleGrants
{
    public static IEnumerable<Element> Of(Entry entry) => entry.IsConqueror ? PrizeOf(entry) : BonusOf(entry).Concat(RewardsOf(entry));

    public static string HeadOf(Entry entry) => entry switch
    {
        { IsConqueror: true } => "THE PRIZE",
        { IsHeld: true } => "YOUR BONUS FROM THIS TITLE",
        _ => "BONUS WHEN YOU GET IT",
    };

    /// <summary>The item's icon or the currency's coin. False when there is none.</summary>
    public static bool ShowCoin(Element coin, Reward reward)
    {
        // An item id of 0 or less, or an absent inventory, leaves the icon null. It is assigned
        // all the same, so a frame that is used again loses its former picture.
        var icon = reward is { IsItem: true, item: > 0 } ? Inventory.Instance?.GetItemByTemplateID(reward.item)?.Icon : null;
        coin.Style.BackgroundImage = icon;
        // An item passes currency 0 to Apply, and its own icon then decides the answer.
        return QelCurrencyArt.Apply(coin, reward.IsItem ? 0 : reward.currencyId) || icon is not null;
    }

    static IEnumerable<Element> BonusOf(Entry entry)
    {
        // Made into an array because the sums are walked through once and their number is needed
        // afterwards.
        var sums = TitlePerks.Accumulate(entry.meta).ToArray();
        foreach (var sum in sums)
        {
            var row = Layout.Need("titles/bonus").CreateOne();
            row.Need<Label>("stat").Text = sum.label;
            row.Need<Label>("value").Text = string.Join("  ", sum.Values);
            yield return row;
        }
        var when = entry.IsHeld
            ? "You keep this bonus even when you wear another title."
            : "You get this bonus the moment you earn the title.";
        // A title with rewards but no bonus gets no note here, since its reward cards follow and
        // would contradict a line about getting nothing.
        if (sums.Length > 0) yield return Note(when);
        else if (RewardsFor(entry).Count == 0) yield return Note("This title gives no stat bonus. It is worn for the name.", "gr__none");
    }

    static IEnumerable<Element> PrizeOf(Entry entry)
    {
        // An absent prize means two things: none is set, or the prizes have not been read yet.
        // Known tells them apart.
        if (PrizeFor(entry) is not { } prize)
            return [Note(ConquerorSource.Known ? "No prize is set for this name." : "Reading the prize...", "gr__none")];
        // Paid is tested first, so a held title reads DUE only while its prize is still
        // outstanding.
        var (stamp, note) = prize.paid ? ("PAID", "Paid to your purse.")
            : entry.IsHeld ? ("DUE", "On its way to your purse - a minute or two.")
            : ("PRIZE", "Paid to your purse the moment the count is done.");
        var card = RewardCard(prize.AsReward, stamp);
        card.Classes.Set("pz--due", entry.IsHeld && !prize.paid);
        return [card, Note(note)];
    }

    static IEnumerable<Element> RewardsOf(Entry entry)
    {
        // Without rewards not even the heading is made.
        if (RewardsFor(entry) is not [_, ..] rewards) return [];
        // One note speaks for all the cards, so it says given only when every reward is paid. With
        // one of two paid on a held title it reads "On its way", while each card keeps its own
        // stamp.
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
        var card = Layout.Need("titles/prize").CreateOne();
        card.Classes.Set("pz--paid", reward.paid);
        card.Classes.Set("pz--item", reward.IsItem);
        card.Need("coin").Classes.Set("pz__coin--plain", !ShowCoin(card.Need("coin"), reward));
        card.Need<Label>("stamp").Text = stamp;

        // An item without a name is shown by its number. The amount line below adds a count only
        // from 2 up: "3 x" and the name, but the name alone for one.
        var item = reward.itemName.Length > 0 ? QelLocalize.T(reward.itemName) : $"Item {reward.item}";
        (card.Need<Label>("amount").Plain, var unit) = reward.IsItem
            ? (reward.count >= 2 ? $"{reward.count:N0} x {item}" : item, reward.WasMailed ? "SENT BY MAIL" : "ITEM")
            : ($"{reward.amount:N0}", reward.currencyName);
        card.Need<Label>("unit").Plain = QelLocalize.T(unit);
        return card;
    }

    static Label Note(string text, string look = "gr__note") => new(text) { Classes = { look } };
}
