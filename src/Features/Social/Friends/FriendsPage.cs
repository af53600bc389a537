/*
 * Runs the friends page: it holds the chosen circle and steers the roster, the card, the add form
 * and the offers around it. StartOver picks the first circle, the rail items change it through
 * ChooseCircle, and the desk is then asked to show another page. Paint fills the roster from the
 * circle first, since the middle text and the card at the right both read what the roster then
 * holds. Requests and PlayWith list offers in place of friends, so their rows and counts come from
 * other objects than those of the other circles.
 */
using static Qel.FellowRail;
using static Qel.FellowWords;
using static Qel.QelFellowWindow;

namespace Qel;

/// <summary>The page of the fellowship: its circles, the people of the chosen one, and the card of one of them.</summary>
sealed class FriendsPage
{
    enum Circle { All, Online, Favourites, Requests, PlayWith, Blocked }

    /// <summary>
    /// Indexed by the number of a Circle, so both must keep the same order: Favourites is 2 and
    /// reads ("FAVOURITES", "Star").
    /// </summary>
    static readonly (string Title, string Icon)[] Circles =
    [
        ("EVERYONE", "AccountGroup"), ("ONLINE", "Candle"), ("FAVOURITES", "Star"),
        ("REQUESTS", "HandWave"), ("PEOPLE YOU PLAY WITH", "SwordCross"), ("BLOCKED", "Cancel"),
    ];

    readonly NamedParts parts;
    readonly FellowDesk desk;
    readonly FriendRequests requests;
    readonly FriendRoster roster;
    readonly FriendCard card;
    readonly AddFriendForm adding;
    readonly FriendOffers offers;
    Circle circle;

    public FriendsPage(Wiring wiring, NamedParts parts, PersonCard person, FellowDesk desk, FriendRequests requests, RankingBoards boards)
    {
        this.parts = parts;
        this.desk = desk;
        this.requests = requests;
        // Made before the card, which is handed this roster's Deselect.
        roster = new(wiring, parts, boards, desk.PaintSoon);
        card = new(parts.Get<TextField>("fw_notef"), person, desk, requests, boards, roster.Deselect);
        adding = new(wiring, parts, desk, requests);
        offers = new(parts, desk, requests, name => adding.Befriend(0, name));
    }

    /// <param name="isShown">The window opens on this page. Where there is nobody yet, it shows who there could be.</param>
    public void StartOver(bool isShown)
    {
        // With an empty friend list, opening here starts on PlayWith; opening elsewhere starts on
        // All, even with no friends.
        circle = isShown && Src.Friends.Count == 0 ? Circle.PlayWith : Circle.All;
        roster.Clear();
        roster.SortAnew();
        adding.Clear();
    }

    public void Deselect() => roster.Deselect();

    public bool StepBack() => roster.StepBack();

    /// <summary>Requests count down and lapse. True when that shows.</summary>
    public bool Tick() => requests.DropLapsed() || circle == Circle.Requests;

    /// <summary>
    /// Built anew on each call, so counts and the chosen mark are current. Requests and PlayWith
    /// are counted by their owners, because Gather yields nothing for them. A count of zero takes
    /// CountNone whatever the circle is.
    /// </summary>
    public IEnumerable<RailItem> CircleItems()
    {
        foreach (var one in Enum.GetValues<Circle>())
        {
            var (title, icon) = Circles[(int)one];
            var count = one switch { Circle.Requests => requests.Waiting.Count, Circle.PlayWith => offers.Suggestions().Count, _ => Gather(one).Count() };
            var look = count == 0 ? CountNone : one switch { Circle.Online => CountOn, Circle.Requests => CountWaiting, _ => "" };
            yield return new(title, title, icon, QelNum.N(count), one == circle, () => ChooseCircle(one), look);
        }
    }

    void ChooseCircle(Circle chosen)
    {
        circle = chosen;
        roster.Clear();
        desk.ShowAnotherPage();
    }

    /// <summary>
    /// Requests and PlayWith fall to the empty case, as their rows are not Friend objects. That
    /// also leaves the roster empty when Paint runs on those circles.
    /// </summary>
    static IEnumerable<Friend> Gather(Circle circle) => circle switch
    {
        Circle.All => Src.Friends,
        Circle.Online => Src.Friends.Where(static friend => friend.Online),
        Circle.Favourites => Src.Friends.Where(static friend => FriendNotes.IsFav(friend.Oid)),
        Circle.Blocked => Src.Blocked,
        _ => [],
    };

    /// <summary>A friend whose note is being written stays on going offline, or the rest of it would go into the next friend's.</summary>
    IEnumerable<Friend> Listed() => circle == Circle.Online && card.IsWritten
        ? Src.Friends.Where(friend => friend.Online || roster.IsSelected(friend))
        : Gather(circle);

    /// <summary>
    /// The roster must be painted before its Count, Sought and Selected are read below. A selected
    /// friend gets the card; with nobody selected, the same place shows suggestions.
    /// </summary>
    public void Paint()
    {
        roster.PaintRoster(Listed(), circle == Circle.Blocked);
        parts.Show("fw_tools", circle is not (Circle.Requests or Circle.PlayWith));
        parts.Show("fwz_hero", false);
        adding.PaintSent();
        if (circle == Circle.Requests) offers.PaintRequests();
        else if (circle == Circle.PlayWith) offers.PaintPlayWith();
        else PaintNames(roster.Count, roster.Sought);

        parts.Show("fw_person", roster.Selected is not null);
        parts.Show("fw_suggest", roster.Selected is null);
        parts.Show("fw_notewrap", circle != Circle.Blocked);
        if (roster.Selected is { } friend) card.PaintCard(friend, circle == Circle.Blocked);
        else offers.PaintSuggestions(isHowTo: circle == Circle.PlayWith);
    }

    void PaintNames(int count, string search)
    {
        offers.Clear();
        // Three names found for "an" read: 3 NAMES MATCH "AN". Without a search the circle's title
        // and the count stand there instead.
        parts.SetPlain("fw_rstat", search.Length > 0
            ? $"{count}{(count == 1 ? " NAME MATCHES " : " NAMES MATCH ")}\"{search.ToUpperInvariant()}\""
            : $"{Circles[(int)circle].Title}{Dot}{count}{(count == 1 ? " NAME" : " NAMES")}");
        // Null when there are names to show. A search without a match is told apart from a circle
        // that is empty, so the advice fits the cause.
        desk.ShowMiddle(FellowDesk.Names, count > 0 ? null : search.Length > 0 ? "No name in this circle matches that." : circle switch
        {
            Circle.Favourites => "No favourites yet. Tap a star beside any name to pin them here.",
            Circle.Blocked => "You have blocked nobody.",
            Circle.Online => "None of your friends is online right now.",
            _ => "Nobody yet. PEOPLE YOU PLAY WITH is the quickest way to start.",
        });
    }
}
