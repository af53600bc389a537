/*
 * Lists people who may be befriended, in two places: the middle of the window and the card that
 * stands in while nobody is chosen. PaintRequests and PaintPlayWith fill the same middle list, so
 * whichever ran last decides what it holds; PaintSuggestions fills the card. Suggestions are
 * worked out anew at each paint from friends, blocked people and names already asked. Answers to
 * requests go to FriendRequests and are then reported through FellowDesk.
 */
using static Qel.FellowWords;
using static Qel.FriendRequests;
using static Qel.OfferList;
using static Qel.QelFellowWindow;

namespace Qel;

/// <summary>Those who could become friends: people who have asked the player, and people whom the player plays with.</summary>
sealed class FriendOffers
{
    readonly NamedParts parts;
    readonly FellowDesk desk;
    readonly FriendRequests requests;
    readonly OfferList offers, suggested;

    public FriendOffers(NamedParts parts, FellowDesk desk, FriendRequests requests, Action<string> add)
    {
        this.parts = parts;
        this.desk = desk;
        this.requests = requests;
        offers = new(parts["fw_offers"], Answer, add);
        suggested = new(parts["fw_sugrows"], Answer, add);
    }

    /// <summary>The members of party and ashram who were not asked yet.</summary>
    public List<Offer> Suggestions()
    {
        // Names that must not be suggested, compared without regard to case: friends, blocked
        // people, those already asked and the player.
        var known = Src.Friends.Concat(Src.Blocked).Select(static friend => friend.Name).Concat(requests.Sent).Append(Src.PlayerName)
            .ToHashSet(StringComparer.OrdinalIgnoreCase);
        // known.Add is false for a name that is already in the set, so it filters and records in
        // one step; a name that comes twice is offered once.
        IEnumerable<Offer> From(IEnumerable<string> names, string reason) =>
            names.Where(name => name.Length > 0 && known.Add(name)).Select(name => new Offer(name, "not a friend yet", reason));

        // The order matters, as the party is enumerated first and fills the set: somebody who is
        // in both is listed as IN YOUR PARTY and left out of the ashram's part.
        return [.. From(Src.PartyNames, "IN YOUR PARTY"), .. From(Src.AshramNames, "IN YOUR ASHRAM")];
    }

    /// <summary>
    /// FriendRequests sends the answer and forgets the request before Done asks for a repaint, so
    /// the row is gone at the next paint.
    /// </summary>
    void Answer(Request request, bool accept)
    {
        requests.Answer(request, accept);
        if (accept) desk.Done($"Accepted {request.Name}. The roster refreshes when the server answers.", Receipt.Kind.Good);
        else desk.Done($"Declined {request.Name}.", Receipt.Kind.Plain);
    }

    public void Clear() => offers.Show([]);

    public void PaintRequests()
    {
        var waiting = requests.Waiting;
        // Rounds the time left up: with Until at 130.2 and the clock at 100.5, 29.7 seconds remain
        // and the row says 30s. The number moves only when this is painted again.
        offers.Show(waiting.Select(static request => new Offer(NameOf(request.Name),
            $"wants to be your friend   ·   {Math.Ceiling(request.Until - Clock.UnscaledTime)}s to answer", Request: request)));
        parts.Set("fw_rstat", waiting.Count > 0 ? $"REQUESTS  ·  {waiting.Count} WAITING ON YOU" : "REQUESTS  ·  NONE WAITING");
        Empty(waiting.Count > 0 ? null
            : "Nothing is waiting on you.\n\nA request only lives while you are online: the server keeps no list of them, in either direction. "
            + "What you send this session is remembered here until it is answered.");
    }

    public void PaintPlayWith()
    {
        offers.Show(Suggestions());
        var count = offers.Count;
        parts.Set("fw_rstat", count > 0 ? $"PEOPLE YOU PLAY WITH  ·  {InWords.Counted(count, "NOT YET A FRIEND", "NOT YET FRIENDS")}" : "PEOPLE YOU PLAY WITH  ·  NOBODY NEW");
        Empty(count > 0 ? null
            : "Everyone in your party and your ashram is already on your list - or you have neither yet.\n\n"
            + "Join a party or an ashram and this fills itself.");
    }

    /// <summary>Shown in the card while nobody is chosen.</summary>
    /// <param name="isHowTo">The circle lists the suggestions itself, so the card tells how to add somebody.</param>
    public void PaintSuggestions(bool isHowTo)
    {
        // An empty list hides the rows while the card explains how to add somebody, so exactly one
        // of the three parts below is shown: the explanation, the rows or the text for nobody.
        suggested.Show(isHowTo ? [] : Suggestions());
        parts.Set("fw_sugcap", isHowTo ? "HOW TO ADD SOMEONE" : "WHO YOU COULD ADD");
        parts.Show("fw_howto", isHowTo);
        parts.Show("fw_sugs", suggested.Count > 0);
        parts.Show("fw_sugempty", !isHowTo && suggested.Count == 0);
        parts.Set("fw_emptyt",
            "Nobody to suggest yet.\n\nJoin a party or an ashram and the people you play with appear here, one tap from your list. "
            + "You can also type a name on the left, or target a player in the world and send the request from there.");
    }

    /// <summary>
    /// Null brings up the list of names; any text takes its place.
    /// </summary>
    void Empty(string? text) => desk.ShowMiddle(FellowDesk.Names, text);
}
