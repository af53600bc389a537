using System.Net;
using System.Text;
using System.Text.Json;

namespace Realm;

/// <summary>The web site's answer.</summary>
public sealed record SiteAnswer(byte[] Body, string ContentType, HttpStatusCode Status = HttpStatusCode.OK)
{
    /// <summary>The address at which the browser goes on; empty for none.</summary>
    public string Location { get; init; } = "";

    /// <summary>Names are sent as they are written: <c>Json(new { ok = true, store_url = "" })</c>.</summary>
    public static SiteAnswer Json(object value, HttpStatusCode status = HttpStatusCode.OK) =>
        new(JsonSerializer.SerializeToUtf8Bytes(value), "application/json", status);

    public static SiteAnswer Page(string html) => new(Encoding.UTF8.GetBytes(html), "text/html; charset=utf-8");

    /// <summary>Ends a form on a page of its own: whoever reloads that does not send the form again.</summary>
    public static SiteAnswer GoOn(string address) => new([], "text/plain", HttpStatusCode.SeeOther) { Location = address };

    public static SiteAnswer Failure(HttpStatusCode status, string text = "") =>
        new(Encoding.UTF8.GetBytes(text), "text/plain; charset=utf-8", status);

    internal byte[] ToBytes() =>
    [
        .. Encoding.ASCII.GetBytes($"HTTP/1.1 {(int)Status} {Status}\r\nContent-Type: {ContentType}\r\nContent-Length: {Body.Length}\r\n"),
        .. Encoding.ASCII.GetBytes(Location.Length > 0 ? $"Location: {Location}\r\n\r\n" : "\r\n"),
        .. Body,
    ];
}
