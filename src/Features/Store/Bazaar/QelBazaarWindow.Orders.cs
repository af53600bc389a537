/*
 * Builds the MY PURCHASES tab from two sources: the order rows held in QelShopCheckout.LastOrders
 * and the deliveries found in the player's mailbox. Opening the tab asks the checkout for fresh
 * orders, and the answer repaints only if the tab is still showing. PaintOrders lists the web
 * orders first and the matching mails below them, and remembers how many mails it listed.
 * OnMailChanged compares against that number to decide whether the web orders need asking for
 * again.
 */
using System.Globalization;
using Selvane;
using static Qel.KitElements;

namespace Qel;

// MY PURCHASES: the orders that the web shop knows of, and what it has put into the mail.
public sealed partial class QelBazaarWindow
{
    const string LiveSender = "The Item Shop", LiveSubject = "Item Shop Purchase";
    const string OrdersTitle = "MY PURCHASES";
    const int MostOrderWells = 4;

    /// <summary>What a delivery is known by; empty stands for the live shop's own.</summary>
    public string deliverySender = "", deliverySubject = "";

    /// <summary>
    /// The count at the last PaintOrders. Only growth beyond it triggers a new request, so deleting
    /// a mail merely repaints.
    /// </summary>
    int listedDeliveries;

    /// <summary>
    /// The bubble counts mails that still hold something, not the items in them: two mails with
    /// three items each show 2.
    /// </summary>
    RailEntry OrdersEntry() =>
        new(OrdersTitle, null, tab == SOrders, OpenOrders, Waiting: Deliveries().Count(static mail => ItemsLeft(mail) > 0));

    void OpenOrders()
    {
        GoTo(SOrders);
        RefreshWebOrders();
    }

    /// <summary>
    /// The reply may come after the player has moved to another tab, so the tab is checked when it
    /// arrives and not when it is asked for.
    /// </summary>
    void RefreshWebOrders() => Checkout.RefreshOrders(() =>
    {
        if (tab == SOrders) PaintSoon();
    });

    void OnMailChanged()
    {
        // Elsewhere only the rail depends on the mail, through the bubble of the orders entry.
        if (tab != SOrders)
        {
            PaintChips();
            return;
        }
        // The shop has moved on with the order that was delivered.
        if (Deliveries().Count > listedDeliveries) RefreshWebOrders();
        PaintSoon();
    }

    /// <summary>The newest first. Anybody can write a mail with that subject; being listed here grants it nothing.</summary>
    internal List<MailEntry> Deliveries()
    {
        // A blank or all-space setting falls back to the live shop's name. Either the sender or
        // the start of the subject is enough for a match, whatever the case of the letters.
        var sender = Either(deliverySender.Trim(), LiveSender);
        var subject = Either(deliverySubject.Trim(), LiveSubject);
        return [.. (Src.Mails ?? []).Where(IsDelivery).OrderByDescending(static mail => mail.mailId)];

        bool IsDelivery(MailEntry mail) =>
            mail.senderName.Equals(sender, StringComparison.OrdinalIgnoreCase)
            || mail.subject.StartsWith(subject, StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>
    /// An attachment whose item is null counts as taken.
    /// </summary>
    static int ItemsLeft(MailEntry mail) => mail.items.Count(static attachment => attachment.item is not null);

    void PaintOrders()
    {
        var host = Piece("bz_orders");
        var deliveries = Deliveries();
        listedDeliveries = deliveries.Count;
        // PaintWebOrders leaves the host untouched when there are no orders, so without this the
        // rows of the last paint would stay.
        host.Clear();
        // The sum also does the painting of the orders, so it has to run before the delivery rows
        // are added below them.
        if (PaintWebOrders(host) + deliveries.Count == 0)
            SayEmpty("No deliveries in your mailbox yet.\nWhat you buy on the web lands here, from The Item Shop.");
        foreach (var mail in deliveries) host.Add(DeliveryRow(mail));
    }

    /// <summary>Returns how many it has listed.</summary>
    static int PaintWebOrders(Element host)
    {
        if (QelShopCheckout.LastOrders?.OfType<QelShopCheckout.OrderRow>().ToArray() is not { Length: > 0 } orders) return 0;
        host.Refill([CaptionRow("ORDERS", orders.Length).With("bz__caprow--first"), .. orders.Select(OrderRow), CaptionRow("IN YOUR MAIL")]);
        return orders.Length;
    }

    static Element OrderRow(QelShopCheckout.OrderRow order)
    {
        var first = order.lines?.FirstOrDefault();
        var title = (first is null ? "Order" : Counted(first.name, first.qty)) + AndMore(order.lines?.Length ?? 0);
        // Only a positive whole number gets an icon well; a missing or unreadable sku leaves the
        // row with text alone.
        var hasItem = int.TryParse(first?.sku, CultureInfo.InvariantCulture, out var sku) && sku > 0;
        return PurchaseRow(
            hasItem ? [Well(Src.Item(sku), 1, "bz__ordwell")] : [], title, StatusOf(order),
            QelShopCheckout.StateWords(order.state), isGood: order.state is "sent" or "sending");
    }

    internal static string StatusOf(QelShopCheckout.OrderRow order)
    {
        List<string?> parts = [Php((long)MathF.Round(order.total)), order.method];
        // FromUnixTimeSeconds throws on a number out of its range, so a time that is unset or
        // absurdly late is left out of the line. The spare day leaves room for the shift to local
        // time.
        if (order.at > 0 && order.at < DateTimeOffset.MaxValue.AddDays(-1).ToUnixTimeSeconds())
        {
            var time = DateTimeOffset.FromUnixTimeSeconds(order.at).ToLocalTime().DateTime;
            parts.Add($"{DateText.Day(time, "d MMM")}, {time:HH:mm}");
        }
        parts.Add($"#{order.number}");
        // The reason is shown for a rejected order only, and only when there is one.
        if (order is { state: "rejected", why.Length: > 0 }) parts.Add(order.why);
        return string.Join(Dot, parts);
    }

    static Element DeliveryRow(MailEntry mail)
    {
        var left = ItemsLeft(mail);
        // The title needs the first attachment to be present and named. Once that one is taken,
        // the row falls back to the subject, then to "Delivery". The "+ more" counts all
        // attachments, taken ones included.
        var title = mail.items is [{ item.name: { Length: > 0 } name }, ..] ? name + AndMore(mail.items.Count) : Either(mail.subject, "Delivery");
        var status = left switch
        {
            0 => "Taken from your mail",
            1 => "1 item waiting in your mail",
            _ => $"{left} items waiting in your mail",
        };
        // The wells are capped but the status is not: with six items left, four wells show beside
        // "6 items waiting".
        var waiting = mail.items.Where(static attachment => attachment.item is not null).Take(MostOrderWells);
        var row = PurchaseRow(
            [.. waiting.Select(static attachment => Well(attachment.item, attachment.count, "bz__ordwell"))],
            title, $"{status}{Dot}MAIL {mail.mailId}", left > 0 ? "DELIVERED" : QelLocalize.T("TAKEN", "Reward"), isGood: left > 0);
        if (left > 0) row.Add(Verb("OPEN MAIL", "k-b bz__b bz__b--go bz__ordgo", OpenMail));
        return row;
    }

    static void OpenMail()
    {
        Close();
        Door<IMailDoor>.Window?.Open();
    }

    /// <summary>
    /// The first item is already named in the title, so 3 gives "+2 more", while 0 and 1 give
    /// nothing.
    /// </summary>
    static string AndMore(int count) => count > 1 ? $"  +{count - 1} more" : "";

    static Element PurchaseRow(Element[] wells, string title, string status, string state, bool isGood) => Group("bz__ord",
        wells.Length > 0 ? Group("bz__ordwells", wells) : null,
        Group("bz__ordid", new Label { Plain = title }.With("bz__ordn t-ellipsis"), Words(status, "bz__ords")),
        Words(state, "bz__pip k-pip").With("bz__pip--on k-pip--on", isGood));
}
