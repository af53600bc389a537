using Qel;

namespace Tests;

/// <summary>An order in the web shop, placed past the game's checkout by the account that has signed in there.</summary>
public sealed class WebOrder
{
    readonly QelShopCheckout.Reply placed;

    WebOrder(QelShopCheckout.Reply placed) => this.placed = placed;

    /// <param name="bySlip">By a transfer that staff check, and not online.</param>
    public static async Task<WebOrder> Place(int sku, bool bySlip = false) => new(await Send("order", new
    {
        method = bySlip ? "pretend-slip" : "pretend-now",
        lines = new[] { new { sku = $"{sku}", qty = 1 } },
    }));

    /// <summary>Presses the button of the payment page.</summary>
    public Task Pay() => Web.Send(new(placed.payUrl + "/order-received") { Form = [] });

    /// <summary>Sends the number of a transfer, which staff then look for; they find none for "0000".</summary>
    public Task Prove(string reference) => Send($"order/{placed.order}/proof", new { @ref = reference, image = "" });

    static async Task<QelShopCheckout.Reply> Send(string path, object record)
    {
        var answer = await Web.Send(new(QelShopCheckout.ApiBase + path) { Record = record, Headers = [("X-Qel-Shop", QelShopCheckout.Token())] });
        var reply = Json.Read<QelShopCheckout.Reply>(answer.Text);
        return reply.ok ? reply : throw new InvalidOperationException($"The shop refuses: {answer.Text}");
    }
}
