/*
 * Paints what a quest gives: items, money and experience, reputation, and the items of which one
 * may be chosen. QuestPage calls Paint with the quest and its grade, and each call fills every
 * pane anew. A tap on a choice at the hand-in goes through Choose, which stores the pick here and
 * on the quest entry and then calls back for a new paint. Cells therefore do not outlive a pick
 * and are found again by name.
 */
using Selvane;
using static System.FormattableString;
using static Qel.QelDialogueWindow;
using static Qel.TalkKit;

namespace Qel;

/// <summary>The rewards of a quest, and those among which the player may choose.</summary>
/// <param name="picked">Paints the quest anew.</param>
sealed class QuestGifts(Element page, Action picked)
{
    readonly NamedParts parts = new(page);

    /// <summary>The reward that was picked at the hand-in; -1 for none.</summary>
    public int chosen { private get; set; } = -1;

    /// <param name="mayChoose">It is being handed in.</param>
    public void Paint(QuestLogEntry? quest, QuestGradeEntry? grade, bool mayChoose)
    {
        // All three panes are filled even when the first has something, because the sum needs each
        // count. Without a grade each gets an empty list, which clears what the last quest left.
        var shown = parts["dlg_q_rew"].ShowAny(grade?.rewardItems.Select(RewardRow) ?? [])
            + parts["dlg_q_coin"].ShowAny(grade is null ? [] : MoneyChips(grade))
            + parts["dlg_q_rep"].ShowAny(grade?.rewardRep?.Select(ReputationChip) ?? []);
        parts.Show("dlg_q_rewcap", shown > 0);

        // The quest is not null wherever a cell is made: choices come from the grade, and
        // QuestPage takes the grade from the quest.
        var choices = (grade?.RewardItemsToChoose ?? []).Select((reward, i) => ChoiceCell(quest!, reward, i, mayChoose));
        parts.Set("dlg_q_choosenote", mayChoose ? "tap the one you take" : "picked at turn-in");
        parts.Show("dlg_q_choosecap", parts["dlg_q_choose"].ShowAny(choices) > 0);
    }

    Element RewardRow(QuestRewardEntry reward)
    {
        // The reward's own item goes first, then a lookup by id. That may find nothing yet, so
        // everything below copes with null.
        var item = reward.item ?? Src.Item(reward.id);
        var row = Tappable("rw", at => ShowItemCard(item, at));
        row.Hold(Pieces.Mark("rw__slot")).Add(IconOf(item, "rw__ico"));

        // The name falls back in steps: the item's shown name, the name sent with the reward, then
        // the id, as in "Item 42".
        var name = item is { name.Length: > 0 } ? item.ShownName : reward.name.Length > 0 ? reward.name : Invariant($"Item {reward.id}");
        var kind = item is { itemType.Length: > 0 } ? item.itemType : "Item";
        var identity = row.Hold(Pieces.Mark("rw__id"));
        var nameLabel = identity.Hold(Quote(name, "rw__n"));
        // Qualities 0 and 1 keep the colour of the style sheet.
        if (item is { quality: > 1 }) nameLabel.Style.Colour = Src.QualityColor(item.quality);
        identity.Add(Quote(Invariant($"{kind} · x{item?.count ?? reward.count}"), "rw__c"));
        return row;
    }

    static IEnumerable<Element> MoneyChips(QuestGradeEntry grade)
    {
        if (grade.expReward >= 1) yield return Chip($"{QelNum.N(grade.expReward)} EXP", Src.ExpIcon);
        foreach (var money in grade.currencies) yield return Chip(Src.Cost(money.id, money.count), Src.CurrencyIcon(money.id));
    }

    static Element ReputationChip(QuestRepRewardEntry standing)
    {
        // Only a loss goes without the plus, since its number brings its own sign: 25 reads "+25"
        // and 0 reads "+0".
        var chip = Chip($"{standing.name} {(standing.count < 0 ? "" : "+")}{QelNum.N(standing.count)}", null);
        chip.Classes.Set("coin--neg", standing.count < 0);
        return chip;
    }

    static Element Chip(string text, Picture? icon)
    {
        var chip = Pieces.Mark("coin");
        if (icon is not null) chip.Hold(Pieces.Mark("coin__ico")).Style.BackgroundImage = icon;
        chip.Add(Quote(text, "coin__t"));
        return chip;
    }

    Element ChoiceCell(QuestLogEntry quest, QuestRewardEntry reward, int i, bool mayChoose)
    {
        var item = reward.item ?? Src.Item(reward.id);
        var cell = mayChoose ? Tappable("pick", _ => Choose(quest, item, i)) : Pieces.Mark("pick pick--inert");
        cell.Name = ChoiceName(i);
        // Marked either by its place, which also works for an item that is not known, or by the
        // template id stored on the quest. Outside the hand-in no cell is marked.
        cell.Classes.Set("pick--on", mayChoose && (i == chosen || item?.templateId == quest.itemChosen));
        cell.Add(IconOf(item, "pick__ico"));
        if (item is { count: > 1 }) cell.Add(Pieces.Word(QelNum.N(item.count), "k-count"));
        return cell;
    }

    void Choose(QuestLogEntry quest, SelvaneInventoryItem? item, int i)
    {
        // Both records are written before picked(), because the paint that it sets off reads them
        // to mark the cell.
        chosen = i;
        if (item is not null) quest.itemChosen = item.templateId;
        QelUIAudio.Tick();
        picked();
        // At the cell that the paint has made, once that has its place.
        var cell = page.Need(ChoiceName(i));
        cell.Schedule.AfterLayout(() => ShowItemCard(item, cell));
    }

    static string ChoiceName(int i) => Invariant($"dlg_pick_{i}");

    /// <summary>Left of the rewards, where it covers neither the other choices nor the buttons.</summary>
    void ShowItemCard(SelvaneInventoryItem? item, Element at) => QelTooltip.ShowPreview(item, at, parts["dlg_q_gifts"]);

    static Element IconOf(SelvaneInventoryItem? item, string classes)
    {
        var icon = Pieces.Mark(classes);
        // The icon is passed as a function, so that it can be read later than this paint.
        if (item is not null) LateIcon.Show(icon, () => item.Icon);
        return icon;
    }
}
