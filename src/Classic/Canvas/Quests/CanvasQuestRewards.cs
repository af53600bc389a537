using System.Globalization;

namespace Selvane;

/// <summary>What a quest gives: experience, items, money and reputation, and the items of which the player takes one.</summary>
public sealed class CanvasQuestRewards : CanvasPart
{
    public CanvasLabel? rewardTitle, RichRewardTitle, chooseTitle, RichChooseTitle, reputationTitle;
    public SceneObject? rewardPanel, choosePanel;

    /// <summary>The experience takes the first cell. What the layout has no cells for is not shown.</summary>
    public List<CanvasItemDisplay> itemRewards = [], chooseRewards = [];

    // The coins of the first and of the second amount of money.
    public List<CanvasCurrency> currency1 = [], currency2 = [];

    public SceneObject? reputation1Panel, reputation2Panel;
    public CanvasLabel? reputation1Name, reputation1Value, reputation2Name, reputation2Value;

    IReadOnlyList<QuestRewardEntry> choices = [];

    /// <param name="grade">Null for a quest whose rewards are not told.</param>
    /// <param name="choose">Called with the reward that the player clicks; null while there is nothing to choose yet.</param>
    public void Show(QuestGradeEntry? grade, OnItemClicked? choose = null)
    {
        var (items, money) = (grade?.rewardItems ?? [], grade?.currencies ?? []);
        choices = grade?.RewardItemsToChoose ?? [];

        var cells = new Queue<CanvasItemDisplay>(itemRewards);
        if (grade is { expReward: > 0 } && cells.TryDequeue(out var first)) ShowExperience(first, grade.expReward);
        Fill([.. cells], items, null);
        Fill(chooseRewards, choices, choose);
        rewardPanel?.Active = grade is { expReward: > 0 } || items.Count > 0;
        (rewardTitle, RichRewardTitle).SetActive(items.Count + money.Count > 0);
        choosePanel?.Active = choices.Count > 0;
        (chooseTitle, RichChooseTitle).SetActive(choices.Count > 0);

        ShowMoney(currency1, money.ElementAtOrDefault(0));
        ShowMoney(currency2, money.ElementAtOrDefault(1));
        var standings = grade?.rewardRep ?? [];
        reputationTitle?.Object.Active = standings.Count > 0;
        ShowReputation(reputation1Panel, reputation1Name, reputation1Value, standings.ElementAtOrDefault(0));
        ShowReputation(reputation2Panel, reputation2Name, reputation2Value, standings.ElementAtOrDefault(1));
    }

    /// <summary>Null for none of them.</summary>
    public void MarkChosen(SelvaneInventoryItem? item)
    {
        foreach (var (place, cell) in chooseRewards.Index()) cell.Selected(item is not null && choices.ElementAtOrDefault(place)?.item == item);
    }

    /// <summary>It lies in a cell like an item.</summary>
    public static void ShowExperience(CanvasItemDisplay cell, int amount)
    {
        var digits = amount.ToString(CultureInfo.InvariantCulture);
        cell.Object.Active = true;
        cell.Reset();
        (cell.itemName, cell.RichItemName).Write($"{digits} {Translations.Say("EXP")}");
        (cell.countText, cell.RichCountText).Write(digits);
        cell.itemIcon?.Picture = SelvaneSettings.Instance?.expIcon ?? Picture.None;
        cell.itemIcon?.Enabled = true;
    }

    static void Fill(IReadOnlyList<CanvasItemDisplay> cells, IReadOnlyList<QuestRewardEntry> rewards, OnItemClicked? clicked)
    {
        foreach (var (place, cell) in cells.Index())
        {
            cell.Object.Active = place < rewards.Count;
            if (place < rewards.Count) cell.SetItemData(rewards[place].item, clicked);
        }
    }

    static void ShowMoney(List<CanvasCurrency> widgets, QuestRewardEntry? money)
    {
        var coins = money is null ? null : Inventory.Instance?.GenerateCurrencyListFromAmount(money.id, money.count);
        foreach (var (place, widget) in widgets.Index())
        {
            var shown = coins?.ElementAtOrDefault(place);
            widget.Object.Active = shown is not null;
            if (shown is not null) widget.SetCurrencyDisplayData(shown);
        }
    }

    static void ShowReputation(SceneObject? panel, CanvasLabel? name, CanvasLabel? value, QuestRepRewardEntry? standing)
    {
        panel?.Active = standing is not null;
        name?.Object.Active = standing is not null;
        value?.Object.Active = standing is not null;
        if (standing is null) return;
        name?.Text = Translations.Say(standing.name);
        value?.Text = standing.count.ToString(CultureInfo.InvariantCulture);
        value?.Colour = standing.count > 0 ? new(0, 1, 0) : new(1, 0, 0);
    }
}
