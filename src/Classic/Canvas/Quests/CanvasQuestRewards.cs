/*
 * Lays out a quest's gains over the fixed cells and labels of a layout. Show is the entry point:
 * it hands experience, items, choices, money and standings to one helper each, and sets the panels
 * and titles to match. The helpers also hide what has no reward this time, so the same widget can
 * show one quest after another.
 */
namespace Selvane;

/// <summary>A quest's rewards: experience, items, money and reputation, and the items of which the player takes one.</summary>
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

    /// <param name="choose">Called with the reward that the player clicks; null while there is nothing to choose yet.</param>
    public void Show(QuestGains gains, OnItemClicked? choose = null, Func<QuestRewardEntry, bool>? isChosen = null)
    {
        // A queue, so that experience can take a cell away from the items. With four cells and
        // some experience, the items get the last three; with none, they get all four.
        var cells = new Queue<CanvasItemDisplay>(itemRewards);
        if (gains.Experience > 0 && cells.TryDequeue(out var first)) ShowExperience(first, gains.Experience);
        // Plain items get no click action; only the choices below pass choose on.
        Fill([.. cells], gains.Items, null);
        Fill(chooseRewards, gains.Choices, choose);
        // Zip stops at the shorter list, so choices beyond the last cell are left out.
        foreach (var (cell, choice) in chooseRewards.Zip(gains.Choices))
            if (isChosen?.Invoke(choice) is true) cell.Selected(true);
        rewardPanel?.Active = gains.HasThings;
        (rewardTitle, RichRewardTitle).SetActive(gains.HasTitle);
        choosePanel?.Active = gains.Choices.Count > 0;
        (chooseTitle, RichChooseTitle).SetActive(gains.Choices.Count > 0);

        // The layout has room for two amounts. A missing one comes as null, which hides its coins.
        ShowMoney(currency1, gains.Money.ElementAtOrDefault(0));
        ShowMoney(currency2, gains.Money.ElementAtOrDefault(1));
        reputationTitle?.Object.Active = gains.Standings.Count > 0;
        ShowReputation(reputation1Panel, reputation1Name, reputation1Value, gains.Standings.ElementAtOrDefault(0));
        ShowReputation(reputation2Panel, reputation2Name, reputation2Value, gains.Standings.ElementAtOrDefault(1));
    }

    /// <summary>Shows experience in a cell, like an item.</summary>
    public static void ShowExperience(CanvasItemDisplay cell, int amount)
    {
        cell.Object.Active = true;
        // The cell may still hold an item from the quest shown before, so it is emptied before the
        // experience is written.
        cell.Reset();
        (cell.itemName, cell.RichItemName).Write(QuestGains.NameOfExperience(amount));
        (cell.countText, cell.RichCountText).Write(QuestGains.Digits(amount));
        cell.itemIcon?.Picture = SelvaneSettings.Instance?.expIcon ?? Picture.None;
        cell.itemIcon?.Enabled = true;
    }

    /// <summary>
    /// Pairs cells and rewards by place. Cells past the last reward are hidden, and rewards past
    /// the last cell are dropped: three cells and five rewards show the first three.
    /// </summary>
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
        // One amount becomes a list of coins, one for each widget. Without money or an inventory
        // the list is null, and the loop hides the widgets.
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
        // The three parts are already hidden by now, and the texts below need a standing.
        if (standing is null) return;
        name?.Text = Translations.Say(standing.name);
        value?.Text = QuestGains.Digits(standing.count);
        // A gain is green; a count of zero or less is red.
        value?.Colour = Colour.Parse(standing.count > 0 ? "#96D678" : "#F0806F");
    }
}
