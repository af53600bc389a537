/*
 * Lets the player filter, sort and pick from what others offer. The filters and sort buttons
 * change search and send it; the answer is drawn by FillAuctions, which runs on
 * AUCTION_LIST_UPDATE and reads House.Auctions. BuildFilters has to run before the drop-downs are
 * used, since their handlers turn a place into a key. A click on a row opens sellPanel with a deal
 * to buy.
 */
using Column = Selvane.AuctionSearch.Column;

namespace Selvane;

// What others offer: filters, order and the list.
public sealed partial class CanvasAuction
{
    readonly AuctionSearch search = new();

    public SceneObject buySellgrid = null!;
    public CanvasField searchInput = null!, searchMinLevelInput = null!, searchMaxLevelInput = null!;
    public CanvasDropDown searchClassDropdown = null!, searchRaceDropdown = null!;

    /// <summary>Each is copied for a quality, which it is named after.</summary>
    public CanvasToggle qualityPrefab = null!;
    public SceneObject qualityGrid = null!;

    public CanvasLabel countSortButtonText = null!, nameSortButtonText = null!, priceSortButtonText = null!;

    /// <summary>Says when there is more than the house lists.</summary>
    public CanvasLabel errorText = null!;

    /// <summary>
    /// These run place by place beside the options of the drop-downs: place 0 is AuctionSearch.Any
    /// and place 1 the first key. The search gets the key and the player sees its translation, so a
    /// change to the order of one list must be made in the other.
    /// </summary>
    List<string> raceKeys = [], classKeys = [];

    public void SortCount() => SortBy(Column.Count);
    public void SortItemName() => SortBy(Column.Name);
    public void SortPrice() => SortBy(Column.Price);

    public void searchAuction(string text)
    {
        if (text == search.Text) return;
        search.Text = text;
        search.Send();
    }

    public void searchClassChange(int place)
    {
        search.Class = classKeys[place];
        search.Send();
    }

    public void searchRaceChange(int place)
    {
        search.Race = raceKeys[place];
        search.Send();
    }

    public void searchMinLevel(string typed) => ChangeLevels(() => search.SetMinLevel(typed));
    public void searchMaxLevel(string typed) => ChangeLevels(() => search.SetMaxLevel(typed));

    /// <summary>
    /// Meant for a single run, as from OnStarted: each call would add another set of quality
    /// toggles to the grid.
    /// </summary>
    void BuildFilters()
    {
        var races = SelvanePrefabManager.Instance?.GetRacesPrefabData().ToArray() ?? [];
        raceKeys = [AuctionSearch.Any, .. races.Select(static race => race.name)];
        // Races can share a class, which Distinct then lists once.
        classKeys = [AuctionSearch.Any, .. races.SelectMany(static race => race.classList.Values).Select(static path => path.name).Distinct()];
        searchRaceDropdown.Options = [Translations.Say("Any people"), .. raceKeys.Skip(1).Select(Translations.Say)];
        searchClassDropdown.Options = [Translations.Say("Any class"), .. classKeys.Skip(1).Select(Translations.Say)];
        foreach (var quality in QualityNames.All)
        {
            var toggle = qualityPrefab.Object.Copy(qualityGrid).Get<CanvasToggle>()!;
            toggle.GetInChildren<CanvasLabel>()!.Text = quality;
            toggle.Changed += isOn =>
            {
                search.Allow(quality, isOn);
                search.Send();
            };
        }
        ShowLevels();
        ShowOrder();
    }

    void ShowAuctionList()
    {
        sellPanel.Hide();
        search.Send();
        // Draws what the house holds now; the answer to the search fills the list again.
        FillAuctions();
    }

    void FillAuctions()
    {
        if (!IsOpen) return;
        noAuctionsText.Active = House.Auctions.Count == 0;
        auctionsList.Fit(buySellgrid, AuctionPrefab, House.Auctions.Count);
        foreach (var (place, group) in House.Auctions.Values.Index()) auctionsList[place].SetDetale(selectAuction, group);
        // Reaching the limit already counts as cut short: with a limit of 50, 49 auctions give no
        // notice and 50 do.
        errorText.Text = House.Auctions.Count < House.AuctionsLimit ? ""
            : Translations.Say("List of displayed auctions has been limited, please use filters to narrow your search");
    }

    void selectAuction(Auction group) => sellPanel.Open(AuctionDeal.ToBuy(group));

    void SortBy(Column column)
    {
        search.SortBy(column, alwaysTurns: true);
        ShowOrder();
        search.Send();
    }

    void ShowOrder()
    {
        foreach (var (label, column, term) in new[] { (countSortButtonText, Column.Count, "Count"),
            (nameSortButtonText, Column.Name, "Name"), (priceSortButtonText, Column.Price, "Price") })
            label.Text = Translations.Say(term) + (column != search.SortedBy ? "" : search.IsAscending ? " <sprite=0>" : " <sprite=1>");
    }

    void ChangeLevels(Action change)
    {
        // Both levels are compared, since a setter may not take the text as typed. The fields are
        // then rewritten with what search holds, and nothing is sent when neither level has moved.
        var before = (search.MinLevel, search.MaxLevel);
        change();
        ShowLevels();
        if (before != (search.MinLevel, search.MaxLevel)) search.Send();
    }

    void ShowLevels()
    {
        searchMinLevelInput.SetSilently($"{search.MinLevel}");
        searchMaxLevelInput.SetSilently($"{search.MaxLevel}");
    }
}
