/*
 * Builds the reward part of the quest pane: fixed items, money, reputation and the items of which
 * the player takes one. PaintQuest calls PaintRewards and PaintChoice at each paint, and both make
 * their elements afresh. A tap at the hand-in runs Choose, which stores the choice and paints the
 * whole quest again, so an element kept from before that paint is stale.
 */
using Selvane;
using static System.FormattableString;

namespace Qel;

// What a quest gives, and what it lets the player choose from.
public sealed partial class QelDialogueWindow
{
    /// <summary>The reward that was picked at the hand-in; -1 for none.</summary>
    int chosen = -1;

    void PaintRewards(QuestGradeEntry? grade)
    {
        // The three counts are added rather than tested one by one with a short circuit, so each
        // holder is refilled, and the caption goes only when all are empty.
        var shown = Refill("dlg_q_rew", grade?.rewardItems.Select(RewardRow) ?? [])
            + Refill("dlg_q_coin", grade is null ? [] : MoneyChips(grade))
            + Refill("dlg_q_rep", grade?.rewardRep?.Select(ReputationChip) ?? []);
        Need("dlg_q_rewcap").Displayed = shown > 0;
    }

    Element RewardRow(QuestRewardEntry reward)
    {
        // The reward may carry its item; otherwise it is looked up by template. Both can fail, so
        // the name falls back to the reward's own and then to its number, as in "Item 42", and the
        // count to the reward's.
        var item = reward.item ?? Src.Item(reward.id);
        var row = Tappable("rw", at => ShowItemCard(item, at));
        row.Hold(Pieces.Mark("rw__slot")).Add(IconOf(item, "rw__ico"));

        var name = item is { name.Length: > 0 } ? item.ShownName : reward.name.Length > 0 ? reward.name : Invariant($"Item {reward.id}");
        var kind = item is { itemType.Length: > 0 } ? item.itemType : "Item";
        var identity = row.Hold(Pieces.Mark("rw__id"));
        var nameLabel = identity.Hold(Quote(name, "rw__n"));
        if (item is { quality: > 1 }) nameLabel.Style.Colour = Src.QualityColor(item.quality);
        identity.Add(Quote(Invariant($"{kind} · x{item?.count ?? reward.count}"), "rw__c"));
        return row;
    }

    static IEnumerable<Element> MoneyChips(QuestGradeEntry grade)
    {
        // Experience below 1 gets no chip, while each currency gets one whatever its count.
        if (grade.expReward >= 1) yield return Chip($"{QelNum.N(grade.expReward)} EXP", Src.ExpIcon);
        foreach (var money in grade.currencies) yield return Chip(Src.Cost(money.id, money.count), Src.CurrencyIcon(money.id));
    }

    static Element ReputationChip(QuestRepRewardEntry standing)
    {
        // Zero and above get a plus sign; a loss gets none and is marked by its class.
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

    void PaintChoice(QuestLogEntry? quest, List<QuestRewardEntry> choices)
    {
        Need<Label>("dlg_q_choosenote").Text = face == Face.Conclude ? "tap the one you take" : "picked at turn-in";
        // Without a quest there is no grade either, so choices is empty, the query never runs and
        // the null quest is not touched.
        Need("dlg_q_choosecap").Displayed = Refill("dlg_q_choose", choices.Select((reward, i) => ChoiceCell(quest!, reward, i))) > 0;
    }

    Element ChoiceCell(QuestLogEntry quest, QuestRewardEntry reward, int i)
    {
        var item = reward.item ?? Src.Item(reward.id);
        // Only the hand-in lets a cell be tapped to choose; on the other faces it merely shows
        // what will be on offer.
        var cell = face == Face.Conclude ? Tappable("pick", _ => Choose(quest, item, i)) : Pieces.Mark("pick pick--inert");
        cell.Name = ChoiceName(i);
        // The quest's own itemChosen counts as well, so a choice it already holds is marked even
        // when chosen is -1. A cell without an item can be marked by its place only.
        cell.Classes.Set("pick--on", face == Face.Conclude && (i == chosen || item?.templateId == quest.itemChosen));
        cell.Add(IconOf(item, "pick__ico"));
        if (item is { count: > 1 }) cell.Add(Pieces.Word(QelNum.N(item.count), "k-count"));
        return cell;
    }

    void Choose(QuestLogEntry quest, SelvaneInventoryItem? item, int i)
    {
        // Both marks are set before PaintQuest, which reads them when it builds the new cells.
        chosen = i;
        if (item is not null) quest.itemChosen = item.templateId;
        QelUIAudio.Tick();
        Note("");
        PaintQuest();
        // At the cell that the paint has made, once that has its place.
        var cell = Need(ChoiceName(i));
        // The tapped cell was thrown away by the paint, and the new one has no position until
        // layout has run.
        cell.Schedule.AfterLayout(() => ShowItemCard(item, cell));
    }

    /// <summary>
    /// ChoiceCell and Choose must agree on this name, for it is how the new cell is found.
    /// </summary>
    static string ChoiceName(int i) => Invariant($"dlg_pick_{i}");

    /// <summary>Left of the rewards, where it covers neither the other choices nor the buttons.</summary>
    void ShowItemCard(SelvaneInventoryItem? item, Element at) => QelTooltip.ShowPreview(item, at, Need("dlg_q_gifts"));

    static Element IconOf(SelvaneInventoryItem? item, string classes)
    {
        var icon = Pieces.Mark(classes);
        // Without an item the element stays, bare, so the row or cell keeps its shape.
        if (item is not null) LateIcon.Show(icon, () => item.Icon);
        return icon;
    }
}
