/*
 * Builds the rail's items and handles the choice of one. CircleItems and BoardItems describe the
 * rows of the two pages, each with its own action, and BindRailItem draws them. A click runs that
 * action, which changes the circle or board and shows another page, or turns between the two
 * pages. The chosen circle and board are fields that the painting code reads as well.
 */
namespace Qel;

// The rail: circles of people on one page, boards on the other, and the way between the two.
public sealed partial class QelFellowWindow
{
    enum Circle { All, Online, Favourites, Requests, PlayWith, Blocked }

    /// <param name="Look">A class for its count.</param>
    sealed record RailItem(string Key, string Title, string Icon, string Count, bool IsOn, Action Choose, string Look = "", string Hint = "");

    const string CountOn = "fw__cnum--on", CountWaiting = "fw__cnum--wait", CountNone = "fw__cnum--none";

    /// <summary>
    /// Looked up by the Circle's number, so a new circle needs its entry at the same position; a
    /// missing one would throw when the rail is built.
    /// </summary>
    static readonly (string Title, string Icon)[] Circles =
    [
        ("EVERYONE", "AccountGroup"), ("ONLINE", "Candle"), ("FAVOURITES", "Star"),
        ("REQUESTS", "HandWave"), ("PEOPLE YOU PLAY WITH", "SwordCross"), ("BLOCKED", "Cancel"),
    ];

    KeyedList<string, RailItem> rail = null!;
    Circle circle;

    string CircleTitle => Circles[(int)circle].Title;

    void BuildRail() => rail = new(parts["fw_circles"], "fellow/circle", static item => item.Key, BindRailItem)
    {
        SelectedClass = null,
        Clicked = static (item, _) =>
        {
            // Choosing the current circle again would otherwise clear the selection and the
            // search.
            if (item.IsOn) return;
            QelUIAudio.Tick();
            item.Choose();
        },
    };

    static void BindRailItem(Element element, RailItem item)
    {
        var count = element.Need<Label>("count");
        element.Name = $"fwz_ri_{item.Key}";
        element.Tooltip = item.Hint;
        element.Classes.Set("rw-ri--on", item.IsOn);
        element.Classes.Set("fwz__door", item.Key == "rankings");
        element.Classes.Set("fwz__back", item.Key == "back");
        element.Need<Icon>("icon").Source = $"icon/{item.Icon}";
        element.Need<Label>("title").Text = item.Title;
        count.Text = item.Count;
        // Each of the three classes is set or taken off, so an element keeps no colour from an
        // earlier count. An empty Look takes off all three.
        foreach (var look in (string[])[CountOn, CountWaiting, CountNone]) count.Classes.Set(look, look == item.Look);
    }

    IEnumerable<RailItem> CircleItems()
    {
        foreach (var one in Enum.GetValues<Circle>())
        {
            var (title, icon) = Circles[(int)one];
            // Gather is asked only for circles of friends; requests and suggestions are counted
            // from their own lists.
            var count = one switch { Circle.Requests => requests.Count, Circle.PlayWith => Suggestions().Count, _ => Gather(one).Count() };
            var look = count == 0 ? CountNone : one switch { Circle.Online => CountOn, Circle.Requests => CountWaiting, _ => "" };
            yield return new(title, title, icon, QelNum.N(count), one == circle, () => ChooseCircle(one), look);
        }
        // A door to the other page and no circle, so it is never marked as chosen and shows an
        // arrow in place of a count.
        yield return new("rankings", "PLAYER RANKINGS", "TrophyVariant", "›", IsOn: false, () => Turn(toRanks: true));
    }

    void ChooseCircle(Circle chosen)
    {
        // Selection and search belong to the circle being left. The field is emptied silently, as
        // the page is shown anew right after.
        circle = chosen;
        sel = null;
        Field("fw_search").SetSilently("");
        ShowAnotherPage();
    }

    IEnumerable<RailItem> BoardItems()
    {
        yield return new("back", "BACK TO THE FELLOWSHIP", "ChevronLeft", "", IsOn: false, () => Turn(toRanks: false));
        foreach (var one in RankingBoards.Boards)
        {
            var count = QelNum.N(Rankings.BoardRows(one).Count);
            var open = new RailItem(one.Name, one.Name, "TrophyVariant", count, one == board, () => ChooseBoard(one));
            // A locked board can still be chosen; it shows NOT OPEN for its count. A MaxLevel
            // below 1 means no upper end: 30 and 0 read "level 30 and above", 30 and 59 "level 30
            // to 59".
            yield return one.Locked
                ? open with { Icon = "Lock", Count = "NOT OPEN", Look = CountNone, Hint = one.Name + LockedReason }
                : open with { Hint = $"{one.Name} - level {one.MinLevel}{(one.MaxLevel < 1 ? " and above" : $" to {one.MaxLevel}")}" };
        }
    }

    void ChooseBoard(RankingBoards.Board chosen)
    {
        board = chosen;
        ShowAnotherPage();
    }
}
