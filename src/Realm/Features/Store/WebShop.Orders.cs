/*
 * Takes orders for the practice shop and carries each to the mailbox or to rejection. A new order
 * waits, without a due time, for the pay page's button or for a reference sent to TakeProof.
 * Either one sets a due time, and from then on Work advances the order on ticks through the states
 * until Deliver has posted the goods. All orders share one saved list, and after placing, MoveOn
 * is what sets State and Due together.
 */
using System.Globalization;

namespace Realm;

// Orders, from the placing to the mailbox.
public sealed partial class WebShop
{
    /// <summary>
    /// These words are saved with the orders and sent to clients as they stand, so renaming one
    /// would strand orders already saved under the old word.
    /// </summary>
    const string Unpaid = "unpaid", NeedsReceipt = "receipt", WithStaff = "staff", Sending = "sending", Sent = "sent", Rejected = "rejected";
    /// <summary>A customer who wants to see an order turned down sends this as its reference.</summary>
    const string BadReference = "0000";
    /// <summary>
    /// A slip order spends 5 seconds with the staff and 1 in packing before it is posted; one paid
    /// at once only has the packing second.
    /// </summary>
    const int MostAtOnce = 10, FirstNumber = 1001, MostListed = 50, StaffSeconds = 5, PackingSeconds = 1;

    [Saved("web shop orders")]
    sealed record Orders
    {
        public List<Order> All { get; init; } = [];
    }

    /// <param name="Key">The random part of its pay page's address.</param>
    sealed record Order(int Id, string Account, string Key, string Method, int Sku, string Name, int Count, int Total, DateTime Placed)
    {
        public string State { get; set; } = "";
        /// <summary>When it takes its next step by itself.</summary>
        public DateTime? Due { get; set; }
        /// <summary>
        /// Set when the reference arrives but acted on only when the order falls due, so the
        /// customer sees it with the staff first.
        /// </summary>
        public bool WillBeRejected { get; set; }
    }

    sealed record OrderWish(string? Method, LineWish?[]? Lines);
    sealed record LineWish(string? Sku, int Qty);
    /// <summary>The picture that comes with it is not even read.</summary>
    sealed record Proof(string? Ref);

    /// <summary>
    /// Read from the book at first use and kept from then on.
    /// </summary>
    Definition[] Products => field ??= World.Book.Sheet("store-catalogue").Parts("products");

    Definition? ProductOf(int sku) => Array.Find(Products, product => product.Int("sku") == sku);

    [Route("POST", Api + "order")]
    SiteAnswer PlaceOrder(SiteRequest request)
    {
        if (AccountOf(request) is not { } account) return SignInFirst;
        // The list pattern takes exactly one line that is not null, so a missing, empty or longer
        // list is refused along with a bad quantity or method.
        if (request.Read<OrderWish>() is not { Method: PayNow or PayBySlip, Lines: [{ Qty: >= 1 and <= MostAtOnce } line] } wish)
            return Refuse($"An order is one product, 1 to {MostAtOnce} times, paid in one of the ways on offer.");
        // A sku that is no number becomes 0 and goes through the same lookups as any other.
        var sku = int.TryParse(line.Sku, CultureInfo.InvariantCulture, out var read) ? read : 0;
        // The catalogue's price wins; only a sku that it lacks is looked up among the passes.
        var price = ProductOf(sku)?.Int("php") ?? World.Get<StarterPacks>().PriceOfPass(sku);
        // Even a catalogue product needs an item under its sku, because GoodsOf falls back on that
        // item when no contents are known.
        if (price is null || World.Book.Find("items", sku) is not { } item) return Refuse("That product is not for sale.");

        var orders = World.State<Orders>().All;
        var name = ProductOf(sku)?.Name ?? item.Name;
        // Numbers follow the length of the list: the first order is 1001, the third 1003. They
        // stay unique only while orders are never removed. The total is fixed now, so a later
        // change of price does not touch it.
        var order = new Order(FirstNumber + orders.Count, account.Name, NewSecret(), wish.Method, sku, name, line.Qty, price.Value * line.Qty,
            Clock.Calendar) { State = wish.Method == PayNow ? Unpaid : NeedsReceipt };
        orders.Add(order);

        var site = $"http://{request.Headers.GetValueOrDefault("Host")}";
        var nobody = new { number = "0000 0000 000", name = "Nobody (make-believe)", bank = "Practice bank", qr = site + PicturePath };
        // Just one of payUrl and payTo is filled, according to the method.
        return SiteAnswer.Json(new
        {
            ok = true, order = order.Id, number = $"{order.Id}", total = order.Total,
            payUrl = order.Method == PayNow ? site + PayPath + order.Key : "", payTo = order.Method == PayNow ? null : nobody,
        });
    }

    [Route("POST", Api + "order/*")]
    SiteAnswer TakeProof(SiteRequest request)
    {
        if (AccountOf(request) is not { } account) return SignInFirst;
        // Only the account's own orders are searched, so another customer's number gets the same
        // refusal as one that does not exist.
        if (OrdersOf(account).FirstOrDefault(order => request.Path == $"{Api}order/{order.Id}/proof") is not { } order)
            return Refuse("That is none of your orders.");
        // A proof whose answer was lost is sent again.
        if (order.Method == PayBySlip && order.State is WithStaff or Sending or Sent) return SiteAnswer.Json(new { ok = true });
        // This also stops a rejected order from being tried again with another reference.
        if (order.State != NeedsReceipt) return Refuse("That order needs no receipt.");
        // The lower bound has to stay at 4 or less, or BadReference could no longer be sent.
        if (request.Read<Proof>().Ref is not { Length: >= 4 and <= 40 } reference) return Refuse("A reference number has 4 to 40 characters.");
        order.WillBeRejected = reference == BadReference;
        MoveOn(order, WithStaff, StaffSeconds);
        return SiteAnswer.Json(new { ok = true });
    }

    /// <summary>
    /// Orders are stored as they were placed, so reversing before taking 50 keeps the newest and
    /// puts them first.
    /// </summary>
    [Route("GET", Api + "orders")]
    SiteAnswer ListOrders(SiteRequest request) => AccountOf(request) is not { } account ? SignInFirst : SiteAnswer.Json(new
    {
        ok = true,
        orders = OrdersOf(account).Reverse().Take(MostListed).Select(order => new
        {
            order = order.Id, number = $"{order.Id}", state = order.State, total = order.Total,
            method = labels.GetValueOrDefault(order.Method, ""),
            why = order.State == Rejected ? "The make-believe staff found no payment under that reference." : "",
            at = Clock.ForClient(order.Placed).ToUnixTimeSeconds(),
            lines = new[] { new { name = order.Name, sku = $"{order.Sku}", qty = order.Count } },
        }),
    });

    /// <summary>What the account would have paid for all that has come.</summary>
    internal long DeliveredTo(Account account) => OrdersOf(account).Where(static order => order.State == Sent).Sum(static order => (long)order.Total);

    IEnumerable<Order> OrdersOf(Account account) => World.State<Orders>().All.Where(order => order.Account == account.Name);

    /// <summary>
    /// Without seconds the due time is cleared, and Work passes the order by from then on. That is
    /// how Sent and Rejected become final.
    /// </summary>
    void MoveOn(Order order, string state, int? seconds = null)
    {
        order.State = state;
        order.Due = seconds is { } wait ? Clock.Calendar.AddSeconds(wait) : null;
    }

    /// <summary>By the calendar, so that an order which was under way goes on after a restart.</summary>
    [On]
    void Work(Tick _)
    {
        foreach (var order in World.State<Orders>().All)
        {
            if (order.Due is not { } due || Clock.Calendar < due) continue;
            // The order of the branches matters. A slip proved at 12:00:00 turns to Sending at
            // 12:00:05 and is posted from 12:00:06, on the first tick after each time. When
            // Deliver returns false, the last branch sets Sending again, which makes another
            // attempt a second later.
            if (order.WillBeRejected) MoveOn(order, Rejected);
            else if (order.State == Sending && Deliver(order)) MoveOn(order, Sent);
            else MoveOn(order, Sending, PackingSeconds);
        }
    }

    /// <summary>False while the account has nobody to take it.</summary>
    bool Deliver(Order order)
    {
        if (World.Accounts.Find(order.Account) is not { Characters: [var first, ..] } account) return false;
        // The noted recipient may be unset or no longer on the account; then the first character
        // gets the parcel.
        var recipient = account.Characters.Find(character => character.Id == account.State<Customer>().Recipient) ?? first;
        // Contents are multiplied by the number ordered: a pack of 5 ordered 3 times posts 15.
        return Ledger.Deal().Post(recipient, Parcel, GoodsOf(order.Sku).Select(good => (good.Name, good.Count * order.Count))).Close();
    }

    /// <summary>Contents without a sku count when they are named as a currency is.</summary>
    (string Name, long Count)[] GoodsOf(int sku)
    {
        (string, long)[] contents =
        [
            .. from content in ProductOf(sku)?.Parts("contents") ?? []
               let known = World.Book.Find("items", content.Int("sku")) ?? Ledger.FindCurrency(content.Name)
               where known is not null
               select (known.Name, Math.Max(1, content.Long("qty"))),
        ];
        // A product without known contents is delivered as the item itself. PlaceOrder has made
        // sure that this item exists.
        return contents.Length > 0 ? contents : [(World.Book.Find("items", sku)!.Name, 1)];
    }
}
