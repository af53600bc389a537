/*
 * Connects the search controls to AuctionSearch and shows the auctions that come back. Nearly
 * every control goes through Change, which alters the search, redraws the order marks and sends
 * the request if the window is open. The answer arrives later as an event that runs FillAuctions,
 * so the list shows the former results until then.
 */
using Column = Selvane.AuctionSearch.Column;

namespace Selvane;

// What others offer: categories, filters, order and the list.
public sealed partial class UISelvaneAuction
{
    static readonly (string Head, Column Column)[] heads =
        [("buy-count-header", Column.Count), ("buy-name-header", Column.Name), ("buy-price-header", Column.Price)];

    readonly AuctionSearch search = new();
    /// <summary>
    /// Kept in step with the options of their dropdowns: position 0 is Any, and position 3 in the
    /// list is key 3 here.
    /// </summary>
    List<string> raceKeys = [], classKeys = [];

    void ShowAuctionList()
    {
        search.Send();
        FillAuctions();
        // Whether there is nothing, only the answer tells.
        Need<Label>("no-auctions").Displayed = false;
    }

    void FillAuctions()
    {
        if (!IsVisible) return;
        Fill("auction-buy-grid", House.Auctions.Values, "no-auctions");
        // The notice appears as soon as the limit is reached: with a limit of 50, 49 auctions
        // leave it empty and 50 bring it up.
        Need<Label>("error-message").Text = House.Auctions.Count < House.AuctionsLimit ? ""
            : Translations.Say("List of displayed auctions has been limited, please use filters to narrow your search");
    }

    void RegisterSearch()
    {
        Prepare("auction-buy-grid", static found => Board?.Open(AuctionDeal.ToBuy(found)));
        Wiring.On<ValueChange<string>>(Need<TextField>("auction-search-textfield"), change => Change(() => search.Text = change.Value));
        Wiring.On<ValueChange<string>>(Need<TextField>("auction-search-level-min"), change => Change(() => search.SetMinLevel(change.Value)));
        Wiring.On<ValueChange<string>>(Need<TextField>("auction-search-level-max"), change => Change(() => search.SetMaxLevel(change.Value)));
        foreach (var field in (string[])["auction-search-level-min", "auction-search-level-max"])
            Wiring.On<FocusOut>(Need<TextField>(field), _ => ShowLevels());
        foreach (var (head, column) in heads)
            Wiring.Click(Need<Button>(head), () => Change(() => search.SortBy(column, alwaysTurns: false)));

        var races = SelvanePrefabManager.Instance?.GetRacesPrefabData().ToArray() ?? [];
        raceKeys = [AuctionSearch.Any, .. races.Select(static race => race.name)];
        // Several races can offer the same class, which should stand in the list once.
        classKeys = [AuctionSearch.Any, .. races.SelectMany(static race => race.classList.Values).Select(static path => path.name).Distinct()];
        Offer("auction-search-race", "Any people", raceKeys, key => search.Race = key);
        Offer("auction-search-class", "Any class", classKeys, key => search.Class = key);
        var qualities = Need<Element>("quality");
        // Toggles from an earlier registration would otherwise stay beside the new ones.
        qualities.Clear();
        foreach (var quality in QualityNames.All)
        {
            var toggle = new Toggle { Text = quality, Classes = { "switch" } };
            toggle.On<ValueChange<bool>>(change => Change(() => search.Allow(quality, change.Value)));
            qualities.Add(toggle);
        }
        ShowLevels();
        ShowOrder();
    }

    void Offer(string name, string any, List<string> keys, Action<string> choose)
    {
        var list = Need<UIDropdown>(name);
        // The first key is replaced by its own wording, and the rest are translated in order, so
        // that positions still match the keys.
        list.Options([Translations.Say(any), .. keys.Skip(1).Select(Translations.Say)]);
        list.SetSilently(0);
        // Keeps the index within the keys: -1, for no choice, becomes 0 and so means Any.
        Wiring.On<ValueChange<int>>(list, change => Change(() => choose(keys[Math.Clamp(change.Value, 0, keys.Count - 1)])));
    }

    /// <summary>
    /// The change must come first, as both the marks and the request read its result. While the
    /// window is closed it is only remembered, and ShowAuctionList sends it later.
    /// </summary>
    void Change(Action change)
    {
        change();
        ShowOrder();
        if (IsVisible) search.Send();
    }

    void ShowLevels()
    {
        Need<TextField>("auction-search-level-min").SetSilently($"{search.MinLevel}");
        Need<TextField>("auction-search-level-max").SetSilently($"{search.MaxLevel}");
    }

    void ShowOrder()
    {
        foreach (var (head, column) in heads)
        {
            var mark = Need<Element>($"{head}-icon");
            // Both classes are set or cleared for each column, so the column sorted by before
            // loses its mark when another takes over.
            mark.Classes.Set("tooltip-attribute-positive", column == search.SortedBy && search.IsAscending);
            mark.Classes.Set("tooltip-attribute-negative", column == search.SortedBy && !search.IsAscending);
        }
    }
}
