/*
 * Lists what the player has bought, the web shop's orders first and its mails below. DeliveriesIn
 * picks those mails out of a mailbox, and PaintOrders takes such a list and rebuilds the host from
 * it, reading the orders from QelShopCheckout.LastOrders as it goes. Both kinds of row are put
 * together by PurchaseRow. A row gets a button only when something is left to do: going on with an
 * order, or opening a mail that still holds items.
 */
using System.Globalization;
using Selvane;
using static Qel.KitElements;
using static Qel.WareTexts;
using static Qel.WareWells;

namespace Qel;

/// <summary>MY PURCHASES: the orders that the web shop knows of, and what it has put into the mail.</summary>
/// <param name="resume">Leads back to an order that waits for the player.</param>
sealed class PurchasesPage(Element host, Action openMail, Action<int> resume)
{
    const string LiveSender = "The Item Shop", LiveSubject = "Item Shop Purchase";
    const int MostOrderWells = 4;

    /// <summary>How many deliveries the page has shown last.</summary>
    public int ListedDeliveries { get; private set; }

    /// <summary>The newest first. Anybody can write a mail with that subject; being listed here grants it nothing.</summary>
    /// <param name="sender">Empty for the live shop's own, as the subject.</param>
    public static List<MailEntry> DeliveriesIn(IReadOnlyList<MailEntry>? mails, string sender, string subject)
    {
        // The fallbacks must be in place before the filter runs. Every subject starts with an
        // empty string, so an empty one would let the whole mailbox through.
        sender = Either(sender.Trim(), LiveSender);
        subject = Either(subject.Trim(), LiveSubject);
        return [.. (mails ?? []).Where(IsDelivery).OrderByDescending(static mail => mail.mailId)];

        // Either sign is enough. The sender must match as a whole, while the subject may go on
        // after the known words; case counts in neither.
        bool IsDelivery(MailEntry mail) =>
            mail.senderName.Equals(sender, StringComparison.OrdinalIgnoreCase)
            || mail.subject.StartsWith(subject, StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>
    /// An attachment stays in the list after its item is gone, so the length of the list would
    /// count too many.
    /// </summary>
    public static int ItemsLeft(MailEntry mail) => mail.items.Count(static attachment => attachment.item is not null);

    /// <summary>Returns why there is nothing on it, if so.</summary>
    public string? PaintOrders(List<MailEntry> deliveries)
    {
        ListedDeliveries = deliveries.Count;
        host.Clear();
        // Goes before the deliveries, because it refills the host and would throw out rows added
        // earlier. With no orders it leaves the host alone, hence the Clear above.
        var orders = PaintWebOrders();
        foreach (var mail in deliveries) host.Add(DeliveryRow(mail));
        return orders + deliveries.Count > 0 ? null
            : "No deliveries in your mailbox yet.\nWhat you buy on the web lands here, from The Item Shop.";
    }

    /// <summary>Returns how many it has listed.</summary>
    int PaintWebOrders()
    {
        // OfType drops null entries, so the caption's count and the returned number cover real
        // orders only.
        if (QelShopCheckout.LastOrders?.OfType<QelShopCheckout.OrderRow>().ToArray() is not { Length: > 0 } orders) return 0;
        host.Refill(
            [CaptionRow("ORDERS", orders.Length).With("bz__caprow--first"), .. orders.Select(OrderRow), CaptionRow("IN YOUR MAIL")]);
        return orders.Length;
    }

    Element OrderRow(QelShopCheckout.OrderRow order)
    {
        var first = order.lines?.FirstOrDefault();
        var title = (first is null ? "Order" : Counted(first.name, first.qty)) + AndMore(order.lines?.Length ?? 0);
        // A sku that is missing, not a number or not above 0 gives a row without a well; the order
        // is listed all the same.
        var hasItem = int.TryParse(first?.sku, CultureInfo.InvariantCulture, out var sku) && sku > 0;
        var row = PurchaseRow(
            hasItem ? [Well(QelBazaarWindow.Src.Item(sku), 1, "bz__ordwell")] : [], title, StatusOf(order),
            QelShopCheckout.StateWords(order.state), isGood: order.state is "sent" or "sending");
        if (QelShopCheckout.Awaits(order)) row.Add(Verb("CONTINUE", "k-b bz__b bz__b--go bz__ordgo", () => resume(order.order)));
        return row;
    }

    public static string StatusOf(QelShopCheckout.OrderRow order)
    {
        List<string?> parts = [Php((long)MathF.Round(order.total)), order.method];
        // FromUnixTimeSeconds throws on a value out of its range, so the time is tested first. The
        // day kept free below the maximum leaves room for the shift to local time. An order with a
        // time of 0 simply shows none.
        if (order.at > 0 && order.at < DateTimeOffset.MaxValue.AddDays(-1).ToUnixTimeSeconds())
        {
            var time = DateTimeOffset.FromUnixTimeSeconds(order.at).ToLocalTime().DateTime;
            parts.Add($"{DateText.Day(time, "d MMM")}, {time:HH:mm}");
        }
        parts.Add($"#{QelShopCheckout.NumberOf(order.order, order.number)}");
        if (order is { state: "rejected", why.Length: > 0 }) parts.Add(order.why);
        return string.Join(Dot, parts);
    }

    Element DeliveryRow(MailEntry mail)
    {
        var left = ItemsLeft(mail);
        // Only the first attachment can give the title. With three attachments and "Sun Blade"
        // first it reads "Sun Blade  +2 more", counting those already taken; once the first is
        // taken, the mail's subject stands there instead.
        var title = mail.items is [{ item.name: { Length: > 0 } name }, ..]
            ? name + AndMore(mail.items.Count)
            : Either(mail.subject, "Delivery");
        var status = left switch
        {
            0 => "Taken from your mail",
            1 => "1 item waiting in your mail",
            _ => $"{left} items waiting in your mail",
        };
        // Limits the wells, not the count: with 6 items left the row shows 4 wells and still says
        // 6.
        var waiting = mail.items.Where(static attachment => attachment.item is not null).Take(MostOrderWells);
        var row = PurchaseRow(
            [.. waiting.Select(static attachment => Well(attachment.item, attachment.count, "bz__ordwell"))],
            title, $"{status}{Dot}MAIL {mail.mailId}", left > 0 ? "DELIVERED" : QelLocalize.T("TAKEN", "Reward"), isGood: left > 0);
        if (left > 0) row.Add(Verb("OPEN MAIL", "k-b bz__b bz__b--go bz__ordgo", openMail));
        return row;
    }

    static string AndMore(int count) => count > 1 ? $"  +{count - 1} more" : "";

    static Element PurchaseRow(Element[] wells, string title, string status, string state, bool isGood) => Group("bz__ord",
        wells.Length > 0 ? Group("bz__ordwells", wells) : null,
        Group("bz__ordid", new Label { Plain = title }.With("bz__ordn t-ellipsis"), Words(status, "bz__ords")),
        Words(state, "bz__pip k-pip").With("bz__pip--on k-pip--on", isGood));
}
