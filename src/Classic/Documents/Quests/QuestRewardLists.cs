namespace Selvane;

/// <summary>A quest's rewards, as a part of a page. The rows are filled anew for each quest, and made only when there are too few.</summary>
sealed class QuestRewardLists(Element page)
{
    /// <param name="choose">Called with the reward that the player clicks; null while there is nothing to choose yet.</param>
    public void Show(QuestGains gains, OnItemClicked? choose = null, Func<QuestRewardEntry, bool>? isChosen = null)
    {
        // Experience comes first, and is no item.
        List<QuestRewardEntry?> things = [.. gains.Items];
        if (gains.Experience > 0) things.Insert(0, null);
        Fill("quest-offer-reward-list", things, MakeItem, (UISelvaneQuestRewardEntry row, QuestRewardEntry? thing) =>
        {
            if (thing is null) row.SetExpData(gains.Experience);
            else row.SetData(thing, null);
        });
        Fill("quest-offer-choose-reward-list", gains.Choices, MakeItem, (UISelvaneQuestRewardEntry row, QuestRewardEntry choice) =>
        {
            row.SetData(choice, choose);
            row.Selected(isChosen?.Invoke(choice) is true);
        });
        Fill("quest-offer-currency-list", gains.Money, MakeMoney, static (UISelvaneCurrencyDisplay row, QuestRewardEntry money) =>
            row.SetData(money.id, money.count, showAllFromGroup: false));
        Fill("quest-offer-reputation-list", gains.Standings, MakeStanding, static (UISelvaneReputationDisplay row, QuestRepRewardEntry standing) =>
            row.SetData(standing));
        page.Need("quest-offer-reward-title").Displayed = gains.HasTitle;
        page.Need("quest-offer-choose-reward-title").Displayed = gains.Choices.Count > 0;
        page.Need("quest-offer-reputation-title").Displayed = gains.Standings.Count > 0;
    }

    /// <summary>Each row holds what fills it.</summary>
    void Fill<TRow, T>(string name, IReadOnlyList<T> shown, Func<Element> makeRow, Action<TRow, T> fill) where TRow : class
    {
        var list = page.Need(name);
        list.Displayed = shown.Count > 0;
        while (list.Children.Count < shown.Count) list.Add(makeRow());
        foreach (var (place, row) in list.Children.Index())
        {
            row.Displayed = place < shown.Count;
            if (place < shown.Count) fill((TRow)row.UserData!, shown[place]);
        }
    }

    static Element MakeItem() => new UISelvaneQuestRewardEntry(Layout.Need("framework/quest-reward").CreateOne()).Root;
    static Element MakeStanding() => new UISelvaneReputationDisplay(Layout.Need("framework/quest-standing").CreateOne()).Root;

    static Element MakeMoney()
    {
        var row = Layout.Need("framework/money").CreateOne();
        var money = new UISelvaneCurrencyDisplay { ReverseOrder = true };
        money.SetElement(row);
        row.UserData = money;
        return row;
    }
}
