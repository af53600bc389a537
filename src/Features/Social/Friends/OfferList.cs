using Selvane;
using static Qel.FriendRequests;

namespace Qel;

/// <summary>A list of people who are no friends yet, each with buttons to become one.</summary>
sealed class OfferList
{
    /// <summary>A row with a request to answer, or else with a name to add.</summary>
    public sealed record Offer(string Name, string Line, string Reason = "", Request? Request = null);

    readonly KeyedList<(long?, string), Offer> offers;

    public OfferList(Element host, Action<Request, bool> answer, Action<string> add)
    {
        offers = new(host, "fellow/offer", static offer => (offer.Request?.Oid, offer.Name), BindOffer) { SelectedClass = null };
        On("accept", offer => answer(offer.Request!, true));
        On("decline", offer => answer(offer.Request!, false));
        On("add", offer => add(offer.Name));

        void On(string button, Action<Offer> act) => offers.OnButton(button, offer =>
        {
            Router.CountOnce();
            act(offer);
        });
    }

    public int Count => offers.Items.Count;

    public void Show(IEnumerable<Offer> people) => offers.Show(people);

    static void BindOffer(Element row, Offer offer)
    {
        // The next person moves up into a row that has been answered.
        row.Meaning = offer.Name;
        row.Classes.Set("fw__add--asks", offer.Request is not null);
        row.Need<Label>("name").Plain = offer.Name;
        row.Need<Label>("line").Text = offer.Line;
        row.Need<Label>("reason").Text = offer.Reason;
    }
}
