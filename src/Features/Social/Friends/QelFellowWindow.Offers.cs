/*
 * Lists people who could become friends: waiting requests to answer, and party or ashram members
 * to add. BuildOffers makes two lists of the same kind, one for the middle and one beside it, and
 * must run before any painting. PaintRequests and PaintPlayWith fill the middle list, while
 * PaintSuggestions fills the other when no friend is selected. Presses in either list pass one
 * shared throttle before they reach Answer or Befriend.
 */
using Selvane;

namespace Qel;

// People who are no friends yet: those who have asked, and those whom the player plays with.
public sealed partial class QelFellowWindow
{
    /// <summary>A row with a request to answer, or else with a name to add.</summary>
    sealed record Offer(string Name, string Line, string Reason = "", Request? Request = null);

    /// <summary>A row goes with the first half of a double click, and the second would meet the next person's button.</summary>
    readonly Throttle presses = new(seconds: 0.35f);
    /// <summary>
    /// Keyed by request id and name together; a suggestion has no request, so its name alone tells
    /// it apart.
    /// </summary>
    KeyedList<(long?, string), Offer> offers = null!, suggested = null!;

    void BuildOffers(Wiring wiring)
    {
        offers = OfferList("fw_offers");
        suggested = OfferList("fw_sugrows");
        wiring.Tap(parts["fw_addgo"], AddFriend);
        wiring.Return(Field("fw_addf"), AddFriend);
    }

    /// <summary>
    /// Accept and decline rely on the row carrying a request, which is null on a suggestion; only
    /// add works from the name alone.
    /// </summary>
    KeyedList<(long?, string), Offer> OfferList(string host)
    {
        var list = new KeyedList<(long?, string), Offer>(parts[host], "fellow/offer", static offer => (offer.Request?.Oid, offer.Name), BindOffer)
        {
            SelectedClass = null,
        };
        On("accept", offer => Answer(offer.Request!, accept: true));
        On("decline", offer => Answer(offer.Request!, accept: false));
        On("add", offer => Befriend(0, offer.Name));
        return list;

        void On(string button, Action<Offer> act) => list.OnButton(button, offer =>
        {
            // The throttle is shared by both lists and all three buttons: a second press 0.2
            // seconds after the first is dropped even when it lands on another row.
            if (presses.Try()) act(offer);
        });
    }

    static void BindOffer(Element row, Offer offer)
    {
        row.Classes.Set("fw__add--asks", offer.Request is not null);
        row.Need<Label>("name").Plain = offer.Name;
        row.Need<Label>("line").Text = offer.Line;
        row.Need<Label>("reason").Text = offer.Reason;
    }

    List<Offer> Suggestions()
    {
        // Everyone who must not be suggested: friends, blocked people, those already asked and the
        // player himself. Case is ignored, so "Anna" also rules out "ANNA".
        var known = Src.Friends.Concat(Src.Blocked).Select(static friend => friend.Name).Concat(sent.Keys).Append(Src.PlayerName)
            .ToHashSet(StringComparer.OrdinalIgnoreCase);
        // Add returns false for a name already in the set, which both filters and remembers.
        // Somebody in party and ashram is therefore listed once, as IN YOUR PARTY, because the
        // party is read first.
        IEnumerable<Offer> From(IEnumerable<string> names, string reason) =>
            names.Where(name => name.Length > 0 && known.Add(name)).Select(name => new Offer(name, "not a friend yet", reason));

        return [.. From(Src.PartyNames, "IN YOUR PARTY"), .. From(Src.AshramNames, "IN YOUR ASHRAM")];
    }

    void PaintRequests()
    {
        // Rounded up, so 4.2 seconds left reads 5s and a request with a fraction of a second left
        // still reads 1s.
        offers.Show(requests.Select(static request => new Offer(NameOf(request.Name),
            $"wants to be your friend   ·   {Math.Ceiling(request.Until - Clock.UnscaledTime)}s to answer", Request: request)));
        parts.Set("fw_rstat", requests.Count > 0 ? $"REQUESTS  ·  {requests.Count} WAITING ON YOU" : "REQUESTS  ·  NONE WAITING");
        Empty(requests.Count > 0 ? null
            : "Nothing is waiting on you.\n\nA request only lives while you are online: the server keeps no list of them, in either direction. "
            + "What you send this session is remembered here until it is answered.");
    }

    void PaintPlayWith()
    {
        offers.Show(Suggestions());
        // Counted from the list just shown, which spares gathering the suggestions a second time.
        var count = offers.Items.Count;
        parts.Set("fw_rstat", count > 0 ? $"PEOPLE YOU PLAY WITH  ·  {InWords.Counted(count, "NOT YET A FRIEND", "NOT YET FRIENDS")}" : "PEOPLE YOU PLAY WITH  ·  NOBODY NEW");
        Empty(count > 0 ? null
            : "Everyone in your party and your ashram is already on your list - or you have neither yet.\n\n"
            + "Join a party or an ashram and this fills itself.");
    }

    /// <summary>Beside the circle that lists the suggestions itself, the card tells how to add somebody.</summary>
    void PaintSuggestions()
    {
        var isHowTo = circle == Circle.PlayWith;
        // Empty on PlayWith, where the middle list already holds these names. The text for having
        // nobody to suggest is held back there too, so the empty list is not taken for a lack of
        // people.
        suggested.Show(isHowTo ? [] : Suggestions());
        parts.Set("fw_sugcap", isHowTo ? "HOW TO ADD SOMEONE" : "WHO YOU COULD ADD");
        parts.Show("fw_howto", isHowTo);
        parts.Show("fw_sugs", suggested.Items.Count > 0);
        parts.Show("fw_sugempty", !isHowTo && suggested.Items.Count == 0);
        parts.Set("fw_emptyt",
            "Nobody to suggest yet.\n\nJoin a party or an ashram and the people you play with appear here, one tap from your list. "
            + "You can also type a name on the left, or target a player in the world and send the request from there.");
    }
}
