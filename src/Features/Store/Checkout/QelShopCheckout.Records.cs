namespace Qel;

// What travels between the game and the web shop. The names are the keys of the JSON, and a reply may leave out any.
public sealed partial class QelShopCheckout
{
    sealed record SessionBody(string username, string password);
    sealed record OrderBody(string method, Line[] lines);
    sealed record Line(string sku, int qty);
    /// <param name="image">The receipt as a JPEG in Base64; empty for none.</param>
    sealed record ProofBody(string @ref, string image);

    /// <summary>The answer to every exchange, each of which fills its own part.</summary>
    public sealed class Reply
    {
        public bool ok;
        /// <summary>A word for the client, and a sentence for the player.</summary>
        public string? reason, message;
        public string? token;
        public Method?[]? methods;
        /// <summary>The id of the order that was placed; the player sees its <see cref="number"/>.</summary>
        public int order;
        public string? number;
        public float total;
        /// <summary>Empty for a method that staff check.</summary>
        public string? payUrl;
        public PayTo? payTo;
        public OrderRow?[]? orders;
    }

    public sealed class Method
    {
        public string key = "", label = "";
        /// <summary>Whether it is paid online at once; else by a transfer that staff check.</summary>
        public bool instant;
    }

    /// <summary>The account that a transfer goes to.</summary>
    public sealed class PayTo
    {
        public string number = "", name = "", bank = "";
        /// <summary>The address of a picture.</summary>
        public string qr = "";
    }

    public sealed class OrderRow
    {
        public int order;
        public string? number, method, state;
        /// <summary>Why it was rejected.</summary>
        public string? why;
        /// <summary>In seconds since 1970; below 1 when it is not known.</summary>
        public long at;
        public float total;
        public OrderLine?[]? lines;
    }

    public sealed class OrderLine
    {
        public string? name, sku;
        public int qty;
    }

    /// <summary>An order's number; its id where the site has not told one.</summary>
    public static string NumberOf(int order, string? number) => string.IsNullOrEmpty(number) ? $"{order}" : number;

    public static string StateWords(string? state) => state switch
    {
        "sent" => "DELIVERED BY MAIL",
        "sending" => "PAID, SENDING",
        "staff" => "WAITING FOR STAFF",
        "receipt" => "SEND YOUR RECEIPT",
        "unpaid" => "NOT PAID",
        _ => "NOT APPROVED",
    };
}
