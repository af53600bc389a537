/*
 * Serves a fixed front page, a pay page for each order that is paid at once, and the practice
 * picture. The pay page's button posts to the order's own address, which gives an unpaid order its
 * due time; Work then delivers it. Both page and button find the order through OrderAt, by the key
 * in the path.
 */
using System.Net;

namespace Realm;

// The shop's pages for people. Each says that it is make-believe, and none has a field to type into.
public sealed partial class WebShop
{
    const string PayPath = "/shop/pay/", ReceivedEnd = "/order-received", PicturePath = "/shop/practice.png";

    [Route("GET", "/shop"), Route("GET", "/shop/*"), Route("GET", "/product/*"), Route("GET", "/donate/")]
    static SiteAnswer ShowFront() => Page("The Item Shop", "<p>Orders are placed in the game's store. Nothing is charged for them. What has come counts among your top-ups.</p>");

    [Route("GET", PayPath + "*")]
    SiteAnswer ShowPayPage(SiteRequest request) => OrderAt(request) is { } order ? PageOf(order) : Welcome.NoSuchPage;

    [Route("POST", PayPath + "*")]
    SiteAnswer PretendToPay(SiteRequest request)
    {
        if (OrderAt(request) is not { } order) return Welcome.NoSuchPage;
        // Only an unpaid order moves, so pressing twice cannot send it again. Every press still
        // ends at the received page.
        if (order.State == Unpaid) MoveOn(order, Sending, PackingSeconds);
        return SiteAnswer.GoOn(PayPath + order.Key + ReceivedEnd);
    }

    /// <summary>
    /// The key is the first segment after PayPath, so the address with "/order-received" behind it
    /// finds the same order. Slip orders have a key too, but no pay page.
    /// </summary>
    Order? OrderAt(SiteRequest request) =>
        World.State<Orders>().All.Find(order => order.Method == PayNow && order.Key == request.Path[PayPath.Length..].Split('/')[0]);

    static SiteAnswer PageOf(Order order)
    {
        // The name is encoded here because Page inserts its body as it is.
        var what = $"<p><b>{WebUtility.HtmlEncode(order.Name)} x{order.Count}</b><br>PHP {order.Total}, of which you pay nothing.</p>";
        return order.State == Unpaid
            ? Page($"Order #{order.Id}",
                $"""{what}<form method="post" action="{PayPath}{order.Key}{ReceivedEnd}"><button>PRETEND TO PAY</button></form>""")
            : Page("Order received", $"{what}<p>Go back to the game. Your items arrive in your mail by themselves.</p>");
    }

    /// <summary>
    /// The two dollar signs make only double braces insert a value, which leaves the single braces
    /// of the styles alone. Title and body go in unencoded, so callers must encode what needs it.
    /// </summary>
    static SiteAnswer Page(string title, string body) => SiteAnswer.Page($$"""
        <!DOCTYPE html>
        <html lang="en">
        <meta charset="utf-8">
        <title>{{title}} (make-believe)</title>
        <style>
          body   { margin: 0; background: #100C0A; color: #D8CDB8; font: 18px/1.6 sans-serif; text-align: center; }
          header { padding: 14px; background: #1F4F86; color: #F2EDE2; font-weight: 700; letter-spacing: 2px; }
          h1     { margin-top: 12vh; color: #EECE78; font: 40px Palatino, Georgia, serif; }
          button { padding: 18px 44px; border: 0; background: #E6BE6C; color: #2A1C10; font: 700 18px sans-serif; cursor: pointer; }
        </style>
        <header>PRACTICE SHOP  ·  MAKE-BELIEVE  ·  NO REAL MONEY</header>
        <h1>{{title}}</h1>
        {{body}}
        </html>
        """);

    [Route("GET", PicturePath)]
    static SiteAnswer ShowPicture() => new(PracticeCode.Draw(), "image/png");
}
